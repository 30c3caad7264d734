import { useDeferredValue } from 'react';
import { useReader } from '../reader';

/** About what a pane shows. */
const FIRST_VERSES = 20;

/**
 * How many verses of a chapter to draw: first those on view, so that even the longest chapter is
 * there at once, and then all of them.
 */
export function useDrawnVerses(): number {
  const count = useDeferredValue(Number.POSITIVE_INFINITY, FIRST_VERSES);
  // A verse can be scrolled to only among all the others.
  return useReader().target ? Number.POSITIVE_INFINITY : count;
}
