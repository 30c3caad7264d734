import type { CSSProperties } from 'react';

/** The background of a table's cell: the darker, the nearer its number is to the largest. */
export function shadeOf(value: number, max: number): CSSProperties {
  return {
    background: `rgb(from var(--qm-deep-plum) r g b / ${(0.08 + (0.5 * value) / max).toFixed(2)})`,
    color: value === max ? 'white' : undefined,
  };
}
