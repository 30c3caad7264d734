/** Angles are in degrees, clockwise from straight up. */
export function polarPoint(centerX: number, centerY: number, radius: number, angle: number) {
  const radians = ((angle - 90) * Math.PI) / 180;
  return { x: centerX + radius * Math.cos(radians), y: centerY + radius * Math.sin(radians) };
}

/** The outline of a piece of a ring, as an SVG path. */
export function ringSegmentPath(
  centerX: number,
  centerY: number,
  inner: number,
  outer: number,
  start: number,
  end: number,
): string {
  const at = (radius: number, angle: number) => {
    const { x, y } = polarPoint(centerX, centerY, radius, angle);
    return `${x} ${y}`;
  };
  const isLarge = end - start > 180 ? 1 : 0;
  return [
    `M ${at(outer, start)}`,
    `A ${outer} ${outer} 0 ${isLarge} 1 ${at(outer, end)}`,
    `L ${at(inner, end)}`,
    `A ${inner} ${inner} 0 ${isLarge} 0 ${at(inner, start)}`,
    'Z',
  ].join(' ');
}
