import { emit } from '@contract/events';
import { useId, useRef, useState } from 'react';
import { useAutosave } from '@/utils/useAutosave';
import { createTrashKeeper, WRITTEN_OVER } from './lostText';

/**
 * For an editor whose text is saved as it is typed, and that has no earlier versions: gives the function to
 * call with each text. In the trash it has the name.
 */
export function useTrashIfLost(name: string, start: string): (text: string) => void {
  const saved = useRef(start);
  const [trashIfLost] = useState(createTrashKeeper);
  const toNote = (text: string) => `# ${name}\n\n${text}`;
  // It waits for the disk, and the save of the text itself must not.
  const { schedule } = useAutosave({
    id: useId(),
    async save(text: string) {
      const before = saved.current;
      saved.current = text;
      if (await trashIfLost(toNote(before), toNote(text), name))
        emit('qm-link-toast', { message: WRITTEN_OVER });
    },
  });
  return schedule;
}
