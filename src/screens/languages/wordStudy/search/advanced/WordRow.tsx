/*
 * Draws one word of the search with its lemma, meaning, parsing and, on request, its syntax. The
 * row belongs to the caller: each edit is merged into a copy by `set` and sent through `onChange`.
 * The part of speech decides which other features are shown, and the counts, if given, label the
 * values and disable those that would find nothing. A lemma from the other text does not change
 * this row but goes to `onOtherWord`.
 */
import type { MorphField } from '@contract/morphology';
import type { FeatureCounts } from '@core/morphology/corpus/searchCounts';
import CloseIcon from '@mui/icons-material/Close';
import Button from '@mui/material/Button';
import IconButton from '@mui/material/IconButton';
import { type PickedWord, WordPicker } from '../../picker/WordPicker';
import type { WordTables } from '../../picker/wordTables';
import { Dropdown } from '../Dropdown';
import type { FeatureValues } from '../guided/FieldPickers';
import type { AdvancedRow } from '../searchState';
import styles from './AdvancedSearchView.module.css';
import { fieldsFor, setFeat } from './advancedQuery';
import { SyntaxPanel, TypeAhead } from './SyntaxPanel';
import type { SearchLists } from './syntaxLists';

interface Props {
  index: number;
  row: AdvancedRow;
  tables: WordTables;
  values: FeatureValues;
  lists: SearchLists;
  /**
   * Undefined while the row has neither lemma nor features; the values are then listed without
   * numbers and none is disabled.
   */
  counts: FeatureCounts | undefined;
  onChange(row: AdvancedRow): void;
  /** A word of the other Testament was picked. */
  onOtherWord(word: PickedWord): void;
  /**
   * Left out when this is the only word, which also hides the remove button.
   */
  onRemove?(): void;
}

const LABELS: Partial<Record<MorphField, string>> = { pos: 'part of speech', type: 'kind' };

export function WordRow(props: Props) {
  const { index, row, tables, values, lists, counts, onChange, onRemove } = props;
  const { corpus, hebrew, syn } = tables.table;
  const set = (changes: Partial<AdvancedRow>) => onChange({ ...row, ...changes });
  // The part of speech always comes first, since the fields after it depend on it. Those for which
  // the corpus has no values are filtered out when drawn.
  const fields: MorphField[] = ['pos', ...fieldsFor(corpus, row.feats.pos)];
  // Shown on the syntax button, so that choices in a closed panel are not overlooked. It relies on
  // unset choices having no key.
  const chosen = Object.keys(row.syn).length;

  function optionsOf(field: MorphField) {
    const counted = counts?.[field];
    return (values[field] ?? []).map((value) => {
      // Three cases: without counts for the field this stays undefined and the label is bare; a
      // value missing from the counts is taken as 0; otherwise its number is shown, so 1234 reads
      // "(1,234)" in an English locale.
      const count = counted && (counted[value] ?? 0);
      // A value that would find nothing is disabled, except the one now chosen, which must stay
      // usable as the current selection.
      return {
        value,
        label: count === undefined ? value : `${value} (${count.toLocaleString()})`,
        disabled: count === 0 && row.feats[field] !== value,
      };
    });
  }

  return (
    <section data-testid={`morph-row-${index}`} className={styles.row}>
      <div className={styles.fields}>
        <h3>Word {index + 1}</h3>
        <WordPicker
          size="small"
          className={styles.word}
          options={tables.opts}
          lang={corpus}
          value={row.lemma as PickedWord | null}
          onChange={(lemma) =>
            lemma?.lang && lemma.lang !== corpus ? props.onOtherWord(lemma) : set({ lemma })
          }
          label={hebrew ? "Hebrew, Strong's number or meaning" : "Lemma, Strong's or meaning"}
        />
        {lists.domains.length > 0 && (
          <TypeAhead
            label={hebrew ? 'Meaning (SDBH domain)' : 'Meaning (Louw-Nida domain)'}
            options={lists.domains}
            value={row.domain}
            onChange={(domain) => set({ domain })}
          />
        )}
        {fields
          .filter((field) => values[field])
          .map((field) => (
            <Dropdown
              key={field}
              testid={`morph-${index}-${field}`}
              label={LABELS[field] ?? field}
              empty="any"
              value={row.feats[field]}
              options={optionsOf(field)}
              onChange={(value) => set({ feats: setFeat(corpus, row.feats, field, value) })}
            />
          ))}
        {syn && (
          <Button
            size="small"
            aria-expanded={row.synOpen}
            onClick={() => set({ synOpen: !row.synOpen })}
          >
            Syntax {row.synOpen ? '▾' : '▸'}
            {chosen > 0 && ` (${chosen})`}
          </Button>
        )}
        {onRemove && (
          <IconButton
            size="small"
            title="Remove this word"
            aria-label={`Remove word ${index + 1}`}
            onClick={onRemove}
          >
            <CloseIcon fontSize="small" />
          </IconButton>
        )}
      </div>
      {row.synOpen && syn && (
        <div data-testid={`morph-syntax-${index}`} className={styles.syntax}>
          <SyntaxPanel
            choices={row.syn}
            onChange={(choices) => set({ syn: choices })}
            tables={tables}
            lists={lists}
          />
        </div>
      )}
    </section>
  );
}
