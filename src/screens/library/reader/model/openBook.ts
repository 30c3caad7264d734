/*
 * Turns a book as handed over, or null, into the one object that the reader works with. Key,
 * metadata and sections are taken from the normalized book, while the version and the file
 * sections come from the book as given.
 */
import { normalizeVolume } from '@core/books/normalizeVolume';
import { bookKeyOf, bookMetaOf, bookVersionOf } from '@core/books/readerBook';
import { buildReaderSections } from '@core/books/readerSections';
import type { ReaderBook } from '@core/books/types';
import { bookSlugFor, resolveBook } from '@/shared/library/catalog';
import type { OpenedBook } from '../context';

export function openBook(given: ReaderBook | null): OpenedBook {
  // A first section that waits for the rest of its book is no volume to be cut.
  const book = given?.meta?.interim ? given : normalizeVolume(given);
  const meta = bookMetaOf(book);
  const key = bookKeyOf(book);
  const record = resolveBook(meta.id);
  const title = record?.title || meta.title || '';
  return {
    key,
    slug: bookSlugFor(meta.id) ?? String(key),
    bv: bookVersionOf(given),
    meta,
    record,
    title,
    shortTitle: record?.shortTitle || title,
    sections: buildReaderSections(book),
    fileSections: given?.sections ?? [],
    divisions: book?.divisions ?? [],
  };
}

/** From 0 to 100, by sections. */
export function readingPercent(sectionIdx: number, sectionCount: number): number {
  // The last section is 100: of 5 sections, index 2 gives 2 / 4, so 50. One section alone would
  // divide by zero and counts as 0.
  return sectionCount > 1 ? Math.round((sectionIdx / (sectionCount - 1)) * 100) : 0;
}
