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
}

export interface LibrarySectionHit {
  /** In the book's file. */
  chapterIndex: number;
  chapterTitle: string;
  shards: { text: string }[];
  /** The verses that the section names. */
  refs?: string[];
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

export function passageCount({ articles, totalShards }: LibraryBookHits): number {
  const inSections = articles.reduce((sum, { shards }) => sum + Math.max(1, shards.length), 0);
  return inSections || totalShards;
}

export function isReferenceWork({ bookTitle }: LibraryBookHits): boolean {
  return /\b(?:dictionary|lexicon|encyclop(?:a|æ)?edia)\b/i.test(bookTitle);
}

/** Those with the most passages first. */
export function groupWriters(books: LibraryBookHits[]): WriterHits[] {
  const writings = books.filter((book) => !isReferenceWork(book));
  return [...groupBy(writings, writerOf)]
    .map(([author, ofWriter]) => {
      const passages = ofWriter.reduce((sum, book) => sum + passageCount(book), 0);
      return { author, books: ofWriter, passages };
    })
    .sort((a, b) => b.passages - a.passages || a.author.localeCompare(b.author));
}

const SERIES_EDITORS = /\b(?:Roberts|Donaldson|Schaff|Wace)\b/i;

/** Whose writings fill the volumes of the series of early Christian writings. */
const EARLY_WRITERS = [
  'Clement of Alexandria',
  'Ignatius',
  'Polycarp',
  'Justin Martyr',
  'Irenaeus',
  'Tertullian',
  'Hippolytus',
  'Origen',
  'Cyprian',
  'Lactantius',
  'Eusebius',
  'Athanasius',
  'Basil',
  'Gregory',
  'Ambrose',
  'Jerome',
  'Chrysostom',
  'Augustine',
  'Cyril',
];

/** Of a volume that its editors only translated, the writer whom its title names. */
function writerOf({ bookAuthor, bookTitle }: LibraryBookHits): string {
  const author = (bookAuthor ?? '').replace(/\s*\(editors?\)$/i, '').trim() || 'Unattributed';
  if (!SERIES_EDITORS.test(author)) return author;
  const named = EARLY_WRITERS.filter((name) =>
    new RegExp(`\\b${name.split(' ')[0]}`).test(bookTitle),
  );
  if (named.length > 1) return bookTitle.split(':')[0]?.trim() ?? author;
  return named[0] ?? author;
}

export function whereToStart(books: LibraryBookHits[]): StartingPoints {
  const cited = new Map<string, number>();
  for (const ref of books.flatMap(({ articles }) => articles.flatMap(({ refs = [] }) => refs)))
    cited.set(ref, (cited.get(ref) ?? 0) + 1);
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
      .sort((a, b) => b.n - a.n)
      .slice(0, MOST_STARTING_POINTS),
  };
}
