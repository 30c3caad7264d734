/*
 * Keeps a stored list of cited books, in which a book is recognised by a key and not by object
 * identity. Adding, patching and removing all compare through that key.
 */
import type { CitedBook } from '@core/citations/types';
import type { CitationSource } from '@/kit/citationSource';
import { type StoredValue, storedValue } from '@/store/storedValue';

export interface CitationBinEntry extends CitedBook {
  _addedAt?: number;
}

/** The older list of opened books, which the reading bibliography takes over once. */
export const citationBin: StoredValue<CitationBinEntry[]> = storedValue(
  'quillMeridian.citationBin.v1',
  { fallback: [] },
);

/** Empty for a book of which nothing is known. */
export function citationBinKey(book: CitedBook | null | undefined): string {
  if (book?.id != null) return String(book.id);
  // Without an id, the known fields form the key: title "Works" and year 1850 give "works::1850".
  return [book?.author, book?.title, book?.year].filter(Boolean).join('::').toLowerCase();
}

export function addToBin(source: CitationSource | null | undefined): void {
  if (!source) return;
  const { chapters: _, ...book } = source;
  const entry = { ...book, _addedAt: Date.now() };
  // A book already in the bin keeps its entry and its first `_addedAt`.
  citationBin.update((bin) => (bin.some(isEntryOf(source)) ? bin : [...bin, entry]));
}

export function removeFromBin(source: CitedBook): void {
  citationBin.update((bin) => bin.filter((entry) => !isEntryOf(source)(entry)));
}

export function updateBinEntry(source: CitedBook, patch: CitedBook): void {
  citationBin.update((bin) =>
    bin.map((entry) => (isEntryOf(source)(entry) ? { ...entry, ...patch } : entry)),
  );
}

export function clearBin(): void {
  citationBin.set([]);
}

function isEntryOf(source: CitedBook) {
  const key = citationBinKey(source);
  // An empty key matches nothing, or all books without details would count as one.
  return (entry: CitationBinEntry) => key !== '' && citationBinKey(entry) === key;
}
