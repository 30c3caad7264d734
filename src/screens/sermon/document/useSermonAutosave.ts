import { useEffect, useState, useSyncExternalStore } from 'react';
import { subscribeMyStudy } from '@/store/study/myStudy';
import { useIsOnDisk } from '@/store/useIsOnDisk';
import { useSelected } from '@/utils/observable';
import { useAutosave } from '@/utils/useAutosave';
import { documentOf } from './openDocument';
import { isSermonDeleted, saveSermon, sermonHasWork } from './savedSermons';
import { sermonDocument } from './sermonDocument';

export interface SermonSaving {
  status: 'idle' | 'saving' | 'saved' | 'error';
  /** The time of the document, as it stores it. */
  savedAt: string | null;
}

/** Keeps the sermon's My Study document up to date while it is enabled. */
export function useSermonAutosave(isEnabled: boolean): SermonSaving & { saveNow(): void } {
  const [savedAt, setSavedAt] = useState<string | null>(null);
  const isOnDisk = useIsOnDisk();
  // "Saved" was said of the last sermon.
  const hasWork = useSelected(sermonDocument, ({ sermon }) => sermonHasWork(sermon));
  const isDeleted = useSyncExternalStore(subscribeMyStudy, isSermonDeleted);
  const { schedule, flush, status } = useAutosave({
    id: 'sermon-document',
    save: () => setSavedAt(saveSermon()?.updatedAt ?? null),
  });

  useEffect(() => {
    if (!isEnabled) return;
    let last = '';
    function follow(): void {
      const { sermon, docFormat, arrived } = sermonDocument.get();
      const text = JSON.stringify([sermon, docFormat]);
      if (text === last || sermon === arrived || isSermonDeleted()) return;
      // Of a page that was emptied, the document gets its text back.
      if (!sermonHasWork(sermon) && !documentOf(sermon)) return;
      last = text;
      schedule(text);
    }
    follow();
    const stopFollowing = sermonDocument.subscribe(follow);
    return () => {
      stopFollowing();
      flush();
    };
  }, [isEnabled, schedule, flush]);

  function saveNow(): void {
    schedule('');
    flush();
  }

  const written = isOnDisk ? 'saved' : 'error';
  const saved = savedAt && hasWork && !isDeleted ? written : 'idle';
  const shown = { saving: 'saving', failed: 'error', saved } as const;
  return { status: shown[status.state], savedAt, saveNow };
}
