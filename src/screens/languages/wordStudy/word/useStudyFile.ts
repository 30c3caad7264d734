import { useEffect, useState } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { contentUrl } from '@/store/content';
import { isInManifest } from '@/store/contentManifest';
import { isBeingBuilt } from '@/store/contentStatus';
import { failedTo } from '@/utils/errorReports';
import { loadStudyFile } from '../loadStudyFile';

/**
 * Undefined while it loads, or is still being built; null when it is missing. Without a path nothing
 * is asked for.
 */
export function useStudyFile<File>(path: string | null): File | null | undefined {
  useContentStatus();
  const isAwaited = path !== null && !isInManifest(path) && isBeingBuilt(path);
  const key = isAwaited ? null : path && contentUrl(path);
  return useLoaded(key, () => loadStudyFile<File>(path ?? ''));
}

/** What `load` gives for a key; undefined until it has come. */
export function useLoaded<Value>(
  key: string | null,
  load: () => Promise<Value | null>,
): Value | null | undefined {
  const [loaded, setLoaded] = useState<{ key: string; value: Value | null }>();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the key says what is loaded.
  useEffect(() => {
    if (key === null) return;
    let isCurrent = true;
    const keep = (value: Value | null) => isCurrent && setLoaded({ key, value });
    load().catch(failedTo('load the word', null)).then(keep);
    return () => {
      isCurrent = false;
    };
  }, [key]);
  return loaded?.key === key ? loaded.value : undefined;
}
