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
  book?: string | null,
  enabled = true,
): CommentaryIndexRecord | null | undefined {
  const missing = useContentStatus()(COMMENTARIES);
  const wanted = enabled && !missing && book;
  const [loaded, setLoaded] = useState<{ book: string; record: CommentaryIndexRecord | null }>();

  useEffect(() => {
    if (!wanted) return;
    let isActive = true;
    const release = holdCommentaryCache();
    loadCommentaryIndex(wanted).then((record) => isActive && setLoaded({ book: wanted, record }));
    return () => {
      isActive = false;
      release();
      setLoaded(undefined);
    };
  }, [wanted]);

  if (!wanted) return null;
  return loaded?.book === wanted ? loaded.record : cachedCommentaryIndex(wanted);
}
