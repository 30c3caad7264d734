/*
 * Lists the books counted in the bar that was clicked and unfolds the passages of one of them at a
 * time. The shared state says which bar is active, while the unfolded book is local state.
 * Passages are not loaded with the list: `read` is called when a book is unfolded and its element
 * mounts. A click on the title goes to the library screen instead, and takes the search term
 * along.
 */
import { useEffect, useState } from 'react';
import { openScreen } from '@/kit/openScreen';
import { failedTo } from '@/utils/errorReports';
import type { DecadeBook, DecadeCount } from './engine/decades';
import type { ThreadsPassage } from './engine/passage';
import { PassageList, Reading } from './Passages';
import styles from './Threads.module.css';
import { UNDATED } from './threads';
import { useThreadsState } from './useThreads';

interface Props {
  series: DecadeCount[];
  undatedBooks?: DecadeBook[];
  /** What the library looks for in the book. */
  searchTerm: string;
  /**
   * Passed through to the list of passages.
   */
  marked?: string;
  /** All that a book was counted for. */
  read(bookId: number): Promise<ThreadsPassage[]>;
}

/** The books behind the bar that was clicked, and behind each of their figures its passages. */
export function DecadeBooks({ series, undatedBooks = [], searchTerm, marked, read }: Props) {
  const active = useThreadsState((state) => state.active);
  // One id, not a set, so unfolding a second book closes the first.
  const [opened, setOpened] = useState<number | null>(null);
  // Null means that no bar is chosen. A decade is compared by its number, so this can't be a test
  // for any falsy value.
  if (active === null) return null;
  // A decade without an entry gives an empty list, and the heading then says 0 books.
  const ofDecade = series.find(({ decade }) => decade === active)?.books ?? [];
  // Undated books come in a list of their own and not as an entry of `series`, so the heading
  // needs its own wording too: 1850 reads "1850s", the other "Undated".
  const books = active === UNDATED ? undatedBooks : ofDecade;
  return (
    <section className={styles.box} data-testid="threads-decade">
      <h2>
        {active === UNDATED ? 'Undated' : `${active}s`} — {books.length} book(s)
      </h2>
      <ul>
        {books.map(({ bookId, title, author, year, count }) => (
          <li key={bookId}>
            <div className={styles.bookRow}>
              <button
                type="button"
                onClick={() =>
                  openScreen('LIBRARY', { openBookId: bookId, bookId, searchTerm, _ts: Date.now() })
                }
              >
                <b>{title}</b>
                <span>
                  {author}
                  {year !== null && ` · ${year}`}
                </span>
              </button>
              <button
                type="button"
                className={styles.count}
                aria-expanded={opened === bookId}
                aria-label={`Show the ${count.toLocaleString()} in ${title}`}
                title="Show these passages"
                onClick={() => setOpened(opened === bookId ? null : bookId)}
              >
                {count.toLocaleString()} {opened === bookId ? '▾' : '▸'}
              </button>
            </div>
            {opened === bookId && <BookPassages read={() => read(bookId)} marked={marked} />}
          </li>
        ))}
      </ul>
    </section>
  );
}

/**
 * `passages` has three states: undefined while reading, null when reading failed, and a list
 * otherwise, which may be empty. `read` is a new function on each render of the parent, so the
 * effect must not depend on it, or it would read again each time. Folding a book and unfolding it
 * again does read anew.
 */
function BookPassages({ read, marked }: { read(): Promise<ThreadsPassage[]>; marked?: string }) {
  const [passages, setPassages] = useState<ThreadsPassage[] | null>();

  // biome-ignore lint/correctness/useExhaustiveDependencies: another book is another element.
  useEffect(() => {
    // Folding the book before the reading ends unmounts this element; the flag then drops the late
    // answer.
    let isActive = true;
    // The catch comes before the `then`, so that its result also reaches `setPassages` and the
    // waiting text gives way to the alert.
    read()
      .catch(failedTo("read a book's passages", null))
      .then((found) => isActive && setPassages(found));
    return () => {
      isActive = false;
    };
  }, []);

  // Must come before the next test, which would take undefined for a failure as well.
  if (passages === undefined) return <Reading>Reading the passages…</Reading>;
  if (!passages) return <p role="alert">The passages could not be read. Try again in a moment.</p>;
  return (
    <div className={styles.block} data-testid="threads-book-passages">
      <p className={styles.hint}>
        In {passages.length.toLocaleString()} {passages.length === 1 ? 'paragraph' : 'paragraphs'}
      </p>
      <PassageList passages={passages} marked={marked} />
    </div>
  );
}
