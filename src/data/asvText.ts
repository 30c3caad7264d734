import { BOOK_CODES } from '@core/bible/books';
import type { ChapterMap } from '@core/bible/text';
import { builtInBook } from './bibleFiles';

/** The ASV by book code. Taking a book's value reads that book; its key costs nothing. */
export const asvText: Readonly<Record<string, ChapterMap | undefined>> = {};

for (const code of BOOK_CODES) {
  Object.defineProperty(asvText, code, { enumerable: true, get: () => builtInBook('ASV', code) });
}
