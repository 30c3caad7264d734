import type { LibraryTarget } from '@contract/screens/library';
import {
  bibleBookSlug,
  COMMENTARY_FOLDER,
  type CommentaryChapters,
  type CommentaryEntry,
} from '@contract/verseIndex';
import { books } from '@core/bible/books';
import type { ChapterRef } from '@core/bible/chapters';
import { defaultPopupCommentary, popupCommentaryAliases } from '@core/books/settings';
import { joinNames } from '@core/citations/names';
import { joinPresent } from '@core/citations/pieces';
import { fetchContentPart, isContentAvailable } from '@/store/content';
import { contentLoader } from '@/store/contentLoader';
import type { Content } from '@/store/contentStatus';
import { failedTo } from '@/utils/errorReports';
import { loadOnce } from '@/utils/loadOnce';
import { citedAs } from '../citations/citedAs';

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
  /** By paragraph: who wrote it, and empty where it is only quoted. */
  writers: string[];
  paraIdx: number[];
  /** Where the comment begins in its book. */
  pn?: number;
}

export const COMMENTARIES: Content = { path: COMMENTARY_FOLDER, name: 'The index of commentaries' };

const CACHED_CHAPTERS = 4;
const QUOTE_LENGTH = 160;

const places = contentLoader<CommentaryChapters>({ keep: 0 });
const chapters = loadOnce(readChapter, {
  keep: CACHED_CHAPTERS,
  keyOf: ({ book, chapter }) => `${book.toLowerCase()} ${chapter}`,
});
let users = 0;

export function cachedCommentaryIndex(book: string, chapter: number) {
  return chapters.loaded({ book, chapter });
}

/** Keeps the chapters until the returned function is called, and all other users have called theirs. */
export function holdCommentaryCache(): () => void {
  users += 1;
  return () => {
    users -= 1;
    if (users === 0) chapters.clear();
  };
}

/** Null for what is no Bible book, and when the files cannot be had. */
export async function loadCommentaryIndex(
  book: string,
  chapter: number,
): Promise<CommentaryIndexRecord | null> {
  return chapters({ book, chapter }).catch(failedTo('read the commentaries', null));
}

/** The files hold megabytes for a book, of which these are the chapter's own bytes. */
async function readChapter({
  book: name,
  chapter,
}: ChapterRef): Promise<CommentaryIndexRecord | null> {
  const book = books.find((it) => it.name.toLowerCase() === name.toLowerCase())?.name;
  if (!book) return null;
  const path = COMMENTARY_FOLDER + bibleBookSlug(book);
  const nothing = { book, meta: {}, verses: {}, texts: {} };
  if (!isContentAvailable(`${path}-chapters.json`)) return nothing;
  const { meta, chapters: listed } = await places.load(`${path}-chapters.json`);
  const parts = listed[chapter];
  if (!parts) return nothing;

  const [verses, ...texts] = await Promise.all([
    fetchContentPart(`${path}-index.json`, parts.verses, (text) => JSON.parse(text)),
    ...Object.entries(parts.texts).map(async ([id, [first, ...bytes]]) => {
      const read = (text: string) => JSON.parse(`[${text}]`);
      const paragraphs = await fetchContentPart(`${path}-index-text.json`, bytes, read);
      return [id, { first, paragraphs }] as const;
    }),
  ]);
  return { book, meta, verses, texts: Object.fromEntries(texts) };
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
      author = meta[bookId]?.author,
    } = typeof entry === 'number' ? { idx: entry } : entry;
    const { title = bookId } = meta[bookId] ?? {};
    const group = groups.get(bookId) ?? {
      bookId,
      title,
      author: '',
      writers: [],
      paras: [],
      paraIdx: [],
      pn,
    };
    groups.set(bookId, group);
    group.paraIdx.push(idx);
    const { first = 0, paragraphs = [] } = texts[bookId] ?? {};
    const paragraph = paragraphs[idx - first];
    if (paragraph) group.paras.push(paragraph);
    group.writers.push(author ?? '');
  }
  return [...groups.values()].map((group) => {
    const [first = '', ...others] = new Set(group.writers.filter(Boolean));
    const author = others.length > 1 ? `${first} and others` : joinNames([first, ...others]);
    return { ...group, author };
  });
}

export function citedComment({ title, writers }: CommentaryGroup, paragraph: number) {
  return citedAs(writers[paragraph] ?? '', (writer) => joinPresent([writer, title]));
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
