/**
 * Resolves with undefined after a timer of at least `ms` milliseconds.
 */
export function sleep(ms: number): Promise<undefined> {
  return new Promise((resolve) => setTimeout(resolve, ms));
}
