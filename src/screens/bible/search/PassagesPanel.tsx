import { useMemo } from 'react';
import { useSettled } from '@/kit/useSettled';
import { useReader } from '../reader';
import { PanelHead } from './PanelHead';
import { lookUpPassages } from './passages';
import styles from './SearchResults.module.css';
import type { SearchPanel } from './useBibleSearch';

/** The passages that were asked for, in the version that is shown. */
export function PassagesPanel({ panel }: { panel: SearchPanel }) {
  const { version } = useReader();
  const found = useSettled(useMemo(() => lookUpPassages(panel.query, version), [panel, version]));
  const results = found?.length ? found : (panel.saved ?? found);
  return (
    <section className={styles.panel} data-testid="bible-lookup-results">
      <PanelHead isBusy={!results}>{results ? 'Verse History' : 'Loading passages...'}</PanelHead>
      {results?.map(({ reference, text, error }, order) => (
        <article
          // biome-ignore lint/suspicious/noArrayIndexKey: a passage may be asked for twice.
          key={order}
          className={styles.card}
          data-failed={text ? undefined : ''}
        >
          <h3>{reference}</h3>
          <p>{text ?? error}</p>
        </article>
      ))}
    </section>
  );
}
