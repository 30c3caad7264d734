/*
 * Holds a stage's note in component state while it is typed, and autosaves it to the key-value
 * store under one key for each verse and stage. `write` sets the draft and schedules its save;
 * `noteOf` gives the draft until it is saved, and the stored note from then on.
 */
import { useState } from 'react';
import { useRevision } from '@/kit/useRevision';
import { kvStore } from '@/store/kvStore';
import { onKeysChanged } from '@/store/storedValue';
import { mergeText } from '@/store/textMerge';
import { useIsOnDisk } from '@/store/useIsOnDisk';
import { useAutosave } from '@/utils/useAutosave';

const PREFIX = 'qm.notes.';

const followNotes = (changed: () => void) =>
  onKeysChanged((key) => key.startsWith(PREFIX), changed);

/** The user's notes on the stages of a verse. They stay on this device. */
export function useStageNotes(verseRef: string, openStage: number) {
  const keyOf = (stage: number) => `${PREFIX}${verseRef}.stage${stage}`;
  const key = keyOf(openStage);
  /** `known` is the note as it read when the typing began. */
  const [draft, setDraft] = useState({ key: '', text: '', known: '' });
  useRevision(followNotes);
  const { schedule, status } = useAutosave<typeof draft>({
    id: key,
    save({ text, known }) {
      kvStore.updateItems(() => {
        const now = kvStore.getItem(key) ?? '';
        // A stored note that still reads as `known` is simply replaced. If it has changed since
        // the typing began, both texts are merged with `known` as their common base.
        return [[key, now === known ? text : mergeText('text', text, now, known).text]];
      });
      if (!kvStore.isKept(key)) throw new Error('The storage of this page is full.');
    },
  });
  const isOnDisk = useIsOnDisk();
  const isSaved = status.state === 'saved';
  const storedNote = (stage: number) => kvStore.getItem(keyOf(stage)) ?? '';

  return {
    key,
    /** The note as it stands is on the disk. */
    isSaved: isSaved && isOnDisk && kvStore.getItem(key) !== null,
    noteOf(stage: number): string {
      const isDraft = !isSaved && draft.key === keyOf(stage);
      return isDraft ? draft.text : storedNote(stage);
    },
    write(text: string): void {
      // Further typing keeps the first `known`. After a save, or under another key, the stored
      // note becomes the new base.
      const isGoingOn = !isSaved && draft.key === key;
      const next = { key, text, known: isGoingOn ? draft.known : storedNote(openStage) };
      setDraft(next);
      schedule(next);
    },
  };
}
