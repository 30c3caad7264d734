/*
 * Swaps items from the end to the front, at places drawn from dice that a caller may pass in.
 */
import { createDice } from './dice';

/** A copy in random order. */
export function shuffled<Item>(items: readonly Item[], { below } = createDice()): Item[] {
  const copy = [...items];
  for (let last = copy.length - 1; last > 0; last -= 1) {
    const other = below(last + 1);
    [copy[last], copy[other]] = [copy[other] as Item, copy[last] as Item];
  }
  return copy;
}
