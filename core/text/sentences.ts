/** Where a quotation is from, behind it: (Luke 4:16.), Acts 23:31, 32., Gen. ii. 15, 17. */
const SOURCE = String.raw`(?:\((?=[^()]*\p{L})[^()]{0,120}\d[^()]{0,90}\)\.?|(?<=["”]\s+)(?:\d )?\p{Lu}\p{L}+\.? (?:\d+:|(?:\d+|[ivxlc]+)\. ?)[\d:,; –-]*\d\.)`;
/** The sign of a footnote may follow the stop: *, (iv) */
const SENTENCE_END = new RegExp(
  `[.?!]["”’')\\]]*(?:\\*+|\\([ivx]+\\))?(?:\\s+${SOURCE})?\\s+(?!${SOURCE})(?=["“‘'([]*[\\p{Lu}•])`,
  'gu',
);
/** "Mr.", "Heb.", "T.", "ver. 6." */
const ABBREVIATION =
  /(?<!\p{L})(?:\p{L}|(?<!\d)\d{1,2}|mrs?|messrs|drs?|bp|st|sr|jr|rev|bro|capt|col|gen|gov|hon|prof|tho|wm|mt|codd?|viz|cf|comp|vol|pp|vv|hist|adv|eccl|ep|hom|vers?|chap?|lib|cap|art|arg|rom|cor|matt?h?|act|heb|psal?|isa|jer|gal|eph|tim|pet|joh|jam|deut|exod|lev|num|luke?)$/iu;

/** Where each sentence of the text begins, and then the end of the text. */
export function sentenceStarts(text: string): number[] {
  const ends = [...text.matchAll(SENTENCE_END)]
    .filter(({ index }) => !ABBREVIATION.test(text.slice(0, index)))
    .map(({ index, 0: stop }) => index + stop.length);
  return [0, ...ends, text.length];
}

export function splitSentences(text: string): string[] {
  const starts = sentenceStarts(text);
  return starts.slice(1).map((end, at) => text.slice(starts[at], end).trimEnd());
}
