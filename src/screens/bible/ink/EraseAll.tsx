/*
 * Asks before erasing a whole book: it takes version and book from the key of the first row in
 * sight, and records the removed items as one change in the shared history.
 */
import { bookInk } from '@/store/ink';
import styles from './ink.module.css';
import { keyOfRow, rowsOnView } from './inkAnchor';
import type { InkHistory } from './useInkHistory';

/** Takes away all that is drawn on the book on view, in its version. */
export function EraseAll({ history, onClose }: { history: InkHistory; onClose(): void }) {
  const [row] = rowsOnView();
  const key = row ? keyOfRow(row) : '';
  // If the key has no second part, book is undefined and the erase button is disabled.
  const [version = '', book] = key.split('|');

  function erase(): void {
    const removed = bookInk(version, book ?? '');
    // A book without ink adds no empty step to the history.
    if (removed.length > 0) history.change({ key, added: [], removed });
    onClose();
  }

  return (
    <div className={styles.eraseAll} role="toolbar" aria-label="Erase all">
      <button type="button" className={styles.danger} disabled={!book} onClick={erase}>
        {book ? `Erase all in ${book}` : 'Open a Bible to erase a book'}
      </button>
      <button type="button" onClick={onClose}>
        Cancel
      </button>
    </div>
  );
}
