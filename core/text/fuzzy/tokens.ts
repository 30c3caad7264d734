export interface FuzzyToken {
  raw: string;
  stem: string;
  /** The word is spelled as it stands in what is searched: no other is taken for it. */
  isSpelledRight?: boolean;
}

export const FUZZY_STOP_WORDS: ReadonlySet<string> = new Set(
  `a an the of in on and or to for is are was were be been being by with at from as that this these
  those it its his her their our your my we you they he she him them not no but if then than so such
  shall will would can may unto upon into out up down about over under again further once here there
  when where why how all any both each few more most other some only own same too very s t`.split(
    /\s+/,
  ),
);

/**
 * Taken off one after the other, each only from a word longer than its number: "christ" and
 * "witness" would leave the beginnings of other words.
 */
const ENDINGS: [ending: RegExp, longerThan: number][] = [
  [/(?<!s)s$/, 3],
  [/(?<=.{3})(?:ing|edly|ed)$/, 4],
  [/ly$/, 4],
  [/(?:ness|ment)$/, 7],
  [/is[mt]$/, 6],
  [/(?<=[ts])ion$/, 6],
];

/** Lower-case Latin, Greek and Hebrew words and numbers, one blank between them. */
export function normalize(text: string | null | undefined): string {
  return (text ?? '')
    .toLowerCase()
    .replace(/['‘’]s\b/g, ' ')
    .replace(/[^a-z0-9\u0370-\u03ff\u0590-\u05ff]+/g, ' ')
    .trim();
}

export function stem(word: string): string {
  if (word.length <= 3) return word;
  if (word.length > 4 && word.endsWith('ies')) return `${word.slice(0, -3)}y`;
  if (/(?:ch|sh|x|s)es$/.test(word)) return word.slice(0, -2);
  return ENDINGS.reduce((rest, [ending, longerThan]) => {
    return rest.length > longerThan ? rest.replace(ending, '') : rest;
  }, word);
}

export function tokenize(text: string | null | undefined, keepStopWords = false): FuzzyToken[] {
  return normalize(text)
    .split(' ')
    .filter((word) => word.length >= 2 && (keepStopWords || !FUZZY_STOP_WORDS.has(word)))
    .map((raw) => ({ raw, stem: stem(raw) }));
}
