/*
 * Draws the stored list of open books as a row of cards. Each card has two separate buttons: one
 * passes the book's id and the button's own element to the parent, which decides where the book
 * opens, and the other takes the book off the list. How far it has been read is looked up by id
 * while the card is drawn.
 */
import { marks } from '@contract/marks';
import type { BookId } from '@core/books/types';
import CloseIcon from '@mui/icons-material/Close';
import { useLibraryCatalog } from '@/shared/library/CatalogGate';
import { bookTitleById } from '@/shared/library/catalog';
import { closeOpenBook, openBooks } from '@/shared/library/openBooks';
import { getBookProgress } from '@/shared/library/readingProgress';
import { useStored } from '@/store/storedValue';
import { relativeTime } from '@/utils/relativeTime';
import styles from './OpenBookCards.module.css';

/** The library's open books in the open-tabs sheet, each with how far it has been read. */
export function OpenBookCards({ onOpen }: { onOpen(id: BookId, card: Element): void }) {
  const books = useStored(openBooks);
  // The short titles come with it.
  useLibraryCatalog();
  return (
    <>
      <h3>BOOKS ({books.length})</h3>
      <div className={styles.row} {...{ [marks.sidewaysScroll]: '' }}>
        {books.length === 0 && <p>No books open.</p>}
        {books.map(({ id, title: storedTitle }) => {
          const title = bookTitleById(id, storedTitle);
          return (
            <div key={id} className={styles.card}>
              <button
                type="button"
                className={styles.open}
                onClick={(event) => onOpen(id, event.currentTarget)}
              >
                <b>{title}</b>
                <Progress id={id} />
              </button>
              <button
                type="button"
                className={styles.close}
                aria-label={`Close ${title}`}
                onClick={() => closeOpenBook(id)}
              >
                <CloseIcon fontSize="small" />
              </button>
            </div>
          );
        })}
      </div>
    </>
  );
}

function Progress({ id }: { id: BookId }) {
  // A book without a record yields an empty object, so both values are undefined.
  const { percent, timestamp } = getBookProgress(id) ?? {};
  // The type is tested and not the truth of the value: a percent of 0 draws an empty bar with
  // “0%”, while a missing one reads “Not started”.
  if (typeof percent !== 'number') return <small>Not started</small>;
  return (
    <small>
      <span className={styles.bar}>
        <span style={{ width: `${percent}%` }} />
      </span>
      {percent}% · last read {relativeTime(timestamp) || '—'}
    </small>
  );
}
