const SMALL_WORDS = new Set(
  'a an and as at but by for from in into nor of on or the to upon unto versus vs with'.split(' '),
);
const ROMAN = /^(?=[CLXVI])(?:D?C{0,4})(?:XC|XL|L?X{0,4})(?:IX|IV|V?I{0,4})$/;
const NUMBER = String.raw`(?:[IVXLCD]+|\d+|(?:the )?(?:first|second|third|\w+th|one|two|three|four|five|six|seven|eight|nine|ten))`;
const KIND =
  '(?:chap(?:ter)?|sermon|discourse|lecture|letter|lesson|book|part|sect(?:ion)?|essay|proposition|address|number|appendix|period|division|§)';
const LABEL = new RegExp(
  String.raw`^(?:${KIND}\.? ?${NUMBER}|[IVXLC]+|\d+|\([A-Z]\.\))[.:]?$`,
  'i',
);

/** "CHAPTER IV.", whose name follows in the next block. */
export function isOnlyLabel(heading: string): boolean {
  return LABEL.test(heading);
}

/**
 * The lines of a heading as one title, in the case of a table of contents. A full stop after a verse
 * number stays: without it, the loader takes the title for a running head with its page.
 */
export function titleOf(lines: string[]): string {
  const parts = lines.map((line, at) => {
    const text = withCapitals(line.replace(/^[\s—–*]+|[\s—–*°]+$/g, ''));
    const needsStop = at < lines.length - 1 && isOnlyLabel(text) && /\w$/.test(text);
    return needsStop ? `${text}.` : text;
  });
  return (
    withoutCapitals(parts.join(' '))
      // "The Church Of God"
      .replace(
        /(?<=\p{L}{2}[,”]? )(?:A|An|And|As|At|By|For|From|In|Of|On|Or|The|To|Upon|With)(?= \p{Lu})/gu,
        (word) => word.toLowerCase(),
      )
      .replace(/^Chap\. (?=[IVXL]+\b)/, 'Chapter ')
      .replace(/^Sect\. (?=[IVXL]+\b)/, 'Section ')
      .replace(/(?<= [IVX]+\. )And(?= )/g, 'and')
      // "Chapter I.—The Law"
      .replace(/\.\s?(?:—|--)\s?(?=\p{Lu})/gu, '. ')
      // No stop at the end, but for that of an abbreviation.
      .replace(/[,:;]+$/, '')
      .replace(/(?<!\b[A-Z]|\betc|&c|\b\d{1,3})[.,:;]+$/, '')
      .replace(/(?<= [IVXLC])\.$/, '')
  );
}

/** Small capitals were typed as lower case. */
function withCapitals(line: string): string {
  return /^[a-z ’',-]{8,}\.?$/.test(line) ? line.toUpperCase() : line;
}

/** Words in capitals are set in title case; what is in mixed case stays. */
function withoutCapitals(text: string): string {
  const isMixed = !/\p{Lu}{4}/u.test(text) && /\p{Ll}{3}/u.test(text);
  return text.replace(/\p{L}+(?:['’]\p{L}+)?/gu, (word, at: number) => {
    const isCapitals = word.replace(/^Mc/, '') === word.replace(/^Mc/, '').toUpperCase();
    if (!isCapitals || ROMAN.test(word) || /^MSS?$/.test(word) || /^\p{sc=Greek}/u.test(word))
      return word;
    if (isMixed && word.length <= 3) return word;
    const before = text.slice(0, at);
    if (word.length === 1 && (word !== 'A' || !/^ \p{Lu}/u.test(text.slice(at + 1)))) return word;
    const lower = word.toLowerCase();
    if (/\d$/.test(before)) return lower;
    if (SMALL_WORDS.has(lower) && /[\p{L},][ -]$/u.test(before)) return lower;
    return lower.replace(/^(?:mc|[od]['’])?./, (start) =>
      start.replace(/^.|.$/g, (letter) => letter.toUpperCase()),
    );
  });
}

/** Up to the end of a clause; whole where there is none. Screens cut what they have no room for. */
export function shortened(title: string): string {
  const [start] = /^.{24,}?[\p{Ll})]{3}(?:\.”)?(?=[.;:] |—|--)/u.exec(title) ?? [];
  // "Poems in Memory of Garfield, by Longfellow.—George Parsons Lathrop.—Oliver Wendell Holmes"
  return start?.replace(/, by \p{Lu}[^,]*$/u, '') ?? title;
}
