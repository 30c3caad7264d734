/**
 * Widens a range of a text to whole sentences; a stop ends one only before a capital or bullet,
 * and not after an abbreviation.
 */
const SENTENCE_END = /[.?!]["”’')\]]*\s+(?=["“‘'([]*[\p{Lu}•])/gu;
/** "Mr.", "Heb.", "T." */
const ABBREVIATION =
  /(?<!\p{L})(?:\p{L}|mrs?|dr|st|sr|jr|rev|col|gen|hon|prof|viz|vers?|chap?|lib|cap|art|arg|no|rom|cor|matt?h?|act|heb|psal?|isa|jer|gal|eph|tim|pet|joh|jam|deut|exod|lev|num|luke?)$/iu;

/** The sentences in which the words from `start` to `end` stand. */
export function wholeSentences(text: string, start: number, end: number): string {
  const ends = [...text.matchAll(SENTENCE_END)]
    .filter(({ index }) => !ABBREVIATION.test(text.slice(0, index)))
    .map(({ index, 0: stop }) => index + stop.length);
  const from = ends.findLast((at) => at <= start) ?? 0;
  const to = ends.find((at) => at >= end) ?? text.length;
  return text.slice(from, to).trim();
}
