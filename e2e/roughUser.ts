/**
 * Someone who clicks, types, drags and scrolls without looking. The seed decides every step, so that
 * a run repeats itself as far as the program's own timing lets it.
 */

import { createDice } from '@core/dice';
import type { Page } from 'playwright-core';

const TEXTS = [
  'John 3:16',
  'grace',
  'λόγος',
  'חֶסֶד',
  '0',
  '-1',
  '2026-02-30',
  '[[Grace]] #faith',
  ' ',
  '<b>&amp;"\\',
  'Faith comes by hearing. '.repeat(5),
];
const KEYS = [
  'Escape',
  'Escape',
  'Escape',
  'Enter',
  'Enter',
  'Tab',
  'Tab',
  'Shift+Tab',
  'Space',
  'F6',
  'Backspace',
  'Delete',
  'ArrowUp',
  'ArrowDown',
  'ArrowLeft',
  'ArrowRight',
  'Home',
  'End',
  'PageUp',
  'PageDown',
  'Shift+ArrowDown',
  'Shift+End',
  ...['A', 'B', 'C', 'F', 'I', 'K', 'S', 'V', 'X', 'Y', 'Z', 'Shift+Z', 'Shift+F'].map(
    (key) => `ControlOrMeta+${key}`,
  ),
];
/** They move a tab to another pane, to a new one or within its strip, maximise its pane, or close it. */
const TAB_KEYS = [
  'Shift+ArrowLeft',
  'Shift+ArrowRight',
  'Control+Shift+ArrowDown',
  'Control+Shift+ArrowRight',
  'Shift+PageUp',
  'Shift+Enter',
  'Delete',
];
const WIDTHS = [320, 390, 600, 768, 1000, 1200, 1400, 1400, 1400, 1900];
const HEIGHTS = [400, 700, 900, 900, 1200];

/** So many steps follow from one look at the page. */
const STEPS_AT_ONCE = 8;
/** The frame's controls are always there, and would take half of all clicks. */
const NOT_IN_FRAME = ':not([data-qm-nav], .qm-app-header *)';
const LOOKED_FOR = {
  control: `:is(a, button, input, textarea, select, summary, canvas, [role], [tabindex])${NOT_IN_FRAME}`,
  field: `:is(input, textarea, [contenteditable=true])${NOT_IN_FRAME}`,
  frame: ':is([data-qm-nav], .qm-app-header button, .qm-app-header input)',
  tab: '[role=tab]',
};

type Kind = keyof typeof LOOKED_FOR;

interface Place {
  x: number;
  y: number;
  name: string;
}

/** `log` takes each step in words. */
export async function createRoughUser(page: Page, seed: number, log: (step: string) => void) {
  page.on('filechooser', () => log('close the file chooser'));
  await page.addInitScript(stayInside);
  await page.evaluate(stayInside);
  const session = await page.context().newCDPSession(page);
  const { below, oneOf } = createDice(seed);
  let places: Record<Kind, Place[]>;
  /** To wait for each event by itself would take most of the time. */
  let sent: Promise<unknown>[] = [];

  const some = (kind: Kind) => oneOf(places[kind]);

  function clickOn({ x, y }: Place, button: 'left' | 'right' = 'left', clickCount = 1) {
    const send = (type: 'mouseMoved' | 'mousePressed' | 'mouseReleased') =>
      sent.push(session.send('Input.dispatchMouseEvent', { type, x, y, button, clickCount }));
    send('mouseMoved');
    send('mousePressed');
    send('mouseReleased');
  }

  function click(kind: Kind = 'control') {
    const place = some(kind);
    log(`click ${place.name}`);
    clickOn(place);
  }

  function doubleClick() {
    const place = some('control');
    log(`double-click ${place.name}`);
    clickOn(place);
    clickOn(place, 'left', 2);
  }

  function rightClick() {
    const place = some('control');
    log(`right-click ${place.name}`);
    clickOn(place, 'right');
  }

  function type() {
    const text = oneOf(TEXTS);
    log(`type ${JSON.stringify(text)}`);
    sent.push(session.send('Input.insertText', { text }));
  }

  async function fill() {
    click('field');
    type();
    if (below(2)) await press(['Enter']);
  }

  async function press(keys = KEYS) {
    const key = oneOf(keys);
    log(`press ${key}`);
    await page.keyboard.press(key);
  }

  async function moveTab() {
    const place = some('tab');
    log(`click ${place.name}`);
    clickOn(place);
    await press(TAB_KEYS);
  }

  function scroll() {
    const { x, y, name } = some('control');
    const deltaY = oneOf([-3000, -300, 300, 300, 900, 3000]);
    log(`scroll ${name} by ${deltaY}`);
    const event = { type: 'mouseWheel' as const, x, y, deltaX: 0, deltaY };
    sent.push(session.send('Input.dispatchMouseEvent', event));
  }

  async function drag() {
    const [from, to] = [some(below(2) ? 'tab' : 'control'), some('control')];
    log(`drag ${from.name} to ${to.name}`);
    await page.mouse.move(from.x, from.y);
    await page.mouse.down();
    await page.mouse.move(to.x, to.y, { steps: 2 });
    await page.mouse.up();
  }

  async function resize() {
    const size = { width: oneOf(WIDTHS), height: oneOf(HEIGHTS) };
    log(`resize to ${size.width} × ${size.height}`);
    await page.setViewportSize(size);
  }

  const steps: [number, () => unknown][] = [
    [50, click],
    [5, () => click('frame')],
    [3, doubleClick],
    [3, rightClick],
    [10, fill],
    [4, type],
    [12, press],
    [2, moveTab],
    [6, scroll],
    [3, drag],
    [2, resize],
  ];
  const choices = steps.flatMap(([share, step]) => Array<() => unknown>(share).fill(step));

  /** Gives the number of steps that were done. */
  return async function act(): Promise<number> {
    const draws = Array.from({ length: 300 }, () => below(10_000) / 10_000);
    places = await page.evaluate(findPlaces, { lookedFor: LOOKED_FOR, draws });
    // Something modal of the window's own, whose inside no page can see.
    if (places.control.length === 1) await press(['Escape', 'Enter']);
    // A screen that is still loading offers little, and soon looks different.
    const count = Math.min(STEPS_AT_ONCE, places.control.length);
    for (let step = 0; step < count; step += 1) await oneOf(choices)();
    await Promise.all(sent);
    sent = [];
    return count;
  };
}

/** In the page: middles of controls that the mouse can reach, and one place anywhere. */
function findPlaces({ lookedFor, draws }: { lookedFor: typeof LOOKED_FOR; draws: number[] }) {
  const [across = 0, down = 0] = draws;
  const [x, y] = [Math.round(across * innerWidth), Math.round(down * innerHeight)];
  const find = (selector: string): Place[] => {
    const places: Place[] = [{ x, y, name: `at ${x}, ${y}` }];
    // Neither in a hidden tab nor behind a dialog.
    const all = [
      ...document.querySelectorAll<HTMLElement>(`${selector}:not([aria-hidden=true] *)`),
    ];
    for (const draw of draws) {
      const it = all[Math.floor(draw * all.length)];
      if (!it || places.length > 20) break;
      const box = it.getBoundingClientRect();
      const [x, y] = [box.x + box.width / 2, box.y + box.height / 2];
      if (!it.contains(document.elementFromPoint(x, y))) continue;
      const text = it.ariaLabel || it.textContent || it.title || it.id || it.className;
      const name = String(text).replace(/\s+/g, ' ').trim().slice(0, 40);
      places.push({ x, y, name: `${it.localName} “${name}”` });
    }
    return places;
  };
  const { control, field, frame, tab } = lookedFor;
  return { control: find(control), field: find(field), frame: find(frame), tab: find(tab) };
}

/** In the page: stops the clicks that lead out of the program or the account. */
function stayInside(): void {
  const LEAVING = ['Sign out', 'Open in system browser'];
  const leadsOut = ({ target }: Event) => {
    if (!(target instanceof Element)) return false;
    const control = target.closest('a, button');
    const isOutside = control instanceof HTMLAnchorElement && control.origin !== location.origin;
    const isLeaving = LEAVING.includes(control?.ariaLabel || control?.textContent || '');
    // The window's menu bar stands first: it has "Quit".
    return isOutside || isLeaving || target === document.body.firstElementChild;
  };
  for (const type of ['mousedown', 'mouseup', 'click']) {
    const stop = (event: Event) => {
      if (!leadsOut(event)) return;
      event.preventDefault();
      event.stopImmediatePropagation();
    };
    addEventListener(type, stop, { capture: true });
  }
}
