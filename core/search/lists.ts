import type { Steps } from '../steps';

/** Many lists of small numbers: list n stands in `items` from `starts[n]` to `starts[n + 1]`. */
export interface Lists {
  items: Uint16Array;
  starts: Uint32Array;
}

type Add = (list: number, item: number) => void;

/** Goes through the items twice: it counts them first, so that each list can be written at its place. */
export function* makeLists(count: number, visit: (add: Add) => Steps<void>): Steps<Lists> {
  const starts = new Uint32Array(count + 1);
  yield* visit((list) => {
    starts[list + 1] = (starts[list + 1] ?? 0) + 1;
  });
  for (let list = 0; list < count; list++)
    starts[list + 1] = (starts[list + 1] ?? 0) + (starts[list] ?? 0);

  const items = new Uint16Array(starts[count] ?? 0);
  const next = starts.slice();
  yield* visit((list, item) => {
    const at = next[list] ?? 0;
    items[at] = item;
    next[list] = at + 1;
  });
  return { items, starts };
}

export function listOf({ items, starts }: Lists, list: number | undefined): Uint16Array {
  return list === undefined ? NONE : items.subarray(starts[list], starts[list + 1]);
}

const NONE = new Uint16Array();

/** How many of the lists are not empty. */
export function countLists({ starts }: Lists): number {
  return starts.reduce((sum, start, list) => (start > (starts[list - 1] ?? 0) ? sum + 1 : sum), 0);
}
