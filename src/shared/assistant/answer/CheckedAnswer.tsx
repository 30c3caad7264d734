/**
 * What each screen draws answers with: printed words and the notes of the check stand out from the model's, and a
 * copy of any part brings its note and its sources along.
 */
import { DIFFERS, hasDoubt } from '@contract/assistantService';
import type { ReactNode } from 'react';
import { inOrder } from '@/utils/inOrder';
import type { AnswerElement } from '../copying/copyWithSources';
import type { QmBotSource } from '../messages';
import styles from './AnswerView.module.css';

interface Props {
  sources: readonly QmBotSource[];
  className?: string;
  children: ReactNode;
}

/** A mark in it has its number in `data-qm-n`. */
export function CheckedAnswer({ sources, className = '', children }: Props) {
  return (
    <div
      className={`${styles.checked} ${className}`}
      data-qm-answer="1"
      ref={(answer: AnswerElement | null) => {
        if (answer) answer.__qmSources = sources;
      }}
    >
      {children}
    </div>
  );
}

/** "Jesus" of "‹Jesus, John 10:9 KJV›", "after ‘Thou shalt not’", "in no text here": these catch the eye. */
const TELLING = new RegExp(
  `(?<=^‹)(?:in no text here|(?!not |in |found |quoted |worded )[^,:›]+(?=,))|(?<=, )(?:${DIFFERS})(?=›)`,
  'g',
);

interface Piece {
  kind: string;
  text: string;
}

/** A note, or what stands in quotation marks: the check leaves these around printed words only. */
const MARKED = /(?<note>‹[^‹›]*›)|“[^“”]*”?|^[^“”]*”/g;

/** Draws the pieces of a text: what is in print stands out from what the model wrote. */
export function drawChecked<P extends Piece>(
  pieces: readonly P[],
  draw: (piece: P) => ReactNode,
): ReactNode {
  const marked = [
    ...pieces
      .map(({ text }) => text)
      .join('')
      .matchAll(MARKED),
  ].flatMap(({ 0: text, index, groups }) => {
    const to = index + text.length;
    if (!groups?.note) return [{ from: index, to, className: styles.printed }];
    const telling = [...text.matchAll(TELLING)].map((it) => {
      const from = index + it.index;
      return { from, to: from + it[0].length, className: styles.telling };
    });
    return [...telling, { from: index, to, className: classOfNote(text) }];
  });
  let next = 0;
  const drawn = pieces.flatMap((piece) => {
    const start = next;
    next += piece.text.length;
    const edges = marked.flatMap(({ from, to }) => [from, to]);
    const within = edges.filter((it) => it > start && it < next && piece.kind !== 'link');
    const borders = [start, ...[...new Set(within)].sort((a, b) => a - b), next];
    return borders.slice(1).map((to, at) => {
      const from = borders[at] ?? start;
      const text = piece.text.slice(from - start, to - start);
      const mark = marked.find((it) => it.from <= from && it.to >= to);
      return drawMarked(mark?.className, draw({ ...piece, text }));
    });
  });
  return inOrder(drawn);
}

const drawMarked = (className: string | undefined, part: ReactNode) =>
  className ? <span className={className}>{part}</span> : part;

const classOfNote = (note: string) => (hasDoubt(note) ? styles.doubt : styles.place);
