import { books } from '@core/bible/books';
import { readJsonEntry } from '@core/text/jsonLines';
import { fetchTextOrNull } from '@/store/content';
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

let loading: Promise<CrossRefs> | undefined;

const loadBook = createBookEntries<CrossRefs[string]>(CROSS_REFS.path);

/** Those of one verse. */
export async function crossRefsOf(
  book: string,
  chapter: number,
  verse: number,
): Promise<readonly CrossRef[]> {
  const entries = await loadBook(book);
  return entries?.[book.toLowerCase()]?.[chapter]?.[verse] ?? [];
}

/** Of the whole Bible, loaded once for the page. Empty when they can't be had; the next call tries again. */
export function loadCrossRefs(): Promise<CrossRefs> {
  loading ??= fetchTextOrNull(CROSS_REFS.path).then((text) => {
    // Its lines are read later, so one that was cut off must be noticed here.
    if (text?.trimEnd().endsWith('}')) return readByBook(text);
    loading = undefined;
    return {};
  });
  return loading;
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
