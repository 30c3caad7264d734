import { useEffect, useState } from 'react';
import { useAutosave } from '@/utils/useAutosave';
import { saveSermon, sermonHasWork } from './savedSermons';
import { useSermonDocument } from './sermonDocument';

const SAVE_DELAY = 1000;

export interface SermonSaving {
  status: 'idle' | 'saving' | 'saved' | 'error';
  /** The time of the document, as it stores it. */
  savedAt: string | null;
}

/** Keeps the sermon's My Study document up to date while it is enabled. */
export function useSermonAutosave(isEnabled: boolean): SermonSaving & { saveNow(): void } {
  const { sermon, docFormat } = useSermonDocument();
  const [savedAt, setSavedAt] = useState<string | null>(null);
  const { schedule, flush, status } = useAutosave({
    id: 'sermon-document',
    delay: SAVE_DELAY,
    save: () => setSavedAt(saveSermon()?.updatedAt ?? null),
  });
  const snapshot = JSON.stringify([sermon, docFormat]);
  const hasWork = sermonHasWork(sermon);

  useEffect(() => {
    if (isEnabled && hasWork) schedule(snapshot);
    // Whoever leaves the editor leaves nothing behind.
    else flush();
  }, [isEnabled, hasWork, snapshot, schedule, flush]);

  function saveNow(): void {
    schedule(snapshot);
    flush();
  }

  const saved = savedAt ? 'saved' : 'idle';
  const shown = { saving: 'saving', failed: 'error', saved } as const;
  return { status: shown[status.state], savedAt, saveNow };
}
