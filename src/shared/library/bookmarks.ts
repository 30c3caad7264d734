/*
 * Stores the bookmarks of library books in lists under the book id as text. Reading, adding and
 * removing go through one store of anchored notes, which also offers the subscription. A bookmark
 * can be turned into a target that opens the library at its place.
 */
import type { LibraryAnchor, LibraryBookmark } from '@contract/library';
import type { LibraryTarget } from '@contract/screens/library';
import type { BookId } from '@core/books/types';
import { createAnchoredNotes } from '@/store/notes/anchoredNotes';
import { randomLetters } from '@/utils/ids';

export const BOOKMARKS_KEY = 'qm_library_bookmarks';

const stored = createAnchoredNotes<LibraryBookmark>(BOOKMARKS_KEY, {
  event: 'qm-library-bookmarks-changed',
  defaults: { sectionIdx: 0 },
});

/** By book id. The same object until a bookmark changes. */
export const getAllBookmarks = stored.all;
export const subscribeBookmarks = stored.subscribe;

/** In the order of the book. */
export function getBookmarksForBook(bookId: BookId): LibraryBookmark[] {
  // Sorted by section, then by paragraph; a bookmark without a paragraph counts as paragraph 0.
  return stored
    .at(String(bookId))
    .sort((a, b) => a.sectionIdx - b.sectionIdx || (a.paraIdx ?? 0) - (b.paraIdx ?? 0));
}

export function addBookmark(
  bookId: BookId | null | undefined,
  sectionIdx?: number | null,
  paraIdx?: number | null,
  extra: LibraryAnchor = {},
): LibraryBookmark | null {
  if (bookId == null) return null;
  const now = new Date();
  // The random letters keep two bookmarks of the same millisecond apart. `extra` comes last, so
  // its fields win over those set here.
  const bookmark = {
    id: `bm_${now.getTime().toString(36)}_${randomLetters(4)}`,
    sectionIdx: Number(sectionIdx) || 0,
    paraIdx: Number(paraIdx) || 0,
    createdAt: now.toISOString(),
    ...extra,
  };
  stored.updateAt(String(bookId), (bookmarks) => [...bookmarks, bookmark]);
  return bookmark;
}

export function removeBookmark(bookId: BookId, id: string): void {
  stored.updateAt(String(bookId), (bookmarks) => bookmarks.filter((other) => other.id !== id));
}

/**
 * Replaces the bookmarks of all books at once; without an argument it removes them all.
 */
export function replaceAllBookmarks(byBook: Record<string, LibraryBookmark[]> = {}): void {
  stored.update(() => byBook);
}

export function bookmarkTarget(
  bookId: BookId,
  { snip, sectionIdx, paraIdx, pn, bv }: LibraryBookmark,
): LibraryTarget & { _ts: number } {
  return {
    openBookId: /^\d+$/.test(String(bookId)) ? Number(bookId) : bookId,
    snippet: typeof snip === 'string' ? snip : '',
    sectionIdx,
    paraIdx,
    _ts: Date.now(),
    ...(typeof pn === 'number' && { pn }),
    ...(bv && { bv }),
  };
}
