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

/** Runs what brings back or reads the panes behind a maximised one. */
export function withHiddenPanes<T>(api: DockviewApi, act: () => T): T {
  return atSize(api, sizeBefore, act);
}

/**
 * The dock keeps the widths of hidden panes, not their share of it, so it first takes the size that
 * they belong to; then all follow the window.
 */
export function atSize<T>(api: DockviewApi, size: typeof sizeBefore, act: () => T): T {
  const { width, height } = api;
  if (!size || (size.width === width && size.height === height)) return act();
  api.layout(size.width, size.height);
  try {
    return act();
  } finally {
    api.layout(width, height);
  }
}
