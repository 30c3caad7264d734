import type { DockviewApi } from 'dockview-react';

/** How large the dock was when a group was maximised; a page has one dock. */
let sizeBefore: { width: number; height: number } | undefined;

/** Must be called before the dock loads its layout, which may have a maximised group. */
export function watchMaximizing(api: DockviewApi): void {
  sizeBefore = undefined;
  api.onDidMaximizedGroupChange(({ isMaximized }) => {
    sizeBefore = isMaximized ? { width: api.width, height: api.height } : undefined;
  });
}

/**
 * Runs what brings back or reads the panes behind a maximised one. The dock has kept their widths,
 * not their share of it, so it first takes its size of that time; then all follow the window.
 */
export function withHiddenPanes<T>(api: DockviewApi, act: () => T): T {
  const { width, height } = api;
  if (!sizeBefore || (sizeBefore.width === width && sizeBefore.height === height)) return act();
  api.layout(sizeBefore.width, sizeBefore.height);
  try {
    return act();
  } finally {
    api.layout(width, height);
  }
}
