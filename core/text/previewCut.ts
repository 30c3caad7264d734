import { oneLine } from './oneLine';

/** Not the point of an abbreviation behind which the sentence always goes on. */
const SENTENCE_END = /(?<!\b(?:cf|e\.g|i\.e|viz))[.!?]["'”’)\]]*(?=\s|$)/g;

/**
 * The beginning of a text: up to the last sentence end in the second half of `max` characters, or
 * else to the last whole word. `strict` keeps a text of exactly `max` characters whole.
 */
export function previewCut(text: string, max = 220, strict = false): string {
  const limit = max || 220;
  const line = oneLine(text);
  if (line.length < limit || (strict && line.length === limit)) return line;
  let head = line.slice(0, limit);
  if (line[limit] !== ' ') head = head.slice(0, Math.max(0, head.lastIndexOf(' ')));
  head = head.trimEnd();

  const ends = [...head.matchAll(SENTENCE_END)].map(({ index, 0: end }) => index + end.length);
  const last = ends.at(-1) ?? 0;
  if (last > 0 && last >= head.length / 2) return head.slice(0, last);
  return head.replace(/[\s,:;([—–-]+$/, '');
}
