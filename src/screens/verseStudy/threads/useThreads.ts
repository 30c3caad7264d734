/*
 * Gives components the Threads object of the surrounding provider, a way to open a verse, and a
 * hook that follows one selected part of its state.
 */
import { createContext, useContext } from 'react';
import { openScreen } from '@/kit/openScreen';
import { parseVerseLabel } from '@/scripture/verseRef';
import { useSelected } from '@/utils/observable';
import type { Threads, ThreadsState } from './threads';

export const ThreadsContext = createContext<Threads | null>(null);

export function useThreads() {
  const threads = useContext(ThreadsContext);
  if (!threads) throw new Error('outside the Threads screen');
  /** A text that is no verse opens nothing. */
  const openVerse = (ref: string) => {
    const place = parseVerseLabel(ref);
    if (place) openScreen('BIBLE TEXTS', place);
  };
  return { threads, openVerse };
}

export function useThreadsState<Value>(select: (state: ThreadsState) => Value): Value {
  // Goes through useThreads, so this too throws when there is no provider above.
  return useSelected(useThreads().threads, select);
}
