import type { Rectangle } from './reports';

/**
 * Where this frame lies in the view. A frame of another site can't ask its parent, but mouse events
 * also carry their place on the screen, which the host makes the same as the view.
 */
let offset = { x: 0, y: 0 };

window.addEventListener('pointermove', remember, true);
window.addEventListener('pointerdown', remember, true);

function remember({ isTrusted, screenX, screenY, clientX, clientY }: PointerEvent): void {
  if (isTrusted) offset = { x: screenX - clientX, y: screenY - clientY };
}

export function placeInView({ x, y, width, height }: Rectangle): Rectangle {
  return { x: x + offset.x, y: y + offset.y, width, height };
}
