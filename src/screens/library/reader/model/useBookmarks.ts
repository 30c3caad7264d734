/*
 * Gives the bookmarks of the open book and follows changes in their store, placing them by their
 * anchors where the version allows it.
 */
import type { LibraryBookmark } from '@contract/library';
import { indexParagraphs, paragraphAtAnchor } from '@core/books/findParagraph';
import { useMemo, useSyncExternalStore } from 'react';
import {
  getAllBookmarks,
  getBookmarksForBook,
  subscribeBookmarks,
} from '@/shared/library/bookmarks';
import type { OpenedBook } from '../context';

export function useBookmarks(book: OpenedBook): LibraryBookmark[] {
  const stored = useSyncExternalStore(subscribeBookmarks, getAllBookmarks)[book.key];
  // The stored value serves as a signal here: when it changes, the marks are read and placed
  // again.
  return useMemo(() => (stored ? bookmarksIn(book) : []), [stored, book]);
}

/** A book that was loaded in part may count its sections otherwise than the whole. */
export function bookmarksIn({ key, bv, sections }: OpenedBook): LibraryBookmark[] {
  return getBookmarksForBook(key).map((mark) => {
    // A mark from another version, or one whose paragraph is not found, keeps its stored place.
    const place = mark.bv === bv ? paragraphAtAnchor(mark, indexParagraphs(sections)) : null;
    return place ? { ...mark, sectionIdx: place[0], paraIdx: place[1] } : mark;
  });
}
