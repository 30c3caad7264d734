/** Finds what a text has from print without quotation marks, however it is set. */
import { type Span, textOf } from '@core/text/spans';

/** So many words are looked up at once. Those that neither begin nor end with a clause are met by chance, unless they are more. */
const FEWEST = 5;
const fewestWith = (borders: number) => [8, 6, FEWEST][borders] ?? FEWEST;
const STEP = 2;
/** "He writes | that we see him" */
const IS_JOINT = /^(?:and|but|that)$/i;
const WORD = /[\p{L}\p{N}](?:[\p{L}\p{N}\p{M}]|[’'-](?=\p{L}))*/gu;
/** Where a clause begins, or ends: what stands between is more than spaces. */
const BORDER = /[^\s\p{L}\p{N}]|\n/u;
/** No quotation goes on behind a bracket or into a title. */
const WALL = /[()*_|“”‹›]/u;
const STOP = /[.!?]/;
/** Fewer words of the next sentence, or of the last one, are the answer's own. */
const FEWEST_OF_SENTENCE = 3;

export function findPrintedRuns(text: string, isPrinted: (words: string) => boolean): Span[] {
  const words = [...text.matchAll(WORD)].map(({ 0: word, index }) => ({
    index,
    end: index + word.length,
  }));
  const spanOf = (first: number, last: number): Span => {
    const index = words[first]?.index ?? 0;
    return { index, length: (words[last]?.end ?? index) - index };
  };
  const isThere = (first: number, last: number): boolean => {
    const { index, length } = spanOf(first, last);
    return first >= 0 && last < words.length && isPrinted(text.slice(index, index + length));
  };
  const isBorder = (at: number): boolean =>
    at < 0 || at >= words.length - 1 || BORDER.test(between(at));
  const between = (at: number) => text.slice(words[at]?.end, words[at + 1]?.index);
  const isOpen = (at: number) => !WALL.test(between(at));
  const runs: Span[] = [];
  for (let from = 0, next = 0; next + FEWEST <= words.length; next += 1) {
    // A longer run has one of these windows, wherever it begins.
    const isTried = isBorder(next - 1) || (next - from) % STEP === 0;
    if (!isTried || !isThere(next, next + FEWEST - 1)) continue;
    let [first, last] = [next, next + FEWEST - 1];
    while (first > from && isOpen(first - 1) && isThere(first - 1, last)) first -= 1;
    while (isOpen(last) && isThere(first, last + 1)) last += 1;
    const stops = words.flatMap((_, at) =>
      first <= at && at < last && STOP.test(between(at)) ? at : [],
    );
    const [firstStop = first, lastStop = last] = [stops[0], stops.at(-1)];
    if (!isBorder(first - 1) && firstStop - first + 1 < FEWEST_OF_SENTENCE && stops.length > 0)
      first = firstStop + 1;
    if (!isBorder(last) && last - lastStop < FEWEST_OF_SENTENCE && stops.length > 0)
      last = lastStop;
    if (!isBorder(first - 1) && IS_JOINT.test(textOf(text, spanOf(first, first)))) first += 1;
    const borders = [first - 1, last].filter(isBorder).length;
    if (last - first + 1 < fewestWith(borders)) continue;
    runs.push(spanOf(first, last));
    from = last + 1;
    next = last;
  }
  return runs;
}
