/*
 * Shows what the app is built on, one card for each dataset. The credits of the texts are fetched,
 * while those of `DATASETS` are part of the code and stay on view if the fetch fails.
 * `ContentGate` stands around the fetched part alone, and both kinds are drawn by `DatasetCard`,
 * so they look the same.
 */
import { CREDITS_FILE, type Dataset } from '@contract/credits';
import { useState } from 'react';
import { ContentGate, LoadFailure } from '@/kit/ContentGate';
import { ScreenHead } from '@/kit/ScreenHead';
import { useSettled } from '@/kit/useSettled';
import { ScriptureText } from '@/scripture/links/ScriptureText';
import { fetchJsonOrNull } from '@/store/content';
import styles from './CreditsScreen.module.css';
import { DATASETS } from './datasets';

export { DATASETS };

const TEXT_CREDITS = { path: CREDITS_FILE, name: 'The list of the texts’ credits' };

export default function CreditsScreen() {
  return (
    <div className="qm-page">
      <ScreenHead title="Credits & Sources" />
      <div className={styles.column}>
        <p>
          Quillmeridian is built on scholarship others made freely available. These are the datasets
          it carries, with the terms they were given under.
        </p>
        <ContentGate needs={TEXT_CREDITS}>
          <TextCredits />
        </ContentGate>
        {DATASETS.map((dataset) => (
          <DatasetCard key={dataset.name} {...dataset} />
        ))}
        <p className={styles.muted}>
          CC BY requires attribution. CC BY-SA additionally requires that adaptations of the
          licensed material be shared under the same terms. Nothing here implies the licensors
          endorse Quillmeridian.
        </p>
      </div>
    </div>
  );
}

/** Of the texts that are installed here. */
function TextCredits() {
  // The initialiser starts the fetch once for each mount. Called directly in the body, it would
  // start a new one at every render.
  const [loading] = useState(() => fetchJsonOrNull<Dataset[]>(CREDITS_FILE));
  const texts = useSettled(loading);
  // Null means that reading failed. Undefined is not null, so it passes this test and draws
  // nothing.
  if (texts !== null)
    return texts?.map((dataset) => <DatasetCard key={dataset.name} {...dataset} />);
  return <LoadFailure>The credits of the Bible texts could not be read.</LoadFailure>;
}

/**
 * `licenceUrl`, `also` and `exact` may be missing: the licence is then plain text, and the other
 * two leave no empty element behind.
 */
function DatasetCard({ name, what, by, licence, licenceUrl, exact, url, also }: Dataset) {
  return (
    <article className={styles.card}>
      <h2>{name}</h2>
      <p>
        <LinkedText text={what} />
      </p>
      <p>
        {by}
        {'\u00a0·\u00a0'}
        <b>{licenceUrl ? <OutsideLink href={licenceUrl}>{licence}</OutsideLink> : licence}</b>
      </p>
      {also && (
        <p className={styles.muted}>
          <LinkedText text={also} />
        </p>
      )}
      {exact && <code className={styles.exact}>{exact}</code>}
      <OutsideLink href={url}>{url}</OutsideLink>
    </article>
  );
}

/** Its references are links at once, and not some time after the page has been drawn. */
function LinkedText({ text }: { text: string }) {
  // Takes the font of the card instead of one that the component might set.
  return <ScriptureText text={text} style={{ fontFamily: 'inherit' }} />;
}

/**
 * The page opens in a new tab, gets no handle on this window and is not told where the visitor
 * came from.
 */
function OutsideLink({ href, children }: { href: string; children: string }) {
  return (
    <a href={href} target="_blank" rel="noopener noreferrer">
      {children}
    </a>
  );
}
