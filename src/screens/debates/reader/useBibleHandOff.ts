import type { LoadedDebate } from '@contract/debates';
import { useCallback } from 'react';
import { openScreen } from '@/kit/openScreen';
import { kvStore } from '@/store/kvStore';

/** Opens the Bible at a verse, whether its screen is open already or not. */
export function useBibleHandOff({
  title,
}: LoadedDebate): (book: string, chapter: number, verse: number) => void {
  return useCallback(
    (book, chapter, verse) => {
      const timestamp = Date.now();
      const target = { book, chapter, verse, source: 'debate', debateTitle: title, timestamp };
      kvStore.setItem('quillMeridianBibleTarget', JSON.stringify(target));
      openScreen('BIBLE TEXTS', { book, chapter, verse, _ts: timestamp });
    },
    [title],
  );
}
