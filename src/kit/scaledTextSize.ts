/** A screen's own text size in pixels, made larger or smaller by the user's general font size. */
export function scaledTextSize(pixels: number): string {
  return `calc(${pixels / 16} * var(--qm-font-base))`;
}
