const places = new WeakMap<readonly string[], Map<string, number>>();

/** Where a name stands in one of a corpus's lists, or -1. */
export function indexOfName(names: readonly string[], name: string): number {
  const known = places.get(names) ?? new Map(names.map((it, index) => [it, index]));
  places.set(names, known);
  return known.get(name) ?? -1;
}
