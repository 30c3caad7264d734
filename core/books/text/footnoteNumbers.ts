/** A footnote's printed number stays in the text, and must be told from every other number. */
import { mapHtmlText } from '../../text/htmlText';
import { textOfParagraph } from '../paragraphText';
import type { SourceParagraph } from '../types';

const BLANK = /[ \u00a0]/;
const CLOSING_MARK = /[.,;:!?"'”’)—]/;
const DIGIT = /\d/;
const NUMBERED_BOOK =
  /^\s+(?:Sam(?:uel)?|Kings?|Kgs|Chron(?:icles)?|Cor(?:inthians)?|Thess(?:alonians)?|Tim(?:othy)?|Pet(?:er)?|John|Jn|Macc(?:abees)?|Esd(?:r|ras)?)\b/;
const ABBREVIATION =
  /(?:^|[^a-z])(?:vv?|vers?|ch|chaps?|pp?|vols?|nos?|art|sect?|cf|ibid|fig|pt|par|psa?|bk|cap|lib|tom|st|ep|epist|hom|lect|nn?|ll?)$/i;

export function isFootnoteNumberAt(text: string, index: number, length: number): boolean {
  const before = text.charAt(index - 1);
  const after = text.slice(index + length);
  if (!before || !/^(?:$|[\s"'“”‘’])/.test(after) || NUMBERED_BOOK.test(after)) return false;
  if (!BLANK.test(before)) return closesWords(text, index - 1) || /\p{Ll}/u.test(before);

  if (!closesWords(text, index - 2) || !/^\s+[A-Za-z\u00c0-\u024f"'“‘(]/.test(after)) return false;
  const head = text.slice(Math.max(0, index - 9), index - 1);
  return !head.endsWith('.') || !ABBREVIATION.test(head.replace(/[.,;:!?"'”’)—]+$/, ''));
}

/** A mark after a digit is part of a number, as in "3:16". */
function closesWords(text: string, index: number): boolean {
  return CLOSING_MARK.test(text.charAt(index)) && !DIGIT.test(text.charAt(index - 1));
}

/** Each number is replaced once, with the blank before it. */
export function replaceFootnoteNumbers(
  html: string,
  numbers: readonly (string | number | null)[] | null | undefined,
  replace: (number: string) => string,
): string {
  if (!html || !numbers?.length) return html;
  const pending = numbers.map(String);
  return mapHtmlText(html, (text) =>
    text.replace(/[ \u00a0]?(\d{1,3})/g, (match, digits: string, at: number) => {
      const index = at + match.length - digits.length;
      if (!pending.includes(digits) || !isFootnoteNumberAt(text, index, digits.length))
        return match;
      pending.splice(pending.indexOf(digits), 1);
      return replace(digits);
    }),
  );
}

/** The paragraph's text without its footnote numbers. */
export function speechText(paragraph?: SourceParagraph | null): string {
  const text = textOfParagraph(paragraph);
  const numbers = typeof paragraph === 'string' ? undefined : paragraph?.noteNums;
  if (!numbers?.length) return text;
  return replaceFootnoteNumbers(text, numbers, () => '').replace(/(?<=\S) {2,}/g, ' ');
}
