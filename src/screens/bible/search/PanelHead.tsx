/*
 * Heads a results panel with a status line, which screen readers announce as it changes from
 * searching to found, and a button that closes the search.
 */
import type { ReactNode } from 'react';
import { refHeading } from '@/scripture/verseRef';
import { useReader } from '../reader';
import styles from './SearchResults.module.css';

/** What was found, and the way back to the chapter. */
export function PanelHead({ isBusy, children }: { isBusy: boolean; children: ReactNode }) {
  const { reference, search } = useReader();
  return (
    <header className={styles.head}>
      <h2 role="status" data-busy={isBusy ? '' : undefined}>
        {children}
      </h2>
      <button type="button" onClick={search.close}>
        ← Back to {refHeading(reference)}
      </button>
    </header>
  );
}
