/*
 * Draws the chips with which a word's features are chosen, one row per feature with "any" in
 * front. Nothing is kept here: the pressed state is read from the word, and a press is reported
 * through onFeat, with null for "any". ValueChips draws the values of one feature and can also be
 * used without the surrounding rows.
 */
import type { MorphCorpusId, MorphField } from '@contract/morphology';
import type { GuidedWord } from '@contract/morphologySearch';
import { FEATURE_FIELD_LABELS, guidedFields, plainTerm } from '@core/morphology/corpus/plainTerms';
import type { FeatureCounts } from '@core/morphology/corpus/searchCounts';
import { ChoiceChip } from '../../ChoiceChip';
import { ChoiceRow } from '../../GuideStep';
import styles from './FieldPickers.module.css';

export type FeatureValues = Partial<Record<MorphField, string[]>>;

interface Props {
  lang: MorphCorpusId;
  values: FeatureValues;
  word: GuidedWord;
  onFeat(field: MorphField, value: string | null): void;
  /**
   * Takes the place of the fields that would follow from the part of speech.
   */
  only?: MorphField[];
  counts?: FeatureCounts;
}

/** The features that fit the word's part of speech, each with its values. */
export function FieldPickers({ lang, values, word, onFeat, only, counts }: Props) {
  const { feats } = word;
  // A field for which no values were passed gets no row, even when it is named in only.
  const fields = (only ?? guidedFields(lang, feats.pos, feats)).filter((field) => values[field]);
  return (
    <div>
      {fields.map((field) => (
        <div key={field} data-testid={`field-${field}`} className={styles.field}>
          <h4>{FEATURE_FIELD_LABELS[field] ?? field}</h4>
          <ChoiceRow>
            <ChoiceChip on={!feats[field]} plain="any" onClick={() => onFeat(field, null)} />
            <ValueChips field={field} values={values} word={word} onFeat={onFeat} counts={counts} />
          </ChoiceRow>
        </div>
      ))}
    </div>
  );
}

interface ValueProps extends Pick<Props, 'values' | 'word' | 'onFeat' | 'counts'> {
  field: MorphField;
}

export function ValueChips({ field, values, word, onFeat, counts }: ValueProps) {
  // Without counts for the field the chips show no number. With them, a value that is missing
  // counts as 0: { a: 3 } gives 3 for "a" and 0 for "b".
  const counted = counts?.[field];
  return values[field]?.map((value) => (
    <ChoiceChip
      key={value}
      testid={`choice-${field}-${value}`}
      on={word.feats[field] === value}
      count={counted && (counted[value] ?? 0)}
      onClick={() => onFeat(field, value)}
      {...plainTerm(field, value)}
    />
  ));
}
