import { citedAs } from '@/shared/library/citations/citedAs';
import styles from './sections.module.css';

const HIT = /⟦(.*?)⟧/;

/** A Greek sentence whose studied word stands between ⟦ and ⟧. */
export function MarkedGreekText({ text, testid }: { text: string; testid: string }) {
  return (
    <span lang="grc" className={styles.original}>
      {text.split(HIT).map((piece, at) =>
        at % 2 === 0 ? (
          piece
        ) : (
          // biome-ignore lint/suspicious/noArrayIndexKey: the pieces never change places.
          <mark key={at} data-testid={testid}>
            {piece}
          </mark>
        ),
      )}
    </span>
  );
}

/** What the menu of a selection cites a quotation by. */
export function quotationMarks(text: string, cite: string) {
  return {
    'data-qm-lang': 'greek',
    ...citedAs('', () => cite),
    'data-qm-hit': HIT.exec(text)?.[1] ?? '',
  };
}
