import { versionLabel } from '@core/bible/versions';
import { splitVersion } from '@core/search/namedVersion';
import { readPassages } from '@core/search/passages';
import { useMemo } from 'react';
import { useSettled } from '@/kit/useSettled';
import { refHeading } from '@/scripture/verseRef';
import { useReader } from '../reader';
import type { PassageLookupResult } from './history';
import { PanelHead } from './PanelHead';
import { lookUpPassages, versionAsked } from './passages';
import styles from './SearchResults.module.css';
import type { SearchPanel } from './useBibleSearch';

/** The passages that were asked for, in the version that is named with them, or else in the one shown. */
export function PassagesPanel({ panel }: { panel: SearchPanel }) {
  const reader = useReader();
  const [place, named] = splitVersion(panel.query);
  const version = versionAsked(panel.query, reader.version);
  const found = useSettled(useMemo(() => lookUpPassages(panel.query, version), [panel, version]));
  const title = named ? `${place} (${versionLabel(version)})` : panel.query;
  const results = found?.length ? found : (panel.saved ?? found);
  return (
    <section className={styles.panel} data-testid="bible-lookup-results">
      <PanelHead isBusy={!results}>{results ? title : 'Loading passages...'}</PanelHead>
      {results?.map((result, order) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a passage may be asked for twice.
        <PassageCard key={order} result={result} />
      ))}
    </section>
  );
}

/** It leads to its verse in the chapter. */
function PassageCard({ result: { reference, text, error } }: { result: PassageLookupResult }) {
  const { actions } = useReader();
  const place = text ? readPassages(reference)?.[0] : undefined;
  if (!place)
    return (
      <article className={styles.card} data-failed={text ? undefined : ''}>
        <h3>{refHeading(reference)}</h3>
        <p>{text ?? error}</p>
      </article>
    );
  return (
    <button
      type="button"
      className={styles.card}
      onClick={() => actions.showPassage(place, place.verse)}
    >
      <h3>{refHeading(reference)}</h3>
      <p>{text}</p>
    </button>
  );
}
