/*
 * Turns the state of a chapter into a message, or into nothing once its verses are ready.
 */
import type { ChapterState } from '../model/useChapter';
import styles from './Notice.module.css';

/** Stands in place of verses that are not there, and says why. */
export function Notice({
  text: { status, notice },
  testId,
}: {
  text: Pick<ChapterState, 'status' | 'notice'>;
  testId?: string;
}) {
  if (status === 'ready') return null;
  if (status === 'loading')
    return (
      <p role="status" className={styles.loading} data-testid={testId}>
        Loading chapter...
      </p>
    );
  // Any other status brings its own words. A version without the Old Testament is styled as
  // information, the rest as a warning.
  return (
    <p
      role="status"
      className={status === 'nt-only' ? styles.info : styles.warning}
      data-testid={testId}
      data-qm-nt-only={status === 'nt-only' ? '' : undefined}
    >
      {notice}
    </p>
  );
}
