/*
 * Shows the paragraphs in which two words stand together, with the figures, the books by decade
 * and the passages. It renders nothing unless the findings hold such a result. An open decade
 * narrows the list of passages but leaves the figures alone, and a single book is read afresh with
 * both words, so it can show passages that the list lacks.
 */
import { Chip } from '@mui/material';
import { DecadeBooks } from './DecadeBooks';
import { PassageList, passagesOf } from './Passages';
import styles from './Threads.module.css';
import { threadsEngine } from './threadsEngine';
import { UndatedChip } from './UndatedChip';
import { useThreads, useThreadsState } from './useThreads';

export function TogetherPanel() {
  const { threads } = useThreads();
  const co = useThreadsState(({ findings }) => findings?.co);
  const active = useThreadsState((state) => state.active);
  const isBusy = useThreadsState((state) => state.isBusy);
  if (!co) return null;
  // The decade chip below tests the active layer for a number just as passagesOf does, so the chip
  // appears exactly when the list is filtered.
  const passages = passagesOf(co.passages, active);
  // The card splits this at the line feed and traces each word separately, so both are marked.
  const marked = `${co.a}\n${co.b}`;
  // When the search was cut short, the chips read together: 300 books scanned out of 900
  // candidates would show "300 books scanned" and "of 900 — earliest first". A total of zero
  // therefore speaks only for the scanned books. The notice about an empty decade waits until the
  // search is no longer busy.
  return (
    <section className={styles.block}>
      <div className={styles.chips}>
        <Chip size="small" label={`${co.total.toLocaleString()} paragraphs`} />
        <Chip size="small" label={`${co.scanned} books scanned`} />
        {co.truncated && (
          <Chip size="small" color="warning" label={`of ${co.candidates} — earliest first`} />
        )}
        <UndatedChip count={co.undated} />
      </div>
      {co.total === 0 ? (
        <p className={styles.notice}>
          No paragraph in the scanned books holds both words. They may still appear near each other,
          or under other wording.
        </p>
      ) : (
        <>
          <DecadeBooks
            series={co.series}
            undatedBooks={co.undatedBooks}
            searchTerm={co.a}
            marked={marked}
            read={(bookId) => threadsEngine.passagesOfBook([co.a, co.b], bookId)}
          />
          <h2>The passages</h2>
          {typeof active === 'number' ? (
            <Chip size="small" label={`${active}s only`} onDelete={threads.closeBar} />
          ) : (
            <span className={styles.hint}>click a bar to narrow to one decade</span>
          )}
          <PassageList passages={passages} marked={marked} />
          {passages.length === 0 && !isBusy && (
            <p className={styles.notice}>
              This list has only some passages, from the earliest books, and none of this decade.
              All of them open from the figures of its books, above.
            </p>
          )}
        </>
      )}
    </section>
  );
}
