/*
 * Shows the ASV words of a reference, or a line that says they are unavailable, with an optional
 * note below. The reference is read into book, chapter and verse numbers, which pick the verses
 * out of the ASV data. Each verse is then cut into plain and italic runs, and the asserted sense
 * is marked in them.
 */
import { bookCode, findBook } from '@core/bible/books';
import { suppliedInBraces } from '@core/bible/verseMarkup';
import { normalizeBookName } from '@core/search/bookAliases';
import { Fragment, useMemo } from 'react';
import { asvText } from '@/data/asvText';
import cards from '../../cards.module.css';
import { toneStyle } from '../../tones';
import { readVerse } from '../verse';
import styles from './Analysis.module.css';

interface Props {
  verseRef: string;
  /** The asserted sense of the disputed word, marked where the verse has it. */
  sense?: string;
  note?: string;
}

export function VerseCard({ verseRef, sense, note }: Props) {
  const verses = useMemo(() => lookupAsvVerses(verseRef), [verseRef]);
  return (
    <section className={styles.verse} aria-label={verseRef}>
      {verses.length > 0 ? (
        <p>
          {verses.map(({ num, text }) => (
            <Fragment key={num}>
              {verses.length > 1 && <sup>{num} </sup>}
              <VerseWords runs={splitItalicRuns(text)} sense={sense} />{' '}
            </Fragment>
          ))}
          <small className={cards.muted} data-testid="verse-version">
            (ASV)
          </small>
        </p>
      ) : (
        <p className={cards.none}>Verse text unavailable.</p>
      )}
      {note && (
        <small className={cards.muted} data-testid="apocrypha-label">
          ({note})
        </small>
      )}
    </section>
  );
}

interface Run {
  text: string;
  isItalic: boolean;
}

function VerseWords({ runs, sense = '' }: { runs: Run[]; sense?: string }) {
  const whole = runs.map(({ text }) => text).join('');
  // Marking run by run keeps the italics, but a sense that crosses from one run into the next
  // would never be found that way. With the runs "the " and "man", "the man" is found just in the
  // joined text, so the verse is then shown as one piece without italics.
  const isAcrossRuns = whole.includes(sense) && !runs.some(({ text }) => text.includes(sense));
  if (isAcrossRuns) return <HighlightSense text={whole} sense={sense} />;
  return runs.map(({ text, isItalic }, place) => {
    const Words = isItalic ? 'i' : 'span';
    return (
      // biome-ignore lint/suspicious/noArrayIndexKey: the runs of a verse have only their order.
      <Words key={place}>
        <HighlightSense text={text} sense={sense} />
      </Words>
    );
  });
}

/**
 * Marks the first occurrence in the text it is given, matching case exactly; a text without the
 * sense comes back as it was.
 */
function HighlightSense({ text, sense }: { text: string; sense: string }) {
  // indexOf finds an empty string at 0, so without this test a missing sense would put an empty
  // mark before the words.
  const start = sense ? text.indexOf(sense) : -1;
  if (start < 0) return text;
  return (
    <>
      {text.slice(0, start)}
      <mark className={styles.sense} style={toneStyle('amber')}>
        {sense}
      </mark>
      {text.slice(start + sense.length)}
    </>
  );
}

/**
 * `lastVerse` falls back to the first verse, so "Acts 2:38" keeps verse 38 alone, while "Genesis
 * 26:3-4" keeps 3 and 4. An unknown book or chapter ends in an empty array, which the card shows
 * as unavailable.
 */
function lookupAsvVerses(ref: string) {
  const { book = '', chapter = 0, verseNumber = 0, lastVerse = verseNumber } = readVerse(ref);
  const found = findBook(normalizeBookName(book));
  const verses = (found && asvText[bookCode(found)]?.[chapter]?.verses) ?? [];
  return verses.filter(({ num }) => num >= verseNumber && num <= lastVerse);
}

/** What the translators supplied is in italics. */
function splitItalicRuns(text: string): Run[] {
  // Splitting on a pattern with a group keeps the braced words at the odd places: "a {b} c" gives
  // "a ", "b", " c", with place 1 in italics. Empty runs are dropped last, because dropping them
  // before the places are read would swap plain and italic.
  return suppliedInBraces(text)
    .split(/\{([^{}]*)\}/)
    .map((run, place) => ({ text: run.replaceAll('`', '‘'), isItalic: place % 2 === 1 }))
    .filter((run) => run.text);
}
