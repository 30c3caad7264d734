/*
 * Draws one tab of a debate: a heading that depends on the kind of text, an optional content
 * summary, and the text itself inside the switch for tags. Sessions are headed by
 * `sessionTabTitle`; other kinds by their title or letter number. The memo compares props by
 * identity, so `view` and `place` must stay the same objects while nothing in them changes.
 */
import type { DebateTextKind } from '@contract/debates';
import { sessionTabTitle } from '@core/debates/catalogText';
import { memo } from 'react';
import { DialecticalSwitch } from '../guide/anchors/DialecticalSwitch';
import type { Place } from './places/places';
import styles from './TabView.module.css';
import type { TabInView } from './text/context';
import { TabText } from './text/TabText';

interface Props {
  kind: DebateTextKind;
  view: TabInView;
  place: Place | null;
  showsTags: boolean;
}

/** One day, letter or section, under its heading. Typing in the search box leaves it alone. */
export const TabView = memo(({ kind, view, place, showsTags }: Props) => {
  // An untitled letter with number 3 is headed "Letter 3"; without a number the word stands alone.
  const { title, letterNumber, speaker, date, duration, summary, contentSummary } = view.tab;
  return (
    <article className={styles.tab} data-testid="debate-session">
      {kind === 'sessions' ? (
        <header>
          <h2 data-testid="debate-session-title">{sessionTabTitle(view.tab)}</h2>
          {duration && <p>Duration: {duration}</p>}
          {summary && <p className={styles.summary}>{summary}</p>}
        </header>
      ) : (
        <header>
          <h2>{title || `Letter ${letterNumber ?? ''}`}</h2>
          {speaker && <p>By: {speaker}</p>}
          {date && <p>Date: {date}</p>}
        </header>
      )}
      {contentSummary && <p className={styles.summary}>{contentSummary}</p>}
      <hr />
      <DialecticalSwitch isOn={showsTags}>
        <TabText view={view} place={place} />
      </DialecticalSwitch>
    </article>
  );
});
