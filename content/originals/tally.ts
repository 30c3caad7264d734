/** Counts which values come with each key. */
export class Tally {
  readonly #counts = new Map<string, Map<string, number>>();
  readonly #totals = new Map<string, number>();

  add(key: string, value: string, count = 1): void {
    const values = this.#counts.get(key) ?? new Map<string, number>();
    this.#counts.set(key, values.set(value, (values.get(value) ?? 0) + count));
    this.#totals.set(key, this.total(key) + count);
  }

  keys(): string[] {
    return [...this.#counts.keys()];
  }

  count(key: string, value: string): number {
    return this.#counts.get(key)?.get(value) ?? 0;
  }

  total(key: string): number {
    return this.#totals.get(key) ?? 0;
  }

  /** The values of a key with their counts, the most frequent first. */
  ranked(key: string): [value: string, count: number][] {
    return [...(this.#counts.get(key) ?? [])].sort(([, a], [, b]) => b - a);
  }

  usual(key: string): string | undefined {
    return this.ranked(key)[0]?.[0];
  }
}
