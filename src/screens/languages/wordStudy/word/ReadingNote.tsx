/*
 * Shows a short guide to reading the page's counts until the user presses Hide, after which it
 * renders nothing. The choice is kept in a stored value that the button sets and the component
 * reads through a hook, so no state is held here.
 */
import { storedValue, useStored } from '@/store/storedValue';
import styles from './WordView.module.css';

/**
 * Created once for the module, so the button and the hook work on the same value. The false
 * fallback makes the note appear for a user who has not hidden it yet.
 */
const noteClosed = storedValue('qm_wordstudy_note_closed', { fallback: false });

/** How to read the study; shown until the user hides it. */
export function ReadingNote() {
  const isClosed = useStored(noteClosed);
  if (isClosed) return null;
  return (
    <aside data-testid="ws-howto" className={styles.readingNote}>
      <header>
        <b>How to read this page</b>
        <button type="button" onClick={() => noteClosed.set(true)}>
          Hide
        </button>
      </header>
      <ul>
        <li>
          Every number is a count from the text; nothing is generated. Press a number or a bar, and
          it opens its verses and says how it was counted.
        </li>
        <li>
          The counts follow the tagging of the SBLGNT and the WLC. A form that Strong’s numbers
          apart is counted with its main word.
        </li>
        <li>
          The company that a word keeps is measured, by how much more often than chance the syntax
          trees join two words. It is not a meaning.
        </li>
        <li>
          Writers are quoted, never summarised. A citation opens the whole paragraph in its book.
        </li>
        <li>A section that you leave open stays open for the next word.</li>
      </ul>
    </aside>
  );
}
