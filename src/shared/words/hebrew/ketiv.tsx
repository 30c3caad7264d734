import type { HebrewInterlinearWord } from '@contract/interlinear';
import { Tooltip } from '@mui/material';
import styles from './ketiv.module.css';

/** What the mark on a word explains: K for what is written, Q for what is read aloud. */
interface KetivNote {
  label: 'K' | 'Q';
  title: string;
}

/** For words that are written but not read. */
export const ketivDimStyle = { opacity: 0.55 };

/** A verse as it is read, each word with its index among all those of the file. */
export function visibleHebrewWords<Word extends HebrewInterlinearWord>(
  words: readonly Word[] | null | undefined,
): { w: Word; i: number }[] {
  return (words ?? []).map((w, i) => ({ w, i })).filter(({ w }) => !w.k || w.nq);
}

export function ketivNote(word: HebrewInterlinearWord | null | undefined): KetivNote | null {
  if (!word) return null;
  const text = word.t.replaceAll('/', '');
  if (word.kt)
    return { label: 'K', title: `Written (ketiv): ${word.kt}. Shown: the qere, as read.` };
  if (word.nq) return { label: 'K', title: `Written (ketiv) but not read: ${text}` };
  if (word.nk) return { label: 'Q', title: `Read (qere) but not written: ${text}` };
  return null;
}

export function KetivMark({ word }: { word: HebrewInterlinearWord }) {
  const note = ketivNote(word);
  if (!note) return null;
  return (
    <sup>
      <Tooltip
        arrow
        title={<span className={styles.title}>{note.title}</span>}
        enterTouchDelay={0}
        leaveTouchDelay={4000}
      >
        <button
          type="button"
          data-ketiv={note.label}
          aria-label={note.title}
          className={styles.mark}
        >
          {note.label}
        </button>
      </Tooltip>
    </sup>
  );
}
