/*
 * Shows where a Greek form occurs, by book, with the largest group first. The form and lemma
 * become a search that OccurrencesDialog runs while it is open; the occurrences it hands back are
 * grouped and drawn as long lists of rows. In a row, the reference opens the verse pop-up, while
 * the text navigates to the verse and closes the dialog.
 */
import { decodeMorphCode } from '@core/morphology/decodeMorphCode';
import { dictionaryForm } from '@core/morphology/greekForms';
import { plural } from '@core/text/plural';
import { useMemo } from 'react';
import { LongList } from '@/kit/LongList';
import { useVersePopup } from '@/scripture/popup/useVersePopup';
import styles from './FormOccurrencesDialog.module.css';
import { bySize, groupOccurrences, OccurrenceGroups } from './OccurrenceGroups';
import { OccurrenceRow, ROW_HEIGHT } from './OccurrenceRow';
import { OccurrencesDialog } from './OccurrencesDialog';
import type { GreekSearch } from './scanGreekText';

interface Props {
  open: boolean;
  onClose(): void;
  /** As a lexicon lists it, or as a verse has it. */
  form: string;
  lemma?: string;
  /** Its parsing code. */
  parse?: string;
  onNavigateToVerse(book: string, chapter: number, verse: number): void;
}

/**
 * The groups are sorted by size before this applies, so the three books with the most occurrences
 * start open.
 */
const OPEN_AT_FIRST = 3;

/** Where a Greek form stands in the New Testament. */
export function FormOccurrencesDialog(props: Props) {
  const { open, onClose, form, lemma, parse, onNavigateToVerse } = props;
  const popup = useVersePopup();
  // OccurrencesDialog needs the same object while the search stays the same, so a new one is made
  // only for another form or lemma.
  const search = useMemo(() => searchForm(form, lemma), [form, lemma]);

  return (
    <OccurrencesDialog
      open={open}
      onClose={onClose}
      search={search}
      searching={`Searching NT for "${form}"...`}
      none="No occurrences found"
      title={(total) => (
        <>
          <h2 lang="grc" className={styles.form}>
            {form}
          </h2>
          <p>
            {lemma && (
              <>
                from <span lang="grc">{lemma}</span>
                {parse && ' · '}
              </>
            )}
            {decodeMorphCode(parse)}{' '}
            {total !== undefined && (
              <span className={styles.total}>{plural(total, 'occurrence')} in NT</span>
            )}
          </p>
        </>
      )}
    >
      {(occurrences) => (
        <OccurrenceGroups groups={bySize(groupOccurrences(occurrences))} open={OPEN_AT_FIRST}>
          {(group) => (
            <LongList items={group.occurrences} rowHeight={ROW_HEIGHT}>
              {(occurrence, index) => {
                const { book, chapter, verse } = occurrence;
                // The index is the key because one verse can hold the form twice, so its reference
                // would not be unique.
                return (
                  <OccurrenceRow
                    key={index}
                    occurrence={occurrence}
                    onReference={(event) => popup?.showPopup(book, chapter, verse, event)}
                    onOpen={() => {
                      onNavigateToVerse(book, chapter, verse);
                      onClose();
                    }}
                  >
                    <span className={styles.go}>Go →</span>
                  </OccurrenceRow>
                );
              }}
            </LongList>
          )}
        </OccurrenceGroups>
      )}
    </OccurrencesDialog>
  );
}

/**
 * Both sides go through dictionaryForm, so the form may come from a lexicon or from a verse. With
 * a lemma given, a word must have that lemma too; without one, the form stands in for its own
 * lemma.
 */
function searchForm(form: string, lemma?: string): GreekSearch {
  const wanted = dictionaryForm(form, lemma ?? form);
  return {
    lemma,
    isMatch(words, at) {
      const { t = '', l = '' } = words[at] ?? {};
      return (!lemma || l === lemma) && dictionaryForm(t, l) === wanted;
    },
  };
}
