/**
 * The verses of a passage that is named once, each on a line or in a sentence without quotation marks:
 *
 *     Psalm 121
 *
 *     I will lift up mine eyes unto the hills, from whence cometh my help.
 *     **All:** My help cometh from the LORD – who else could help?
 */
import type { Finding } from './finding';
import { sharedFamilies } from './likeness';
import { countWords, isClause } from './printedWords';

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
/** Fewer, with one changed, may be the answer's own. */
const FEWEST_CHANGED = 6;

/** Behind a label, and before a comment */
const BORDER = /[*_]*(?::[*_]*\s|\s+[–—-]\s|\s\()[\s*_]*/gu;
const EMPHASIS = /\*+/g;

/** What of a sentence may be a verse's, the longest first */
function spansOf(sentence: string): Span[] {
  const start = sentence.search(/\p{L}/u);
  const end = sentence.search(/\P{L}*$/u);
  const borders = [...sentence.matchAll(BORDER)].filter(({ index }) => index > start);
  const starts = [start, ...borders.map(({ 0: all, index }) => index + all.length)];
  const ends = [end, ...borders.map(({ index }) => index)];
  return starts
    .flatMap((from) => ends.map((to) => ({ from, to, words: sentence.slice(from, to) })))
    .filter(({ from, to }) => 0 <= from && from < to)
    .filter(({ words }) => (words.match(EMPHASIS)?.length ?? 0) % 2 === 0)
    .sort((one, other) => other.words.length - one.words.length);
}

/** The words of a sentence that its passage has, or has otherwise */
export function findInLine(
  sentence: string,
  find: (words: string) => Finding,
): PassageWords | undefined {
  const all = spansOf(sentence)
    .map((span) => ({ ...span, count: countWords(span.words) }))
    .filter(({ count }) => count >= FEWEST)
    .map((span) => ({ ...span, found: find(span.words) }));
  const isVerse = ({ words, count, found }: (typeof all)[number], at: number) =>
    found.isPrinted
      ? at === 0 || (count >= FEWEST_OF_PART && isClause(found.print ?? '', words))
      : count >= FEWEST_CHANGED && (found.isNearly || found.isTurned);
  const [whole, ...others] = all.filter(isVerse);
  // "Day 1: Let there be light": what stands outside the words has nothing of their verse.
  const part = others.find(
    ({ words, to, found }) =>
      found.isPrinted &&
      to === whole?.to &&
      sharedFamilies(found.print ?? '', sentence.replace(words, '')) === 0,
  );
  return (!whole?.found.isPrinted && part) || whole || all.find(({ found }) => found.isAlike);
}

/**
 * Whether lines quote their passage, and don't tell of it: most are its words, or these with something else in them. A
 * list of what it forbids lacks each "not".
 */
export function areQuoted(lines: readonly (PassageWords | undefined)[]): boolean {
  const quoted = lines.filter((it) => it?.found.isPrinted || it?.found.isChanged);
  const isForbidden = quoted.length > 1 && quoted.every((it) => it?.found.isTurned);
  return quoted.length >= lines.length / 2 && !isForbidden;
}
