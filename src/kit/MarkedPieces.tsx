import { inOrder } from '@/utils/inOrder';

export interface TextPiece {
  text: string;
  isMarked: boolean;
}

/** A text with the words that were searched for. */
export function MarkedPieces({ pieces }: { pieces: readonly TextPiece[] }) {
  return inOrder(pieces.map(drawPiece));
}

function drawPiece({ text, isMarked }: TextPiece) {
  return isMarked ? <mark>{text}</mark> : text;
}
