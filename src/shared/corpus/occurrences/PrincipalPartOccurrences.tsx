/*
 * Finds the forms of a verb that belong to one principal part, and shows the distinct forms
 * followed by the occurrences by book. A word matches when it has the lemma and its parsing code
 * leads to the part's number. OccurrencesDialog runs that search and passes the matches to
 * Results. The part number also picks the name and the colour, which the title band, the forms and
 * the tiles share.
 */
import { COLORS } from '@contract/colors';
import { decodeMorphCode } from '@core/morphology/decodeMorphCode';
import { dictionaryForm, withoutPunctuation } from '@core/morphology/greekForms';
import { principalPartOfParse, VERB_STEMS } from '@core/morphology/verbStems';
import { plural } from '@core/text/plural';
import { useMemo } from 'react';
import { LongList } from '@/kit/LongList';
import { useVersePopup } from '@/scripture/popup/useVersePopup';
import { groupOccurrences, OccurrenceGroups } from './OccurrenceGroups';
import { OccurrencesDialog } from './OccurrencesDialog';
import styles from './PrincipalPartOccurrences.module.css';
import type { GreekSearch, Occurrence } from './scanGreekText';

interface Props {
  open: boolean;
  onClose(): void;
  lemma: string;
  /** 1 to 6. */
  partNumber: number;
  partForm?: string | null;
}

/**
 * Further forms are only counted: 13 distinct forms show ten and then "+3 more".
 */
const MOST_FORMS = 10;
/** Of a tile, divided by the number in a row. */
const TILE_HEIGHT = 24;
/** With more books than this, all are closed at first. */
const MOST_OPEN = 3;

/** By the number of the principal part. */
export const PART_COLORS: Record<number, string> = {
  1: COLORS.blue,
  2: COLORS.green,
  3: COLORS.orange,
  4: COLORS.purple,
  5: COLORS.cyan,
  6: COLORS.red,
};

/** Every form of a verb that is made from one of its principal parts. */
export function PrincipalPartOccurrences({ open, onClose, lemma, partNumber, partForm }: Props) {
  // Parts count from 1 and the table from 0, so part 3 reads index 2. A number outside the table
  // still gets a name, such as "Part 7", and the muted colour below.
  const name = VERB_STEMS[partNumber - 1]?.name ?? `Part ${partNumber}`;
  const color = PART_COLORS[partNumber] ?? COLORS.textMuted;
  const search = useMemo<GreekSearch>(
    () => ({
      lemma,
      // The parsing code decides, not the spelling. partForm appears only in the title and has no
      // effect on what is found.
      isMatch(words, at) {
        const word = words[at];
        return word?.l === lemma && principalPartOfParse(word.m) === partNumber;
      },
    }),
    [lemma, partNumber],
  );

  return (
    <OccurrencesDialog
      open={open}
      onClose={onClose}
      search={search}
      color={color}
      searching="Searching the New Testament..."
      none={`No ${name.toLowerCase()} forms of ${lemma} found in the NT.`}
      title={() => (
        <>
          <h2>
            {name} Forms of <span lang="grc">{lemma}</span>
          </h2>
          <p>
            Principal Part {partNumber}: <span lang="grc">{partForm || '—'}</span>
          </p>
        </>
      )}
    >
      {(occurrences) => <Results occurrences={occurrences} color={color} />}
    </OccurrencesDialog>
  );
}

function Results({ occurrences, color }: { occurrences: Occurrence[]; color: string }) {
  const popup = useVersePopup();
  const groups = groupOccurrences(occurrences);
  // A Set keeps the order of first appearance, so the forms follow the order of the occurrences.
  // Words whose dictionary form is the same are listed once.
  const forms = [...new Set(occurrences.map(({ words }) => formOf(words[0])))];

  // The tiles show each word as its verse has it, less punctuation, so a tile may differ from the
  // forms listed above, which went through dictionaryForm.
  return (
    <>
      <p className={styles.summary}>
        {plural(occurrences.length, 'occurrence')} in {plural(groups.length, 'book')}
      </p>
      <ul className={styles.forms} style={{ color }}>
        {forms.slice(0, MOST_FORMS).map((form) => (
          <li key={form} lang="grc">
            {form}
          </li>
        ))}
        {forms.length > MOST_FORMS && <li>+{forms.length - MOST_FORMS} more</li>}
      </ul>
      <OccurrenceGroups groups={groups} open={groups.length > MOST_OPEN ? 0 : MOST_OPEN}>
        {(group) => (
          <LongList items={group.occurrences} rowHeight={TILE_HEIGHT} className={styles.tiles}>
            {({ book, chapter, verse, words: [word] }, index) => (
              <button
                key={index}
                type="button"
                onClick={(event) => popup?.showPopup(book, chapter, verse, event)}
              >
                <b lang="grc" style={{ color }}>
                  {withoutPunctuation(word?.t ?? '')}
                </b>
                <span>{word?.g}</span>
                <small>
                  {chapter}:{verse} · {decodeMorphCode(word?.m)}
                </small>
              </button>
            )}
          </LongList>
        )}
      </OccurrenceGroups>
    </>
  );
}

/**
 * Results can use this although it is defined further down, because it is called only on
 * rendering, when the module has finished loading. An occurrence without a word gives an empty
 * string.
 */
const formOf = (word: Occurrence['words'][number] | undefined) =>
  word ? dictionaryForm(word.t, word.l) : '';
