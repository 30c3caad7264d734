import { Chip } from '@mui/material';
import { MOST_PASSAGES, PassageList, passagesOf } from './Passages';
import styles from './Threads.module.css';
import { useThreads, useThreadsState } from './useThreads';

export function TogetherPanel() {
  const { threads } = useThreads();
  const co = useThreadsState(({ findings }) => findings?.co);
  const active = useThreadsState((state) => state.active);
  const isBusy = useThreadsState((state) => state.isBusy);
  if (!co) return null;
  const passages = passagesOf(co.passages, active);
  return (
    <section className={styles.block}>
      <div className={styles.chips}>
        <Chip size="small" label={`${co.total.toLocaleString()} paragraphs`} />
        <Chip size="small" label={`${co.scanned} books scanned`} />
        {co.truncated && (
          <Chip size="small" color="warning" label={`of ${co.candidates} — earliest first`} />
        )}
        {co.undated > 0 && <Chip size="small" label={`${co.undated} in undated books`} />}
      </div>
      {co.total === 0 ? (
        <p className={styles.notice}>
          No paragraph in the scanned books holds both words. They may still appear near each other,
          or under other wording.
        </p>
      ) : (
        <>
          <h2>The passages</h2>
          {typeof active === 'number' ? (
            <Chip size="small" label={`${active}s only`} onDelete={threads.closeBar} />
          ) : (
            <span className={styles.hint}>click a bar to narrow to one decade</span>
          )}
          <PassageList passages={passages} marked={`${co.a}\n${co.b}`} />
          {passages.length > MOST_PASSAGES && (
            <p className={styles.hint}>
              Showing {MOST_PASSAGES} of {passages.length}.
            </p>
          )}
          {passages.length === 0 && !isBusy && (
            <p className={styles.notice}>
              No passage of this decade was kept. Its bar counts every paragraph that holds both
              words, but only some passages are read, from the earliest books. Narrow the years to
              read those of this decade.
            </p>
          )}
        </>
      )}
    </section>
  );
}
