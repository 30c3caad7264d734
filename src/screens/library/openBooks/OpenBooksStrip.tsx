/*
 * Draws the open books as a row of chips, with a last chip for adding one. The row follows the
 * stored list, so a book opened or closed elsewhere appears or goes here too. Nothing is changed
 * here: picks, closes and adds are passed to the parent.
 */
import { marks } from '@contract/marks';
import type { BookId } from '@core/books/types';
import { bookTitleById } from '@/shared/library/catalog';
import { type OpenBook, openBooks } from '@/shared/library/openBooks';
import { useStored } from '@/store/storedValue';
import styles from './OpenBooksStrip.module.css';

interface Props {
  activeId: BookId;
  onPick(entry: OpenBook): void;
  onClose(id: BookId): void;
  onAdd(): void;
}

export function OpenBooksStrip({ activeId, onPick, onClose, onAdd }: Props) {
  // useStored is a hook called inside this markup, so no early return may be put before it.
  return (
    <nav
      aria-label="Open books"
      className={styles.strip}
      {...{ [marks.sidewaysScroll]: '', [marks.moduleHeader]: '', [marks.headerFixed]: '' }}
    >
      {useStored(openBooks).map((entry) => {
        const title = bookTitleById(entry.id, entry.title);
        // Ids may be numbers or strings; as text, 2 and '2' name the same book.
        const isActive = String(entry.id) === String(activeId);
        return (
          <span key={entry.id} className={styles.chip} data-active={isActive}>
            <button
              type="button"
              className={styles.title}
              title={title}
              aria-current={isActive}
              onClick={() => onPick(entry)}
            >
              {title}
            </button>
            <button type="button" aria-label={`Close ${title}`} onClick={() => onClose(entry.id)}>
              ×
            </button>
          </span>
        );
      })}
      <span className={styles.chip}>
        <button type="button" title="Find a book" aria-label="Find a book" onClick={onAdd}>
          +
        </button>
      </span>
    </nav>
  );
}
