/** Groups come in the order of their first items. */
export function groupBy<Item, Key>(
  items: Iterable<Item>,
  keyOf: (item: Item) => Key,
): Map<Key, Item[]> {
  const groups = new Map<Key, Item[]>();
  for (const item of items) addToGroup(groups, keyOf(item), item);
  return groups;
}

interface Groups<Key, Item> {
  get(key: Key): Item[] | undefined;
  set(key: Key, group: Item[]): unknown;
}

export function addToGroup<Key, Item>(groups: Groups<Key, Item>, key: Key, item: Item): void {
  const group = groups.get(key);
  // The group must be the stored array itself, not a copy, since a later item is pushed onto it
  // without another call of set.
  if (group) group.push(item);
  else groups.set(key, [item]);
}
