/** Joins two versions of one key, record by record, so that neither device's changes are lost. */
export type Merge = (mine: string, theirs: string) => string;

const merges = new Map<string, Merge>();

/** The store that owns the keys beginning with the prefix says how two versions of one are joined. */
export function registerMerge(prefix: string, merge: Merge): void {
  merges.set(prefix, merge);
}

/** The merge of the longest prefix that fits, if any store registered one. */
export function mergeFor(key: string): Merge | undefined {
  const fitting = [...merges.keys()].filter((prefix) => key.startsWith(prefix));
  const longest = fitting.sort((a, b) => b.length - a.length)[0];
  return longest === undefined ? undefined : merges.get(longest);
}
