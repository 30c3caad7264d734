import { oneLine } from '../text/oneLine';
import { withoutTags } from './searchText';
import { replaceFootnoteNumbers } from './text/footnoteNumbers';
import { BOLD } from './text/inlineMarkup';
import { PAGE_MARKER } from './text/patterns';
import type { ReaderParagraph, SourceParagraph } from './types';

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
  const text = speechText(paragraph).replace(PAGE_MARKER, '').replace(BOLD, '$1');
  return oneLine(withoutTags(text));
}

const CALL = '\uE000';

/**
 * A footnote, with its markup, behind the words that call for it: "He was made sin for us. [2 Cor. v.
 * 21.]"
 */
export function noteInSentence(paragraph: ReaderParagraph, note: number): string {
  const { text, notes = [], noteNums = [] } = paragraph;
  const number = noteNums[note];
  const marked = replaceFootnoteNumbers(text, noteNums, (it) => (it === number ? CALL : ''));
  const [before] = marked.split(CALL);
  return `${plainParagraphText(before)} [${notes[note]}]`;
}

/** Lower case, without accents, spaces or punctuation: what a quotation is compared by. */
export function lettersOnly(text?: string | null): string {
  return (text ?? '')
    .normalize('NFD')
    .replace(/\P{L}+/gu, '')
    .toLowerCase();
}
