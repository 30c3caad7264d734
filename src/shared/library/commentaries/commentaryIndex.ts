import type { LibraryTarget } from '@contract/screens/library';
import {
  bibleBookSlug,
  COMMENTARY_FOLDER,
  type CommentaryChapters,
  type CommentaryEntry,
} from '@contract/verseIndex';
import { books } from '@core/bible/books';
import { defaultPopupCommentary, popupCommentaryAliases } from '@core/books/settings';
import { loadContentFile } from '@/scripture/contentFile';
import { fetchContentPart } from '@/store/content';
import type { Content } from '@/store/contentStatus';

/** What the commentaries say on a chapter. */
export interface CommentaryIndexRecord {
  /** The Bible book's name. */
  book: string;
  meta: CommentaryChapters['meta'];
  verses: Record<string, CommentaryEntry[]>;
  /** By commentary, its paragraphs; `first` is the number of the first. */
  texts: Record<string, { first: number; paragraphs: string[] }>;
}

/** What one commentary says on a verse. */
export interface CommentaryGroup {
  bookId: string;
  title: string;
  author: string;
  paras: string[];
  paraIdx: number[];
  /** Where the comment begins in its book. */
  pn?: number;
}

export const COMMENTARIES: Content = { path: COMMENTARY_FOLDER, name: 'The index of commentaries' };

const CACHED_CHAPTERS = 4;
const QUOTE_LENGTH = 160;

const cache = new Map<string, CommentaryIndexRecord>();
const loads = new Map<string, Promise<CommentaryIndexRecord | null>>();
let users = 0;

const keyOf = (book: string, chapter: number) => `${book.toLowerCase()} ${chapter}`;

export function cachedCommentaryIndex(book: string, chapter: number) {
  return cache.get(keyOf(book, chapter));
}

/** Keeps the cache until the returned function is called, and all other users have called theirs. */
export function holdCommentaryCache(): () => void {
  users += 1;
  return () => {
    users -= 1;
    if (users === 0) cache.clear();
  };
}

/** Null for what is no Bible book, and when the files cannot be had. */
export async function loadCommentaryIndex(
  book: string,
  chapter: number,
): Promise<CommentaryIndexRecord | null> {
  const key = keyOf(book, chapter);
  const known = cache.get(key) ?? loads.get(key);
  if (known) return known;
  const load = readChapter(book, chapter)
    .catch(() => null)
    .finally(() => loads.delete(key));
  loads.set(key, load);
  const record = await load;
  if (record && users > 0) cache.set(key, record);
  for (const old of [...cache.keys()].slice(0, -CACHED_CHAPTERS)) cache.delete(old);
  return record;
}

/** The files hold megabytes for a book, of which these are the chapter's own bytes. */
async function readChapter(name: string, chapter: number): Promise<CommentaryIndexRecord | null> {
  const book = books.find((it) => it.name.toLowerCase() === name.toLowerCase())?.name;
  if (!book) return null;
  const path = COMMENTARY_FOLDER + bibleBookSlug(book);
  const { meta, chapters } = await loadContentFile<CommentaryChapters>(`${path}-chapters.json`);
  const places = chapters[chapter];
  if (!places) return { book, meta, verses: {}, texts: {} };

  const [verses, ...texts] = await Promise.all([
    fetchContentPart(`${path}-index.json`, ...places.verses),
    ...Object.entries(places.texts).map(async ([id, [first, ...bytes]]) => {
      const paragraphs = await fetchContentPart(`${path}-index-text.json`, ...bytes);
      return [id, { first, paragraphs: JSON.parse(`[${paragraphs}]`) }] as const;
    }),
  ]);
  return { book, meta, verses: JSON.parse(verses), texts: Object.fromEntries(texts) };
}

/** In the order of each commentary's first entry. */
export function commentaryGroups(
  { verses, meta, texts }: CommentaryIndexRecord,
  verse: number,
): CommentaryGroup[] {
  const groups = new Map<string, CommentaryGroup>();
  for (const entry of verses[verse] ?? []) {
    const {
      book: bookId = defaultPopupCommentary,
      idx,
      pn,
    } = typeof entry === 'number' ? { idx: entry } : entry;
    const { title = bookId, author = '' } = meta[bookId] ?? {};
    const group = groups.get(bookId) ?? { bookId, title, author, paras: [], paraIdx: [], pn };
    groups.set(bookId, group);
    group.paraIdx.push(idx);
    const { first = 0, paragraphs = [] } = texts[bookId] ?? {};
    const paragraph = paragraphs[idx - first];
    if (paragraph) group.paras.push(paragraph);
  }
  return [...groups.values()];
}

/** The reference alone would lead to the book's first mention of the verse, not to its comment. */
export function commentaryTarget(
  { bookId, pn, paras }: CommentaryGroup,
  reference?: string,
): LibraryTarget {
  return {
    openBookId: popupCommentaryAliases[bookId] ?? bookId,
    ...(reference && { snippet: reference }),
    ...(pn !== undefined && { pn, quote: paras[0]?.slice(0, QUOTE_LENGTH) }),
  };
}
