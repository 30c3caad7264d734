/*
 * Checks the operations on the list of panels: closing, moving, dropping, swapping, folding and
 * unfolding. Cases are written as pictures, which `panelsOf` turns into panels and `pictureOf`
 * turns back. A picture stars the active tab just where a panel has several tabs, so "v1 | b1"
 * doesn't show which one is active.
 */
import { expect, test } from 'vitest';
import { buildDock } from '../saved/dockGrid';
import { folded, foldPanels, unfolded, unfoldPanels } from './fold';
import { dropIntoQuadCell, moveTab, swapPanes } from './moves';
import { appendTab, newTab } from './panels';
import { panelsOf, pictureOf, workspaceOf } from './testPanels';
import { closeTab } from './workspace';

// Closing `l1` brings the last remaining tab, `n1`, to the front. The mode falls back to "auto" as
// soon as fewer than two panels are left.
test.each([
  ['*b1 l1 n1', 'l1', 'b1 *n1', 'auto'],
  ['b1 | l1 | n1', 'l1', 'b1 | n1', 'quad'],
  ['b1 | l1', 'b1', 'l1', 'auto'],
  ['b1', 'b1', '', 'auto'],
])('in %s, closing %s leaves "%s"', (before, tabId, after, layoutMode) => {
  const closed = closeTab(workspaceOf(panelsOf(before), { layoutMode: 'quad' }), tabId);
  expect([pictureOf(closed.panels), closed.layoutMode]).toEqual([after, layoutMode]);
  expect(closed.panels).not.toHaveLength(0);
});

// When the moved tab was in front, the first remaining tab takes over: `b1` here, where a drop
// into a quadrant would choose `n1`.
test.each([
  ['b1 *l1 n1 | v1', 'l1', 'right', undefined, '*b1 n1 | v1 *l1'],
  ['b1 | v1', 'b1', 'right', undefined, 'v1 *b1'],
  ['b1 *l1', 'b1', null, 'left', 'b1 | l1'],
  ['*b1 l1', 'b1', null, 'right', 'l1 | b1'],
  ['b1', 'gone', null, 'right', 'b1'],
] as const)('in %s, %s moves to panel %s or side %s', (before, tabId, to, side, after) => {
  expect(pictureOf(moveTab(panelsOf(before), tabId, to, side))).toBe(after);
});

// A number beyond the existing panels makes a new last one: `b1` dropped into 3 leaves its old
// panel empty, which then disappears. Dropping a tab on its own panel changes nothing.
test.each([
  ['b1 *l1 n1 | v1', 'l1', 1, 'b1 *n1 | v1 *l1'],
  ['*b1 l1 | v1', 'l1', 2, 'b1 | v1 | l1'],
  ['*b1 l1 | v1', 'l1', 0, '*b1 l1 | v1'],
  ['b1 | v1', 'b1', 3, 'v1 | b1'],
])('in %s, %s is dropped into quadrant %i', (before, tabId, cell, after) => {
  expect(pictureOf(dropIntoQuadCell(panelsOf(before), tabId, cell))).toBe(after);
});

test('two panes swap their contents and keep their ids; three stay', () => {
  const swapped = swapPanes(panelsOf('b1 *l1 | v1'));
  expect([pictureOf(swapped), swapped[0]?.id]).toEqual(['v1 | b1 *l1', 'left']);
  expect(pictureOf(swapPanes(panelsOf('b1 | l1 | v1')))).toBe('b1 | l1 | v1');
});

// The panel "right" holds `v1`; with no active panel, the last panel's `n1` comes to the front.
test.each([
  ['right', 'b1 l1 *v1 n1'],
  [undefined, 'b1 l1 v1 *n1'],
])('folding keeps the tab of the active panel %s in front', (panelId, after) => {
  expect(pictureOf([foldPanels(panelsOf('b1 *l1 | v1 | n1'), panelId)])).toBe(after);
});

// "right" is the active panel, so opened tabs join `v1`. If that panel has closed, they go to the
// first one left, as `g1` does.
test.each([
  ['nothing changed', 'b1 l1 *v1 n1', 'b1 *l1 | v1 | n1'],
  ['another tab in front', '*b1 l1 v1 n1', '*b1 l1 | v1 | n1'],
  ['two tabs opened', 'b1 l1 v1 n1 g1 *h1', 'b1 *l1 | v1 g1 *h1 | n1'],
  ['the active panel closed', 'b1 n1 *g1', 'b1 *g1 | n1'],
  ['all replaced', 'g1', 'g1'],
  ['all closed', '', ''],
])('unfolding with %s', (_, now, after) => {
  expect(pictureOf(unfoldPanels(panelsOf('b1 *l1 | v1 | n1'), 'right', panelsOf(now)))).toBe(after);
});

test('only the dock unfolds again, with the group of the tab in front as its active one', () => {
  // Without the dock nothing is remembered, so unfolding leaves the single panel as it is.
  const split = workspaceOf(panelsOf('b1 | l1'), { narrow: true });
  expect(pictureOf(unfolded(folded(split)).panels)).toBe('b1 *l1');

  const layout = buildDock(split.panels, split);
  const narrow = folded({ ...split, docked: true, layout, dockPanelId: 'right' });
  // The folded panel has the id of the first one, "left", yet the new tab belongs in "right", the
  // dock's active panel.
  const wide = unfolded({ ...narrow, panels: appendTab(narrow.panels, 'left', newTab('NOTES')) });
  expect(pictureOf(wide.panels)).toBe('b1 | l1 *n+');
  // `toBe` checks that the untouched panel is the same object, not a copy.
  expect(wide.panels[0]).toBe(split.panels[0]);
  expect(wide.layout?.dock.activeGroup).toBe('2');
});
