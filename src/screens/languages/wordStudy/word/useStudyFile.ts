import { useEffect, useState } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { contentUrl } from '@/store/content';
import { failedTo } from '@/utils/errorReports';
import { loadStudyFile } from '../loadStudyFile';

/**
 * Undefined while it loads, null when it is missing, until it is built. Without a path nothing is
 * asked for.
 */
export function useStudyFile<File>(path: string | null): File | null | undefined {
  useContentStatus();
  return useLoaded(path && contentUrl(path), () => loadStudyFile<File>(path ?? ''));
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
