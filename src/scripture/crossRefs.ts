import { books, findBook } from '@core/bible/books';
import { readJsonEntry } from '@core/text/jsonLines';
import { contentFile } from '@/store/contentLoader';
import type { Content } from '@/store/contentStatus';
import { createBookEntries } from './bookEntries';

/** The book is named in lower case. */
export type CrossRef = [book: string, chapter: number, verse: number];

/** By book in lower case, chapter and verse; the closest passage comes first. */
export type CrossRefs = Record<string, Record<string, Record<string, CrossRef[]>>>;

export const CROSS_REFS: Content = {
  path: '/data/crossRefs.json',
  name: 'The list of cross references',
};

const wholeFile = contentFile(CROSS_REFS.path, { as: 'text', read: readByBook });
const loadBook = createBookEntries<CrossRefs[string]>(CROSS_REFS.path);

/** With the book's own name. */
export function crossRefPlace([book, chapter, verse]: CrossRef) {
  return { book: findBook(book)?.name ?? book, chapter, verse };
}

/** Those of one verse. */
export async function crossRefsOf(
  book: string,
  chapter: number,
  verse: number,
): Promise<readonly CrossRef[]> {
  const entries = await loadBook(book);
  return entries?.[book.toLowerCase()]?.[chapter]?.[verse] ?? [];
}

/** Of the whole Bible. Empty when they can't be had; the next call tries again. */
export async function loadCrossRefs(): Promise<CrossRefs> {
  return (await wholeFile.find()) ?? {};
}

/** There are some 340,000 references: those of a book are parsed when it is first asked for. */
function readByBook(text: string): CrossRefs {
  if (!text.includes('\n')) return JSON.parse(text);
  const refs: CrossRefs = {};
  for (const { name } of books) {
    const key = name.toLowerCase();
    const define = (entry: PropertyDescriptor) =>
      Object.defineProperty(refs, key, { enumerable: true, configurable: true, ...entry });
    define({
      get() {
        const value = readJsonEntry(text, key);
        define({ value });
        return value;
      },
    });
  }
  return refs;
}
