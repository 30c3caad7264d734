/*
 * Arranges explanations of a word for output: first by kind of book, then by author. The groups
 * follow the order of `WRITER_GROUPS`, and one without explanations is left out. Each writer
 * carries a full count but only a few passages.
 */
import type { CatalogBook } from '@contract/libraryCatalog';
import {
  WRITER_GROUPS,
  type Writer,
  type WriterGroup,
  type WriterPassage,
  type WritersFile,
} from '@contract/wordStudy';
import { groupBy } from '@core/groupBy';

export interface Explanation {
  record: CatalogBook;
  /** Of the paragraph; empty where the book names nobody. */
  author: string;
  passage: WriterPassage;
}

const MOST_PASSAGES = 3;

/** The books of the movement that its shelf leaves out. */
const RESTORATION_AUTHORS = /^Alexander Campbell$/;

export function groupOf({ author, categories }: CatalogBook): WriterGroup {
  // Tested first, so a commentary that is also shelved under the Restoration Movement counts as
  // "restoration", not "reference".
  if (categories.includes('Restoration Movement') || RESTORATION_AUTHORS.test(author))
    return 'restoration';
  return categories.includes('Commentary') || categories.includes('Language & Exegesis')
    ? 'reference'
    : 'other';
}

/** The oldest writers come first. */
export function groupWriters(found: Explanation[]): WritersFile {
  const byGroup = groupBy(found, ({ record }) => groupOf(record));
  return {
    explaining: found.length,
    groups: WRITER_GROUPS.flatMap((group) => {
      const ofGroup = byGroup.get(group);
      if (!ofGroup) return [];
      // Explanations with an empty author share one entry within their group.
      const writers = [...groupBy(ofGroup, ({ author }) => author)].map(
        ([author, explanations]): Writer => {
          // A passage without a year adds nothing here; if none has one, `first` stays undefined.
          const years = explanations.flatMap(({ passage }) => passage.year ?? []);
          return {
            author,
            first: years.length > 0 ? Math.min(...years) : undefined,
            count: explanations.length,
            passages: explanations.slice(0, MOST_PASSAGES).map(({ passage }) => passage),
          };
        },
      );
      // An undefined `first` sorts as 0, ahead of the dated writers; equal years keep the order in
      // which the authors turned up.
      return { group, writers: writers.sort((a, b) => (a.first ?? 0) - (b.first ?? 0)) };
    }),
  };
}
