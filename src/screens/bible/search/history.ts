import * as v from 'valibot';
import { storedValue } from '@/store/storedValue';
import { SEARCH_HISTORY_LENGTH } from '@/store/syncRules';

export interface PassageLookupResult {
  reference: string;
  text: string | null;
  /** Why there is no text. */
  error?: string;
}

export interface VerseSearchHistoryEntry {
  /** As it was typed. */
  query: string;
  results: PassageLookupResult[];
  /** In milliseconds. */
  at: number;
}

const entrySchema = v.looseObject({
  query: v.string(),
  results: v.array(v.looseObject({ reference: v.string(), text: v.nullable(v.string()) })),
});

const isSound = (entry: unknown): boolean => v.is(entrySchema, entry);

/** The passages that were looked up, newest first. */
export const searchHistory = storedValue('qm_verse_history', {
  fallback: [],
  normalize: (entries: VerseSearchHistoryEntry[]) => entries.filter(isSound),
});

/** A single passage counts once it has been found. */
export function recordLookup(query: string, results: PassageLookupResult[]): void {
  if (results.length === 0 || (results.length === 1 && !results[0]?.text)) return;
  const texts = results.map(({ reference, text, error }) => ({ reference, text, error }));
  const entry = { query, results: texts, at: Date.now() };
  searchHistory.update((entries) =>
    [entry, ...entries.filter((other) => other.query !== query)].slice(0, SEARCH_HISTORY_LENGTH),
  );
}
