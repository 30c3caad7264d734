import type { LibraryTarget } from '@contract/screens/library';
import {
  bibleBookSlug,
  COMMENTARY_FOLDER,
  type CommentaryPopupIndex,
  type CommentaryTexts,
} from '@contract/verseIndex';
import { books } from '@core/bible/books';
import { defaultPopupCommentary, popupCommentaryAliases } from '@core/books/settings';
import { loadContentFile } from '@/scripture/contentFile';
import type { Content } from '@/store/contentStatus';

export interface CommentaryIndexRecord extends CommentaryPopupIndex {
  text: CommentaryTexts;
  /** The Bible book's name. */
  book: string;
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

/** A book's comments take several megabytes. */
const CACHED_BOOKS = 2;
const QUOTE_LENGTH = 160;

const cache = new Map<string, CommentaryIndexRecord>();
const loads = new Map<string, Promise<CommentaryIndexRecord | null>>();
let users = 0;

export function cachedCommentaryIndex(book: string): CommentaryIndexRecord | undefined {
  return cache.get(book.toLowerCase());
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
export async function loadCommentaryIndex(book: string): Promise<CommentaryIndexRecord | null> {
  const key = book.toLowerCase();
  const known = cache.get(key) ?? loads.get(key);
  if (known) return known;
  const load = readFiles(key)
    .catch(() => null)
    .finally(() => loads.delete(key));
  loads.set(key, load);
  return load;
}

async function readFiles(key: string): Promise<CommentaryIndexRecord | null> {
  const book = books.find(({ name }) => name.toLowerCase() === key)?.name;
  if (!book) return null;
  const path = COMMENTARY_FOLDER + bibleBookSlug(book);
  const [{ index = {}, meta = {} }, text] = await Promise.all([
    loadContentFile<Partial<CommentaryPopupIndex>>(`${path}-index.json`),
    loadContentFile<CommentaryTexts>(`${path}-index-text.json`),
  ]);
  const record = { index, meta, text, book };
  if (users > 0) cache.set(key, record);
  for (const old of [...cache.keys()].slice(0, -CACHED_BOOKS)) cache.delete(old);
  return record;
}

/** In the order of each commentary's first entry. */
export function commentaryGroups(
  { index, meta, text }: CommentaryIndexRecord,
  chapter: number,
  verse: number,
): CommentaryGroup[] {
  const groups = new Map<string, CommentaryGroup>();
  for (const entry of index[chapter]?.[verse] ?? []) {
    const {
      book: bookId = defaultPopupCommentary,
      idx,
      pn,
    } = typeof entry === 'number' ? { idx: entry } : entry;
    const { title = bookId, author = '' } = meta[bookId] ?? {};
    const group = groups.get(bookId) ?? { bookId, title, author, paras: [], paraIdx: [], pn };
    groups.set(bookId, group);
    group.paraIdx.push(idx);
    const paragraph = text[bookId]?.[idx];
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
