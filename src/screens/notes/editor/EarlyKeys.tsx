import { useSelected } from '@/utils/observable';
import { useNotebook } from '../model/notebook';
import styles from './NoteView.module.css';

/** Takes what is typed between the choice of a note and its editor: it is meant for that note. */
export function EarlyKeys() {
  const { view } = useNotebook();
  const isOpening = useSelected(view, (it) => it.isOpening);
  if (!isOpening) return null;
  return (
    <textarea
      ref={(box) => box?.focus({ preventScroll: true })}
      className={styles.earlyKeys}
      aria-label="Text of the note that is opening"
      onChange={({ target }) => view.set({ typedEarly: target.value })}
    />
  );
}
