/** Whether words stand in a printed text as somebody quotes them. */
import { plainWords } from '@core/text/plainWords';
import { withoutSpeakersWithin } from '@core/text/quotations';
import { endOf, type Span, spanOf } from '@core/text/spans';
import { spelledAlike } from '../../content/spelledAlike';

/** Also a gap that is to be filled in, and what is added in brackets. */
const OMISSION = /…|_{2,}|\.{3,}|\.(?:\s\.){2,}|\[[^\]]*\]/;
/** "[F]or God so loved" */
const CAPITAL_ADDED = /\[(\p{L})\](?=\p{L})/gu;
/** Before the words of each verse, or of an item, but not "the 318 trained men" */
const VERSE_NUMBERS =
  /(?<![\p{L}\p{N}])(?:[([*_^]+\d{1,3}|[⁰¹²³⁴-⁹]+|(?<=(?:^|[^\p{L}\p{N}\s—–-])\s*)(?<!\d,)\d{1,3})[)\].*_^]*(?=\s*\p{L})/gu;

export const countWords = (text: string) => plainWords(text).trim().split(' ').length;

/** What of a quotation stands in one piece. */
export const piecesOf = (quoted: string): string[] =>
  quoted
    .replace(CAPITAL_ADDED, '$1')
    .split(OMISSION)
    .filter((piece) => /[\p{L}\p{N}]/u.test(piece));

const WORD = /[\p{L}\p{N}][\p{L}\p{N}\p{M}’'-]*/gu;
/** "alms—giving" */
const JOINING_DASH = /(?<=\p{L})—(?=\p{L})/gu;
const wordsOf = (text: string) => spelledAlike(plainWords(text));

/** As several verses are read, without the numbers between them. */
export const withoutVerseNumbers = (quoted: string) => quoted.replace(VERSE_NUMBERS, ' ');

/** "Thou shalt … kill" */
const LACKS_NOT = /^ (?:\S+ )?(?:cannot|never|no|none|nor|not)(?: \S+)? $/;

/** Whether a text has the pieces in their order. “Come,” said Ames, “and see” is also quoted as one. */
export function isQuotedFrom(text: string, quoted: string): boolean {
  const pieces = piecesOf(quoted).map(wordsOf);
  const forms = new Set([text, withoutSpeakersWithin(text), text.replace(JOINING_DASH, '')]);
  return [...forms].some((written) => {
    const printed = wordsOf(written);
    let from = 0;
    return pieces.every((piece) => {
      const at = printed.indexOf(piece, from);
      if (from > 0 && LACKS_NOT.test(printed.slice(from, at + 1))) return false;
      // The space behind it also stands before the next one.
      from = at + piece.length - 1;
      return at >= 0;
    });
  });
}

/** So many of its first and last words tell where a quotation begins and ends. */
const EDGE = 4;

/** Where a text has the words, however they are spelled there. */
export function findQuoted(text: string, quoted: string): Span | undefined {
  const printed = [...text.matchAll(WORD)].map((it) => ({
    span: spanOf(it),
    word: wordsOf(it[0]),
  }));
  const pieces = piecesOf(quoted).map((it) => (it.match(WORD) ?? []).map(wordsOf));
  const indexOf = (words: readonly string[], from: number) =>
    printed.findIndex(
      (_, at) => at >= from && words.every((word, i) => printed[at + i]?.word === word),
    );
  const [whole = [], ...others] = pieces;
  const at = others.length === 0 ? indexOf(whole, 0) : -1;
  const first = at >= 0 ? at : indexOf(whole.slice(0, EDGE), 0);
  const ending = pieces.at(-1)?.slice(-EDGE) ?? [];
  const last = at >= 0 ? at + whole.length - 1 : indexOf(ending, first) + ending.length - 1;
  const [start, end] = [printed[first]?.span, printed[Math.max(last, first)]?.span];
  return start && end && { index: start.index, length: endOf(end) - start.index };
}

/** Whether words begin and end there at a stop. */
export function isClause(text: string, quoted: string): boolean {
  const found = findQuoted(text, quoted);
  if (!found) return false;
  const [before, after] = [text.slice(0, found.index), text.slice(endOf(found))];
  return !/\p{L}\s+$/u.test(before) && !/^\s+\p{L}/u.test(after);
}
