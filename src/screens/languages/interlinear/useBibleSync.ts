import { emit, on, type PanePlace } from '@contract/events';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useTabVisible } from '@/kit/tabVisible';

type FromBible =
  'bibleSyncToGreek' | 'bibleSyncToHebrew' | 'bibleSyncToLatin' | 'bibleSyncToGerman';
type ToBible = 'greekSyncToBible' | 'hebrewToBibleSync' | 'latinSyncToBible' | 'germanSyncToBible';

interface Link {
  from: FromBible;
  to: ToBible;
  isLinked: boolean;
  /** Shows the Bible's place, in English numbers. It sends nothing back. */
  follow(place: PanePlace): void;
}

/** The Bible announces the place to which it was sent, and may take a moment to get there. */
const ECHO_MS = 2000;

/**
 * Links a reader with the Bible beside it. A hidden reader follows to the last place only, when it
 * is shown. Returns what sends a place to the Bible: call it for what the user did in this reader,
 * and never for a place that was followed.
 */
export function useBibleSync({ from, to, isLinked, follow }: Link): (place: PanePlace) => void {
  const isVisible = useTabVisible();
  const missed = useRef<PanePlace>(undefined);
  const sent = useRef({ place: '', at: -ECHO_MS });

  const receive = useEffectEvent((place: PanePlace | null) => {
    if (!place?.book || isEcho(place)) return;
    if (isVisible) follow(place);
    else missed.current = place;
  });
  const catchUp = useEffectEvent(() => {
    if (missed.current) follow(missed.current);
    missed.current = undefined;
  });

  useEffect(() => (isLinked ? on(from, receive) : undefined), [from, isLinked]);
  useEffect(() => {
    if (!isLinked) missed.current = undefined;
    else if (isVisible) catchUp();
  }, [isLinked, isVisible]);

  function isEcho(place: PanePlace): boolean {
    return nameOf(place) === sent.current.place && performance.now() < sent.current.at + ECHO_MS;
  }

  return (place) => {
    if (!isLinked) return;
    missed.current = undefined;
    sent.current = { place: nameOf(place), at: performance.now() };
    emit(to, place);
  };
}

function nameOf({ book, chapter, verse }: PanePlace): string {
  return `${book} ${chapter}:${verse || 1}`;
}
