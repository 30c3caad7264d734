import type { PageMeta } from '@contract/webViewer';
import { type Edit, withEdit } from '@/store/edits';
import { withFields } from '@/store/fields';
import { createSyncedCollection } from '@/store/syncedCollection';
import { newRecordId } from '@/utils/ids';

export interface WebBookmark {
  id: string;
  url: string;
  title: string;
  meta: PageMeta | null;
  /** The research topic it is filed under; empty when unfiled. */
  folder: string;
  tags: string[];
  /** ISO times of the first and of the last save. */
  added: string;
  accessed: string;
}

const bookmarks = createSyncedCollection<WebBookmark>('qm_web_bookmarks:', {
  // A record may come from another version of the application.
  normalize(stored) {
    const empty = { url: '', title: '', folder: '', tags: [], added: '', accessed: '' };
    const bookmark = withFields(stored, empty);
    return { ...bookmark, title: bookmark.title || bookmark.url };
  },
});

export const { subscribe: subscribeWebBookmarks } = bookmarks;

/** The newest first. */
export function listWebBookmarks(): WebBookmark[] {
  return bookmarks.list().sort((a, b) => (a.added < b.added ? 1 : -1));
}

export function findWebBookmark(url: string): WebBookmark | null {
  return listWebBookmarks().find((bookmark) => bookmark.url === url) ?? null;
}

/** What the user says of a bookmark. */
export type Filing = Pick<WebBookmark, 'folder' | 'tags'>;

/** Saved again, an address keeps what is not given anew. */
export function saveWebBookmark(
  { url, title, meta }: Pick<WebBookmark, 'url'> & Partial<Pick<WebBookmark, 'title' | 'meta'>>,
  filing: Edit<Filing> = { typed: {}, read: {} },
): WebBookmark {
  const now = new Date().toISOString();
  const blank = {
    id: newRecordId('w', 4),
    title: '',
    meta: null,
    folder: '',
    tags: [],
    added: now,
  };
  const before = findWebBookmark(url) ?? blank;
  const bookmark = {
    ...withEdit(bookmarks.prefix, before, filing),
    url,
    title: title || before.title || url,
    meta: meta ?? before.meta,
    accessed: now,
  };
  return bookmarks.put(bookmark) ?? bookmark;
}

export function removeWebBookmark(id: string): void {
  bookmarks.remove(id);
}

/** The unfiled ones first, as "". */
export function listBookmarkFolders(): string[] {
  const folders = new Set(listWebBookmarks().map(({ folder }) => folder));
  return [...folders].sort((a, b) => (a && b ? a.localeCompare(b) : a ? 1 : -1));
}
