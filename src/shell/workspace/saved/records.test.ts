/*
 * Saved workspaces are written, altered and loaded again here, in both stored forms: the session
 * panels and the dock's record. Small text pictures stand for the panes and their tabs. They are
 * turned into panels, serialized by the code under test and read back, and the outcome is compared
 * as a picture, a grid shape or the name of its source. The signature ties the two forms together,
 * since a dock record carries that of the session text it was saved beside.
 */
import { describe, expect, test } from 'vitest';
import { firstTab, type Panel } from '../list/panels';
import { panelsOf, pictureOf, workspaceOf } from '../list/testPanels';
import type { Arrangement } from '../list/workspace';
import { buildDock, type Dock, withActivePanel } from './dockGrid';
import {
  layoutSignature,
  loadDockLayout,
  savedActiveModule,
  serializeDockLayout,
} from './dockRecord';
import { prepareSavedPanels, serializeSessionPanels, trimNavData } from './sessionPanels';

/**
 * NOTES plays the screen that can no longer be opened, so tabs made with n are the ones expected
 * to vanish.
 */
const prepare = (saved: unknown) => prepareSavedPanels(saved, (key) => key !== 'NOTES');
const load = (dockRaw: string | null, oldRaw: string | null = null) =>
  loadDockLayout({ dockRaw, oldRaw, prepare, fallbackTab: () => firstTab('BIBLE TEXTS') });
const oldText = (picture: string, changes?: Partial<Arrangement>) =>
  serializeSessionPanels(workspaceOf(panelsOf(picture), changes));

/**
 * The signature must come from the same old text that is later given to load, or the dock record
 * counts as outdated. With the default null, the record matches a store without session panels.
 */
function dockText(picture: string, oldRaw: string | null = null, active = 'left'): string {
  const workspace = workspaceOf(panelsOf(picture));
  const layout = withActivePanel(buildDock(workspace.panels, workspace), active);
  return serializeDockLayout({ ...layout, ...workspace, oldSig: layoutSignature(oldRaw) });
}

/**
 * Writes a grid as nested sizes: a leaf becomes "400:b1", a branch "500(400:b1 400:v1)". A missing
 * node gives "undefined:undefined", so a failed load shows up as a mismatch and does not throw.
 */
function shapeOf(node: Dock['grid']['root'] | undefined): string {
  if (node?.type === 'branch') return `${node.size}(${node.data.map(shapeOf).join(' ')})`;
  return `${node?.size}:${node?.data.views}`;
}

test.each([
  ['BIBLE TEXTS', null],
  ['LIBRARY', { book: 'John' }],
  ['ORIGINAL LANGUAGES', { book: 'John', chapter: 1, verse: 2 }],
])('a tab of %s is saved with %j', (moduleKey, kept) => {
  const initialNavData = {
    book: 'John',
    chapter: 1,
    verse: 2,
    quote: 'a',
    _ts: 1,
    _alwaysNew: true,
  };
  // The strict comparison also proves that pinned: false leaves no key behind.
  expect(trimNavData({ id: 't', moduleKey, initialNavData, pinned: false })).toStrictEqual({
    id: 't',
    moduleKey,
    initialNavData: kept,
  });
});

// In the first panel NOTES cannot open, null is no record and the second "a" repeats an id, so one
// tab is left and takes over from the lost active "n". The second "left" becomes "left-1". The
// third has no id and is named p2 after its position, and the last has no list of tabs and goes.
test('saved panels lose what cannot open, and get sound ids', () => {
  const tab = (id: string, moduleKey = 'LIBRARY') => ({ id, moduleKey, pinned: true });
  const panels = prepare([
    { id: 'left', activeTabId: 'n', tabs: [tab('n', 'NOTES'), null, tab('a'), tab('a')] },
    { id: 'left', tabs: [tab('m', 'MORPH SEARCH')] },
    { tabs: [tab('c'), { id: 7 }] },
    { id: 'empty', tabs: 'none' },
  ]);
  const summary = ({ id, activeTabId, tabs }: Panel) => `${id} ${activeTabId} ${tabs.length}`;
  expect(panels.map(summary)).toEqual(['left a 1', 'left-1 m 1', 'p2 c 1']);
  // MORPH SEARCH is turned into a request to WORD STUDY, and the pin is lost because it was set on
  // another screen.
  expect(panels[1]?.tabs).toStrictEqual([
    { id: 'm', moduleKey: 'WORD STUDY', initialNavData: { view: 'search' } },
  ]);
});

// In both cases the part before the colon is the length of the text, with null counted as 0.
test('the signature of a text', () => {
  expect([null, 'abc'].map(layoutSignature)).toEqual(['0:45h', '3:375fut']);
});

/** As after all tabs of the dock were closed in a narrow window, and others opened there. */
const withDockOf = (text: string, other: string) =>
  JSON.stringify({ ...JSON.parse(text), dock: JSON.parse(other).dock });

describe('loading the dock', () => {
  const old = oldText('l1');
  // Signed for null, so the mere presence of the session panels in old makes it outdated.
  const sound = dockText('v1 | w1');

  // Damage to the grid alone still gives v1 with all tabs, as the panels are stored beside it.
  // Text that cannot be parsed, or has another version, is given up whole. An old record without
  // panels does not displace the dock's, although its signature differs.
  test.each([
    ['its own record', dockText('v1 | w1', old), old, 'v1', 'v1 | w1'],
    ['a newer record of the other layouts', sound, old, 'migrated', 'l1'],
    ['an empty record of the other layouts', sound, '{"panels":[]}', 'v1', 'v1 | w1'],
    ['nothing', null, null, 'default', 'b+'],
    ['torn text', sound.slice(0, 90), null, 'default', 'b+'],
    ['another version', sound.replace('"v":1', '"v":0'), null, 'default', 'b+'],
    ['a grid without a width', sound.replace('"width":1000', '"width":"x"'), null, 'v1', 'v1 | w1'],
    ['a grid of no direction', sound.replace('HORIZONTAL', ''), null, 'v1', 'v1 | w1'],
    ['a grid of other tabs', withDockOf(sound, dockText('b1')), null, 'v1', 'v1 | w1'],
    ['only screens that are gone', dockText('n1'), null, 'default', 'b+'],
  ])('from %s', (_, dockRaw, oldRaw, source, picture) => {
    const loaded = load(dockRaw, oldRaw);
    expect([loaded.source, pictureOf(loaded.panels)]).toEqual([source, picture]);
  });

  // Sizes are shares of 1000 by 800, and the root's own size is the one across its direction. A
  // divider at 95 gives 900 and 100, not 950 and 50, so the smaller pane keeps some room. A third
  // pane goes under the first, and a fourth under the second.
  test.each<[string, Partial<Arrangement>, string]>([
    ['b1', {}, 'HORIZONTAL 800(1000:b1)'],
    ['b1 | l1', { dividerPosition: 95 }, 'HORIZONTAL 800(900:b1 100:l1)'],
    ['b1 | l1', { layoutMode: 'quad', splitAxis: 'vertical' }, 'VERTICAL 1000(400:b1 400:l1)'],
    ['b1 | l1 | v1', {}, 'HORIZONTAL 800(500(400:b1 400:v1) 500:l1)'],
    ['b1 | l1 | v1 | w1', {}, 'HORIZONTAL 800(500(400:b1 400:v1) 500(400:l1 400:w1))'],
  ])('from the panes %s, arranged %j', (picture, arrangement, shape) => {
    const grid = load(null, oldText(picture, arrangement)).layout?.dock.grid;
    expect(`${grid?.orientation} ${shapeOf(grid?.root)}`).toBe(shape);
  });

  test('without the groups whose tabs are gone, and with none maximised or afloat', () => {
    // The record is parsed so that fields can be set which buildDock was not asked for. The column
    // of n2 goes with its only tab, while b1 and l1 keep their sizes of 400. The group in front
    // was among the lost, so another one has to take its place.
    const record = JSON.parse(dockText('b1 *n1 | n2 | l1', null, 'right'));
    record.dock.grid.maximizedNode = { location: [1] };
    record.dock.floatingGroups = [{}];
    const dock = load(JSON.stringify(record)).layout?.dock;
    expect(shapeOf(dock?.grid.root)).toBe('800(500(400:b1 400:l1))');
    expect(dock).toMatchObject({ activeGroup: '1', floatingGroups: [] });
    expect(dock?.grid).not.toHaveProperty('maximizedNode');
    expect(Object.keys(dock?.panels ?? {})).toEqual(['b1', 'l1']);
  });
});

// No check for screens that can open is passed in, which is why NOTES is reported here. The second
// case takes the old record because the dock's was signed for null, and the third finds no tab in
// either.
test.each([
  [dockText('b1 | v1 *l1', null, 'right'), null, 'LIBRARY'],
  [dockText('b1'), oldText('v1 *n1 | l1'), 'NOTES'],
  ['[', '{"panels":[{"tabs":[]}]}', null],
])('the screen that was in front (%#)', (dockRaw, oldRaw, key) => {
  expect(savedActiveModule({ dockRaw, oldRaw })).toBe(key);
});
