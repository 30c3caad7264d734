/*
 * Gives a component the list of web bookmarks, read again whenever the subscription reports a
 * change.
 */
import { useEffect, useState } from 'react';
import { listWebBookmarks, subscribeWebBookmarks } from '@/shared/web/webBookmarks';

export function useWebBookmarks() {
  const [bookmarks, setBookmarks] = useState(listWebBookmarks);
  useEffect(() => subscribeWebBookmarks(() => setBookmarks(listWebBookmarks())), []);
  return bookmarks;
}
