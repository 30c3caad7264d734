/*
 * Finds the "[[" link being typed before the caret and ranks the notes or books that could
 * complete it. `linkContextAt` comes first: its `libraryQuery` tells whether `suggestNotes` or
 * `suggestBooks` has to answer. Both give each candidate a rank, where a lower number is better
 * and a negative one means no match, and leave the filtering, sorting and cutting to `best`.
 */
import type { CatalogBook } from '@contract/libraryCatalog';
import { looksLikeBibleRef } from '@/store/noteText/noteRefs';

const LONGEST_QUERY = 80;
const MOST_NOTES = 10;
const MOST_BOOKS = 12;
const LIBRARY_QUERY = /^\s*lib(?:rary)?\s*:(.*)/i;

/** The link that is being typed, from its "[[" to the caret. */
export interface LinkContext {
  query: string;
  start: number;
  end: number;
  /** What follows "library:", in lower case; null when notes are meant. */
  libraryQuery: string | null;
}

export interface Suggestion {
  key: string | number;
  title: string;
  detail?: string;
  link: string;
}

export function linkContextAt(text: string, caret: number): LinkContext | null {
  // Two more than the longest query, for the brackets: "[[" and 80 characters are found, but with
  // 81 the first bracket is cut off and there is no link.
  const from = Math.max(0, caret - LONGEST_QUERY - 2);
  const recent = text.slice(from, caret);
  const brackets = recent.lastIndexOf('[[');
  const query = recent.slice(brackets + 2);
  if (brackets < 0 || /\]\]|\n/.test(query) || looksLikeBibleRef(query)) return null;
  // After a bare "library:" this is an empty string, not null, so books are still meant.
  const libraryQuery = LIBRARY_QUERY.exec(query)?.[1]?.trim().toLowerCase() ?? null;
  return { query, start: from + brackets, end: caret, libraryQuery };
}

const collator = new Intl.Collator();

export function suggestNotes(query: string, notes: readonly { title: string }[]): Suggestion[] {
  // A file's name holds the ratio sign for a colon.
  const wanted = query.trim().toLowerCase().replaceAll(':', '∶');
  // -1 is no match, 0 a match at the start, and any later place counts as 1. An empty query gives
  // every title 0.
  const rankOf = (title: string) => Math.min(title.toLowerCase().indexOf(wanted), 1);
  return best(
    [...new Set(notes.map(({ title }) => title))].map((title) => ({ title, rank: rankOf(title) })),
    MOST_NOTES,
  ).map(({ title }) => ({ key: title, title, link: `[[${title.replaceAll('∶', ':')}]]` }));
}

export function suggestBooks(query: string, books: readonly CatalogBook[]): Suggestion[] {
  // `rankBook` lowers the case of title and author but not of the query, which must come in lower
  // case, as `libraryQuery` does.
  const ranked = books.map((book) => ({ ...book, rank: rankBook(query, book) }));
  return best(ranked, MOST_BOOKS).map(({ id, title, author, year }) => {
    // "Ann Hope (editor)" becomes "Ann Hope" and "B. Bell." becomes "B. Bell"; the last word then
    // goes into the link. An empty author adds nothing to it.
    const name = author.replace(/\s*\(.*\)$/, '').replace(/[,.]$/, '');
    const surname = name.split(/\s+/).at(-1);
    const detail = [author, year].filter(Boolean).join('  ·  ');
    return {
      key: id,
      title,
      detail,
      link: `[[library: ${title}${surname ? `, ${surname}` : ''}]]`,
    };
  });
}

/** Below 0 for a book that does not fit. */
function rankBook(query: string, book: CatalogBook): number {
  const [title, author] = [book.title.toLowerCase(), book.author.toLowerCase()];
  const isNamed = (word: string) => title.includes(word) || author.includes(word);
  const fits = [
    title.startsWith(query),
    title.includes(query),
    author.includes(query),
    query.split(/\s+/).every(isNamed),
  ];
  // The place of the first test that holds is the rank, so the tests above must stay in order from
  // best to weakest.
  return fits.indexOf(true);
}

function best<Item extends { title: string; rank: number }>(items: Item[], count: number): Item[] {
  return items
    .filter(({ rank }) => rank >= 0)
    .sort((a, b) => a.rank - b.rank || collator.compare(a.title, b.title))
    .slice(0, count);
}
