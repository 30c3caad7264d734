/*
 * Searches the verses for the panel's query and lists them as cards that lead into the chapter.
 * The results come in two steps: `findVerses` settles first and its hits are shown at once, then
 * its `related` promise may settle and `withRelated` merges those verses in. The spellings that
 * the search has put in place of the typed ones are explained above the list, and are marked in
 * the cards along with the query.
 */
import type { BibleSearchResult } from '@contract/bibleSearch';
import { plainVerseText } from '@core/bible/verseMarkup';
import { useEffect, useMemo, useState } from 'react';
import { LongList } from '@/kit/LongList';
import { MarkedPieces } from '@/kit/MarkedPieces';
import { SelectableButton } from '@/kit/SelectableButton';
import { useSettled } from '@/kit/useSettled';
import { refHeading } from '@/scripture/verseRef';
import { storedValue } from '@/store/storedValue';
import { useReader } from '../reader';
import { markedExcerpt } from './excerpt';
import { type FoundVerses, findVerses, withRelated } from './findVerses';
import { headlineOf } from './headline';
import { PanelHead } from './PanelHead';
import styles from './SearchResults.module.css';
import type { SearchPanel } from './useBibleSearch';

const modelsNoticeSeen = storedValue('qm_search_models_notice_seen', { fallback: false });
const CARD_HEIGHT = 90;
const NONE: BibleSearchResult[] = [];

/** The verses that a word, a subject or a question has found. */
export function FoundVersesPanel({ panel }: { panel: SearchPanel }) {
  const { version } = useReader();
  // The memo keeps one promise from render to render. It hangs on the panel itself, so a new panel
  // with the same query searches again.
  const found = useSettled(useMemo(() => findVerses(panel.query, version), [panel, version]));
  const related = useSettled(found?.related);
  // The first ten hits keep their places when the related verses arrive; those go in from the
  // eleventh place on.
  const hits = useMemo(
    () => withRelated(found?.hits ?? NONE, related?.hits ?? NONE),
    [found, related],
  );
  // These are read from `found.hits`, as the merged list is a plain array that no longer carries
  // them.
  const corrections = found?.hits.corrections ?? [];
  const namesakes = found?.hits.namesakes ?? [];
  const queries = [panel.query, ...[...corrections, ...namesakes].map(({ meant }) => meant)];
  return (
    <section className={styles.panel} data-testid="bible-search-results">
      <PanelHead isBusy={!found}>{found ? headline(found) : 'Searching...'}</PanelHead>
      {corrections.map(({ typed, meant }) => (
        <p key={typed} className={styles.caption}>
          No verse has “{typed}”: these have “{meant}”.
        </p>
      ))}
      {namesakes.map(({ typed, meant }) => (
        <p key={typed} className={styles.caption}>
          Some write “<span className={styles.name}>{typed}</span>” for “
          <span className={styles.name}>{meant}</span>”: both are shown.
        </p>
      ))}
      {related?.hasModels === false && <ModelsNotice />}
      <LongList items={hits} rowHeight={CARD_HEIGHT}>
        {(hit) => <FoundVerse key={hit.reference} hit={hit} queries={queries} />}
      </LongList>
    </section>
  );
}

/**
 * The order matters: a failed search may also say what is missing, and that reason is shown rather
 * than the general one.
 */
function headline({ hits, words, hasFailed, missing }: FoundVerses): string {
  if (missing) return missing;
  if (hasFailed) return 'The Bible could not be searched. Please try again.';
  return headlineOf(hits, words);
}

/** Once, and never again. */
function ModelsNotice() {
  // Read once, when the notice is mounted. The effect below sets the stored value at once, and a
  // fresh read on a later render would take the notice away while it is being read.
  const [isNew] = useState(() => !modelsNoticeSeen.get());
  useEffect(() => modelsNoticeSeen.set(true), []);
  if (!isNew) return null;
  return (
    <p className={styles.notice}>
      With a language model on this computer, the search also finds verses by what they mean. The
      guide tells how to add one.
    </p>
  );
}

function FoundVerse({ hit, queries }: { hit: BibleSearchResult; queries: string[] }) {
  const { actions } = useReader();
  const { reference, passage, matchedTopic, rewrittenQuery, book, answer } = hit;
  // An answer brings its own text, chapter and verse, but the book is still that of the hit.
  const { text, chapter, verse } = answer ?? hit;
  const pieces = markedExcerpt(plainVerseText(text), [...queries, rewrittenQuery]);
  return (
    <SelectableButton
      className={styles.card}
      onOpen={() => actions.showPassage({ book, chapter }, verse)}
    >
      <h3>
        {refHeading(passage ?? reference)}
        {matchedTopic && <small>topic: {matchedTopic}</small>}
      </h3>
      <p>
        {passage && <sup>{verse} </sup>}
        <MarkedPieces pieces={pieces} />
      </p>
    </SelectableButton>
  );
}
