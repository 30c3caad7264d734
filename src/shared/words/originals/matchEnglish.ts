/** How well the words of an English query fit the renderings of a Greek or Hebrew word. */
import { escapeRegExp } from '@core/text/escapeRegExp';

const STOP_WORDS = new Set(
  `a an the of and or in on at to by for with from into onto upon about as is are was were be been
  being his her its our their my your this that these those what which who whom how why when where
  do does did not no nor than then so such`.split(/\s+/),
);

const ENDINGS = new Set(
  's es ed d ing ings ion ions ation ations ment ments ness ly ive ate ated ance ence er ers ity al'.split(
    ' ',
  ),
);

/** Shorter words are not taken for forms of others. */
export const SHORTEST_STEM = 5;

export const isStopWord = (word: string) => STOP_WORDS.has(word);

export function toTokens(text: string): string[] {
  return text
    .toLowerCase()
    .replace(/['’]s\b/g, '')
    .replace(/[^\p{L}\p{N}\s'’-]/gu, ' ')
    .split(/\s+/)
    .filter(Boolean);
}

/** The words of a query that are looked for. */
export function queryTokens(text: string): string[] {
  return toTokens(text).filter((token) => token.length > 1 && !isStopWord(token));
}

/** "to love, be fond of" as two lines, with a line break at both ends: a whole part is soon found. */
export function toLines(text: string): string {
  const parts = text.toLowerCase().split(/[,;]/);
  return `\n${parts.map((part) => part.trim()).join('\n')}\n`;
}

/** Tells how well lines say the token: from 0 for not at all to 1 for a part that says just that. */
export function matcherFor(token: string): (lines: string) => number {
  const beginning = token.slice(0, SHORTEST_STEM);
  const words = new RegExp(
    `(?<![\\p{L}\\p{N}'-])${escapeRegExp(beginning)}[\\p{L}\\p{N}'-]*`,
    'gu',
  );
  return (lines) => {
    if (!lines.includes(beginning)) return 0;
    if (lines.includes(`\n${token}\n`) || lines.includes(`\nto ${token}\n`)) return 1;
    const alike: string[] = lines.match(words) ?? [];
    if (alike.includes(token)) return 0.8;
    return alike.some((word) => isFormOf(token, word)) ? 0.6 : 0;
  };
}

/** "prophet" and "prophets", "justify" and "justification". */
export function isFormOf(one: string, other: string): boolean {
  const [short, long] = one.length <= other.length ? [one, other] : [other, one];
  if (short.length < SHORTEST_STEM) return false;
  if (long.startsWith(short)) return ENDINGS.has(long.slice(short.length));
  let shared = 0;
  while (short[shared] === long[shared]) shared++;
  return shared >= SHORTEST_STEM && shared >= short.length - 3;
}
