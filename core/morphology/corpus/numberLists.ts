/** A list of numbers for each index: those of index i stand from `starts[i]` to `starts[i + 1]`. */
export interface NumberLists {
  starts: Int32Array<ArrayBuffer>;
  items: Int32Array<ArrayBuffer>;
}

const EMPTY = new Int32Array();

export function listAt({ starts, items }: NumberLists, index: number): Int32Array {
  const [start = 0, end = 0] = [starts[index], starts[index + 1]];
  return start === end ? EMPTY : items.subarray(start, end);
}

/** Makes no list: for what is asked of every word. */
export function someAt(
  { starts, items }: NumberLists,
  index: number,
  test: (item: number) => boolean | undefined,
): boolean {
  const end = starts[index + 1] ?? 0;
  for (let at = starts[index] ?? 0; at < end; at++) if (test(items[at] ?? -1)) return true;
  return false;
}

/** Lists, for each key, the places at which it stands, in order. Negative keys are in no list. */
export function placesOf(keys: Int32Array, keyCount: number): NumberLists {
  const starts = new Int32Array(keyCount + 1);
  for (const key of keys) if (key >= 0) starts[key + 1] = (starts[key + 1] ?? 0) + 1;
  for (let key = 0; key < keyCount; key++)
    starts[key + 1] = (starts[key + 1] ?? 0) + (starts[key] ?? 0);

  const items = new Int32Array(starts[keyCount] ?? 0);
  const next = starts.slice();
  for (let place = 0; place < keys.length; place++) {
    const key = keys[place] ?? -1;
    if (key < 0) continue;
    const at = next[key] ?? 0;
    items[at] = place;
    next[key] = at + 1;
  }
  return { starts, items };
}

export function toNumberLists(
  count: number,
  listOf: (index: number) => readonly number[] | null | undefined,
): NumberLists {
  const starts = new Int32Array(count + 1);
  const items: number[] = [];
  for (let index = 0; index < count; index++) {
    const list = listOf(index);
    if (list) for (const item of list) items.push(item);
    starts[index + 1] = items.length;
  }
  return { starts, items: Int32Array.from(items) };
}
