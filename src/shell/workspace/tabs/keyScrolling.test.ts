/*
 * Checks how Tab and the scroll keys behave once the reader has scrolled away from the focus. The
 * page is built from HTML strings, with positions and scroll height set by hand, so each case
 * decides what is in view. Key events are dispatched to give them a target and then passed to the
 * functions directly, or caught at the body. The outcome is read from the focused element and from
 * whether the event was taken.
 */
import { marks } from '@contract/marks';
import { beforeEach, expect, test } from 'vitest';
import { dialogAt, isUnusedScrollKey, startTabInView } from './keyScrolling';

beforeEach(() => {
  window.dispatchEvent(new Event('wheel'));
});

/** Each control says how far down in the window it stands. */
function placeControls(): void {
  // A data-y of 150 gives a control that reaches from 150 to 170 in the window.
  for (const it of document.querySelectorAll<HTMLElement>('[data-y]'))
    it.getBoundingClientRect = () => new DOMRect(0, Number(it.dataset.y), 100, 20);
}

// The scroller shows the window from 100 to 300. Ruth at -90 lies above it and is skipped in
// favour of Naomi at 150, or at 900 if nothing nearer is left. The button in the sticky bar also
// stands at 150 but is passed over, as it does not belong to the text being read.
test.each([
  ['the control in view', '<button data-y="-90">Ruth</button><button data-y="150">Naomi</button>'],
  [
    'the next one, far below',
    '<p><a href="#" data-y="-90">Ruth</a></p><a data-y="900" href="#">Naomi</a>',
  ],
  [
    'the text under a bar',
    '<p style="position: sticky"><button data-y="150">Back</button></p><a data-y="150" href="#">Naomi</a>',
  ],
])('Tab comes from where one reads to %s', (_, html) => {
  document.body.innerHTML = `<div style="overflow-y: auto" tabindex="0">${html}</div>`;
  const scroller = document.body.firstElementChild as HTMLElement;
  // scrollHeight has no setter, so it is defined on the element itself.
  Object.defineProperty(scroller, 'scrollHeight', { value: 900 });
  scroller.getBoundingClientRect = () => new DOMRect(0, 100, 600, 200);
  placeControls();
  scroller.scrollTop = 300;
  scroller.focus();
  // It has to be cancelable, or defaultPrevented would stay false even when the key is taken.
  const event = new KeyboardEvent('keydown', { key: 'Tab', cancelable: true });
  scroller.dispatchEvent(event);
  startTabInView(event);
  expect([document.activeElement?.textContent, event.defaultPrevented]).toEqual(['Naomi', true]);
});

test.each([
  ['the dialog itself', '<div role="dialog" id="focus"></div>', true],
  ['what holds the dialog', '<div id="focus"><div role="dialog"></div></div>', true],
  ['its button', '<div role="dialog"><button id="focus">Got it</button></div>', true],
  [
    'what holds the panel of a hidden tab',
    `<div id="focus"><aside ${marks.overlay} hidden></aside></div>`,
    false,
  ],
  ['a panel over the workspace', `<section ${marks.overlay} id="focus"></section>`, true],
  ['its field', '<div role="dialog"><input id="focus"></div>', false],
  ['a menu', '<div role="menu" id="focus"></div>', false],
])('a scroll key pressed on %s is for the dialog’s text', (_, html, isForText) => {
  document.body.innerHTML = html;
  const focused = document.getElementById('focus');
  const keys: boolean[] = [];
  // Both conditions have to hold: the key must have no use where it was pressed, and there must be
  // a dialog or panel to scroll.
  document.body.onkeydown = (event) =>
    keys.push(isUnusedScrollKey(event) && dialogAt(event.target) !== null);
  // The event must bubble to reach the handler on the body. The list compared below also shows
  // that it arrived exactly once.
  focused?.dispatchEvent(new KeyboardEvent('keydown', { key: 'PageDown', bubbles: true }));
  expect(keys).toEqual([isForText]);
});

// The link at 200 is within the view from 100 to 400. It takes the focus only when the key comes
// from the scrolled-away button: a fixed panel and a text field keep their usual Tab order.
test.each([
  ['a button that was scrolled away', '<button id="focus"></button>', true],
  [
    'one on a panel over the text',
    '<p style="position: fixed"><button id="focus"></button></p>',
    false,
  ],
  ['a field that is written in', '<input id="focus">', false],
])('Tab goes on in view from %s: %s', (_, html, isInView) => {
  document.body.innerHTML = `<div style="overflow-y: auto">${html}<a href="#" data-y="200">Ruth</a></div>`;
  const scroller = document.body.firstElementChild as HTMLElement;
  const focused = document.getElementById('focus') as HTMLElement;
  Object.defineProperty(scroller, 'scrollHeight', { value: 900 });
  scroller.getBoundingClientRect = () => new DOMRect(0, 100, 600, 300);
  placeControls();
  focused.focus();
  const event = new KeyboardEvent('keydown', { key: 'Tab', cancelable: true });
  focused.dispatchEvent(event);
  startTabInView(event);
  expect(document.activeElement?.tagName === 'A').toBe(isInView);
});

test('Tab shows the focused button again that was read away from, and the next Tab leaves it', () => {
  document.body.innerHTML =
    '<div style="overflow-y: auto"><button data-y="900">Previous</button><button data-y="900">Next</button></div>';
  const scroller = document.body.firstElementChild as HTMLElement;
  Object.defineProperty(scroller, 'scrollHeight', { value: 900 });
  scroller.getBoundingClientRect = () => new DOMRect(0, 100, 600, 300);
  placeControls();
  const previous = scroller.firstElementChild as HTMLElement;
  const shown: string[] = [];
  previous.scrollIntoView = () => shown.push('Previous');
  previous.focus();
  // The browser still glides there when the second one comes.
  const isTaken = [1, 2].map(() => {
    const event = new KeyboardEvent('keydown', { key: 'Tab', cancelable: true });
    previous.dispatchEvent(event);
    startTabInView(event);
    return event.defaultPrevented;
  });
  // The first Tab is taken and scrolls the button back. The second is left to the browser and does
  // not scroll again, so the user cannot get stuck on that button.
  expect([shown, isTaken]).toEqual([['Previous'], [true, false]]);
});
