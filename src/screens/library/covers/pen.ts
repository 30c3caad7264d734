/**
 * Paints SVG path strings in one colour on a canvas, and helps to build such strings. The pen sets
 * colour, width, cap and opacity afresh for each drawing, so no drawing depends on the one before.
 */
export interface Ink {
  width?: number;
  alpha?: number;
  cap?: CanvasLineCap;
}

export type Pen = ReturnType<typeof createPen>;

/** Draws in one colour. Shapes are SVG path data. */
export function createPen(context: CanvasRenderingContext2D, color: string) {
  function paint({ width = 1, alpha = 1, cap = 'butt' }: Ink, draw: () => void): void {
    Object.assign(context, { strokeStyle: color, fillStyle: color });
    Object.assign(context, { lineWidth: width, lineCap: cap, globalAlpha: alpha });
    draw();
    // Text drawn later may set no opacity of its own, and would otherwise come out faint.
    context.globalAlpha = 1;
  }
  const pathOf = (shapes: string | string[]) => new Path2D([shapes].flat().join(' '));

  return {
    stroke: (shapes: string | string[], ink: Ink) =>
      paint(ink, () => context.stroke(pathOf(shapes))),
    fill: (shapes: string | string[], ink: Ink = {}) =>
      paint(ink, () => context.fill(pathOf(shapes))),
  };
}

export function rectangle(x: number, y: number, width: number, height: number): string {
  return `M${x} ${y} h${width} v${height} h${-width} Z`;
}

export function ellipse(x: number, y: number, rx: number, ry = rx): string {
  // Two halves, because an arc that ends where it starts draws nothing.
  return `M${x - rx} ${y} a${rx} ${ry} 0 0 0 ${2 * rx} 0 a${rx} ${ry} 0 0 0 ${-2 * rx} 0 Z`;
}

/** From `start`, below `end`. */
export function range(start: number, end: number, step = 1): number[] {
  // range(30, 62, 16) gives 30 and 46. An end below the start gives an empty list.
  return Array.from({ length: Math.ceil((end - start) / step) }, (_, i) => start + i * step);
}
