/*
 * Drives a real store through its public calls and checks two things: what the dock record holds
 * once a delayed save has run, and which tab a module returns to after another module was shown.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { appendTab, newTab, selectTab } from './list/panels';
import { panelsOf, pictureOf, workspaceOf } from './list/testPanels';
import { reopenModule } from './routing/routes';
import { buildDock } from './saved/dockGrid';
import { DOCK_LAYOUT_KEY } from './saved/dockRecord';
import { createWorkspaceStore } from './workspaceStore';

test('a save that waited does not take back a tab that was opened and saved meanwhile', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const store = createWorkspaceStore(null);
  const docked = workspaceOf(panelsOf('b1 | v1'), { docked: true });
  // The new layout makes the store queue an idle save, which the fake timers hold back until
  // `runAllTimers`.
  store.change(() => ({ ...docked, layout: buildDock(docked.panels, docked) }));
  store.changePanels((panels) => appendTab(panels, 'left', newTab('NOTES')));
  // Leaving the dock view saves at once, so the record has the new tab while the idle save still
  // waits.
  store.change((now) => ({ ...now, narrow: true }));

  const saved = () => pictureOf(kvStore.getJSON(DOCK_LAYOUT_KEY, { panels: [] }).panels);
  expect(saved()).toBe('b1 *n+ | v1');
  vi.runAllTimers();
  expect(saved()).toBe('b1 *n+ | v1');
});

test.each([
  ['in a wide window', false],
  ['in a narrow one', true],
])('%s a screen comes forward with the tab that was on view last', (_, narrow) => {
  const store = createWorkspaceStore(null);
  store.change(() => workspaceOf(panelsOf('b1 *b2 b3 n1'), { narrow }));
  const ask = (moduleKey: string) => store.change((now) => reopenModule(now, moduleKey));
  const shown = () => store.get().panels[0]?.activeTabId;
  ask('NOTES');
  ask('BIBLE TEXTS');
  // `b2` was active when NOTES covered it, so it returns rather than `b1`, the first of its
  // module.
  expect(shown()).toBe('b2');
  store.changePanels((panels) => selectTab(panels, 'b3'));
  ask('NOTES');
  ask('BIBLE TEXTS');
  expect(shown()).toBe('b3');
});
