import type { PageRange } from '@core/citations/pageRanges';
import type { CitedBook } from '@core/citations/types';
import { type Edit, withEdit } from '@/store/edits';
import { withFields } from '@/store/fields';
import { createSyncedCollection } from '@/store/syncedCollection';

/** The fields that the user can correct. */
export const bibliographyFieldLabels = {
  author: 'Author',
  title: 'Title',
  edition: 'Edition',
  publisher: 'Publisher',
  place: 'Place',
  year: 'Year',
  volume: 'Volume',
  editors: 'Editors',
};

export type BibliographyField = keyof typeof bibliographyFieldLabels;

/** One work that the user has opened. */
export interface BibliographyEntry extends Pick<CitedBook, BibliographyField> {
  id: string;
  bookId: number | string;
  kind: 'book';
  firstOpened: string;
  lastOpened: string;
  updatedAt: string;
  /** In order, and none touching another. */
  pages: PageRange[];
  /** Page labels that are no plain numbers, such as "xii". */
  labels: string[];
  /** Seen on visits without a page. */
  sections: string[];
  overrides: Pick<CitedBook, BibliographyField>;
  /** Made from a reading position, and not visited since. */
  seeded?: boolean;
  /** Taken over from the citation bin, and without a page or section since. */
  carried?: boolean;
}

const NO_VISITS = { title: '', author: '', pages: [], labels: [], sections: [], overrides: {} };

export const bibliography = createSyncedCollection<BibliographyEntry>('qm_citation_entry:', {
  normalize(stored) {
    const entry = withFields(withoutOddTexts(stored), NO_VISITS);
    return {
      ...entry,
      pages: entry.pages.filter((range) => Array.isArray(range) && range.every(Number.isFinite)),
      labels: entry.labels.filter(isText),
      sections: entry.sections.filter(isText),
      overrides: withoutOddTexts(entry.overrides),
    };
  },
});

const isText = (value: unknown) => typeof value === 'string';

function withoutOddTexts<T extends object>(record: T): T {
  const isSound = ([field, value]: [string, unknown]) =>
    !Object.hasOwn(bibliographyFieldLabels, field) ||
    value === null ||
    isText(value) ||
    ((field === 'year' || field === 'volume') && typeof value === 'number');
  return Object.fromEntries(Object.entries(record).filter(isSound)) as T;
}

export const { list: listBibliographyEntries, subscribe: subscribeBibliography } = bibliography;

export type BibliographyTexts = Record<BibliographyField, string>;

/**
 * An empty text takes a correction back. The entry is the one that was edited: it comes back if it was
 * removed meanwhile.
 */
export function correctBibliographyEntry(
  entry: BibliographyEntry,
  edit: Edit<BibliographyTexts>,
): void {
  bibliography.change(entry.id, (now) => {
    const { overrides, ...others } = now ?? entry;
    const before = Object.entries(overrides).map(([field, value]) => [field, String(value)]);
    const texts = withEdit<object>(bibliography.prefix, Object.fromEntries(before), edit);
    const corrections = Object.entries(texts).flatMap(([field, text]) => {
      const isNumber = (field === 'year' || field === 'volume') && /^\d+$/.test(text);
      return text ? [[field, isNumber ? Number(text) : text]] : [];
    });
    const updatedAt = new Date().toISOString();
    return { ...others, overrides: Object.fromEntries(corrections), updatedAt };
  });
}

/** Gives the entry, for an undo. */
export function removeBibliographyEntry(id: string): BibliographyEntry | null {
  const entry = bibliography.get(id);
  return bibliography.remove(id) ? entry : null;
}

export function clearBibliography(): BibliographyEntry[] {
  return bibliography.list().filter(({ id }) => bibliography.remove(id));
}

export function restoreBibliographyEntries(entries: BibliographyEntry[]): void {
  // With their old times they would lose against the deletions that other devices have pulled.
  const updatedAt = new Date().toISOString();
  bibliography.putMany(entries.map((entry) => ({ ...entry, updatedAt })));
}
