import { expect, onTestFinished, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { appendTab, newTab } from './list/panels';
import { panelsOf, pictureOf, workspaceOf } from './list/testPanels';
import { buildDock } from './saved/dockGrid';
import { DOCK_LAYOUT_KEY } from './saved/dockRecord';
import { createWorkspaceStore } from './workspaceStore';

test('a save that waited does not take back a tab that was opened and saved meanwhile', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const store = createWorkspaceStore(null);
  const docked = workspaceOf(panelsOf('b1 | v1'), { docked: true });
  store.change(() => ({ ...docked, layout: buildDock(docked.panels, docked) }));
  store.changePanels((panels) => appendTab(panels, 'left', newTab('NOTES')));
  store.change((now) => ({ ...now, narrow: true }));

  const saved = () => pictureOf(kvStore.getJSON(DOCK_LAYOUT_KEY, { panels: [] }).panels);
  expect(saved()).toBe('b1 *n+ | v1');
  vi.runAllTimers();
  expect(saved()).toBe('b1 *n+ | v1');
});
