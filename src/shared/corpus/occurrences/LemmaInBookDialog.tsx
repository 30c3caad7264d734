/*
 * Lists the uses of a lemma in one book, grouped by parsing code, with the largest group first and
 * open. The book and lemma become a search that OccurrencesDialog runs, and the first word of each
 * occurrence decides its group. A click on a reference tries the lexicon first and falls back to
 * the verse pop-up.
 */
import { decodeMorphCode } from '@core/morphology/decodeMorphCode';
import { plural } from '@core/text/plural';
import { useMemo } from 'react';
import { LongList } from '@/kit/LongList';
import { openLexiconRef } from '@/scripture/links/lexiconRefs';
import { useVersePopup } from '@/scripture/popup/useVersePopup';
import styles from './FormOccurrencesDialog.module.css';
import { bySize, groupOccurrences, OccurrenceGroups } from './OccurrenceGroups';
import { OccurrenceRow, ROW_HEIGHT } from './OccurrenceRow';
import { OccurrencesDialog } from './OccurrencesDialog';
import type { GreekSearch, Occurrence } from './scanGreekText';

interface Props {
  open: boolean;
  onClose(): void;
  lemma: string;
  /** Its full English name. */
  bookName: string;
}

/** Every use of a lemma in one book, by its forms. */
export function LemmaInBookDialog({ open, onClose, lemma, bookName }: Props) {
  const popup = useVersePopup();
  // Without a lemma or a book name there is nothing to ask, and the search is null. The memo keeps
  // the object the same between renders, as OccurrencesDialog requires.
  const search = useMemo<GreekSearch | null>(
    () =>
      lemma && bookName
        ? { book: bookName, lemma, isMatch: (words, at) => words[at]?.l === lemma }
        : null,
    [lemma, bookName],
  );

  function openVerse(
    { book, chapter, verse, reference, words }: Occurrence,
    event: React.MouseEvent,
  ) {
    const word = { strong: words[0]?.s, lemma, lang: 'greek' as const };
    // A true result means that the lexicon took the click, so the verse must not open as well. A
    // word without a Strong's number goes straight to the verse.
    if (word.strong && openLexiconRef(popup, reference, event, word)) return;
    popup?.showPopup(book, chapter, verse, event);
  }

  return (
    <OccurrencesDialog
      open={open}
      onClose={onClose}
      search={search}
      searching="Loading occurrences..."
      none={`No occurrences found in ${bookName}`}
      title={(total) => (
        <>
          <h2 lang="grc" className={styles.form}>
            {lemma}
          </h2>
          <p>
            in {bookName}
            {total !== undefined && ` (${plural(total, 'occurrence')})`}
          </p>
        </>
      )}
    >
      {(occurrences) => (
        <OccurrenceGroups
          groups={bySize(groupOccurrences(occurrences, codeOf))}
          open={1}
          label={describeCode}
        >
          {(group) => (
            <LongList items={group.occurrences} rowHeight={ROW_HEIGHT}>
              {(occurrence, index) => (
                <OccurrenceRow
                  key={index}
                  testId="lemma-book-ref"
                  occurrence={occurrence}
                  onReference={(event) => openVerse(occurrence, event)}
                />
              )}
            </LongList>
          )}
        </OccurrenceGroups>
      )}
    </OccurrencesDialog>
  );
}

/**
 * Names the group of words that have no parsing code. describeCode compares with it, so that it is
 * shown as it is and not decoded.
 */
const UNKNOWN = 'Unknown';

/**
 * An empty code counts as missing too, hence || and not ??.
 */
const codeOf = ({ words }: Occurrence) => words[0]?.m || UNKNOWN;

/** The code tells apart what reads alike, such as the cases of a pronoun. */
function describeCode(code: string) {
  if (code === UNKNOWN) return code;
  return (
    <>
      {decodeMorphCode(code)} <small>{code}</small>
    </>
  );
}
