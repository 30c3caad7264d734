import { emit, type PanePlace } from '@contract/events';
import type { NavData } from '@contract/navigation';
import { useRef } from 'react';
import { useLatestEvent } from '@/kit/useLatestEvent';

interface Link {
  from: 'bibleSyncToGreek' | 'bibleSyncToHebrew' | 'bibleSyncToLatin' | 'bibleSyncToGerman';
  to: 'greekSyncToBible' | 'hebrewToBibleSync' | 'latinSyncToBible' | 'germanSyncToBible';
  isLinked: boolean;
  /** Shows the Bible's place, in English numbers. */
  follow(place: PanePlace): void;
  /** What the screen was last asked for. */
  request?: NavData | null;
}

/** The Bible announces a place that it was sent to, and may take a moment to get there. */
const ECHO_MS = 2000;

/** Older requests were answered before, by a reader that told the Bible then. */
const FRESH_MS = 10_000;

/**
 * Links a reader with the Bible beside it, and returns what sends a place to the Bible. Call that
 * for what the user did in this reader, and never for a place that was followed: the panes would
 * drive each other. A hidden reader follows when it is shown.
 */
export function useBibleSync(link: Link): (place: PanePlace) => void {
  const { from, to, isLinked, follow, request } = link;
  const sent = useRef({ place: '', at: 0 });

  function receive(place: PanePlace): void {
    const isEcho =
      nameOf(place) === sent.current.place && performance.now() < sent.current.at + ECHO_MS;
    if (place.book && !isEcho) follow(place);
  }
  useLatestEvent(from, isLinked, receive, request);

  return (place) => {
    if (!isLinked) return;
    sent.current = { place: nameOf(place), at: performance.now() };
    emit(to, place);
  };
}

function nameOf({ book, chapter, verse }: PanePlace): string {
  return `${book} ${chapter}:${verse || 1}`;
}

/** Whether the Bible beside the reader is to hear of the request. */
export function isFresh(request: NavData | null | undefined): boolean {
  return Date.now() - (Number(request?._ts) || 0) < FRESH_MS;
}
