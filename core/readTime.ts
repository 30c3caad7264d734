/** A time of the past in epoch milliseconds, from another device or a file; undefined for all else. */
export function readTime(value: unknown): number | undefined {
  return typeof value === 'number' && value > 0 && value <= Date.now() ? value : undefined;
}
