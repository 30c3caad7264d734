import type { CSSProperties } from 'react';

/** The background of a table's cell: the darker, the nearer its number is to the largest. */
export function shadeOf(value: number, max: number): CSSProperties {
  const share = value / max;
  return {
    background: `rgb(from var(--qm-deep-plum) r g b / ${(0.08 + 0.5 * share).toFixed(2)})`,
    color: share > 0.6 ? 'white' : undefined,
  };
}
