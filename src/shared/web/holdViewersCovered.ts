import { viewerOverlay } from './webViewerBridge';

const holds = new Set<() => void>();
let wasCovered = false;

/**
 * Keeps every web view at its last picture until the returned function is called: while panes are
 * dragged about, none of them draws a page anew for each size on the way.
 */
export function holdViewersCovered(): () => void {
  function release(): void {
    if (holds.delete(release)) report();
  }
  holds.add(release);
  report();
  return release;
}

function report(): void {
  const all = holds.size > 0;
  if (all !== wasCovered) viewerOverlay({ all, rects: [] });
  wasCovered = all;
}
