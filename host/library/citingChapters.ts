import type { CatalogBook } from '@contract/libraryCatalog';
import { bookFileOf, slugOfBookPath } from '@core/books/catalog';
import { createTermFinder } from '@core/books/searchPatterns';
import { type Passage, readPassages } from '@core/search/passages';
import { versesOf } from '@core/search/queryReferences';
import type { Span } from '@core/text/spans';
import { followVerseIndex } from '@services/search/versePassages';
import { type CitingChapter, EXPLAINS } from './searchChapters';

/** The reference that a query is, also between quotation marks; null for any other query. */
export function readReference(query: string): string | null {
  const text = query.trim().replace(/^"([^"]*)"$/, '$1');
  return readPassages(text) && text;
}

/** As an expression of SQLite: lexicons are not in the index of verses. "1 John 3:16" is not in John. */
export function printedReference(reference: string): string {
  const places = (readPassages(reference) ?? []).map(({ book, chapter, verse }) => {
    const place = `${book} ${chapter}${verse ? `:${verse}` : ''}`;
    const numbered = [1, 2, 3].map((number) => `"${number} ${place}"`).join(' OR ');
    return book === 'John' ? `("${place}" NOT (${numbered}))` : `"${place}"`;
  });
  return places.join(' OR ');
}

/** The chapters of the library that cite a reference, in whatever form they print it. */
export function followCitingChapters(contentFolder: string) {
  const placesOf = followVerseIndex(contentFolder);

  return (reference: string, catalog: readonly CatalogBook[]): CitingChapter[] => {
    const idOf = new Map(catalog.map((book) => [slugOfBookPath(bookFileOf(book)), book.id]));
    const asked = (readPassages(reference) ?? []).map((passage: Passage) => ({
      bookName: passage.book,
      chapter: passage.chapter,
      verses: versesOf(passage),
    }));
    const chapters = new Map<string, CitingChapter>();
    for (const { slug, section, isHeading } of placesOf(asked, Infinity)) {
      const key = `${slug} ${section}`;
      const bookId = String(idOf.get(slug) ?? slug);
      const chapter = chapters.get(key) ?? { bookId, chapterIndex: section, count: 0 };
      chapter.count += isHeading ? EXPLAINS : 1;
      chapters.set(key, chapter);
    }
    return [...chapters.values()];
  };
}

const PIECE = 5000;

/**
 * Finds where a chapter cites the reference that a query is; for other queries nothing. Long chapters
 * are read until `enough` pieces of them do.
 */
export function createReferenceFinder(query: string) {
  const reference = readReference(query);
  const find = reference ? createTermFinder(reference) : null;

  return (text: string, enough: number): Span[] => {
    const places: Span[] = [];
    let pieces = 0;
    for (let start = 0; find && start < text.length && pieces < enough; ) {
      const end = text.indexOf(' ', start + PIECE);
      const piece = text.slice(start, end < 0 ? undefined : end);
      const found = find(piece).map(({ index, length }) => ({ index: start + index, length }));
      places.push(...found);
      pieces += Number(found.length > 0);
      start += piece.length;
    }
    return places;
  };
}
