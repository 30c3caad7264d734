import styles from './ChoiceChip.module.css';

interface Props {
  on: boolean;
  onClick(): void;
  plain: string;
  /** The grammar's own name for it, or a note. */
  term?: string;
  testid?: string;
  wide?: boolean;
  /** How much the choice would find; undefined while that is being counted. */
  count?: number;
}

/** A choice with its number of results. One that finds nothing can't be taken. */
export function ChoiceChip({ on, onClick, plain, term, testid, wide, count }: Props) {
  const isInert = count === 0 && !on;
  return (
    <button
      type="button"
      data-testid={testid}
      aria-pressed={on}
      aria-disabled={isInert || undefined}
      title={isInert ? 'No results with this choice' : undefined}
      className={wide ? `${styles.chip} ${styles.wide}` : styles.chip}
      onClick={isInert ? undefined : onClick}
    >
      <span>
        <bdi>{plain}</bdi>
        {count !== undefined && (
          <span data-testid={testid && `${testid}-count`} className={styles.count}>
            {count.toLocaleString()}
          </span>
        )}
      </span>
      {term && <small>{term}</small>}
    </button>
  );
}
