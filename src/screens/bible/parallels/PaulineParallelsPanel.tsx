// biome-ignore-all lint/suspicious/noArrayIndexKey: the words of a text have only their order
import type { NamedVerse } from '@contract/editions';
import type { InterlinearWord } from '@contract/interlinear';
import { Fragment, useMemo, useState } from 'react';
import '@/scripture/originalFonts.css';
import { useSettled } from '@/kit/useSettled';
import { loadGreekChapter } from '@/scripture/originalChapters';
import { refLabel } from '@/scripture/verseRef';
import { useReader } from '../reader';
import { compareGreek, type GreekComparison, type OwnWord } from './compareGreek';
import { isRenderedBy } from './englishStems';
import { cleanGreekWord, transliterateGreek } from './greekWord';
import styles from './Parallels.module.css';
import { useParallels } from './ParallelsProvider';
import { useRenderings } from './useRenderings';
import { useVerseText } from './useVerseText';

/** What else Paul says in the words of this verse. */
export default function PaulineParallelsPanel({ verse }: { verse: number }) {
  const { reference } = useReader();
  const parallels = useParallels();
  // In the same shape as the parallels, so that both sides of a comparison go through the same
  // hooks.
  const base: NamedVerse = [reference.book, reference.chapter, verse];
  // Toggling closes here because the panel is rendered only for the verse that is open. For
  // another verse it would open that one instead.
  const close = () => parallels?.toggle(verse);
  return (
    <aside className={styles.pauline} aria-label="Pauline parallels">
      <h4>
        PAUL SAYS THIS ELSEWHERE
        <button type="button" className={styles.link} onClick={close}>
          close
        </button>
      </h4>
      {parallels?.paulineOf(verse)?.map((parallel) => (
        <Parallel key={labelOf(parallel)} base={base} parallel={parallel} onFollow={close} />
      ))}
    </aside>
  );
}

interface ParallelProps {
  base: NamedVerse;
  parallel: NamedVerse;
  /**
   * Runs just before the reader is sent to the passage.
   */
  onFollow(): void;
}

/**
 * Loads text, Greek and renderings for both verses, compares them, and uses the result twice: to
 * mark words in the English and to fill the table.
 */
function Parallel({ base, parallel, onFollow }: ParallelProps) {
  const { actions } = useReader();
  const [isComparing, setComparing] = useState(false);
  // The hooks run whether or not the table is open, because the marks in the English need the
  // comparison too.
  const [baseText, text] = [useVerseText(base), useVerseText(parallel)];
  const [baseWords, words] = [useGreekWords(base), useGreekWords(parallel)];
  const [baseRenderings, renderings] = [useRenderings(base), useRenderings(parallel)];
  // Waits for the Greek of both verses only. English text and renderings may come later; each
  // render compares anew, so the result fills in as they arrive.
  const comparison =
    baseWords &&
    words &&
    compareGreek(
      { words: baseWords, text: baseText, renderings: baseRenderings },
      { words, text, renderings },
    );
  const [book, chapter, verse] = parallel;

  return (
    <>
      <button
        type="button"
        className={styles.link}
        onClick={() => {
          // Without this the verse would stay stored as open, and the panel could show again on a
          // return to its scope.
          onFollow();
          actions.showPassage({ book, chapter }, verse);
        }}
      >
        {labelOf(parallel)}
      </button>
      <button
        type="button"
        className={styles.compare}
        aria-expanded={isComparing}
        onClick={() => setComparing(!isComparing)}
      >
        {isComparing ? 'Hide Greek' : 'Compare Greek'}
      </button>
      <p>
        <StemMarkedText text={text} stems={comparison?.otherStems ?? []} />
      </p>
      {isComparing && (
        <div className={styles.comparison}>
          {comparison ? (
            <GreekWordComparison
              comparison={comparison}
              baseLabel={labelOf(base)}
              otherLabel={labelOf(parallel)}
            />
          ) : (
            'Greek text unavailable for this pair.'
          )}
        </div>
      )}
    </>
  );
}

/**
 * Marks the words that render Greek found only in this verse. With the stem "beloved", the token
 * "beloved," is marked, since punctuation is ignored in matching yet kept on the screen; "the" is
 * too short to match. With no stems the text comes out unmarked.
 */
function StemMarkedText({ text, stems }: { text: string; stems: readonly string[] }) {
  return text
    .split(/\s+/)
    .map((token, index) => (
      <Fragment key={index}>
        {isRenderedBy(token, stems) ? <i className={styles.own}>{token}</i> : token}{' '}
      </Fragment>
    ));
}

interface ComparisonProps {
  comparison: GreekComparison;
  baseLabel: string;
  otherLabel: string;
}

function GreekWordComparison({ comparison, baseLabel, otherLabel }: ComparisonProps) {
  // The total counts a shared word once. With walk and life in one verse, and walk and beloved in
  // the other, the line reads "1 of 3".
  const { commonCount, total, onlyInBase, onlyInOther } = comparison;
  return (
    <>
      {commonCount} of {total} distinct words appear in both
      <table>
        <thead>
          <tr>
            <th>IN THE ENGLISH</th>
            <th>GREEK</th>
          </tr>
        </thead>
        <OwnWords label={baseLabel} words={onlyInBase} />
        <OwnWords label={otherLabel} words={onlyInOther} />
      </table>
    </>
  );
}

/**
 * Each verse gets a table body of its own, with "none" where it has no words to itself. The
 * Strong's number can serve as the key because compareGreek keeps one word for each number and
 * drops words without one. Where no English rendering was found, the gloss takes its place;
 * otherwise the gloss stands below the Greek.
 */
function OwnWords({ label, words }: { label: string; words: readonly OwnWord[] }) {
  return (
    <tbody>
      <tr>
        <th colSpan={2}>Only in {label}</th>
      </tr>
      {words.length === 0 && (
        <tr>
          <td colSpan={2}>none</td>
        </tr>
      )}
      {words.map(({ word, rendering }) => (
        <tr key={word.s}>
          <td>
            {rendering ? (
              <i>{rendering}</i>
            ) : (
              <>
                {word.g} <small>(not rendered as a single word here)</small>
              </>
            )}
          </td>
          <td>
            <span lang="grc">{cleanGreekWord(word.t)}</span>{' '}
            <small>{transliterateGreek(word.t)}</small>
            {rendering && <div>{word.g}</div>}
          </td>
        </tr>
      ))}
    </tbody>
  );
}

/** Null when the verse can't be had in Greek, and undefined until that is known. */
function useGreekWords([book, chapter, verse]: NamedVerse): InterlinearWord[] | null | undefined {
  // Depends on the three parts and not on the array: the panel builds its base verse anew on each
  // render, and an array as dependency would start a new load each time.
  const words = useMemo(async () => {
    const file = await loadGreekChapter(book, chapter);
    // A chapter that can't be had and a chapter without this verse both end as null, which keeps
    // the comparison from being made.
    return file?.find(({ v }) => v === verse)?.words ?? null;
  }, [book, chapter, verse]);
  return useSettled(words);
}

/**
 * Serves as link text, as table heading and as the React key of a parallel, so the parallels of
 * one verse need different labels.
 */
function labelOf([book, chapter, verse]: NamedVerse): string {
  return refLabel({ book, chapter, verse });
}
