import { oneLine } from '../text/oneLine';
import type { SourceParagraph } from './types';

/** With its markup. */
export function textOfParagraph(paragraph?: SourceParagraph | null): string {
  if (typeof paragraph === 'string') return paragraph;
  return paragraph?.text || paragraph?.content || '';
}

/** On one line and without markup. */
export function plainParagraphText(paragraph?: SourceParagraph | null): string {
  return oneLine(textOfParagraph(paragraph).replace(/<[^>]*>/g, ' '));
}

/** Lower case, without accents, spaces or punctuation: what a quotation is compared by. */
export function lettersOnly(text?: string | null): string {
  return (text ?? '')
    .normalize('NFD')
    .replace(/\P{L}+/gu, '')
    .toLowerCase();
}
