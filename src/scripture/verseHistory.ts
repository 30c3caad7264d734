/*
 * Keeps the opened passages as one stored list. Places that come in and records that are read back
 * both go through `toEntry`, which makes strings of numbers and rejects what lacks a book or
 * chapter, so two forms of one place compare equal.
 */
import { storedValue } from '@/store/storedValue';
import { VERSE_HISTORY_LENGTH } from '@/store/syncRules';
import { refLabel, type UncheckedRef } from './verseRef';

export interface VerseHistoryEntry {
  book: string;
  chapter: string;
  /** Null for the whole chapter. */
  verse: string | null;
}

const KEY = 'qm_verse_nav_history';
const EVENT = 'qm-verse-history-changed';

const stored = storedValue(KEY, {
  fallback: [],
  event: EVENT,
  normalize: (refs) => refs.flatMap((ref) => toEntry(ref) ?? []),
});

/** The passages opened in the Bible screen, newest first. */
export const verseHistory = {
  KEY,
  EVENT,
  getAll: stored.get,
  /** Of several places, the last is the newest. */
  push(...refs: UncheckedRef[]): VerseHistoryEntry[] {
    // Without a single usable place nothing is written, so no listener is called.
    if (!refs.some(toEntry)) return stored.get();
    return stored.update((entries) => withPlaces(entries, refs));
  },
  remove(ref: UncheckedRef): VerseHistoryEntry[] {
    const entry = toEntry(ref);
    return entry ? stored.update((entries) => without(entries, entry)) : stored.get();
  },
  clear: () => stored.update(() => []),
  subscribe: stored.subscribe,
  label: (entry: VerseHistoryEntry) => refLabel(entry),
} as const;

export function withPlaces(
  entries: VerseHistoryEntry[],
  refs: readonly UncheckedRef[],
): VerseHistoryEntry[] {
  // Each place goes to the front after its older copy is taken out: A, then B, pushed on [A, C]
  // gives [B, A, C]. The cut comes last and takes the oldest.
  return refs
    .flatMap((ref) => toEntry(ref) ?? [])
    .reduce((all, entry) => [entry, ...without(all, entry)], entries)
    .slice(0, VERSE_HISTORY_LENGTH);
}

function without(entries: VerseHistoryEntry[], passage: VerseHistoryEntry): VerseHistoryEntry[] {
  // Labels tell a whole chapter from a verse in it: "John 3" is not "John 3:16".
  return entries.filter((entry) => refLabel(entry) !== refLabel(passage));
}

function toEntry(ref: UncheckedRef): VerseHistoryEntry | null {
  if (!ref?.book || !ref.chapter) return null;
  const verse = ref.verse ? String(ref.verse) : null;
  return { book: String(ref.book), chapter: String(ref.chapter), verse };
}
