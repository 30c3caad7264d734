/**
 * The verses of a passage that is named once, each on a line or in a sentence without quotation marks:
 *
 *     Psalm 121
 *
 *     I will lift up mine eyes unto the hills, from whence cometh my help.
 *     **All:** My help cometh from the LORD – who else could help?
 */

import { plainWords } from '@core/text/plainWords';
import type { Finding } from '../finding';
import { CUE } from '../reading/answerSentences';
import { sharedFamilies } from '../words/likeness';
import { countWords, isClause } from '../words/printedWords';

export interface PassageWords {
  from: number;
  to: number;
  found: Finding;
}

interface Span {
  from: number;
  to: number;
  words: string;
}

/** Fewer words of a sentence stand anywhere. */
const [FEWEST, FEWEST_OF_PART] = [3, 4];

/** Behind a label, and before a comment */
const BORDER = new RegExp(
  String.raw`\**(?::\**\s+${CUE}|\s+[–—-]\s|\s\(|\?\s+(?=\*|Answer))[\s*]*`,
  'gu',
);
/** "C. make straight", "**P.** for his mercy", but not "J. C. Ryle" */
const NUMBER = /^\P{L}*\(?(?:[IVX]+|\p{L})[.)][\s*]+(?![A-Z]\.)(?=\p{L})/u;
const EMPHASIS = /\*+/g;
const EMPHASIZED = /(?<=(?<!\*)\*)[^*]+(?=\*(?!\*))/g;

/** What of a sentence may be a verse's, the longest first */
export function spansOf(sentence: string): Span[] {
  const [number = ''] = NUMBER.exec(sentence) ?? [];
  const start = number.length || sentence.search(/\p{L}|_{3}/u);
  const end = sentence.search(/[^\p{L}_]*$/u);
  const borders = [...sentence.matchAll(BORDER)].filter(({ index }) => index > start);
  const starts = [start, ...borders.map(({ 0: all, index }) => index + all.length)];
  const ends = [end, ...borders.map(({ index }) => index)];
  const between = starts.flatMap((from) => ends.map((to) => ({ from, to })));
  // "**At the gate.**" is a heading.
  const emphasized = [...sentence.matchAll(EMPHASIZED)]
    .filter(([words]) => countWords(words) > FEWEST_OF_PART)
    .map(({ 0: words, index }) => ({ from: index, to: index + words.length }));
  return [...between, ...emphasized]
    .map(({ from, to }) => ({ from, to, words: sentence.slice(from, to) }))
    .filter(({ from, to }) => 0 <= from && from < to)
    .filter(({ words }) => (words.match(EMPHASIS)?.length ?? 0) % 2 === 0)
    .sort((one, other) => other.words.length - one.words.length);
}

interface Found extends Span {
  found: Finding;
}

const findEach = (spans: readonly Span[], find: (words: string) => Finding): Found[] =>
  spans
    .filter(({ words }) => countWords(words) >= FEWEST)
    .map((span) => {
      const found = find(span.words);
      const { length } = found.address ?? '';
      return { ...span, from: span.from + length, words: span.words.slice(length), found };
    });

/** The words of a sentence that its passage has, or has otherwise; `findShort` looks for fewer words, too. */
export function findInLine(
  sentence: string,
  find: (words: string) => Finding,
  findShort = find,
): PassageWords | undefined {
  const verse = findVerse(sentence, find);
  const isRight = !verse || verse.found.isPrinted;
  return isRight ? verse : (findBehindLabel(sentence, findShort) ?? verse);
}

function findVerse(sentence: string, find: (words: string) => Finding): PassageWords | undefined {
  const all = findEach(spansOf(sentence), find);
  const isVerse = ({ words, found }: Found, at: number) =>
    found.isPrinted
      ? at === 0 || (countWords(words) >= FEWEST_OF_PART && isClause(found.print ?? '', words))
      : found.isNearly || found.isTurned;
  const [whole, ...others] = all.filter(isVerse);
  // "Day 1: Let there be light": what stands outside the words has nothing of their verse.
  const part = others.find(
    ({ to, words, found }) =>
      found.isPrinted &&
      to === whole?.to &&
      sharedFamilies(found.print ?? '', sentence.replace(words, '')) === 0,
  );
  return (!whole?.found.isPrinted && part) || whole || all.find(({ found }) => found.isAlike);
}

/** "PILATE:", "B – Believe:", "Peter said to Simon:" */
const IS_LABEL = new RegExp(
  String.raw`^\P{L}*(?:\p{Lu}\s[–—-]\s)?(?:[^\s:()]+\s+){0,4}(?:[^\s:()]+|\([^()]*\))(?::|\s[–—-])[\s*]*${CUE}$`,
  'u',
);
/** "? *Mary*" */
const IS_BEHIND = /^\P{L}*$|^\?\s+(?:\S+\s*){1,5}$|^\s*\([^()]*\)\P{L}*$/u;

/** What a sentence has to the letter behind a label, which is no part of the verse */
function findBehindLabel(
  sentence: string,
  find: (words: string) => Finding,
): PassageWords | undefined {
  const labelled = spansOf(sentence).filter(
    ({ from, to }) => IS_LABEL.test(sentence.slice(0, from)) && IS_BEHIND.test(sentence.slice(to)),
  );
  // "Blessed are the meek: for they shall see God" has no label.
  const isOfVerse = (label: string, print = '') =>
    [...plainWords(label).matchAll(/(?<= )(?=(\S+ \S+) )/g)].some(([, pair]) =>
      plainWords(print).includes(` ${pair} `),
    );
  return findEach(labelled, find).find(({ from, found }) => {
    const label = sentence.slice(0, from);
    return found.isPrinted && !isOfVerse(label, found.print);
  });
}
