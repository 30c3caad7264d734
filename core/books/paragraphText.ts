import { oneLine } from '../text/oneLine';
import { withoutTags } from './searchText';
import { replaceFootnoteNumbers } from './text/footnoteNumbers';
import type { SourceParagraph } from './types';

/** With its markup. */
export function textOfParagraph(paragraph?: SourceParagraph | null): string {
  if (typeof paragraph === 'string') return paragraph;
  return paragraph?.text || paragraph?.content || '';
}

/** With its markup, but without its footnote numbers. */
export function speechText(paragraph?: SourceParagraph | null): string {
  const text = textOfParagraph(paragraph);
  const numbers = typeof paragraph === 'string' ? undefined : paragraph?.noteNums;
  if (!numbers?.length) return text;
  return replaceFootnoteNumbers(text, numbers, () => '').replace(/(?<=\S) {2,}/g, ' ');
}

/** As it reads in print, on one line. Whatever quotes a book takes its words from here. */
export function plainParagraphText(paragraph?: SourceParagraph | null): string {
  return oneLine(withoutTags(speechText(paragraph)));
}

/** Lower case, without accents, spaces or punctuation: what a quotation is compared by. */
export function lettersOnly(text?: string | null): string {
  return (text ?? '')
    .normalize('NFD')
    .replace(/\P{L}+/gu, '')
    .toLowerCase();
}
