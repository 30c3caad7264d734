import { oneAtATime } from '@core/oneAtATime';
import { booksNamedBy } from '@core/search/namedBooks';
import { bookIdForSlug, libraryCatalog } from '@/shared/library/catalog';
import {
  isLibrarySearchAvailable,
  LIBRARY_SEARCH_CONTENT,
  searchLibraryShards,
} from '@/shared/library/librarySearch';
import { booksForQuery } from '@/shared/search/corpusIndex/corpusTermIndex';
import { whyMissing } from '@/store/contentStatus';
import type { LibraryBookHits } from './books';
import { classifyQuery } from './query';
import { searchByAccount } from './searchByAccount';

export interface LibraryFilters {
  author: string;
  category: string;
}

export interface LibrarySearch extends LibraryFilters {
  isPhrase: boolean;
  signal: AbortSignal;
}

const LIMITS = { limit: 150, wordsPerShard: 100, shardsPerArticle: 2, collectRefs: true };

const MOST_BOOKS = 40;

const enqueue = oneAtATime();

/** What the library is searched for: a Strong's number stands for what its word means. */
export function libraryQuery(query: string, gloss: string): string {
  const asked = classifyQuery(query);
  if (asked.kind === 'passages') return `"${asked.label}"`;
  return asked.kind === 'strongs' ? gloss : query.trim();
}

/** The books on a text, after those that it names, as "Calvin Institutes" does. */
export async function researchLibrarySearch(
  text: string,
  search: LibrarySearch,
): Promise<LibraryBookHits[]> {
  if (!text) return [];
  const found = await searchBooks(text, search);
  const ids = new Set(found.map(({ bookId }) => bookId));
  const { author, category } = search;
  const named = booksNamedBy(text, libraryCatalog)
    .filter((book) => !ids.has(String(book.id)))
    .filter((book) => !author || book.author.includes(author))
    .filter((book) => !category || book.categories.includes(category));
  const asHits = named.map(({ id, title, author, year, categories: [category] }) => {
    const book = { bookTitle: title, bookAuthor: author, bookYear: year, bookCategory: category };
    return { ...book, bookId: String(id), totalShards: 0, articles: [] };
  });
  return [...asHits, ...found];
}

/**
 * From this machine's index of the library, else from the account's service,
 * else, without any passages, from the list of words that each book uses.
 */
async function searchBooks(text: string, search: LibrarySearch): Promise<LibraryBookHits[]> {
  if (await isLibrarySearchAvailable()) return searchHere(text, search);
  try {
    return await searchByAccount(text, search);
  } catch (error) {
    search.signal.throwIfAborted();
    console.warn('[research] library service:', (error as Error).message);
    const books = await findBooksByTerms(text);
    const missing = whyMissing(LIBRARY_SEARCH_CONTENT);
    if (books.length === 0 && missing) throw new Error(missing);
    return books;
  }
}

/** The host searches for one query after the other, so one that is out of date is not sent. */
function searchHere(text: string, { author, category, signal }: LibrarySearch) {
  return enqueue(async () => {
    signal.throwIfAborted();
    let failure: Error | undefined;
    const options = { ...LIMITS, author, category };
    const books = await searchLibraryShards(text, options, (error) => {
      failure = error;
    });
    if (failure) throw failure;
    return books;
  });
}

/** Books that use the query's words much, without their passages. Empty without the index. */
async function findBooksByTerms(query: string): Promise<LibraryBookHits[]> {
  const books = await booksForQuery(query, MOST_BOOKS);
  return books.map(({ bookId, bookTitle }) => {
    return { bookId: bookIdForSlug(bookId) ?? bookId, bookTitle, totalShards: 0, articles: [] };
  });
}
