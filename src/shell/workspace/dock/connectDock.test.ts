/*
 * Checks the connection between list and dock with a real Dockview and a real store under fake
 * timers. Panel lists are written as pictures, where a bar separates the panels and a star marks
 * the tab in front. One test damages the stored link between groups and panels, the other follows
 * moves from the dock back into the store.
 */
import { createDockview } from 'dockview-react';
import { afterEach, expect, test, vi } from 'vitest';
import { panelsOf, pictureOf, workspaceOf } from '../list/testPanels';
import { buildDock } from '../saved/dockGrid';
import { createWorkspaceStore } from '../workspaceStore';
import { connectDock } from './connectDock';

// Disconnecting comes first, while the fake clock that holds a waiting report is still in place.
afterEach(() => {
  globalThis.__qmDock?.disconnect();
  vi.useRealTimers();
});

/**
 * A given `groupPanel` replaces only the map from groups to panels; the stored dock itself stays
 * intact.
 */
async function connect(picture: string, groupPanel?: Record<string, string>) {
  vi.useFakeTimers();
  const workspace = workspaceOf(panelsOf(picture), { docked: true });
  const built = buildDock(workspace.panels, workspace);
  const store = createWorkspaceStore(null);
  store.change(() => ({ ...workspace, layout: { ...built, ...(groupPanel && { groupPanel }) } }));

  const part = () => ({ element: document.createElement('div'), init() {} });
  const api = createDockview(document.createElement('div'), {
    createComponent: part,
    createTabComponent: part,
  });
  // An element outside the page has no size, so the dock is given one by hand.
  api.layout(1000, 800);
  connectDock(api, store);
  // Lets the first read-back and its delayed report finish, so that a test starts from a store at
  // rest.
  await vi.runAllTimersAsync();
  return { api, store };
}

test.each<[string, Record<string, string>]>([
  ['none', {}],
  ['panels that are gone', { 1: 'gone', 2: 'lost' }],
  ['the wrong panels', { 1: 'right', 2: 'left', 3: 'p2' }],
  ['one panel for all', { 1: 'left', 2: 'left', 3: 'left' }],
])('no tab is lost when the stored groups name %s', async (_, groupPanel) => {
  const { api, store } = await connect('b1 *l1 | v1 | n1', groupPanel);
  expect(pictureOf(store.get().panels)).toBe('b1 *l1 | v1 | n1');
  // Three panels with two, one and one tabs must still be three groups, whatever the map said.
  expect(api.groups.map((group) => group.size).sort()).toEqual([1, 1, 2]);
});

test('moves in the dock reach the list at once, and are reported once when they rest', async () => {
  const { api, store } = await connect('b1 *l1 | v1');
  const reports = vi.fn();
  store.subscribe((now, before) => now.layout !== before.layout && reports());

  const group = api.getPanel('v1')?.group;
  api.getPanel('b1')?.api.moveTo({ group });
  api.getPanel('l1')?.api.moveTo({ group, position: 'bottom' });
  // 200 ms is less than the debounce of 250 ms: the list has changed, the layout is not yet
  // written.
  await vi.advanceTimersByTimeAsync(200);
  expect(pictureOf(store.get().panels)).toContain('v1 *b1');
  expect(reports).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1000);
  expect(reports).toHaveBeenCalledOnce();
});
