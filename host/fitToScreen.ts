/*
 * Moves a window, and shrinks it if need be, so that it lies within the work area of its display.
 * The bounds and the display are read together, the target is worked out by pure functions, and
 * the window is touched only when the result differs.
 */
import type { AppWindow, Rectangle } from './desktop/appWindow';
import { log } from './log';

/** The nearest position and size at which the window lies wholly within the work area. */
export function fitted(bounds: Rectangle, area: Rectangle): Rectangle {
  // The size is cut first: with a width no larger than the area's, the rightmost x allowed below
  // is never left of `area.x`.
  const width = Math.min(bounds.width, area.width);
  const height = Math.min(bounds.height, area.height);
  return {
    x: Math.max(area.x, Math.min(bounds.x, area.x + area.width - width)),
    y: Math.max(area.y, Math.min(bounds.y, area.y + area.height - height)),
    width,
    height,
  };
}

/**
 * A window larger than the area gets a negative offset, 1400 in 1366 giving -17, which `fitted`
 * then brings back to the edge.
 */
function centred({ width, height }: Rectangle, area: Rectangle): Rectangle {
  const x = area.x + Math.round((area.width - width) / 2);
  const y = area.y + Math.round((area.height - height) / 2);
  return { x, y, width, height };
}

export async function fitToScreen(window: AppWindow, { centre = false } = {}): Promise<void> {
  try {
    const [bounds, { workArea, scaleFactor }] = await Promise.all([
      window.bounds(),
      window.display(),
    ]);
    const [shown, area] = [JSON.stringify(bounds), JSON.stringify(workArea)];
    log.info('[fit] bounds', shown, 'workArea', area, 'scaleFactor', scaleFactor);
    const fit = fitted(centre ? centred(bounds, workArea) : bounds, workArea);
    // The texts match only when the keys of `bounds` also come in the order x, y, width, height.
    if (JSON.stringify(fit) === shown) return;
    await window.setBounds(fit);
    log.info(`[fit] corrected to ${fit.width}x${fit.height} at ${fit.x},${fit.y}`);
  } catch (error) {
    console.warn('[fit] failed', (error as Error).message);
  }
}
