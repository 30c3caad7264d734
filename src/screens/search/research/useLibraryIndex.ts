import { useMemo } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { useSettled } from '@/kit/useSettled';
import { LIBRARY_SEARCH_CONTENT } from '@/shared/library/librarySearch';

/** What this machine's index of the library says; asked again when the index has been built. */
export function useLibraryIndex<Answer>(ask: () => Promise<Answer>): Answer | undefined {
  const missing = useContentStatus()(LIBRARY_SEARCH_CONTENT);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another index has other answers.
  return useSettled(useMemo(() => ask(), [ask, missing]));
}
