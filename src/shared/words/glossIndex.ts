interface Glossed {
  g?: string;
}

/** Gives the keys of the words that an English word may stand for. */
export type FindByGloss = (english: string) => string[];

/**
 * A gloss of several meanings answers to each, and to the last word of each: "he sent, dispatched"
 * to "sent".
 */
export function indexGreekGlosses(words: ReadonlyMap<string, Glossed>): FindByGloss {
  const keys = new Map<string, Set<string>>();
  for (const [key, { g }] of words)
    for (const meaning of piecesOf(g ?? '', /[,;/]+/))
      for (const english of [meaning, meaning.split(/\s+/).at(-1) ?? '']) add(keys, english, key);

  return (english) => {
    const word = english.toLowerCase().replace(/[^a-z']/g, '');
    return word.length < 3 ? [] : [...(keys.get(word) ?? [])];
  };
}

/** Hebrew glosses are phrases: "in the beginning" answers to "beginning", and to "begin". */
export function indexHebrewGlosses(words: ReadonlyMap<string, Glossed>): FindByGloss {
  const keys = new Map<string, Set<string>>();
  for (const [key, { g }] of words)
    for (const piece of piecesOf(g ?? '', /[\s,;:.()/-]+/)) add(keys, piece, key);

  return (english) => {
    const word = english.toLowerCase();
    if (!word) return [];
    const isLike = (piece: string) => piece.startsWith(word) || word.startsWith(piece);
    return [...keys].flatMap(([piece, found]) => (isLike(piece) ? [...found] : []));
  };
}

/** Each word of a gloss answers for itself: "the Word" to "word". */
export function indexPlainGlosses(words: ReadonlyMap<string, Glossed>): FindByGloss {
  const keys = new Map<string, Set<string>>();
  for (const [key, { g }] of words)
    for (const piece of piecesOf(g ?? '', /\s+/)) add(keys, lettersOf(piece), key);
  return (english) => [...(keys.get(lettersOf(english.toLowerCase())) ?? [])];
}

const lettersOf = (word: string) => word.replace(/[^a-z]/g, '');

function piecesOf(gloss: string, separators: RegExp): string[] {
  return gloss
    .toLowerCase()
    .split(separators)
    .map((piece) => piece.trim())
    .filter(Boolean);
}

function add(keys: Map<string, Set<string>>, english: string, key: string): void {
  const found = keys.get(english);
  if (found) found.add(key);
  else keys.set(english, new Set([key]));
}
