/*
 * Shows what a search found in the Bible: the language and the words that were counted, the verses
 * of one opened book, and a short summary to set beside the library's figures. The panels share
 * the state behind `useThreadsState` and change it by calling methods of `threads`, so a choice
 * made in one can show in another. Each renders nothing while the part of the state that it needs
 * is absent. What stays local is whether the full list of words is unfolded.
 */
import { plural } from '@core/text/plural';
import { Button, Chip, ToggleButton, ToggleButtonGroup } from '@mui/material';
import { useState } from 'react';
import { useBiblePreferences } from '@/scripture/preferences';
import { VerseDropdown } from '@/shared/words/VerseDropdown';
import { inCanonOrder, type LemmaMatch } from './engine/bibleQueries';
import { LANGUAGES } from './query';
import styles from './Threads.module.css';
import { shownBible } from './threads';
import { useThreads, useThreadsState } from './useThreads';

/**
 * How many words are shown before the rest fold into a button.
 */
const MOST_LEMMAS = 8;
/**
 * How many books the summary names, counted from the one with the most occurrences.
 */
const MOST_BOOKS = 12;
/** No book of the Bible has more verses. */
const MOST_LISTED = 2600;

/** Several Greek or Hebrew words are counted one after another. */
const { compare: inVerseOrder } = new Intl.Collator('en', { numeric: true });

/** Across the Bible: the language, its words, and how often they stand there. */
export function BiblePanel() {
  const { threads } = useThreads();
  const mode = useThreadsState((state) => state.mode);
  // Clicking the chosen language again makes the exclusive toggle group report null; `chosen &&`
  // drops that, so a language stays selected.
  const lang = useThreadsState((state) => state.lang);
  const findings = useThreadsState((state) => state.findings);
  const { preferredTranslation } = useBiblePreferences();
  // The hooks stand above this return because React needs them to run in the same order on every
  // render.
  if (mode !== 'bible') return null;
  // Before a search there are no findings and `bible` is undefined. The notice for an empty result
  // therefore asks for a total of exactly 0, and doesn't appear before anything was searched.
  const { bible, lemmas = [] } = findings ?? {};
  const isOriginal = lang !== 'E';
  return (
    <section className={styles.block}>
      <ToggleButtonGroup
        size="small"
        exclusive
        value={lang}
        onChange={(_event, chosen) => chosen && threads.setLanguage(chosen)}
        aria-label="Language"
      >
        {LANGUAGES.map(({ id, label }) => (
          <ToggleButton key={id} value={id}>
            {label}
          </ToggleButton>
        ))}
      </ToggleButtonGroup>
      {isOriginal && (
        <p className={styles.hint}>
          This mode searches the tagged original, not the English. A count is of the Greek or Hebrew
          word wherever it stands, however the translator rendered it.
        </p>
      )}
      <CountedWords key={findings?.query.term} lemmas={lemmas} />
      {bible?.total === 0 && (
        <p className={styles.notice}>
          {isOriginal
            ? 'No tagged occurrence found. Try the gloss the lexicon uses — the match is against the lexicon’s own one-word meaning, not every English rendering.'
            : `No verse of the ${preferredTranslation.toUpperCase() || 'KJV'} has that word.`}
        </p>
      )}
      {bible && bible.total > 0 && (
        <div className={styles.chips}>
          <Chip size="small" label={`${bible.total.toLocaleString()} occurrences`} />
          <Chip size="small" label={plural(bible.bookCount, 'book')} />
        </div>
      )}
    </section>
  );
}

/**
 * The caller keys it by the searched term, so a new term mounts it afresh and folds the list
 * again.
 */
function CountedWords({ lemmas }: { lemmas: LemmaMatch[] }) {
  const [showsAll, setShowsAll] = useState(false);
  if (lemmas.length === 0) return null;
  // With 11 words, 8 are shown and the button reads "3 more"; once unfolded, the two lengths are
  // equal and the button goes.
  const shown = showsAll ? lemmas : lemmas.slice(0, MOST_LEMMAS);
  return (
    <div className={styles.chips}>
      {shown.map(({ strongs, lemma, gloss }) => (
        <Chip
          key={strongs}
          size="small"
          variant="outlined"
          label={`${lemma ? `${lemma} ` : ''}${strongs} · ${gloss}`}
        />
      ))}
      {shown.length < lemmas.length && (
        <Button size="small" onClick={() => setShowsAll(true)}>
          {lemmas.length - shown.length} more
        </Button>
      )}
    </div>
  );
}

/** The books behind the bars, and the verses of the one that is open. */
export function VersesOfBook() {
  const { threads, openVerse } = useThreads();
  const bible = useThreadsState(shownBible);
  const openBook = useThreadsState((state) => state.openBook);
  // The translation reaches the verse list only for English counts.
  const { preferredTranslation } = useBiblePreferences();
  if (!bible || bible.series.length === 0) return null;
  // The value a book is opened by: its `book` where it has one, or else its name. The lookup of
  // the open book accepts either, so the two must be changed together.
  const idOf = ({ book, name }: (typeof bible.series)[number]) => book ?? name;
  const open = bible.series.find((entry) => openBook === entry.book || openBook === entry.name);
  // The reference has to begin with the name and a space, so "1 John 4:8" is not taken for a verse
  // of John.
  const refs = open ? bible.refs.filter((ref) => ref.startsWith(`${open.name} `)) : [];
  // A reference stands in `refs` once for each occurrence. If "John 3:16" comes twice, the list
  // has it once with a count of 2. The keys are then sorted with numbers read as numbers, which
  // puts 3:2 before 3:16.
  const counts = new Map<string, number>();
  for (const ref of refs) counts.set(ref, (counts.get(ref) ?? 0) + 1);
  return (
    <section className={styles.block}>
      <h2>Open a book</h2>
      <div className={styles.chips}>
        {bible.series.map((entry) => (
          <Button
            key={entry.name}
            size="small"
            variant={entry === open ? 'contained' : 'outlined'}
            aria-expanded={entry === open}
            onClick={() => threads.openBook(entry === open ? null : idOf(entry))}
          >
            {entry.name}&nbsp;<span className={styles.dim}>{entry.count}</span>
          </Button>
        ))}
      </div>
      {open && (
        <VerseDropdown
          key={open.name}
          testid="threads-book-verses"
          title={`${open.name} — ${open.count} occurrence(s) across ${open.chapters} chapter(s)`}
          subtitle={`Heaviest in ${open.topChapters.map(({ chapter, count }) => `ch. ${chapter} (${count})`).join(', ')}`}
          refs={[...counts.keys()].sort(inVerseOrder)}
          version={bible.english && preferredTranslation.toLowerCase()}
          countOf={(ref) => counts.get(ref) ?? 1}
          max={MOST_LISTED}
          onClose={() => threads.openBook(null)}
          onOpen={openVerse}
        />
      )}
    </section>
  );
}

/** What scripture says, beside what the writers said. */
export function ScriptureSummary() {
  const { threads } = useThreads();
  const { preferredTranslation } = useBiblePreferences();
  const scripture = useThreadsState((state) => state.scripture);
  // The word of the library search, which the buttons below trace again in the English Bible. They
  // pass the word and not the book, so each of them leads to the same search.
  const word = useThreadsState((state) => state.findings?.result?.word);
  if (!scripture || !word || scripture.total === 0) return null;
  // The sort is stable, so books with equal counts keep their canon order: counts of 5, 9 and 5
  // become 9, 5, 5, with the earlier book first among the fives.
  const heaviest = inCanonOrder(scripture.series).sort((a, b) => b.count - a.count);
  return (
    <section className={styles.scripture}>
      <p>
        In scripture ({preferredTranslation.toUpperCase() || 'KJV'}):{' '}
        <b>{scripture.total.toLocaleString()}</b> occurrence(s) across <b>{scripture.bookCount}</b>{' '}
        book(s).
      </p>
      <div className={styles.chips}>
        {heaviest.slice(0, MOST_BOOKS).map(({ name, count }) => (
          <Button
            key={name}
            size="small"
            variant="outlined"
            onClick={() => threads.trace(word, 'bible', 'E')}
          >
            {name}&nbsp;<span className={styles.dim}>{count}</span>
          </Button>
        ))}
      </div>
      <p className={styles.hint}>
        The library curve above counts what writers said; this counts what scripture says. Click a
        book to open the distribution.
      </p>
    </section>
  );
}
