/** Whether words stand in a printed text as somebody quotes them. */
import { plainWords } from '@core/text/plainWords';
import { withoutSpeakersWithin } from '@core/text/quotations';
import { endOf, type Span, spanOf, textOf } from '@core/text/spans';
import { spelledAlike } from '../../../content/spelledAlike';

/** Also a gap that is to be filled in, and what is added in brackets. */
const OMISSION = /…|_{2,}|\.{3,}|\.(?:\s\.){2,}|\[[^\]]*\]/;
/** "[F]or God so loved" */
export const CAPITAL_ADDED = /\[(\p{L})\](?=\p{L})/gu;
/** Before the words of each verse, or of an item, but not "the 318 trained men" */
const VERSE_NUMBERS =
  /(?<![\p{L}\p{N}])(?:[([*_^]+\d{1,3}|[⁰¹²³⁴-⁹]+|(?<=(?:^|[^\p{L}\p{N}\s—–-])\s*)(?<!\d,)\d{1,3})[)\].*_^]*(?=\s*\p{L})/gu;

/** "God is [not] love", "[un]just", "the Word was [a] god": these words turn the sense, and are read as the others are. */
const TURNS_SENSE =
  /\[((?:\p{L}+ )?(?:cannot|neither|never|no|none|nor|not|nothing)(?: \p{L}+)?|\p{Ll}{2,}(?=\]\p{L})|a(?=\] god\b))\]/giu;
export const withTurningWords = (quoted: string): string => quoted.replace(TURNS_SENSE, '$1');

export const countWords = (text: string) => plainWords(text).trim().split(' ').length;

/** What of a quotation stands in one piece. */
export const piecesOf = (quoted: string): string[] =>
  quoted
    .replace(CAPITAL_ADDED, '$1')
    .split(OMISSION)
    .filter((piece) => /[\p{L}\p{N}]/u.test(piece));

const WORD = /[\p{L}\p{N}][\p{L}\p{N}\p{M}’'-]*/gu;
/** "One [kind of] preaching" */
const ADDED = /\s*\[[^[\]]*\]/g;
/** "alms—giving" */
const JOINING_DASH = /(?<=\p{L})—(?=\p{L})/gu;
/** "sea-billows", which others write as two words */
const HYPHEN = /(?<=\p{L})-(?=\p{L})/u;
const withoutHyphens = (text: string) => text.split(HYPHEN).join(' ');
/** Each verse near a quotation is asked many times. */
const MOST_KEPT = 20_000;
const spelled = new Map<string, string>();
function wordsOf(text: string): string {
  const known = spelled.get(text);
  if (known !== undefined) return known;
  if (spelled.size >= MOST_KEPT) spelled.clear();
  const words = spelledAlike(plainWords(text));
  spelled.set(text, words);
  return words;
}

/** As several verses are read, without the numbers between them. */
export const withoutVerseNumbers = (quoted: string) => quoted.replace(VERSE_NUMBERS, ' ');

/**
 * "Thou shalt … kill", "yet have we … dealt falsely" for "neither have we dealt", and what is cut off right behind a
 * "not", but not "should … have everlasting life"
 */
const LACKS_NOT =
  / (?:neither|nor)(?: \S+){2} $| (?:cannot|neither|never|no(?: man| one)?(?: else)?|nobody|none|nor|not|nothing) $|^ (?:\S+ )?(?:never|not)(?: (?!but )\S+){1,2} $/;
/** Fewer words, and others far away, aren't quoted as one: "Pilate … hanged himself" */
const [FEWEST_OF_PIECE, LONGEST_GAP] = [4, 12];
/** Or they stand near one another in many a chapter. */
export const hasShortPieces = (quoted: string): boolean =>
  piecesOf(quoted).length > 1 && piecesOf(quoted).some((it) => countWords(it) < FEWEST_OF_PIECE);

/** Whether a text has the pieces in their order. “Come,” said Ames, “and see” is also quoted as one. */
export function isQuotedFrom(text: string, quoted: string): boolean {
  const forms = new Set([
    text,
    withoutSpeakersWithin(text),
    text.replace(JOINING_DASH, ''),
    text.replace(ADDED, ''),
  ]);
  // What is added, or to be filled in, leaves nothing out, nor do dots that are printed there.
  const mayAdjoin = /\[|_{2}/.test(quoted) || OMISSION.test(text);
  const has = (written: string, words: string) =>
    hasPieces(wordsOf(written), piecesOf(words).map(wordsOf), mayAdjoin);
  return (
    [...forms].some((written) => has(written, quoted)) ||
    (HYPHEN.test(text + quoted) && has(withoutHyphens(text), withoutHyphens(quoted)))
  );
}

/** Whether they stand there near one another, in their order. */
function hasPieces(
  printed: string,
  [first = '', ...others]: readonly string[],
  mayAdjoin: boolean,
): boolean {
  // Where they stand closest together
  let start = printed.lastIndexOf(first);
  const startOfAll = () =>
    others.reduce((from, piece) => (from < 0 ? from : printed.indexOf(piece, from)), start);
  while (start > 0 && startOfAll() < 0) start = printed.lastIndexOf(first, start - 1);
  if (start < 0) return false;
  let [last, end] = [first, start + first.length - 1];
  return others.every((piece) => {
    const at = printed.indexOf(piece, end);
    const omitted = printed.slice(end, at + 1);
    const isShort = [last, piece].some((it) => countWords(it) < FEWEST_OF_PIECE);
    const isFar = isShort && countWords(omitted) > LONGEST_GAP;
    // "Love … the world", where the print goes on: "Do not love the world"
    const isWhole = isShort && omitted === ' ' && !mayAdjoin;
    // The space behind a piece also stands before the next one.
    [last, end] = [piece, at + piece.length - 1];
    return at >= 0 && !isFar && !isWhole && !LACKS_NOT.test(omitted);
  });
}

/** So many of its first and last words tell where a quotation begins and ends that is spelled otherwise within. */
const EDGE = 4;

/** Where a text has the words, however they are spelled there. */
export const findQuoted = (text: string, quoted: string): Span | undefined =>
  findSpelled(text, quoted) ??
  findSpelled(withoutSpeakersWithin(text), quoted) ??
  findSpelled(withoutHyphens(text), withoutHyphens(quoted));

function findSpelled(text: string, quoted: string): Span | undefined {
  const printed = [...text.matchAll(WORD)].map((it) => ({
    span: spanOf(it),
    word: wordsOf(it[0]),
  }));
  const pieces = piecesOf(quoted).map((it) => (it.match(WORD) ?? []).map(wordsOf));
  const isAt = (words: readonly string[], at: number) =>
    words.every((word, i) => printed[at + i]?.word === word);
  const indexOf = (words: readonly string[], from: number) =>
    printed.findIndex((_, at) => at >= from && isAt(words, at));
  const [whole = [], ...others] = pieces;
  const at = others.length === 0 ? indexOf(whole, 0) : -1;
  const spelledAlikeOr = (piece: readonly string[], edge: readonly string[]) =>
    indexOf(piece, 0) >= 0 ? piece : edge;
  const lastPiece = pieces.at(-1) ?? [];
  const ending = spelledAlikeOr(lastPiece, lastPiece.slice(-EDGE));
  const beginning = spelledAlikeOr(whole, whole.slice(0, EDGE));
  // The end of a single piece may be a part of its beginning.
  const reach = others.length > 0 ? beginning.length : 0;
  const endFrom = (start: number) => indexOf(ending, start + reach);
  // Where they stand closest together
  const begun =
    at >= 0 ? at : printed.findLastIndex((_, i) => isAt(beginning, i) && endFrom(i) >= 0);
  const first = begun >= 0 ? begun : indexOf(beginning, 0);
  const last = at >= 0 ? at + whole.length - 1 : endFrom(first) + ending.length - 1;
  const [start, end] = [printed[first]?.span, printed[Math.max(last, first)]?.span];
  return start && end && { index: start.index, length: endOf(end) - start.index };
}

/** Quoted words as they stand in a text, and what that has before and after them. */
export interface TextAround {
  before: string;
  words: string;
  after: string;
}

export const textAround = (text: string, quoted: string): TextAround | undefined =>
  textsAround(text, quoted).next().value ?? undefined;

/** At each place that has them */
export function* textsAround(text: string, quoted: string): Generator<TextAround> {
  let from = 0;
  for (;;) {
    const found = findQuoted(text.slice(from), quoted);
    if (!found || (from > 0 && !isQuotedFrom(text.slice(from), quoted))) return;
    const span = { ...found, index: from + found.index };
    from = endOf(span);
    yield { before: text.slice(0, span.index), words: textOf(text, span), after: text.slice(from) };
  }
}

/** What follows words that the print's sentence doesn't end with. */
export const GOES_ON = /^\s+\p{L}/u;

/** “… money is the root of all evil”, where the print has "the love of money is" */
const JOINING =
  /\b(?:and|but|for|lo|now|or|saying|so|then|therefore|unto (?:him|them|her|you)|yet)$/i;
/** Whether a sentence, or a part of one, may begin behind a text. */
export const isAtStart = (before: string): boolean =>
  !/\p{L}\s+$/u.test(before) || JOINING.test(before.trim());

/** "Abraham, | lay not thine hand upon the lad" */
export const ADDRESS =
  /^\P{L}*(?!(?:Behold|Look|See),|(?:Her|His|The|Thy|Your)\s)(?:O\s)?(?:\p{L}+\s)?\p{L}+,\s+(?=\p{L})/u;
/** Whether a sentence begins with the words there: "And he said, | Lay not thine hand", but not "love, | joy, peace" */
export function beginsThere(text: string, quoted: string): boolean {
  const { before = '', words = '' } = textAround(text, quoted) ?? {};
  return isAtStart(before) && (!/,\s*$/.test(before) || isSentence(words));
}

export const hasNot = (words: string): boolean => /\b(?:not|never)\b/i.test(words);

export const isSentence = (quoted: string): boolean => /^\P{L}*\p{Lu}/u.test(quoted);

/** Whether words begin and end there at a stop. */
export function isClause(text: string, quoted: string): boolean {
  const around = textAround(text, quoted);
  return !!around && isAtStart(around.before) && !GOES_ON.test(around.after);
}
