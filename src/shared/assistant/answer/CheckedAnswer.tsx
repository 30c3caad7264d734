/**
 * What each screen draws answers with: the notes of the check stand out from the model's words, and a
 * copy of any part brings its note and its sources along.
 */
import { doubtsIn, NOTE_START, notesIn } from '@contract/assistantService';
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
export function CheckedAnswer({ sources, className, children }: Props) {
  return (
    <div
      className={className}
      data-qm-answer="1"
      ref={(answer: AnswerElement | null) => {
        if (answer) answer.__qmSources = sources;
      }}
    >
      {children}
    </div>
  );
}

const NOTE_EDGE = new RegExp(`(?=\\${NOTE_START})|(?<=\\))`);

interface Piece {
  kind: string;
  text: string;
}

/** Draws the pieces of a text. */
export function drawChecked<P extends Piece>(
  pieces: readonly P[],
  draw: (piece: P) => ReactNode,
): ReactNode {
  const notes = notesIn(pieces.map(({ text }) => text).join(''));
  let note: string | undefined;
  const drawn = pieces.flatMap((piece) => {
    const parts = piece.kind === 'link' ? [piece.text] : piece.text.split(NOTE_EDGE);
    return parts.map((text) => {
      if (text.startsWith(NOTE_START)) note = notes.shift();
      const shown = drawPartOf(note, draw({ ...piece, text }));
      if (text.endsWith(')')) note = undefined;
      return shown;
    });
  });
  return inOrder(drawn);
}

/** A note says what is wrong, or else mostly a place. */
function drawPartOf(note: string | undefined, part: ReactNode): ReactNode {
  if (!note) return part;
  return (
    <span className={doubtsIn(` ${note}`).length > 0 ? styles.doubt : styles.place}>{part}</span>
  );
}
