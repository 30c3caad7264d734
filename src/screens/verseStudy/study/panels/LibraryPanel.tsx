import { plural } from '@core/text/plural';
import { openScreen } from '@/kit/openScreen';
import { bookIdForSlug, resolveBook } from '@/shared/library/catalog';
import type { VerseBookCitations } from '@/shared/library/libraryVerseIndex';
import { useStudy } from '../studyContext';
import chips from '../VerseStudy.module.css';
import { Panel } from './Panel';
import styles from './Panels.module.css';
import { isOnShelf, LIBRARY_SHELVES } from './shelves';

const SHOWN_AT_FIRST = 10;

/** The books that cite the verse, the most passages first. */
export function LibraryPanel({ books }: { books: readonly VerseBookCitations[] }) {
  const { matches, reference, choices, choose } = useStudy();
  const { shelf, showsAllBooks } = choices;

  const kept = books.filter(({ bookId, bookTitle, passages }) => {
    const book = resolveBook(bookId);
    const isFound = matches(bookTitle) || passages.some(({ snippet }) => matches(snippet));
    return isFound && (!book || isOnShelf(book, shelf));
  });
  if (kept.length === 0 && shelf === 'all') return null;

  function open({ bookId, passages }: VerseBookCitations, hitIdx: number): void {
    const hits = passages.map(({ sectionIdx, paraIdx, snippet }) => {
      return { sectionIdx, paraIdx, quote: snippet };
    });
    const data = {
      openBookId: bookIdForSlug(bookId) ?? bookId,
      ...hits[hitIdx],
      snippet: reference,
      hits,
      hitIdx,
      _ts: Date.now(),
    };
    openScreen('LIBRARY', data, 'otherPane');
  }

  const count = kept.reduce((sum, book) => sum + book.count, 0);
  const title = kept.length
    ? `${plural(count, 'passage')} in ${plural(kept.length, 'book')} cite this verse`
    : 'No books on this shelf cite this verse';
  return (
    <Panel title={title}>
      <div className={styles.chips}>
        {LIBRARY_SHELVES.map(({ key, label }) => (
          <button
            key={key}
            type="button"
            className={chips.chip}
            aria-pressed={key === shelf}
            onClick={() => choose({ shelf: key })}
          >
            {label}
          </button>
        ))}
      </div>
      <ul className={styles.list}>
        {kept.slice(0, showsAllBooks ? undefined : SHOWN_AT_FIRST).map((book) => (
          <li key={book.bookId}>
            <button type="button" className={styles.title} onClick={() => open(book, 0)}>
              {book.bookTitle} · {book.count}
            </button>
            {book.passages.map(({ snippet, sectionTitle, sectionIdx, paraIdx }, position) => (
              <button
                key={`${sectionIdx} ${paraIdx}`}
                type="button"
                className={styles.passage}
                onClick={() => open(book, position)}
              >
                {snippet || sectionTitle || 'passage'}
              </button>
            ))}
          </li>
        ))}
      </ul>
      {kept.length > SHOWN_AT_FIRST && (
        <button
          type="button"
          className={styles.more}
          onClick={() => choose({ showsAllBooks: !showsAllBooks })}
        >
          {showsAllBooks ? '▾ Show the top 10' : `▸ Show all ${kept.length} books`}
        </button>
      )}
    </Panel>
  );
}
