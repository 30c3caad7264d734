import { useState } from 'react';
import { kvStore } from '@/store/kvStore';
import { onKeysChanged } from '@/store/storedValue';
import { useAutosave } from '@/utils/useAutosave';
import { useRevision } from '../../useRevision';

const PREFIX = 'qm.notes.';

const followNotes = (changed: () => void) =>
  onKeysChanged((key) => key.startsWith(PREFIX), changed);

/** The user's notes on the stages of a verse. They stay on this device. */
export function useStageNotes(verseRef: string, openStage: number) {
  const keyOf = (stage: number) => `${PREFIX}${verseRef}.stage${stage}`;
  const key = keyOf(openStage);
  const [draft, setDraft] = useState({ key: '', text: '' });
  useRevision(followNotes);
  const { schedule, status } = useAutosave<string>({
    id: key,
    save(text) {
      kvStore.setItem(key, text);
      if (!kvStore.isKept(key)) throw new Error('The storage of this page is full.');
    },
  });
  const isSaved = status.state === 'saved';

  return {
    key,
    /** The note as it stands is on the disk. */
    isSaved: isSaved && kvStore.getItem(key) !== null,
    noteOf(stage: number): string {
      const isDraft = !isSaved && draft.key === keyOf(stage);
      return isDraft ? draft.text : (kvStore.getItem(keyOf(stage)) ?? '');
    },
    write(text: string): void {
      setDraft({ key, text });
      schedule(text);
    },
  };
}
