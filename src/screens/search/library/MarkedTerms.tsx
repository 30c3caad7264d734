/*
 * Splits a text at the given terms and draws the pieces marked.
 */
import { MarkedPieces } from '@/kit/MarkedPieces';
import { highlightTerms } from './passageText';

export function MarkedTerms({ text, terms }: { text: string; terms: readonly string[] }) {
  return <MarkedPieces pieces={highlightTerms(text, terms)} />;
}
