/*
 * Loads a chapter's commentaries for a component and holds the shared cache for as long as the
 * component wants them. A chapter that is in the cache already is returned without waiting for the
 * effect.
 */
import { useEffect, useState } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import {
  COMMENTARIES,
  type CommentaryIndexRecord,
  cachedCommentaryIndex,
  holdCommentaryCache,
  loadCommentaryIndex,
} from './commentaryIndex';

/** Undefined while it loads; null when disabled, and when the book's files cannot be had. */
export function useCommentaryIndex(
  book: string,
  chapter: number,
  enabled = true,
): CommentaryIndexRecord | null | undefined {
  const missing = useContentStatus()(COMMENTARIES);
  const wanted = enabled && !missing;
  const place = `${book} ${chapter}`;
  const [loaded, setLoaded] = useState<{ place: string; record: CommentaryIndexRecord | null }>();

  useEffect(() => {
    if (!wanted) return;
    let isActive = true;
    const release = holdCommentaryCache();
    loadCommentaryIndex(book, chapter).then((record) => isActive && setLoaded({ place, record }));
    return () => {
      // An answer that comes after the cleanup is dropped, so a slow chapter 2 cannot replace
      // chapter 3.
      isActive = false;
      release();
      setLoaded(undefined);
    };
  }, [wanted, book, chapter, place]);

  if (!wanted) return null;
  // Right after a change of chapter the state still has the old one, which the comparison keeps
  // from being shown.
  return loaded?.place === place ? loaded.record : cachedCommentaryIndex(book, chapter);
}
