import { on } from '@contract/events';
import { useEffect, useRef } from 'react';
import { verseHistory, withPlaces } from '@/scripture/verseHistory';
import { refLabel } from '@/scripture/verseRef';
import type { Position } from './position';
import { type Reference, requestedReference } from './reference';

const DEBOUNCE_MS = 400;

/** Oldest first. A write waits for the disk, and turning a page must not. */
let unwritten: Reference[] = [];
let timer: ReturnType<typeof setTimeout> | undefined;

/** Whatever led the screen to a place, one can go back to where it came from. */
export function useVisits({ visit }: Position): void {
  const last = useRef(visit);
  useEffect(() => {
    const left = last.current;
    last.current = visit;
    if (left === visit || visit.isBack) return;
    unwritten.push(left.place, visit.place);
    clearTimeout(timer);
    timer = setTimeout(writeVisits, DEBOUNCE_MS);
  }, [visit]);
  useEffect(() => {
    const stop = on('qm-save-request', writeVisits);
    return () => {
      stop();
      writeVisits();
    };
  }, []);
}

function writeVisits(): void {
  clearTimeout(timer);
  const places = unwritten;
  unwritten = [];
  if (places.length > 0) verseHistory.push(...places);
}

/** Where the user was before: each step back goes one further into the history. */
export function placeBefore({ place }: Position['visit']): Reference | undefined {
  const visited = withPlaces(verseHistory.getAll(), unwritten).map((entry) =>
    requestedReference({ ...entry }, place),
  );
  // Some screens write a book in small letters.
  const places = new Map(visited.map((it) => [refLabel(it), it]));
  const labels = [...places.keys()];
  return places.get(labels[labels.indexOf(refLabel(place)) + 1] ?? '');
}
