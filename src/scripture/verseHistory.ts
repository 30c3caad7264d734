import { emit, on } from '@contract/events';
import { kvStore } from '@/store/kvStore';
import { mergeByRecord, registerMerge } from '@/store/merges';
import { refLabel, type UncheckedRef } from './verseRef';

export interface VerseHistoryEntry {
  book: string;
  chapter: string;
  /** Null for the whole chapter. */
  verse: string | null;
}

const KEY = 'qm_verse_nav_history';
const EVENT = 'qm-verse-history-changed';
const MOST_ENTRIES = 25;

registerMerge(KEY, mergeByRecord({ tidy: (joined) => toEntries(joined).slice(0, MOST_ENTRIES) }));

/** The places opened in the Bible screen, newest first. */
export const verseHistory = {
  KEY,
  EVENT,
  getAll,
  push(ref: UncheckedRef): VerseHistoryEntry[] {
    const entry = toEntry(ref);
    if (!entry) return getAll();
    return change((entries) => [entry, ...without(entries, entry)].slice(0, MOST_ENTRIES));
  },
  remove(ref: UncheckedRef): VerseHistoryEntry[] {
    const entry = toEntry(ref);
    return entry ? change((entries) => without(entries, entry)) : getAll();
  },
  clear: () => change(() => []),
  subscribe: (listener: () => void) => on(EVENT, listener),
  label: (entry: VerseHistoryEntry) => refLabel(entry),
} as const;

function getAll(): VerseHistoryEntry[] {
  return toEntries(kvStore.getJSON<unknown>(KEY, []));
}

function change(make: (entries: VerseHistoryEntry[]) => VerseHistoryEntry[]): VerseHistoryEntry[] {
  const entries = kvStore.updateJSON<VerseHistoryEntry[]>(KEY, [], (old) => make(toEntries(old)));
  emit(EVENT);
  return entries;
}

function without(entries: VerseHistoryEntry[], place: VerseHistoryEntry): VerseHistoryEntry[] {
  return entries.filter((entry) => refLabel(entry) !== refLabel(place));
}

function toEntries(stored: unknown): VerseHistoryEntry[] {
  return Array.isArray(stored) ? stored.flatMap((ref) => toEntry(ref) ?? []) : [];
}

function toEntry(ref: UncheckedRef): VerseHistoryEntry | null {
  if (!ref?.book || !ref.chapter) return null;
  const verse = ref.verse ? String(ref.verse) : null;
  return { book: String(ref.book), chapter: String(ref.chapter), verse };
}
