/** What the library's answer holds: the books found, and who wrote them. */
import { groupBy } from '@core/groupBy';

/** A book with its passages, however it was searched. */
export interface LibraryBookHits {
  /** A catalogue id, or a slug. */
  bookId: string;
  bookTitle: string;
  bookAuthor?: string | null;
  bookYear?: number | string | null;
  bookCategory?: string | null;
  totalShards: number;
  articles: LibrarySectionHit[];
  /** What was searched for, where no book has a word of the query. */
  meant?: string;
}

export interface LibrarySectionHit {
  /** In the book's file. */
  chapterIndex: number;
  chapterTitle: string;
  /** Who wrote it; empty where the book names nobody, and unknown of a debate. */
  chapterAuthor?: string;
  /** Where the section is of another year than the book, or of an unknown one. */
  chapterYear?: number | null;
  /** "any" where no section has all words of the query. */
  matchMode?: string;
  /** An excerpt may be by another, or by nobody who is named. */
  shards: { text: string; author?: string }[];
  /** The verses that the section names. */
  refs?: string[];
}

/** The book as it is cited for one of its sections. */
export function citedFor(book: LibraryBookHits, section: LibrarySectionHit): LibraryBookHits {
  const { chapterYear } = section;
  return chapterYear === undefined ? book : { ...book, bookYear: chapterYear };
}

export interface WriterHits {
  author: string;
  books: LibraryBookHits[];
  passages: number;
}

export interface StartingPoints {
  /** The verses that the books name most. */
  passages: { ref: string; n: number }[];
  books: { bookId: string; title: string; author: string; n: number }[];
}

const MOST_STARTING_POINTS = 3;
export const UNATTRIBUTED = 'Unattributed';

export function passageCount({ articles, totalShards }: LibraryBookHits): number {
  const inSections = articles.reduce((sum, { shards }) => sum + Math.max(1, shards.length), 0);
  return inSections || totalShards;
}

/** Tells where the passages are not what was typed. */
export function whatWasFound(books: readonly LibraryBookHits[]): string {
  const meant = books.find((book) => book.meant)?.meant;
  const sections = books.flatMap(({ articles }) => articles);
  const areApart = sections.length > 0 && sections.every(({ matchMode }) => matchMode === 'any');
  return [
    meant && `Searched for “${meant}”.`,
    areApart && 'None of these chapters has all of the words.',
  ]
    .filter(Boolean)
    .join(' ');
}

export function isReferenceWork({ bookTitle }: LibraryBookHits): boolean {
  return /\b(?:dictionary|lexicon|encyclop(?:a|æ)?edia)\b/i.test(bookTitle);
}

/**
 * First those whose book was asked for by its name, then those with the most passages, and last what
 * nobody is named for.
 */
export function groupWriters(books: LibraryBookHits[]): WriterHits[] {
  const writings = books.filter((book) => !isReferenceWork(book)).flatMap(byWriter);
  return [...groupBy(writings, ({ author }) => author)]
    .map(([author, ofWriter]) => {
      const passages = ofWriter.reduce((sum, { book }) => sum + passageCount(book), 0);
      return { author, books: ofWriter.map(({ book }) => book), passages };
    })
    .sort(
      (a, b) =>
        Number(a.author === UNATTRIBUTED) - Number(b.author === UNATTRIBUTED) ||
        Number(a.passages > 0) - Number(b.passages > 0) ||
        b.passages - a.passages ||
        a.author.localeCompare(b.author),
    );
}

/** Each writer has his own excerpts: a chapter may quote others, and a collection has several. */
export function byWriter(book: LibraryBookHits): { author: string; book: LibraryBookHits }[] {
  const sections = book.articles.flatMap((article) => {
    const { chapterAuthor: ofChapter, shards } = article;
    const byOne = [...groupBy(shards, ({ author = ofChapter }) => author)];
    return shards.length === 0
      ? [article]
      : byOne.map(([chapterAuthor, shards]) => ({ ...article, chapterAuthor, shards }));
  });
  const ofBook = book.bookAuthor || UNATTRIBUTED;
  if (sections.length === 0) return [{ author: ofBook, book }];
  return [...groupBy(sections, ({ chapterAuthor = ofBook }) => chapterAuthor)].map(
    ([author, articles]) => ({ author: author || UNATTRIBUTED, book: { ...book, articles } }),
  );
}

export function whereToStart(books: LibraryBookHits[]): StartingPoints {
  const cited = new Map<string, number>();
  // A book of notes may send its reader to the same verse in each chapter.
  const ofBooks = books.map(({ articles }) => new Set(articles.flatMap(({ refs = [] }) => refs)));
  for (const ref of ofBooks.flatMap((refs) => [...refs])) cited.set(ref, (cited.get(ref) ?? 0) + 1);
  return {
    passages: [...cited]
      .map(([ref, n]) => ({ ref, n }))
      .sort((a, b) => b.n - a.n || a.ref.localeCompare(b.ref))
      .slice(0, MOST_STARTING_POINTS),
    books: books
      .filter((book) => !isReferenceWork(book))
      .map((book) => {
        const { bookId, bookTitle, bookAuthor } = book;
        return { bookId, title: bookTitle, author: bookAuthor ?? '', n: passageCount(book) };
      })
      .filter(({ n }) => n > 0)
      .sort((a, b) => b.n - a.n)
      .slice(0, MOST_STARTING_POINTS),
  };
}
