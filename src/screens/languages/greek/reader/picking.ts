import type { InterlinearWord } from '@contract/interlinear';

/** The words of a chapter, in their order. */
type Words = ReadonlyMap<string, InterlinearWord>;

/** In the order in which the user picked them. */
export type PickedKeys = readonly string[];

export function togglePicked(picked: PickedKeys, key: string): PickedKeys {
  return picked.includes(key) ? picked.filter((it) => it !== key) : [...picked, key];
}

/** Adds the words from the last one picked up to this one; of an earlier place, this one alone. */
export function pickUpTo(picked: PickedKeys, key: string, words: Words): PickedKeys {
  const order = [...words.keys()];
  const between = order.slice(order.indexOf(picked.at(-1) ?? key) + 1, order.indexOf(key) + 1);
  return [...new Set([...picked, ...between, key])];
}

export function verseOfKey(key: string): number {
  return Number.parseInt(key, 10);
}
