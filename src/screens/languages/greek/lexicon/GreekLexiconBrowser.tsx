/*
 * Searches and browses the Greek lexicon once its data is there. The filter lives in one state
 * object; a deferred copy of it drives the search, the count and the cards, so the field can run
 * ahead of the list. A search from another view is taken over by an effect, remembered, and
 * reported as consumed. That memory decides whether a card scrolls into view and whether the
 * looked-up word stands in for a missing entry.
 */
import type { InterlinearWord } from '@contract/interlinear';
import { marks } from '@contract/marks';
import BackIcon from '@mui/icons-material/ArrowBack';
import Button from '@mui/material/Button';
import CircularProgress from '@mui/material/CircularProgress';
import TextField from '@mui/material/TextField';
import { useDeferredValue, useEffect, useEffectEvent, useMemo, useState } from 'react';
import { allGreekEntries } from '@/data/greekLexicon/entries';
import { GREEK_LEXICON, useGreekLexicon } from '@/data/greekLexicon/files';
import { ContentGate, LoadFailure } from '@/kit/ContentGate';
import { GreekEntryCard } from '@/shared/lexicon/GreekEntryCard';
import { LexiconPicker } from '@/shared/lexicon/LexiconPicker';
import { useLexiconChoice } from '@/shared/lexicon/sources';
import { useNumbersMeant } from '../../lexicon/useNumbersMeant';
import { useOccurrenceDialogs } from '../../lexicon/useOccurrenceDialogs';
import { EntryFilters } from './EntryFilters';
import { type EntryFilter, filterEntries } from './filterEntries';
import styles from './GreekLexiconBrowser.module.css';
import { LexiconSourceArticle } from './LexiconSourceArticle';

/**
 * Limits the cards that are drawn, not the search: the count line still gives the full number.
 */
const SHOWN = 100;
const NO_FILTER: EntryFilter = { search: '', letter: null, pos: null, domain: null };

interface Props {
  /** A search to take over from another view, once. */
  initialSearch?: string;
  /**
   * Called once initialSearch has been taken over, so that the owner can empty it.
   */
  onConsumeSearch?: () => void;
  /** The word that was looked up, for when the lexicon does not have it. */
  fallbackWord?: InterlinearWord | null;
  onNavigateToReader: () => void;
  onNavigateToVerse: (book: string, chapter: number, verse: number, form: string) => void;
}

/** The whole Greek lexicon, to search and to browse. */
export function GreekLexiconBrowser(props: Props) {
  // The way back stands outside the gate, so it is there even while the lexicon loads or has
  // failed.
  return (
    <div className={styles.browser}>
      <Button startIcon={<BackIcon />} onClick={props.onNavigateToReader}>
        Back to Reader
      </Button>
      <ContentGate needs={GREEK_LEXICON}>
        <LoadedLexicon {...props} />
      </ContentGate>
    </div>
  );
}

function LoadedLexicon(props: Props) {
  const state = useGreekLexicon();
  // Entries is mounted only when the data is loaded, so it can read the entries directly.
  if (state === 'loaded') return <Entries {...props} />;
  if (state === 'failed') return <LoadFailure>The Greek lexicon could not be loaded.</LoadFailure>;
  return <CircularProgress aria-label="Loading the Greek lexicon" />;
}

function Entries(props: Props) {
  const { initialSearch = '', onConsumeSearch, fallbackWord, onNavigateToVerse } = props;
  const [filter, setFilter] = useState({ ...NO_FILTER, search: initialSearch });
  // Outlives initialSearch, which the owner empties. While the search still equals it, the user
  // has not typed anything else since the lookup.
  const [lookedUp, setLookedUp] = useState(initialSearch);
  const takeSearch = useEffectEvent(() => {
    // The owner's emptying of the search runs the effect again with an empty string; without this
    // check that would wipe the search just taken.
    if (!initialSearch) return;
    setLookedUp(initialSearch);
    // Part of speech and domain stay as they were; only the letter gives way to the search.
    setFilter({ ...filter, search: initialSearch, letter: null });
    onConsumeSearch?.();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each new search is taken, and only once.
  useEffect(() => takeSearch(), [initialSearch]);

  // Typing goes on while the cards are still being drawn.
  const applied = useDeferredValue(filter);
  const meant = useNumbersMeant(applied.search, 'greek');
  const found = useMemo(() => filterEntries(applied, meant), [applied, meant]);
  const source = useLexiconChoice('greek');
  const { actions, dialog } = useOccurrenceDialogs(onNavigateToVerse);
  const shown = found.slice(0, SHOWN);
  // Taken from the deferred filter, so it belongs to the cards being drawn and not to the newest
  // keystroke.
  const search = applied.search.trim();

  return (
    <>
      <div className={styles.row}>
        <b>Lexicon:</b> <LexiconPicker lang="greek" />
      </div>
      <TextField
        fullWidth
        size="small"
        type="search"
        placeholder="Search Greek, transliteration, English, Strong's..."
        value={filter.search}
        onChange={({ target }) => setFilter({ ...filter, search: target.value, letter: null })}
      />
      <EntryFilters filter={filter} onChange={setFilter} />
      <p role="status" className={styles.count}>
        {countLine(found.length, applied)}
      </p>
      {shown.map((entry) => {
        // With a search that leaves two entries both open; with one that leaves forty, only an
        // entry whose lemma is exactly the search does. An empty search does not open a short
        // list.
        const isMeant = search === entry.lemma || (search !== '' && shown.length <= 3);
        return (
          <div key={entry.lemma} className={styles.entry} {...{ [marks.matches]: '' }}>
            <GreekEntryCard
              // A search that comes down to this entry opens it, though it was listed before.
              key={String(isMeant)}
              entry={entry}
              defaultExpanded={isMeant}
              // While the user types, the search field stays in view.
              scrollIntoView={search === entry.lemma && search === lookedUp}
              {...actions}
            />
            {source !== 'builtin' && <LexiconSourceArticle sourceId={source} entry={entry} />}
          </div>
        );
      })}
      {shown.length === 0 &&
        (fallbackWord && search === lookedUp ? (
          <FallbackCard word={fallbackWord} />
        ) : (
          <p className="qm-notice">No entries found</p>
        ))}
      <footer className={styles.caption}>
        Quillmeridian Greek lexicon · {allGreekEntries().length.toLocaleString()} lemmas
      </footer>
      {dialog}
    </>
  );
}

/**
 * Parts that do not apply are falsy and drop out. One hit for "logos" gives: 1 entry matching
 * "logos". At 250 hits the hint to refine is added; at exactly 100 it is not, as all are shown.
 */
function countLine(count: number, { search, letter }: EntryFilter): string {
  const text = search.trim();
  return [
    `${count.toLocaleString()} ${count === 1 ? 'entry' : 'entries'}`,
    text && ` matching "${text}"`,
    letter && ` starting with ${letter}`,
    count > SHOWN && ` — showing first ${SHOWN}, refine to see more`,
  ]
    .filter(Boolean)
    .join('');
}

/** What the text itself says of a word without an article. */
function FallbackCard({ word }: { word: InterlinearWord }) {
  // The heading falls back on t when l is empty, and the line below leaves out whichever of s and
  // m is missing.
  return (
    <article className={styles.fallback}>
      <h3 lang="grc">{word.l || word.t}</h3>
      <p>{word.g}</p>
      <p>{[word.s && `Strong's ${word.s}`, word.m].filter(Boolean).join('  ·  ')}</p>
      <small>
        This lexicon has no full article for this word — the parsing and gloss above come from the
        text itself.
      </small>
    </article>
  );
}
