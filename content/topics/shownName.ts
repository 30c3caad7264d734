const SMALL_WORDS = /(?<=\s)(?:A|An|And|At|By|For|From|In|Of|On|Or|The|To|With)\b/g;

/** "WORD OF GOD" as "Word of God". */
export function shownName(headword: string): string {
  return headword
    .toLowerCase()
    .replace(/(?<=^|[\s(-])\p{L}/gu, (first) => first.toUpperCase())
    .replace(SMALL_WORDS, (word) => word.toLowerCase());
}
