import { marks } from '@contract/marks';
import type { CSSProperties } from 'react';
import { openScreen } from '@/kit/openScreen';
import styles from './pericope.module.css';

const PERICOPE_NOTE = 'The earliest manuscripts do not have John 7:53–8:11.';

type PericopeEdge = 'start' | 'end';

/** Whether John 7:53–8:11 begins or ends with this verse. */
export function pericopeEdge(
  book: string,
  chapter: number | string,
  verse: number | string,
): PericopeEdge | null {
  if (book.toLowerCase() !== 'john') return null;
  const place = `${Number(chapter)}:${Number(verse)}`;
  if (place === '7:53') return 'start';
  return place === '8:11' ? 'end' : null;
}

export function isInPericope(book: string, chapter: number, verse: number): boolean {
  return book === 'John' && ((chapter === 7 && verse === 53) || (chapter === 8 && verse < 12));
}

/** Stands before John 7:53. */
export function PericopeNote({ style }: { style?: CSSProperties }) {
  return (
    <div
      data-testid="pericope-note"
      {...{ [marks.noAutolink]: '' }}
      className={styles.note}
      style={style}
    >
      {PERICOPE_NOTE}{' '}
      <button type="button" onClick={showEvidence}>
        See the manuscript evidence
      </button>
    </div>
  );
}

/** The bracket before the first word of the passage, or after its last. */
export function PericopeMark({ edge }: { edge: PericopeEdge | null }) {
  if (!edge) return null;
  return (
    <span data-pa={edge} title={PERICOPE_NOTE} className={styles.mark}>
      {edge === 'start' ? '⟦' : '⟧'}
    </span>
  );
}

/** The Bible opens at the passage, and its manuscripts with it. */
function showEvidence(): void {
  openScreen('BIBLE TEXTS', { book: 'John', chapter: 7, verse: 53, manuscripts: true }, 'anyPane');
}
