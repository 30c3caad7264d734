/** A footnote's printed number stays in the text, and must be told from every other number. */
import { cutAtSpans, overlapsAny, type Span, textOf } from '../../text/spans';

const BLANK = /[ \u00a0]/;
const CLOSING_MARK = /[.,;:!?"'”’)—]/;
const DIGIT = /\d/;
const NUMBERED_BOOK =
  /^\s+(?:Sam(?:uel)?|Kings?|Kgs|Chron(?:icles)?|Cor(?:inthians)?|Thess?(?:alonians)?|Tim(?:othy)?|Pet(?:er)?|John|Jn|Macc(?:abees)?|Esd(?:r|ras)?)\b/;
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

/** Where a paragraph has both, "see chap. viii. 1" is not the call of its footnote "word1". */
function isBehindWord(text: string, index: number, length: number): boolean {
  return !BLANK.test(text.charAt(index - 1)) && isFootnoteNumberAt(text, index, length);
}

/**
 * Books that were not scanned set the number close, wherever it is called for: "alive12.",
 * "(Renan12),", "12Sixthly", or straight after a tag.
 */
function isSetClose(text: string, index: number, length: number): boolean {
  const [before, after] = [text.slice(Math.max(0, index - 5), index), text.slice(index + length)];
  const isInLongerNumber = /\d$|(?<!\d)\d{1,3}[:.,–-]$/.test(before) || /^[:.,–-]?\d/.test(after);
  const standsApart =
    /[\s([$£#]$/.test(before) || (/^$|—$/.test(before) && NUMBERED_BOOK.test(after));
  return !isInLongerNumber && !standsApart && !/^(?:st|nd|rd|th)\b/.test(after);
}

/** Each number is replaced once, with the blank before it. */
export function replaceFootnoteNumbers(
  html: string,
  numbers: readonly (string | number | null)[] | null | undefined,
  replace: (number: string) => string,
): string {
  if (!html || !numbers?.length) return html;
  const pending = numbers.map(String);
  const found: Span[] = [];
  for (const isFootnote of [isBehindWord, isSetClose, isFootnoteNumberAt]) {
    for (const { 0: text, index: start } of html.matchAll(/<[^>]*>|[^<]+/g)) {
      if (text.startsWith('<')) continue;
      for (const { 0: digits, index } of text.matchAll(/\d{1,3}/g)) {
        const span = { index: start + index, length: digits.length };
        if (!pending.includes(digits) || overlapsAny(span, found)) continue;
        if (!isFootnote(text, index, digits.length)) continue;
        pending.splice(pending.indexOf(digits), 1);
        found.push(span);
      }
    }
  }
  return cutAtSpans(html, found)
    .map((piece, i, pieces) => {
      if (typeof piece !== 'string') return replace(textOf(html, piece));
      return i < pieces.length - 1 ? piece.replace(/[ \u00a0]$/, '') : piece;
    })
    .join('');
}
