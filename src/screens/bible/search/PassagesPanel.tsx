/*
 * Looks up the passages named in the query and shows each as a card. The version comes from the
 * query or the reader, and a change of it starts a new lookup. Results saved with the panel stand
 * in until the lookup has some. A card whose text and reference can both be read leads to its
 * verse; any other is plain, with its text or its error.
 */
import { versionLabel } from '@core/bible/versions';
import { splitVersion } from '@core/search/namedVersion';
import { readPassages } from '@core/search/passages';
import { Fragment, useMemo } from 'react';
import { SelectableButton } from '@/kit/SelectableButton';
import { useSettled } from '@/kit/useSettled';
import { numberShown } from '@/scripture/popup/verseText';
import { refHeading } from '@/scripture/verseRef';
import { useReader } from '../reader';
import { PanelHead } from './PanelHead';
import { type FoundPassage, lookUpPassages, versionAsked } from './passages';
import styles from './SearchResults.module.css';
import type { SearchPanel } from './useBibleSearch';

/** The passages that were asked for, in the version that is named with them, or else in the one shown. */
export function PassagesPanel({ panel }: { panel: SearchPanel }) {
  const reader = useReader();
  const [place, named] = splitVersion(panel.query);
  const version = versionAsked(panel.query, reader.version);
  const found = useSettled(useMemo(() => lookUpPassages(panel.query, version), [panel, version]));
  const title = named ? `${place} (${versionLabel(version)})` : panel.query;
  // A lookup that is still running, or comes back empty, leaves the saved results in view. With
  // nothing saved, undefined shows as loading, but an empty list counts as done.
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
function PassageCard({ result }: { result: FoundPassage }) {
  const { reference, text, error } = result;
  const { actions } = useReader();
  // Only the first passage of the reference is used, as the card can lead to one place.
  const place = text ? readPassages(reference)?.[0] : undefined;
  // A card that has text but no readable reference lands here too, and is not marked as failed.
  if (!place)
    return (
      <article className={styles.card} data-failed={text ? undefined : ''}>
        <h3>{refHeading(reference)}</h3>
        <p>{text ?? error}</p>
      </article>
    );
  return (
    <SelectableButton
      className={styles.card}
      onOpen={() => actions.showPassage(place, place.verse)}
    >
      <h3>{refHeading(reference)}</h3>
      <PassageText passage={result} />
    </SelectableButton>
  );
}

/** Several verses have their numbers. */
function PassageText({ passage: { text, verses = [] } }: { passage: FoundPassage }) {
  // A single verse needs no number, since the heading names it; so does a passage that came
  // without its verses.
  if (verses.length < 2) return <p>{text}</p>;
  return (
    <p>
      {verses.map((verse, at) => (
        <Fragment key={`${verse.chapter}:${verse.verse}`}>
          <sup>{numberShown(verse, verses[at - 1])}</sup>&nbsp;{verse.text}{' '}
        </Fragment>
      ))}
    </p>
  );
}
