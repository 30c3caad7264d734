/*
 * Ranks books by how much they use the words of a query, from a table of terms and not from the
 * text itself. Each word is cut back to a term that the table knows, and each book listed under it
 * gains a score that is higher for rarer terms. The hits carry no passages, so they have the shape
 * of library hits with empty articles. Without the table the result is an empty list, not an
 * error.
 */
import { ownValue } from '@core/ownValue';
import { bookIdForSlug, loadLibraryCatalog } from '@/shared/library/catalog';
import { corpusTermIndex } from '@/shared/search/corpusIndex/corpusTermIndex';
import type { LibraryBookHits } from './books';

const LIMIT = 40;
const SHORTEST_TERM = 3;

/** Books that use the query's words much, without their passages. Empty without the index. */
export async function findBooksByTerms(query: string): Promise<LibraryBookHits[]> {
  const books = await termIndexBooks(query, LIMIT);
  // `bookIdForSlug` answers without waiting, so the catalogue is loaded before it is asked.
  await loadLibraryCatalog();
  return books.map(({ bookId, bookTitle }) => {
    return { bookId: bookIdForSlug(bookId) ?? bookId, bookTitle, totalShards: 0, articles: [] };
  });
}

/** Each word stands for the term itself, or for the longest term that the word begins with. */
export async function termIndexBooks(query: string, limit = LIMIT) {
  const terms = await corpusTermIndex.load();
  const hits = new Map<number, { score: number; matched: Set<string> }>();
  for (const word of query.toLowerCase().match(/[a-z']{3,}/g) ?? []) {
    const term = longestTerm(word, (text) => !!ownValue(terms?.index, text));
    const postings = ownValue(terms?.index, term) ?? [];
    // Falls back from the stored count to the number of postings and then to 1, so the division
    // below never meets a zero.
    const books = ownValue(terms?.df, term) || postings.length || 1;
    // Of 1000 books, a term found in 10 weighs log(101), about 4.6, and one found in all of them
    // log(2), about 0.7.
    const weight = Math.log(1 + (terms?.totalBooks || terms?.books.length || 1) / books);
    for (const [book, count] of postings) {
      const hit = hits.get(book) ?? { score: 0, matched: new Set() };
      hits.set(book, hit);
      // The logarithm flattens high counts: 99 uses count about 4.6 and 9 uses 2.3, so one long
      // book cannot win by repetition alone.
      hit.score += Math.log(1 + (count ?? 0)) * weight;
      hit.matched.add(term);
    }
  }
  // Books that match more of the different terms come first, and the score decides between equals.
  return [...hits]
    .map(([book, { score, matched }]) => {
      const { id = '', title = '' } = terms?.books[book] ?? {};
      return { bookId: id, bookTitle: title || id, score, matched: [...matched] };
    })
    .sort((a, b) => b.matched.length - a.matched.length || b.score - a.score)
    .slice(0, limit);
}

function longestTerm(word: string, isTerm: (text: string) => boolean): string {
  let term = word;
  // Letters are cut from the end until a term fits, as "graces" gives "grace". At three letters it
  // stops even if that is no term, and the word then finds no postings.
  while (term.length > SHORTEST_TERM && !isTerm(term)) term = term.slice(0, -1);
  return term;
}
