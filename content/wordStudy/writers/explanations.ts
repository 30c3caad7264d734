import type { NamedWord } from './wordFinder';

/** What follows or comes before a word that is being explained, in the same sentence. */
const AFTER =
  /^(?: \([^)]*\))?[^.;]{0,40}?\b(signif(?:y|ies|ied)|means?|meant|denotes?|denoted|literally|properly|is derived|is a transliteration|(?:is|are|may be|here|sometimes|elsewhere|which we) (?:rendered|render|translated|translate))\b/;
const BEFORE =
  /\b(literally|rendered|translated|signifying|meaning|(?:Greek|Hebrew|original) word)\b[^.;]{0,30}$/;
/** "charis, “grace”" */
const GLOSS = /^(?:,| =)? “/;
/** A longer run of Greek is a quotation, not a word that is explained. */
const LONGEST_RUN = 2;
const [LEAST_LENGTH, MOST_LENGTH] = [60, 420];

/** For each word that a paragraph explains, its sentences that do so, exactly as they stand. */
export function explanationsIn(text: string, named: NamedWord[]): Map<string, string> {
  const found = new Map<string, string>();
  for (const { key, start, end, run } of named) {
    if (run > LONGEST_RUN || found.has(key)) continue;
    const isExplained =
      GLOSS.test(text.slice(end, end + 4)) ||
      AFTER.test(text.slice(end, end + 80)) ||
      BEFORE.test(text.slice(Math.max(0, start - 60), start));
    if (isExplained) found.set(key, quoteAround(text, start, end));
  }
  return found;
}

/** Whole sentences where they are short enough, otherwise whole words. */
function quoteAround(text: string, start: number, end: number): string {
  const before = text.slice(0, start);
  const sentence = Math.max(
    ...[...before.matchAll(/[.?!]['”’)]* (?=[A-Z“‘])/g)].map((stop) => stop.index + stop[0].length),
    0,
  );
  const from =
    start - sentence <= MOST_LENGTH / 2
      ? sentence
      : before.indexOf(' ', start - MOST_LENGTH / 2) + 1;
  const rest = text.slice(from, from + MOST_LENGTH);
  if (rest.length < MOST_LENGTH) return rest.trim();
  const stops = [...rest.matchAll(/[.?!]['”’)]*(?= [A-Z“‘])/g)].map(
    (stop) => stop.index + stop[0].length,
  );
  const stop = stops.find((at) => at >= LEAST_LENGTH && at > end - from + LEAST_LENGTH);
  return rest.slice(0, stop ?? rest.lastIndexOf(' ')).trim();
}
