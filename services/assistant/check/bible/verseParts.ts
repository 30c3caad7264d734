/**
 * Lays a quotation beside the verses of a chapter, word by word, so that each part is compared with its own verse:
 *
 *     Ye shall surely die:       for God doth know that in the day …
 *     Ye shall not surely die:   For God doth know that in the day …
 */
import { plainWords } from '@core/text/plainWords';
import { spelledAlike } from '../../../content/spelledAlike';
import { isTurned } from '../words/likeness';
import { countWords, isQuotedFrom } from '../words/printedWords';

/** What of a quotation belongs to a verse; -1 if it is like none. */
export interface VersePart {
  verse: number;
  words: string;
}

/** What is alike counts so much, and a word that is changed, added or left out takes one off. */
const SAME = 2;
/** Fewer words belong to the verse beside them. */
const FEWEST_OF_PART = 5;

interface Word {
  text: string;
  plain: string;
  verse: number;
}

const wordsOf = (text: string, verse = -1): Word[] =>
  text
    .split(/\s+/)
    .map((it) => ({ text: it, plain: spelledAlike(plainWords(it)).trim(), verse }))
    .filter(({ plain }) => plain);

export function partsByVerse(verses: readonly string[], quoted: string): VersePart[] {
  const print = verses.flatMap((text, at) => wordsOf(text, at));
  const parts: VersePart[] = [];
  for (const { text, verse } of layBeside(wordsOf(quoted), print)) {
    const last = parts.at(-1);
    if (last?.verse === verse) last.words += ` ${text}`;
    else parts.push({ verse, words: text });
  }
  return joinStrays(parts, verses);
}

/** "Thou shalt eat bread | in the sweat of thy face", though the verse before has "thou shalt eat the herb" */
function joinStrays(parts: readonly VersePart[], verses: readonly string[]): VersePart[] {
  const isStray = ({ verse, words }: VersePart) =>
    countWords(words) < FEWEST_OF_PART &&
    ![isQuotedFrom, isTurned].some((isLike) => isLike(verses[verse] ?? '', words));
  const at = parts.findIndex(isStray);
  const [one, other] = at > 0 ? [parts[at - 1], parts[at]] : parts;
  if (at < 0 || !one || !other) return [...parts];
  const joined = { verse: (at > 0 ? one : other).verse, words: `${one.words} ${other.words}` };
  return joinStrays(parts.toSpliced(Math.max(at - 1, 0), 2, joined), verses);
}

/** Each quoted word with its verse: first where most words on end are alike, then what is left on either side */
function layBeside(own: readonly Word[], print: readonly Word[]): Word[] {
  if (own.length < FEWEST_OF_PART) return [...own];
  const { from, verses, sum } = likestRun(own, print);
  const to = from + verses.length;
  if (sum < FEWEST_OF_PART * SAME) return [...own];
  const before = layBeside(own.slice(0, from), print);
  const after = layBeside(own.slice(to), print);
  const beside = (words: Word[], verse = -1) =>
    words.length < FEWEST_OF_PART ? words.map((it) => ({ ...it, verse })) : words;
  return [
    ...beside(before, verses[0]),
    ...own.slice(from, to).map((it, at) => ({ ...it, verse: verses[at] ?? -1 })),
    ...beside(after, verses.at(-1)),
  ];
}

/** The words that are most like any of the print, and the verse of each */
function likestRun(own: readonly Word[], print: readonly Word[]) {
  const width = print.length + 1;
  const sums = new Int16Array((own.length + 1) * width);
  const sumAt = (i: number, j: number) => sums[i * width + j] ?? 0;
  const ofPair = (i: number, j: number) =>
    sumAt(i - 1, j - 1) + (own[i - 1]?.plain === print[j - 1]?.plain ? SAME : -1);
  let [i, j] = [0, 0];
  for (let row = 1; row <= own.length; row++)
    for (let at = 1; at <= print.length; at++) {
      const sum = Math.max(0, ofPair(row, at), sumAt(row - 1, at) - 1, sumAt(row, at - 1) - 1);
      sums[row * width + at] = sum;
      if (sum > sumAt(i, j)) [i, j] = [row, at];
    }
  const verses: number[] = [];
  const sum = sumAt(i, j);
  while (sumAt(i, j) > 0) {
    const isPair = sumAt(i, j) === ofPair(i, j);
    const isLeftOut = !isPair && sumAt(i, j) === sumAt(i, j - 1) - 1;
    if (!isLeftOut) verses.unshift(print[j - 1]?.verse ?? -1);
    if (!isLeftOut) i--;
    if (isPair || isLeftOut) j--;
  }
  return { from: i, verses, sum };
}
