/**
 * The screens that the headless browser believes in, side by side: the pictures of a page have the
 * resolution of the screen that its window is on.
 */
const SCALES = [1, 1.25, 1.5, 1.75, 2, 2.5, 3];
const WIDTH = 8000;

export const SCREENS_SWITCH = `--screen-info=${SCALES.map(
  (scale, i) => `{${i * WIDTH},0 ${WIDTH}x${WIDTH} devicePixelRatio=${scale}}`,
).join('')}`;

/** Where a window on the first screen, which has the scale 1, moves to for the given one. */
export function screenFor(scale: number): { left: number; top: number } {
  const index = SCALES.findIndex((it) => it >= scale);
  return { left: (index < 0 ? SCALES.length - 1 : index) * WIDTH, top: 0 };
}
