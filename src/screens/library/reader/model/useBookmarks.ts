import type { LibraryBookmark } from '@contract/library';
import type { BookId } from '@core/books/types';
import { useMemo, useSyncExternalStore } from 'react';
import {
  getAllBookmarks,
  getBookmarksForBook,
  subscribeBookmarks,
} from '@/shared/library/bookmarks';

export function useBookmarks(bookId: BookId): LibraryBookmark[] {
  const stored = useSyncExternalStore(subscribeBookmarks, getAllBookmarks)[bookId];
  return useMemo(() => (stored ? getBookmarksForBook(bookId) : []), [stored, bookId]);
}
