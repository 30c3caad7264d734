import type { DockviewApi } from 'dockview-react';
import { expect, test, vi } from 'vitest';
import { watchMaximizing, withHiddenPanes } from './hiddenPanes';

function dockOf(width: number) {
  const dock = { width, height: 800, layout: vi.fn(), onDidMaximizedGroupChange: vi.fn() };
  watchMaximizing(dock as unknown as DockviewApi);
  // The handler is the first argument of the first recorded subscription, so `watchMaximizing`
  // must run before this.
  const [[changed] = []] = dock.onDidMaximizedGroupChange.mock.calls;
  return { dock, maximize: () => changed({ isMaximized: true }) };
}

test('the size of a dock that closed with a maximised pane is not that of the next one', () => {
  const wide = dockOf(1400);
  wide.maximize();
  wide.dock.width = 900;
  withHiddenPanes(wide.dock as unknown as DockviewApi, () => {});
  expect(wide.dock.layout.mock.calls).toEqual([
    [1400, 800],
    [900, 800],
  ]);

  // Without the reset, the remembered 1400 would differ from 1000 and cause two layouts.
  const next = dockOf(1000);
  withHiddenPanes(next.dock as unknown as DockviewApi, () => {});
  expect(next.dock.layout).not.toHaveBeenCalled();
});
