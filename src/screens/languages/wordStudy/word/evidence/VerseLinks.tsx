/*
 * Draws a list of verse references as buttons, at first only the sample and the rest when the
 * reader asks for it. A reference stays the corpus's own label as key and as what is opened; only
 * the text on the button is converted to stand beside English. The links read the study context,
 * so they must be drawn below its provider.
 */
import type { VerseSample } from '@core/morphology/statistics/occurrences';
import { Fragment, useState } from 'react';
import { useStudy } from '../studyContext';
import styles from './Evidence.module.css';
import { shownReference } from './evidenceItems';
import { useOpenVerse } from './useOpenVerse';

/** The first verses of a list, and the others when asked for. */
export function VerseLinks({ verses, more, all }: VerseSample) {
  const [showsAll, setShowsAll] = useState(false);
  // The full list is worked out only while it is shown; until then `verses` is enough and `all` is
  // not called.
  const shown = showsAll ? all() : verses;
  return (
    <span className={styles.verses}>
      {shown.map((reference, at) => (
        <Fragment key={reference}>
          <span className={styles.together}>
            <VerseLink reference={reference} />
            {at < shown.length - 1 && ','}
          </span>{' '}
        </Fragment>
      ))}
      {more > 0 && (
        <button
          type="button"
          data-testid="ws-more"
          aria-expanded={showsAll}
          onClick={() => setShowsAll(!showsAll)}
        >
          {showsAll ? 'show fewer' : `and ${more.toLocaleString()} more`}
        </button>
      )}
    </span>
  );
}

export function VerseLink({ reference }: { reference: string }) {
  const { hebrew } = useStudy();
  const openVerse = useOpenVerse();
  return (
    <button
      type="button"
      data-testid="ws-verse-link"
      className={styles.verse}
      onClick={(event) => openVerse(reference, event)}
    >
      {shownReference(reference, hebrew)}
    </button>
  );
}
