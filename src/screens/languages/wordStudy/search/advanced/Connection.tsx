/*
 * Draws the controls that link a word to the one before it: how far off it may stand, which
 * features must agree and, where the corpus knows clauses, whether both share one. Nothing is
 * stored here; each change goes straight to the caller.
 */
import type { MorphField } from '@contract/morphology';
import Checkbox from '@mui/material/Checkbox';
import FormControlLabel from '@mui/material/FormControlLabel';
import { Dropdown } from '../Dropdown';
import styles from './AdvancedSearchView.module.css';

interface Props {
  gap: number;
  /**
   * The whole list is replaced on each change: ticking a field appends it to a new array,
   * unticking filters it out.
   */
  agree: MorphField[];
  isSameClause: boolean;
  fields: MorphField[];
  hasClauses: boolean;
  onGap(gap: number): void;
  onAgree(fields: MorphField[]): void;
  onSameClause(isOn: boolean): void;
}

/**
 * The gap counts the words that may stand between the two, so a gap of 4 reads "within 5 words"
 * and 0 means the very next word. The dropdown deals in strings, hence the conversion here and
 * back again in `onGap`.
 */
const DISTANCES = [0, 1, 2, 3, 4, 5, 8, 10, 15].map((gap) => {
  return { value: String(gap), label: gap === 0 ? 'the next word' : `within ${gap + 1} words` };
});

/** How a word stands to the one before it. */
export function Connection(props: Props) {
  const { gap, agree, isSameClause, fields, hasClauses, onGap, onAgree, onSameClause } = props;
  return (
    <div className={styles.connection}>
      <Dropdown
        label="then"
        value={String(gap)}
        options={DISTANCES}
        onChange={(value) => onGap(Number(value))}
      />
      <span>agreeing in</span>
      {fields.map((field) => (
        <FormControlLabel
          key={field}
          label={field}
          control={
            <Checkbox
              size="small"
              checked={agree.includes(field)}
              onChange={({ target }) =>
                onAgree(target.checked ? [...agree, field] : agree.filter((it) => it !== field))
              }
            />
          }
        />
      ))}
      {hasClauses && (
        <FormControlLabel
          label="in the same clause"
          control={
            <Checkbox
              size="small"
              checked={isSameClause}
              onChange={({ target }) => onSameClause(target.checked)}
            />
          }
        />
      )}
    </div>
  );
}
