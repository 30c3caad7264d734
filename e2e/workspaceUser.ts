/**
 * Someone who opens, moves and closes tabs, resizes, reloads and closes windows, and remembers every
 * tab that is open, every word that was typed and every place that was read. The seed decides each
 * step.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import type { ModuleKey, NavData } from '@contract/navigation';
import { createDice } from '@core/dice';
import type { Locator, Page } from 'playwright-core';
import { WAIT_LIMIT_MS } from '../setup/waitLimit';
import type { Application } from './application';
import { emit } from './navigation';

const READERS: Partial<Record<ModuleKey, NavData>> = {
  'BIBLE TEXTS': { book: 'Psalms', chapter: 119 },
  LIBRARY: { openBookId: 'spurgeon-treasury-of-david', bibleBook: 'Psalms', chapter: 22 },
  DEBATES: { debateId: 'deb-coppin-rosewell', sessionIndex: 1 },
};
/** The verses and paragraphs of all readers. */
const LINES = '[data-vrow], [data-pn], [data-debate-para]';
/** The field of each editor, which is there once the work has been begun. */
const EDITORS: Partial<Record<ModuleKey, string>> = {
  START_WRITING: '[data-block-id]',
  NOTES: 'textarea[aria-label^="Edit"]',
  'SERMON CREATOR': '[aria-label="Conclusion & Application"]',
};
const EDITOR_KEYS = Object.keys(EDITORS) as ModuleKey[];
/** With their names in the menu of a new tab. */
const LABELS: Partial<Record<ModuleKey, string>> = {
  'BIBLE TEXTS': 'Bible',
  LIBRARY: 'Library',
  DEBATES: 'Debates',
  START_WRITING: 'Start Writing',
  NOTES: 'Notes',
  'SERMON CREATOR': 'Sermon Creator',
  TIMELINE: 'Timeline',
  THREADS: 'Threads',
  SEARCH: 'Search',
};
const MODULES = Object.keys(LABELS) as ModuleKey[];
const MANY_TABS = 9;

const TAB_KEYS = [
  'Shift+ArrowLeft',
  'Shift+ArrowRight',
  'Control+Shift+ArrowDown',
  'Control+Shift+ArrowRight',
  'Shift+PageUp',
  'Shift+Enter',
];
const WIDTHS = [390, 700, 1000, 1200, 1400, 1400, 1400, 1900];
const HEIGHTS = [600, 900, 900, 1200];
/** Below it the window shows one pane, without a tab strip. */
const PHONE_WIDTH = 768;
const SECOND_CLICK_MS = 10_000;

interface SavedTab {
  id: string;
  moduleKey: ModuleKey;
}

export function createWorkspaceUser(app: Application, seed: number, log: (step: string) => void) {
  const { below, oneOf } = createDice(seed);
  const isDocked = app.options.environment?.QM_DEV_DOCK !== '0';
  /** The screens of all tabs that should be open. */
  let expected: ModuleKey[] = [];
  const words: { text: string; module: ModuleKey }[] = [];
  const places = new Map<string, string[]>();

  const isNarrow = () => (app.page.viewportSize()?.width ?? 0) <= PHONE_WIDTH;

  function savedTabs(): SavedTab[] {
    const text = app.stored(isDocked ? 'qm_dock_layout_v1' : 'qm_session_panels');
    const panels: { tabs: SavedTab[] }[] = JSON.parse(text || '{}').panels ?? [];
    return panels.flatMap(({ tabs }) => tabs);
  }
  const entryOf = (id: string) =>
    app.page.locator(
      isDocked ? `[data-qm-dock-tab="${id}"]` : `[id="tab-${encodeURIComponent(id)}"]`,
    );

  /** The record follows a moment after the tabs. */
  async function checkTabs(): Promise<SavedTab[]> {
    const wanted = [...expected].sort().join(', ');
    const shown = () =>
      savedTabs()
        .map((tab) => tab.moduleKey)
        .sort()
        .join(', ');
    if (await comesTrue(() => shown() === wanted)) return savedTabs();
    throw new Error(`The tabs should be\n  ${wanted}\nand are\n  ${shown()}`);
  }

  async function someTab(among: ModuleKey[] = MODULES): Promise<SavedTab | undefined> {
    const tabs = (await checkTabs()).filter((tab) => among.includes(tab.moduleKey));
    return tabs.length > 0 ? oneOf(tabs) : undefined;
  }

  async function show({ id, moduleKey }: SavedTab): Promise<Locator> {
    const host = app.page.locator(`[aria-hidden=false] > [data-qm-tab-host="${id}"]`);
    log(`show ${moduleKey} ${id}`);
    await clickUntil(
      () => host.isVisible(),
      async () => {
        if (!isNarrow()) await (await reveal(id)).click({ position: { x: 20, y: 15 } });
        else await (await entryInSheet(id)).locator('button').first().click();
      },
    );
    await host.waitFor();
    return host;
  }

  /** On a busy machine, a row of tabs or a menu can move on under the pointer. */
  async function clickUntil(isDone: () => Promise<boolean>, click: () => Promise<void>) {
    await click();
    if (await comesTrue(isDone, SECOND_CLICK_MS)) return;
    log('  and click once more');
    await click();
  }

  /** A narrow window has all tabs in one pane, and the sheet lists them in their order there. */
  async function entryInSheet(id: string): Promise<Locator> {
    const open = app.page.locator('[aria-label="Open tabs"]');
    const showBars = app.page.getByRole('button', { name: 'Show the menu bar' });
    // A text that is read on a phone hides the bars.
    await open.or(showBars).filter({ visible: true }).first().waitFor();
    if (!(await open.isVisible())) await showBars.click();
    await open.click();
    const hosts = app.page.locator('.qm-main [data-qm-tab-slot] > [data-qm-tab-host]');
    const at = await hosts.evaluateAll(
      (all, id) => all.findIndex((it) => it.getAttribute('data-qm-tab-host') === id),
      id,
    );
    return app.page.locator('dialog:modal li').nth(at);
  }

  /** A maximised pane hides the tabs of all others, and a split those of a third one. */
  async function reveal(id: string): Promise<Locator> {
    await app.page.evaluate('globalThis.__qmDock?.api.exitMaximizedGroup()');
    const entry = entryOf(id);
    const quadrants = app.page.locator('[aria-label^="Quadrant layout"]');
    if ((await entry.count()) === 0 && (await quadrants.count())) await quadrants.first().click();
    return entry;
  }

  async function open(module = oneOf(MODULES)): Promise<void> {
    if (expected.length >= MANY_TABS) return close();
    log(`open ${module}`);
    expected.push(module);
    const data = { ...READERS[module], _alwaysNew: true };
    const host = app.page.locator(`[aria-hidden=false] > [data-qm-tab-host^="${module}"]`).first();
    if (isNarrow() || below(2)) {
      await emit(app.page, 'qm-navigate-module', { module, data });
      return host.waitFor();
    }
    await app.page.locator('[aria-label="New tab"]').last().click();
    const menu = app.page.locator('[aria-label=Screens]');
    const item = menu.getByText(LABELS[module] ?? '', { exact: true });
    await clickUntil(
      () => menu.isHidden(),
      () => item.click({ modifiers: ['ControlOrMeta'] }),
    );
    await host.waitFor();
  }

  async function close(): Promise<void> {
    const tab = await someTab();
    if (!tab || expected.length < 3) return;
    await show(tab);
    log(`close ${tab.moduleKey}`);
    expected.splice(expected.indexOf(tab.moduleKey), 1);
    places.delete(tab.id);
    if (!isNarrow()) await entryOf(tab.id).locator('[aria-label^="Close "]').click();
    else {
      await (await entryInSheet(tab.id)).locator('button').last().click();
      await app.page.locator('dialog:modal').getByText('Done').click();
    }
  }

  async function drag(): Promise<void> {
    const tab = await someTab();
    if (!tab || isNarrow()) return;
    const [from, area] = [
      await (await reveal(tab.id)).boundingBox(),
      await app.page.locator('.qm-main').boundingBox(),
    ];
    if (!from || !area) return;
    const x = area.x + (area.width * below(100)) / 100;
    const y = area.y + (area.height * below(100)) / 100;
    log(`drag ${tab.moduleKey} to ${Math.round(x)}, ${Math.round(y)}`);
    await app.page.mouse.move(from.x + 15, from.y + from.height / 2);
    await app.page.mouse.down();
    await app.page.mouse.move(x, y, { steps: 6 });
    await app.page.mouse.move(x + 1, y);
    await app.page.mouse.up();
  }

  async function pressTabKeys(): Promise<void> {
    const tab = await someTab();
    if (!tab || isNarrow()) return;
    const key = oneOf(TAB_KEYS);
    log(`press ${key} on ${tab.moduleKey}`);
    const entry = await reveal(tab.id);
    await (isDocked ? entry.locator('xpath=ancestor::*[@role="tab"]') : entry).press(key);
  }

  async function resize(): Promise<void> {
    const size = { width: oneOf(WIDTHS), height: oneOf(HEIGHTS) };
    log(`resize to ${size.width} × ${size.height}`);
    await app.page.setViewportSize(size);
    await app.page.evaluate(() => new Promise((drawn) => requestAnimationFrame(drawn)));
  }

  async function dragSash(): Promise<void> {
    const sash = isDocked
      ? app.page.locator('.dv-sash.dv-enabled')
      : app.page.locator('[aria-label="Resize the panes"]');
    const box = (await sash.count()) ? await sash.first().boundingBox() : null;
    if (!box) return;
    const by = below(600) - 300;
    log(`drag the line between the panes by ${by}`);
    await app.page.mouse.move(box.x + box.width / 2, box.y + box.height / 2);
    await app.page.mouse.down();
    await app.page.mouse.move(box.x + by, box.y + by, { steps: 4 });
    await app.page.mouse.up();
  }

  async function arrange(): Promise<void> {
    if (isDocked || isNarrow()) return;
    const names = ['Exit quadrant', 'Quadrant', 'Side-by-side', 'Stacked', 'Swap panes'];
    const selector = names.map((name) => `[aria-label^="${name}"]`).join();
    const buttons = await app.page.locator(selector).all();
    const button = buttons.length > 0 && oneOf(buttons);
    if (!button) return;
    log(`click ${await button.getAttribute('aria-label')}`);
    await button.click();
  }

  async function type(): Promise<void> {
    const tab = await someTab(EDITOR_KEYS);
    if (!tab) return open(oneOf(EDITOR_KEYS));
    const host = await show(tab);
    const field = host.locator(EDITORS[tab.moduleKey] ?? '').last();
    const word = `Word${words.length + 1}.`;
    // An empty sermon begins at the choice of an approach.
    const start = host.getByRole('button', { name: /^(← Back to my|Skip — start with)/ });
    await field.or(start).first().waitFor();
    if (await start.isVisible()) await start.press('Enter');
    log(`type ${word} in ${tab.moduleKey}`);
    // A pane may be too low to show it.
    await field.focus();
    await app.page.keyboard.press('ControlOrMeta+End');
    await app.page.keyboard.type(` ${word}`);
    words.push({ text: word, module: tab.moduleKey });
  }

  async function read(): Promise<void> {
    const tab = await someTab(Object.keys(READERS) as ModuleKey[]);
    if (!tab) return;
    const host = await show(tab);
    const text = host.locator(LINES).first();
    // A tab from the menu may show a list, and never have a text to read.
    const timeout = places.has(tab.id) ? WAIT_LIMIT_MS : 10_000;
    try {
      await text.waitFor({ state: 'attached', timeout });
    } catch (error) {
      if (places.has(tab.id)) throw error;
      return log('  there is no text');
    }
    await host.hover();
    await app.page.mouse.wheel(0, oneOf([900, 2000, 5000, -700]));
    await host.evaluate(hasComeToRest);
    const seen = await host.evaluate(linesRead, LINES);
    log(`read ${tab.moduleKey} at “${seen[0]}”`);
    if (seen.length > 0) places.set(tab.id, seen);
    else places.delete(tab.id);
  }

  async function turn(): Promise<void> {
    const tab = await someTab();
    if (tab) await show(tab);
  }

  async function reload(): Promise<void> {
    log('reload');
    await Promise.all([app.page.waitForEvent('load'), app.page.keyboard.press('F5')]);
    await app.page.locator('.qm-main').waitFor();
  }

  async function restart(): Promise<void> {
    log('close the window and start again');
    const size = app.page.viewportSize() ?? undefined;
    await app.page.close({ runBeforeUnload: true });
    await app.restart({ viewport: size });
  }

  /** The study window begins with the same tabs, and takes the place of the main one. */
  async function changeWindow(): Promise<void> {
    await checkTabs();
    log('open another window and close the first');
    const other = await openStudyWindow();
    await closeWindow();
    app.page = other;
  }

  /** Its tabs go with it, and what was typed there stays. */
  async function typeInStudyWindow(): Promise<void> {
    if (!(await someTab(EDITOR_KEYS))) return;
    log('open another window');
    const main = app.page;
    app.page = await openStudyWindow();
    await type();
    log('close that window');
    await closeWindow();
    app.page = main;
  }

  async function openStudyWindow(): Promise<Page> {
    const size = app.page.viewportSize();
    const other = await app.openWindow();
    if (size) await other.setViewportSize(size);
    return other;
  }

  async function closeWindow(): Promise<void> {
    await Promise.all([app.page.waitForEvent('close'), app.page.close({ runBeforeUnload: true })]);
  }

  const steps: [number, () => Promise<void>][] = [
    [10, () => open()],
    [4, close],
    [8, drag],
    [5, pressTabKeys],
    [6, resize],
    [4, dragSash],
    [4, arrange],
    [14, type],
    [10, read],
    [6, turn],
    [3, reload],
    [1, restart],
    [1, changeWindow],
    [1, typeInStudyWindow],
  ];
  const choices = steps.flatMap(([share, step]) => Array<() => Promise<void>>(share).fill(step));

  return {
    /** Begins a document, a note and a sermon. */
    async begin(): Promise<void> {
      const { page } = app;
      // Only the dock opens a tab by itself.
      expected = isDocked ? ['BIBLE TEXTS'] : [];
      for (const module of EDITOR_KEYS) {
        expected.push(module);
        await page.locator(`[data-qm-nav="${module}"]`).click();
        if (module === 'SERMON CREATOR') await page.getByText('Topical', { exact: true }).click();
        if (module === 'NOTES') {
          await page.getByTestId('nt-new').click();
          await page.getByPlaceholder('Leave blank for Untitled').fill('Grace');
          await page.keyboard.press('Enter');
        }
        await page
          .locator(EDITORS[module] ?? '')
          .first()
          .waitFor();
      }
    },
    step: () => oneOf(choices)(),
    async check(): Promise<void> {
      await app.restart();
      const tabs = await checkTabs();
      for (const tab of tabs) {
        const seen = places.get(tab.id);
        if (!seen) continue;
        const host = await show(tab);
        await isThere(host, seen);
      }
      const texts = [join(app.profile, 'qm-store'), app.notesFolder].flatMap((folder) =>
        readdirSync(folder, { withFileTypes: true })
          .filter((it) => it.isFile())
          .map(({ name }) => readFileSync(join(folder, name), 'utf8')),
      );
      const lost = words.filter((word) => !texts.some((text) => text.includes(word.text)));
      if (lost.length > 0) throw new Error(`Not saved: ${JSON.stringify(lost)}`);
      for (const module of EDITOR_KEYS) await checkEditor(module, tabs);
      log(`all is there: ${words.length} words, ${places.size} places, ${tabs.length} tabs`);
    },
  };

  /** What was typed is shown again, and not only somewhere on the disk. */
  async function checkEditor(module: ModuleKey, tabs: SavedTab[]): Promise<void> {
    const tab = tabs.find(({ moduleKey }) => moduleKey === module);
    const typed = words.filter((word) => word.module === module);
    if (!tab || typed.length === 0) return;
    const fields = (await show(tab)).locator(EDITORS[module] ?? '');
    await fields.first().waitFor();
    const read = () =>
      fields.evaluateAll((all) =>
        all.map((it) => (it as HTMLTextAreaElement).value ?? it.textContent).join(' '),
      );
    let missing = typed;
    const isWhole = await comesTrue(async () => {
      const text = await read();
      missing = typed.filter((word) => !text.includes(word.text));
      return missing.length === 0;
    });
    if (!isWhole) throw new Error(`Not shown: ${JSON.stringify(missing)}`);
  }

  async function isThere(host: Locator, seen: string[]): Promise<void> {
    if (await comesTrue(() => host.evaluate(isOnView, { lines: LINES, seen }))) return;
    const [shown] = await host.evaluate(linesRead, LINES);
    throw new Error(`“${seen[0]}” is not on view, but “${shown}”`);
  }
}

/**
 * In the page: the first words of the line at the top of the text, close below its headers. At the end
 * of the text those of all lines on view: a wheel that finds no way tells nobody which one is read.
 */
function linesRead(host: Element, lines: string): string[] {
  const wordsOf = (line?: Element | null) => line?.textContent?.trim().slice(0, 40) ?? '';
  const isLong = (words: string) => words.length >= 30;
  const { x, y, width, height, bottom } = host.getBoundingClientRect();
  for (let down = 5; down < Math.min(height, 300); down += 10) {
    const line = document.elementFromPoint(x + width / 2, y + down)?.closest(lines);
    if (!line || !isLong(wordsOf(line))) continue;
    const all = [...host.querySelectorAll(lines)];
    const isAtEnd = (all.at(-1)?.getBoundingClientRect().bottom ?? 0) <= bottom;
    return (isAtEnd ? all.slice(all.indexOf(line)) : [line]).map(wordsOf).filter(isLong);
  }
  return [];
}

/** In the page: whether one of the lines is on view, give or take a verse, and headers that fill a low pane. */
function isOnView(host: Element, { lines, seen }: { lines: string; seen: string[] }): boolean {
  const [verse, headers] = [100, 300];
  const { top, bottom } = host.getBoundingClientRect();
  return [...host.querySelectorAll(lines)].some((line) => {
    const text = line.textContent?.trim() ?? '';
    if (!seen.some((words) => text.startsWith(words))) return false;
    const box = line.getBoundingClientRect();
    return box.height > 0 && box.bottom > top - verse && box.top < bottom + headers;
  });
}

/** In the page: until nothing in the screen has scrolled for so many frames, which a busy page draws late. */
async function hasComeToRest(host: Element): Promise<void> {
  let frames = 0;
  const moved = () => {
    frames = 0;
  };
  host.addEventListener('scroll', moved, true);
  while (frames < 30) {
    await new Promise(requestAnimationFrame);
    frames += 1;
  }
  host.removeEventListener('scroll', moved, true);
}

/** False where it has not come true in a time that only a hang takes. */
async function comesTrue(
  isTrue: () => boolean | Promise<boolean>,
  limitMs = WAIT_LIMIT_MS,
): Promise<boolean> {
  const deadline = Date.now() + limitMs;
  while (!(await isTrue())) {
    if (Date.now() > deadline) return false;
    await sleep(100);
  }
  return true;
}
