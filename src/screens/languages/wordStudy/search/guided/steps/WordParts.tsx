/*
 * Pickers that the steps share for changing one word of the search: its part of speech, its other
 * features and the word itself. They keep no state. Feature choices pass through setFeature, which
 * drops the features that no longer apply, and the resulting search goes to onChange.
 */
import type { MorphField } from '@contract/morphology';
import { changeWord, guidedWord, newGuidedSearch } from '@core/morphology/corpus/guidedSearch';
import { ChoiceChip } from '../../../ChoiceChip';
import { ChoiceRow } from '../../../GuideStep';
import { type PickedWord, WordPicker } from '../../../picker/WordPicker';
import { setFeature } from '../editSearch';
import { FieldPickers, ValueChips } from '../FieldPickers';
import styles from '../GuidedSearchView.module.css';
import type { StepContext } from './step';

interface WordPart extends StepContext {
  position?: number;
}

export function Fields({
  g,
  values,
  counts,
  onChange,
  position = 0,
  only,
}: WordPart & {
  only?: MorphField[];
}) {
  // A search can have fewer words than the position asks for, and then there is nothing to edit.
  const word = g.words[position];
  if (!word) return null;
  return (
    <FieldPickers
      lang={g.lang}
      counts={counts[position]}
      onFeat={(field, value) => onChange(setFeature(g, position, field, value))}
      values={values}
      word={word}
      only={only}
    />
  );
}

export function Kinds({ g, values, counts, onChange, position = 0 }: WordPart) {
  const word = g.words[position];
  if (!word) return null;
  return (
    <ValueChips
      field="pos"
      counts={counts[position]}
      onFeat={(field, value) => onChange(setFeature(g, position, field, value))}
      values={values}
      word={word}
    />
  );
}

/**
 * "Any" sends null for the part of speech, which clears the word's other features as well. Empty
 * counts stand in when withoutCounts is set.
 */
export function KindOfWord({ withoutCounts, ...part }: WordPart & { withoutCounts?: boolean }) {
  const { g, onChange, position = 0 } = part;
  return (
    <div className={styles.part}>
      <h4>Kind of word</h4>
      <ChoiceRow>
        <ChoiceChip
          plain="any"
          on={!g.words[position]?.feats.pos}
          onClick={() => onChange(setFeature(g, position, 'pos', null))}
        />
        <Kinds {...part} counts={withoutCounts ? [] : part.counts} />
      </ChoiceRow>
    </div>
  );
}

interface PickWordProps extends StepContext {
  label: string;
  testid?: string;
  keepFeatures?: boolean;
  /** Offers the list of all words too. */
  isList?: boolean;
}

export function PickWord({ g, tables, onChange, ...props }: PickWordProps) {
  const { label, testid, keepFeatures, isList } = props;
  const [word = guidedWord()] = g.words;

  // A word from the other language starts a new search there, keeping only g.start, because the
  // old features and scope belong to this corpus. Within the same language the word is replaced
  // or, on null, removed; its features and the narrow flag are reset unless keepFeatures is set.
  function pick(lemma: PickedWord | null) {
    if (lemma?.lang && lemma.lang !== g.lang) {
      onChange({ ...newGuidedSearch(g.start, lemma.lang), words: [guidedWord({ lemma })] });
      return;
    }
    const changes = keepFeatures ? { lemma } : { lemma, feats: {} };
    onChange({ ...changeWord(g, 0, changes), ...(!keepFeatures && { narrow: false }) });
  }

  return (
    <WordPicker
      className={styles.picker}
      options={tables.opts}
      table={isList ? tables.table : null}
      lang={g.lang}
      value={word.lemma as PickedWord | null}
      onChange={pick}
      label={label}
      testid={testid}
    />
  );
}
