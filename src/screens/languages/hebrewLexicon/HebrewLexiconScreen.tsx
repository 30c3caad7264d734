/*
 * Loads the Hebrew master lexicon, then lets the reader search it, filter it and open an entry.
 * Control goes down in three steps: the gate for the content, the load, and the lexicon itself,
 * which is drawn only once there is a value. The query and filter decide the list, and `selected`
 * decides whether the list or an entry is seen. Other screens can ask for a word as well, by a
 * request left before this one was drawn or by an event while it is open.
 */
import '@/scripture/originalFonts.css';

import { on } from '@contract/events';
import type { HebrewLexiconEntry, HebrewMasterLexicon } from '@contract/lexicons';
import { marks } from '@contract/marks';
import { plural } from '@core/text/plural';
import { normalizeWordKey } from '@core/text/wordLanguage';
import Chip from '@mui/material/Chip';
import TextField from '@mui/material/TextField';
import { useDeferredValue, useEffect, useEffectEvent, useMemo, useState } from 'react';
import { ContentGate, LoadFailure } from '@/kit/ContentGate';
import { takeRequestedHebrewLemma } from '@/kit/handOvers';
import { ScreenHead } from '@/kit/ScreenHead';
import type { ScreenProps } from '@/kit/screenProps';
import { useSettled } from '@/kit/useSettled';
import { useTabTitle } from '@/kit/useTabTitle';
import { HEBREW_LEXICON, loadHebrewLexicon } from '@/shared/lexicon/hebrewLexicon';
import { attempt } from '@/utils/attempt';
import { useNumbersMeant } from '../lexicon/useNumbersMeant';
import { findWords, prepareSearch, type WordFilter } from './findWords';
import { HebrewLexiconEntryView } from './HebrewLexiconEntryView';
import styles from './HebrewLexiconScreen.module.css';

const FILTERS: [filter: WordFilter, label: string][] = [
  ['all', 'All'],
  ['verbs', 'Verbs'],
  ['nouns', 'Nouns'],
];

export default function HebrewLexiconScreen({ panelTabId }: ScreenProps<'HEBREW LEXICON'>) {
  return (
    <ContentGate needs={HEBREW_LEXICON}>
      <LoadedLexicon tabId={panelTabId} />
    </ContentGate>
  );
}

function LoadedLexicon({ tabId }: { tabId: string }) {
  // The empty dependency list makes this one load for each mount; a promise made anew in each
  // render would never let the screen settle.
  const loaded = useSettled(useMemo(() => attempt(loadHebrewLexicon()), []));
  if (loaded?.value) return <HebrewLexicon master={loaded.value} tabId={tabId} />;
  if (loaded?.error)
    return <LoadFailure>Could not load Hebrew lexicon: {loaded.error.message}</LoadFailure>;
  return (
    <p role="status" className="qm-notice">
      Loading Hebrew Lexicon...
    </p>
  );
}

/** Every Hebrew word of the Old Testament, to search and to read. */
function HebrewLexicon({ master, tabId }: { master: HebrewMasterLexicon; tabId: string }) {
  const [query, setQuery] = useState('');
  const [filter, setFilter] = useState<WordFilter>('all');
  // Null while the list is seen. The list's own state is kept apart, so closing an entry returns
  // to the same query and filter.
  const [selected, setSelected] = useState<HebrewLexiconEntry | null>(null);
  // The open word names the tab, then the trimmed query; a query of spaces counts as none.
  useTabTitle(tabId, selected?.hebrew || query.trim() || undefined);
  // Folding and sorting the whole lexicon is done once per master, not at each key press.
  const words = useMemo(() => prepareSearch(master), [master]);
  // Typing goes on while the list is still being drawn.
  const searched = useDeferredValue(query);
  // Takes the deferred text, as `findWords` does, so that the numbers and the list answer the same
  // query.
  const meant = useNumbersMeant(searched, 'hebrew');
  const found = useMemo(
    () => findWords(words, searched, filter, meant),
    [words, searched, filter, meant],
  );

  // A word that the lexicon has is opened and the query cleared, so that the full list waits
  // behind it. One that it lacks goes into the search field as it was asked for.
  const openWord = useEffectEvent((requested: string) => {
    const { strongs } = normalizeWordKey({ strongs: requested, lang: 'hebrew' });
    const entry = master.lexicon[strongs ?? ''];
    if (entry) setSelected(entry);
    setQuery(entry ? '' : requested);
  });
  // A request made before the mount is taken first, since its event would have been missed; later
  // ones come through the listener. `openWord` is an effect event, so it sees the current `master`
  // although the effect runs with no dependencies. The function that `on` returns ends the
  // listening at unmount.
  useEffect(() => {
    const requested = takeRequestedHebrewLemma();
    if (requested) openWord(requested);
    return on('quillmeridian:openHebrewLemma', ({ strongs }) => openWord(strongs));
  }, []);

  // The list is hidden and not removed, which keeps its scroll position. The entry is keyed by the
  // word's id, so going straight from one word to another starts with a fresh scroll position and
  // no bar open.
  return (
    <div className={styles.screen}>
      <ScreenHead
        title="Hebrew Lexicon"
        note={`${master.meta.total_entries.toLocaleString()} words • Strong’s (1890) and Brown–Driver–Briggs (1906)`}
      />
      <search className={styles.search}>
        <TextField
          fullWidth
          size="small"
          placeholder="Search Hebrew, transliteration, English, or Strong's (e.g. H3068)"
          value={query}
          onChange={({ target }) => setQuery(target.value)}
        />
        <div className={styles.filters}>
          {FILTERS.map(([value, label]) => (
            <Chip
              key={value}
              label={label}
              aria-pressed={value === filter}
              {...(value === filter ? { color: 'primary' } : { variant: 'outlined' })}
              onClick={() => setFilter(value)}
            />
          ))}
        </div>
      </search>
      {/* The list stays where it was scrolled to while an entry is read. */}
      <div className={styles.body} hidden={!!selected} {...{ [marks.matches]: '' }}>
        {found.length === 0 && <p className="qm-notice">No words found</p>}
        {found.map((word) => (
          <LexiconWordRow key={word.id} word={word} onOpen={() => setSelected(word)} />
        ))}
      </div>
      {selected && (
        <div key={selected.id} className={styles.body}>
          <HebrewLexiconEntryView word={selected} onBack={() => setSelected(null)} />
        </div>
      )}
    </div>
  );
}

/**
 * The count is left out at 0, so a row never says "0 occurrences".
 */
function LexiconWordRow({ word, onOpen }: { word: HebrewLexiconEntry; onOpen(): void }) {
  return (
    <button type="button" data-testid="hebrew-lexicon-row" className={styles.row} onClick={onOpen}>
      <span lang="he" dir="rtl">
        {word.hebrew}
      </span>
      <i>({word.transliteration})</i>
      <code>{word.id}</code>
      <b>{word.gloss}</b>
      {word.occurrences > 0 && <small>{plural(word.occurrences, 'occurrence')}</small>}
    </button>
  );
}
