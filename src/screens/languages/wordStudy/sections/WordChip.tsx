import type { WordOption } from '@core/morphology/words/wordOptions';
import styles from './WordChip.module.css';

/** Part of a compound that is no word of the corpus itself. */
export interface BareWord {
  bare: string;
  /** It stands before other parts. */
  prefix?: boolean;
}

interface Props {
  row: WordOption | BareWord | null | undefined;
  onPick(row: WordOption): void;
  testid?: string;
}

/** A related word, which can be studied next. */
export function WordChip({ row, onPick, testid }: Props) {
  if (!row) return null;
  if ('bare' in row)
    return (
      <span className={styles.bare}>
        {row.bare}
        {row.prefix && '-'}
      </span>
    );
  return (
    <button
      type="button"
      data-testid={testid}
      className={styles.chip}
      title={row.label}
      onClick={() => onPick(row)}
    >
      <b dir="auto">{row.lemma}</b>
      {row.gloss && ` ${row.gloss}`}
    </button>
  );
}
