import { inOrder } from '@/utils/inOrder';
import { highlightTerms, type TextPiece } from './passageText';

export function MarkedTerms({ text, terms }: { text: string; terms: readonly string[] }) {
  return inOrder(highlightTerms(text, terms).map(drawPiece));
}

function drawPiece({ text, isMarked }: TextPiece) {
  return isMarked ? <mark>{text}</mark> : text;
}
