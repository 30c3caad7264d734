/** Where the library's books have a word or a phrase: what every count and every passage comes from. */

import { NUMBERED_WORDS_FILE, WORD_NUMBERS_FILE } from '@contract/paragraphIndex';
import { bookPath } from '@core/books/catalog';
import { tracedFamily, wordsOf } from '@core/search/tracedWords';
import { loadLibraryCatalog } from '@/shared/library/catalog';
import { contentUrl } from '@/store/content';
import { loadOnce } from '@/utils/loadOnce';
import { askReader } from './askReader';
import { byYear, findBook, isInScope, type Scope, type ThreadsBookInfo } from './catalogView';
import { shardPathOf } from './paragraphReader';

export interface BookOccurrences {
  info: ThreadsBookInfo;
  /** The paragraphs, in order, each as often as it has the word. */
  places: number[];
  /** How many words the book has. */
  length: number;
}

/** A trace reads the counts, and then the passages. */
const KEPT = 4;

/** A word of fewer than four letters is counted in phrases only. */
export function isTooShort(term: string): boolean {
  const [word, ...others] = wordsOf(term);
  return word !== undefined && others.length === 0 && !tracedFamily(word);
}

/** The earliest book first. */
export async function findOccurrences(term: string, scope?: Scope): Promise<BookOccurrences[]> {
  const found = await inLibrary(term);
  return found.filter(({ info }) => isInScope(info, scope));
}

const inLibrary = loadOnce(searchLibrary, { keep: KEPT });

export const forgetOccurrences = inLibrary.clear;

async function searchLibrary(term: string): Promise<BookOccurrences[]> {
  await loadLibraryCatalog();
  const found = await findPostings(term);
  if (!found) return [];
  return found.postings
    .flatMap(([book, ...places]) => {
      const info = findBook(found.books[book] ?? '');
      return info ? [{ info, places, length: found.lengths[book] ?? 0 }] : [];
    })
    .sort((a, b) => byYear(a.info, b.info));
}

async function findPostings(term: string) {
  const [word = '', ...others] = wordsOf(term);
  const family = tracedFamily(word);
  if (others.length === 0)
    return family ? askReader('findPostings', shardPathOf(family), family) : null;
  const words = contentUrl(NUMBERED_WORDS_FILE);
  return askReader('findPhrase', WORD_NUMBERS_FILE, { phrase: term, words });
}

/** The paragraphs of the first that the others have too. */
export function joined(first: BookOccurrences[] | undefined, others: BookOccurrences[]) {
  if (!first) return others;
  const placesOf = new Map(others.map(({ info, places }) => [info, new Set(places)]));
  return first.flatMap((book) => {
    const places = book.places.filter((at) => placesOf.get(book.info)?.has(at));
    return places.length > 0 ? [{ ...book, places }] : [];
  });
}

export const pathOf = ({ slug }: ThreadsBookInfo): string => bookPath(slug ?? '');
