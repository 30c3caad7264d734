/** Finds what a text has from print without quotation marks, however it is set. */
import { endOf, type Span } from '@core/text/spans';
import { countWords } from './printedWords';

/** Where somebody's words may begin or end */
const BORDER =
  /(?<=\p{L}[’'”"]?[,.;:!?…]["”’)*_\]]*)\s+|[\s*_|()–—~·>#]*[*_|()–—~·>#\n][\s*_|()–—~·>#]*|\s-\s|(?<=\b(?:said|says|that|writes|wrote))\s+/gu;
/** Fewer words are met by chance. */
const FEWEST = 5;

export function findPrintedRuns(text: string, isPrinted: (words: string) => boolean): Span[] {
  const borders = [...text.matchAll(BORDER)];
  const starts = [0, ...borders.map(({ 0: all, index }) => index + all.length)];
  const ends = [...borders.map(({ index }) => index), text.length];
  const runs: Span[] = [];
  for (let first = 0; first < starts.length; first += 1) {
    const from = starts[first] ?? 0;
    const runTo = (last: number) => text.slice(from, ends[last]);
    let last = first;
    while (last < ends.length - 1 && countWords(runTo(last)) < FEWEST) last += 1;
    if (countWords(runTo(last)) < FEWEST || !isPrinted(runTo(last))) continue;
    while (last < ends.length - 1 && isPrinted(runTo(last + 1))) last += 1;
    runs.push({ index: from, length: runTo(last).length });
    first = last;
  }
  return runs;
}

export const withoutRuns = (text: string, runs: readonly Span[]): string =>
  runs.reduceRight((rest, run) => rest.slice(0, run.index) + rest.slice(endOf(run)), text);
