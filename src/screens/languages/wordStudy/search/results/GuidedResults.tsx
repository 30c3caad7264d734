/*
 * Shows what a guided search found: a note on how to read it, bars by book, the verses of a
 * clicked bar, and a section for each book with its matched verses. An empty result gets reasons
 * and other searches to try instead. The clicked bar is kept here, while the caller owns which
 * books are unfolded. Rows get their words through `getWords`, open verses in the pane stack and
 * pass a word on to be studied.
 */
import type { GuidedSearch, MorphHit, MorphResult } from '@contract/morphologySearch';
import { groupBy } from '@core/groupBy';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { hitReference } from '@core/morphology/corpus/runQuery';
import { type Ref, useState } from 'react';
import { VerseDropdown } from '@/shared/words/VerseDropdown';
import { storedValue, useStored } from '@/store/storedValue';
import { type PaneKind, usePaneStackApi } from '../../panes/paneContext';
import type { GetVerseWords, VerseWord } from '../../verseWords';
import type { StudiedWord } from '../../word/WordView';
import { useExplained } from '../guided/useExplained';
import { BookBars } from './BookBars';
import styles from './GuidedResults.module.css';
import { MorphHitRow } from './MorphHitRow';
import { englishVerse, wordKeyOf } from './openHit';
import { ZeroResults } from './ZeroResults';

interface Props {
  /** Where the results begin, after the note on how to read them. */
  ref?: Ref<HTMLElement>;
  corpus: MorphCorpus;
  search: GuidedSearch;
  result: MorphResult;
  getWords: GetVerseWords;
  /**
   * Keyed by book index; a book that is missing counts as folded.
   */
  openBooks: Record<number, boolean>;
  onOpenBooks(books: Record<number, boolean>): void;
  onTry(search: GuidedSearch): void;
  onStudyWord(word: StudiedWord): void;
}

/**
 * Verses shown of a folded book. A book with 3 has no toggle; one with 4 shows 3 and a button for
 * all.
 */
const SHOWN_OF_BOOK = 3;

export function GuidedResults(props: Props) {
  const { ref, corpus, search, result, openBooks, onOpenBooks, onTry } = props;
  // The result is stored beside the book so that a choice lapses by itself when another result
  // arrives, with no effect needed to reset it.
  const [chosen, setChosen] = useState<{ result: MorphResult; book: number } | null>(null);
  // Test this against null and not for truth, because the first book has index 0.
  const book = chosen?.result === result ? chosen.book : null;

  if (result.total === 0) {
    return (
      <div data-testid="morph-results">
        <HowToRead hebrew={corpus.hebrew} />
        <section ref={ref}>
          <NoResults corpus={corpus} search={search} onTry={onTry} />
        </section>
      </div>
    );
  }
  // Holds the hits themselves by book index, whereas `result.byBook` holds the totals and sets the
  // order of the sections.
  const byBook = groupBy(result.hits, ({ book }) => book);
  return (
    <div data-testid="morph-results">
      <HowToRead hebrew={corpus.hebrew} />
      <BookBars
        ref={ref}
        corpus={corpus}
        result={result}
        selected={book}
        onBook={(clicked) => setChosen(clicked === book ? null : { result, book: clicked })}
      />
      {book !== null && (
        <BookVerses
          key={book}
          corpus={corpus}
          hits={byBook.get(book) ?? []}
          onClose={() => setChosen(null)}
        />
      )}
      {result.byBook.map((row) => {
        const isOpen = !!openBooks[row.book];
        // A hit is a verse and may hold several matched words, so this length can be smaller than
        // `row.occurrences`.
        const hits = byBook.get(row.book) ?? [];
        return (
          <section
            key={row.book}
            data-testid="result-book"
            data-book={row.book}
            className={styles.book}
          >
            <h3>
              {row.name}{' '}
              <small>
                {row.occurrences.toLocaleString()} in {countOf(row.verses, 'verse')}
              </small>
            </h3>
            <ul>
              {(isOpen ? hits : hits.slice(0, SHOWN_OF_BOOK)).map((hit) => (
                <ResultRow key={hit.verse} hit={hit} {...props} />
              ))}
            </ul>
            {hits.length > SHOWN_OF_BOOK && (
              <button
                type="button"
                data-testid="result-book-toggle"
                className={styles.toggle}
                aria-expanded={isOpen}
                onClick={() => onOpenBooks({ ...openBooks, [row.book]: !isOpen })}
              >
                {isOpen ? 'fewer' : `all ${hits.length.toLocaleString()} verses in ${row.name}`}
              </button>
            )}
          </section>
        );
      })}
    </div>
  );
}

/**
 * Supplies the behaviour of one verse's buttons and leaves the drawing to `MorphHitRow`. The words
 * are known only once the row has loaded them, which is why `actions` is a function of them.
 */
function ResultRow({ corpus, hit, getWords, onStudyWord }: Props & { hit: MorphHit }) {
  const panes = usePaneStackApi();
  const verse = englishVerse(corpus, hit);

  // Some words carry no `l`; they are studied by their number alone, with a null lemma.
  const study = (word: VerseWord) =>
    onStudyWord({
      strong: word.s,
      lemma: 'l' in word ? word.l : null,
      lang: corpus.hebrew ? 'hebrew' : 'greek',
    });

  // The buttons act on the first matched word, even when the verse has several. A hit without
  // positions looks up index -1 and gets undefined, and then Lexicon and Word Study are left out,
  // as they are for a word without `s`.
  function actions(words: VerseWord[]) {
    const word = words[hit.positions[0] ?? -1];
    // Returns a handler with the kind of pane already fixed. Without a pane stack the click does
    // nothing.
    const open = (kind: PaneKind) => () => panes?.open(kind, verse, wordKeyOf(corpus, word));
    return (
      <>
        <button type="button" onClick={open('english')}>
          Bible
        </button>
        {word?.s && (
          <button type="button" onClick={open('lexicon')}>
            Lexicon
          </button>
        )}
        <button type="button" onClick={open('breakdown')}>
          Breakdown
        </button>
        <button type="button" onClick={open('sbs')}>
          Side by side
        </button>
        {word?.s && (
          <button type="button" onClick={() => study(word)}>
            Word Study
          </button>
        )}
      </>
    );
  }

  return (
    <MorphHitRow
      corpus={corpus}
      hit={hit}
      getWords={getWords}
      actions={actions}
      onOpen={() => panes?.open('english', verse, null)}
      onWord={study}
    />
  );
}

interface BookVersesProps {
  corpus: MorphCorpus;
  hits: MorphHit[];
  onClose(): void;
}

/**
 * Lists the verses behind one bar. The caller keys it by book, so clicking another bar mounts a
 * new list and no state of the old one carries over.
 */
function BookVerses({ corpus, hits, onClose }: BookVersesProps) {
  const panes = usePaneStackApi();
  const [first] = hits;
  // The dropdown works with references as text, so this map leads each one back to its verse. It
  // keeps the order of the hits, and hits with the same reference share one entry.
  const verses = new Map(
    hits.map((hit) => [hitReference(corpus, hit), englishVerse(corpus, hit)] as const),
  );
  return (
    <VerseDropdown
      testid="morph-bar-verses"
      title={corpus.books[first?.book ?? 0]?.name ?? ''}
      refs={[...verses.keys()]}
      verseOf={(ref) => verses.get(ref) ?? null}
      onOpen={panes ? (ref) => panes.open('english', verses.get(ref) ?? null) : undefined}
      onClose={onClose}
    />
  );
}

/**
 * Shows nothing until the first reasons arrive, then draws again as more are found.
 */
function NoResults({ corpus, search, onTry }: Pick<Props, 'corpus' | 'search' | 'onTry'>) {
  const explained = useExplained(corpus, search);
  if (!explained) return null;
  // A suggested search brings its own choices but keeps the `pattern` of the present one.
  return <ZeroResults {...explained} onTry={({ g }) => onTry({ ...g, pattern: search.pattern })} />;
}

/**
 * A new key would start from the fallback again and bring the note back for readers who have
 * hidden it.
 */
const noteClosed = storedValue('qm_morph_note_closed', { fallback: false });

function HowToRead({ hebrew }: { hebrew: boolean }) {
  // One flag serves both languages, so hiding the note for Greek hides it for Hebrew too.
  if (useStored(noteClosed)) return null;
  return (
    <aside data-testid="morph-howto" className={styles.note}>
      <h3>
        How to read these results{' '}
        <button type="button" aria-label="Hide this note" onClick={() => noteClosed.set(true)}>
          hide
        </button>
      </h3>
      <ul>
        <li>
          A result is one word: a verse with two of them counts twice. The number of verses stands
          beside the total.
        </li>
        <li>The marked word is the one that matched. Results stand by book, in Bible order.</li>
        {hebrew ? (
          <li>
            The parsing is that of the Open Scriptures Hebrew Bible. What is counted is the text as
            it is read aloud (qere); written forms that are not read (ketiv) are counted only on
            request, in Advanced.
          </li>
        ) : (
          <li>
            The parsing is that of MorphGNT, and the use that of MACULA Greek. Where a form can be
            read in two ways, the count follows their reading.
          </li>
        )}
        <li>
          To see why a verse matched, open it in the Bible, its word in the lexicon, or its sentence
          in the Breakdown.
        </li>
      </ul>
    </aside>
  );
}

/** "1 verse", "1,200 verses" */
export function countOf(count: number, noun: string): string {
  // Every number but 1 takes the s, so zero gives "0 verses". Only nouns with a regular plural
  // fit.
  return `${count.toLocaleString()} ${noun}${count === 1 ? '' : 's'}`;
}
