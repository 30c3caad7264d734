/*
 * Searches for words in a row with given part-of-speech tags, and shows the matches by book. The
 * tags, and with the switch on also the lemmas of the original phrase, are joined into strings
 * from which a memoised search is made. OccurrencesDialog runs it and hands the occurrences to
 * Matches, which groups them and draws each as a button that opens the verse pop-up.
 */
import type { InterlinearWord } from '@contract/interlinear';
import { describePosTag, posTagOf } from '@core/morphology/posTags';
import FormControlLabel from '@mui/material/FormControlLabel';
import Switch from '@mui/material/Switch';
import { Fragment, useMemo, useState } from 'react';
import { useVersePopup } from '@/scripture/popup/useVersePopup';
import { groupOccurrences, OccurrenceGroups } from './OccurrenceGroups';
import { OccurrencesDialog } from './OccurrencesDialog';
import styles from './PatternSearchDialog.module.css';
import type { GreekSearch, Occurrence } from './scanGreekText';

interface Props {
  open: boolean;
  onClose(): void;
  /** What `posTagOf` gives for each word. */
  pattern: string[];
  /** The words that the pattern was taken from. */
  originalPhrase?: { word: InterlinearWord }[];
}

/** Of each book. */
const MOST_SHOWN = 50;
/** With more books than this, all are closed at first. */
const MOST_OPEN = 5;

/** Where else the New Testament has the same parts of speech, or the same words, in a row. */
export function PatternSearchDialog({ open, onClose, pattern, originalPhrase }: Props) {
  const [sameLemmas, setSameLemmas] = useState(false);
  // This is a new array on each render, so it cannot serve as a dependency of the memo below.
  const phrase = originalPhrase?.map(({ word }) => word) ?? [];
  // Callers make new lists for the same words.
  const tags = pattern.join(' ');
  // Stays empty while the switch is off, which searchPattern takes as no demand on the lemmas.
  const lemmas = sameLemmas ? phrase.map(({ l }) => l).join(' ') : '';
  // Strings compare by value, so equal lists from a caller keep the same search object, as
  // OccurrencesDialog requires.
  const search = useMemo(() => searchPattern(tags, lemmas), [tags, lemmas]);

  return (
    <OccurrencesDialog
      open={open}
      onClose={onClose}
      search={search}
      searching="Searching entire NT..."
      none="No matches found for this pattern."
      title={() => (
        <>
          <h2>Pattern Search</h2>
          <p>{pattern.map((tag) => describePosTag(tag).label).join(' → ')}</p>
        </>
      )}
      intro={
        <>
          <p className={styles.pattern}>
            {pattern.map((tag, position) => {
              const { label, color } = describePosTag(tag);
              return (
                // biome-ignore lint/suspicious/noArrayIndexKey: a pattern is a sequence.
                <Fragment key={position}>
                  {position > 0 && '→'}
                  <span style={{ backgroundColor: color }}>{label}</span>
                </Fragment>
              );
            })}
          </p>
          {phrase.length > 0 && (
            <div className={styles.phrase}>
              <h3>ORIGINAL PHRASE</h3>
              <p lang="grc">{phrase.map(({ t }) => t).join(' ')}</p>
              <p>{phrase.map(({ g }) => g).join(' ')}</p>
              <FormControlLabel
                label="Match same lemmas (exact phrase, different forms)"
                control={
                  <Switch
                    size="small"
                    checked={sameLemmas}
                    onChange={(_, checked) => setSameLemmas(checked)}
                  />
                }
              />
            </div>
          )}
        </>
      }
    >
      {(occurrences) => <Matches occurrences={occurrences} />}
    </OccurrencesDialog>
  );
}

/**
 * Splits what the dialog joined with spaces, so it relies on no tag or lemma having a space inside
 * it; otherwise tags and lemmas would no longer line up by offset. An empty pattern gives null,
 * since every() on no tags would match everywhere.
 */
function searchPattern(tags: string, lemmas: string): GreekSearch | null {
  if (!tags) return null;
  const pattern = tags.split(' ');
  const wanted = lemmas ? lemmas.split(' ') : null;
  return {
    length: pattern.length,
    // Tests a whole run from its first word: with three tags and at = 10, words 10, 11 and 12 must
    // each fit the tag, and the lemma if wanted, at the same offset.
    isMatch: (words, at) =>
      pattern.every((tag, offset) => {
        // Undefined past the end of the words, so a run that is cut short fails to match.
        const word = words[at + offset];
        return word && posTagOf(word) === tag && (!wanted || word.l === wanted[offset]);
      }),
  };
}

function Matches({ occurrences }: { occurrences: Occurrence[] }) {
  // The books keep the order in which they first occur in the results; they are not sorted by size
  // here.
  const groups = groupOccurrences(occurrences);
  const matches = `${occurrences.length} match${occurrences.length === 1 ? '' : 'es'}`;
  // With six books all start closed, with five all start open. A book with 53 matches draws 50
  // buttons and then "... and 3 more".
  return (
    <>
      <p className={styles.total}>
        {matches} in {groups.length} book{groups.length === 1 ? '' : 's'}
      </p>
      <OccurrenceGroups groups={groups} open={groups.length > MOST_OPEN ? 0 : MOST_OPEN}>
        {({ name, occurrences: inBook }) => (
          <>
            {inBook.slice(0, MOST_SHOWN).map((match, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: a verse may have several matches.
              <Match key={`${match.reference} ${index}`} match={match} />
            ))}
            {inBook.length > MOST_SHOWN && (
              <p className={styles.more}>
                ... and {inBook.length - MOST_SHOWN} more in {name}
              </p>
            )}
          </>
        )}
      </OccurrenceGroups>
    </>
  );
}

/**
 * Only chapter and verse are written out, because the book already heads the group.
 */
function Match({ match: { book, chapter, verse, words } }: { match: Occurrence }) {
  const popup = useVersePopup();
  return (
    <button
      type="button"
      className={styles.match}
      onClick={(event) => popup?.showPopup(book, chapter, verse, event)}
    >
      <span className={styles.place}>
        {chapter}:{verse}
      </span>
      <b lang="grc">{words.map(({ t }) => t).join(' ')}</b>
      <i>{words.map(({ g }) => g).join(' ')}</i>
      <span className={styles.words}>
        {words.map((word, position) => {
          // The same posTagOf decides a match in the search, so these labels agree with the
          // pattern shown above the results.
          const { label, color } = describePosTag(posTagOf(word));
          return (
            // biome-ignore lint/suspicious/noArrayIndexKey: a phrase is a sequence.
            <span key={position} style={{ color }}>
              <span lang="grc">{word.t}</span> ({label})
            </span>
          );
        })}
      </span>
    </button>
  );
}
