/** Which paragraphs stand in quotation marks, also where a long quotation has them only at its ends. */
import { isQuoted, isWithinQuotation } from '@core/text/quotations';
import { isVerse } from './paragraphKinds';

/** "April 7.", "Art. II." or "He adds:" may stand before the mark, and the source after the last one. */
const OPENING = /^(?:[^“”]{0,40}[.,:;—)\]]\s*)?“/;
const SOURCE = /^[^\p{L}]*$|^[^\p{L}“]*[—–([].{0,60}$/u;
/** "” Dr. Taylor." */
const NAME_AT_END = /” (?:\p{Lu}[\p{L}’]*\.? ?){1,4}$/u;
/** "” Sanhedrim, fol. 99." */
const PLACE_AT_END = /(?<=”) \p{Lu}[^“”]{0,60}\d\W*$/u;
/**
 * Many a British book has single marks. One behind a word may be an apostrophe. Above a double mark
 * that only closes, they stand within a longer quotation.
 */
const SINGLE_OPENING = /^(?![^“]*”)(?:[^‘’“”\]]{0,40}[.,:;—)]\s*)?‘(?=\p{Lu})/u;
const SINGLE_MARKS = /(?<!\p{L})‘|(?<!s)’(?= )|’(?=[.,;:?!)—]|$)|(?<=[.,;:?!)])’/gu;
/** Where no quotation ends so, the opening mark is a letter of transliterated Hebrew. */
const SINGLE_END = /[.?!]’(?:$|—)|’\.$/;
/** A paragraph with a quotation in single marks alone stands itself within another. */
const QUOTES_WITHIN = /^[^“”]*(?<!\p{L})‘\p{Lu}[^“”]{8,}[.,;!?]’(?!\p{L})[^“”]*$/u;
/** Fewer are a term, or a title. */
const FEWEST_WORDS = 8;
const FEWEST_WORDS_ALONE = 5;
/** "2. “" */
const GOES_ON = /^(?:\P{L}|[IVX]+\.)*“/u;
const ANNOUNCES = /[:—]$/;
/** “It is so.” * * * It is not: what is left out belongs to the quotation, and so does the rest. */
const GOES_ON_LATER = /^[^“”]{0,10}“[^“”]*” (?:\* ?){3,}(?=\p{Lu})/u;
/** A mark that closes later than this has been misprinted. */
const LONGEST_GAP = 12;

interface Marks {
  opens: boolean;
  /** How many quotations are still open at the end. */
  open: number;
  /** What follows the mark that ends what was open; null where there is none. */
  rest: string | null;
}

export function withDoubleMarks(texts: string[]): string[] {
  if (!texts.some((text) => SINGLE_END.test(text))) return texts;
  const toDouble = (mark: string) => (mark === '‘' ? '“' : '”');
  /** There they stand for a quotation within another, such as a verse in a letter. */
  let isWithinDouble = false;
  return texts.map((text) => {
    const isOutermost = !isWithinDouble && SINGLE_OPENING.test(text);
    if (/[“”]/.test(text)) isWithinDouble = readMarks(text).open > 0;
    return isOutermost ? text.replace(SINGLE_MARKS, toDouble) : text;
  });
}

export function findQuoted(texts: string[]): boolean[] {
  const all = texts.map(readMarks);
  const areQuoted = all.map((marks, at) => {
    const text = texts[at] ?? '';
    if (GOES_ON_LATER.test(text)) return true;
    // Where another quotation is still open below the first, its last mark may be lost.
    const isOne = marks.open === 0 || marks.rest === null;
    // Where it has none but the last mark, the first was not printed.
    const isWhole = marks.opens
      ? (isOne && endsQuoted(marks)) || isQuoted(text, 0, text.replace(PLACE_AT_END, '').length)
      : (endsQuoted(marks) || NAME_AT_END.test(text)) && !text.includes('“');
    return isWhole && hasEnoughWords(text);
  });
  for (const [at, { open, opens }] of all.entries()) {
    if (open === 0) continue;
    // Not every paragraph of a long quotation opens it anew, and a verse in it has marks of its own.
    const next = all.findIndex(
      (it, later) => later > at && (it.opens || it.rest !== null) && !isVerse(texts[later] ?? ''),
    );
    const end = all[next];
    if (!end || next - at > LONGEST_GAP) continue;
    if (end.opens) {
      if (goesOnBelow(texts.slice(at, next + 1))) areQuoted.fill(true, at + 1, next);
      continue;
    }
    // Its first line may be short, and others within it may hide that it goes on below.
    const text = texts[at] ?? '';
    const start = opens || !isWithinQuotation(text, text.length - 2) ? at : at + 1;
    if (endsQuoted(end)) areQuoted.fill(true, start, next + 1);
    // Other words may follow its end. Below another heading it is that of a later quotation.
    else if (!texts.slice(at, next).includes('')) areQuoted.fill(true, start, next);
  }
  // Between two that are quoted, it has lost its opening mark.
  return areQuoted.map((isQuoted, at) => {
    const isBetween = areQuoted[at - 1] && areQuoted[at + 1];
    return isQuoted || (!!isBetween && QUOTES_WITHIN.test(texts[at] ?? ''));
  });
}

/**
 * Whether the last paragraph goes on with the quotation that the first has opened, though those between
 * them have no mark. Where they quote, or the last of them announces it, another one begins.
 */
function goesOnBelow(texts: string[]): boolean {
  const between = texts.slice(1, -1);
  const isOneText =
    !isVerse(texts[0] ?? '') &&
    between.every((text) => text && (isVerse(text) || !text.includes('“')));
  return isOneText && GOES_ON.test(texts.at(-1) ?? '') && !ANNOUNCES.test(between.at(-1) ?? '');
}

/** Also where one quotation ends in a paragraph, and another goes on below it. */
const endsQuoted = ({ open, rest }: Marks) => open > 0 || (rest !== null && SOURCE.test(rest));

function hasEnoughWords(text: string): boolean {
  const fewest = text.startsWith('“') ? FEWEST_WORDS_ALONE : FEWEST_WORDS;
  return text.split(' ').length >= fewest;
}

function readMarks(text: string): Marks {
  const opens = OPENING.test(text);
  let open = 0;
  let rest: string | null = null;
  for (const { 0: mark, index } of text.matchAll(/[“”]/g)) {
    if (mark === '“') open += 1;
    else if (open > 1 || (open === 1 && !opens)) open -= 1;
    else {
      rest ??= text.slice(index + 1);
      open = 0;
    }
  }
  return { opens, open, rest };
}
