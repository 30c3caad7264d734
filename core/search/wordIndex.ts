import type { Steps } from '../steps';
import { stemWord } from './stemWord';
import { tokensOfWord, writtenWords } from './words';

/**
 * The words of one version. Verses and words are numbers, and what is known of them stands in typed
 * arrays, which take a tenth of the memory of sets of keys.
 */
export interface WordIndex {
  /** By word as it is written: "lord's" too. */
  writtenIds: ReadonlyMap<string, number>;
  /** The written words of all verses, one verse after the other. */
  text: Uint16Array;
  /** The words of verse v stand in `text` from `textStarts[v]` to `textStarts[v + 1]`. */
  textStarts: Uint32Array;
  tokenIds: ReadonlyMap<string, number>;
  /** The verses of token t stand from `verseStarts[t]` to `verseStarts[t + 1]`, each once. */
  verses: Uint16Array;
  verseStarts: Uint32Array;
  /** From a stem to the tokens that are other forms of it. */
  formsOf: ReadonlyMap<string, string[]>;
  /** How many tokens the text has. */
  length: number;
}

/** The text of one verse, by its number. */
export type NumberedText = [verse: number, text: string];

/** A step takes well under a millisecond. */
const ITEMS_IN_A_STEP = 50;
/** In words. Versions are much alike in length, so the array for the text seldom has to grow. */
const USUAL_VERSE_LENGTH = 26;

/** The texts come in the order of their verses. */
export function* indexWords(total: number, texts: Iterable<NumberedText>): Steps<WordIndex> {
  const writtenIds = new Map<string, number>();
  const textStarts = new Uint32Array(total + 1);
  let text = new Uint16Array(total * USUAL_VERSE_LENGTH);
  let end = 0;
  let next = 0;
  for (const [verse, verseText] of texts) {
    while (next <= verse) textStarts[next++] = end;
    for (const word of writtenWords(verseText)) {
      const known = writtenIds.get(word);
      const id = known ?? writtenIds.size;
      if (known === undefined) writtenIds.set(word, id);
      if (end === text.length) text = grown(text);
      text[end++] = id;
    }
    if (verse % ITEMS_IN_A_STEP === 0) yield;
  }
  textStarts.fill(end, next);
  text = text.subarray(0, end);
  yield;

  const tokenIds = new Map<string, number>();
  const tokensOf: number[][] = [];
  for (const word of writtenIds.keys()) {
    const ids = tokensOfWord(word).map((token) => {
      const id = tokenIds.get(token) ?? tokenIds.size;
      tokenIds.set(token, id);
      return id;
    });
    if (tokensOf.push(ids) % ITEMS_IN_A_STEP === 0) yield;
  }
  const lists = yield* listVerses({ text, textStarts, tokensOf, tokenCount: tokenIds.size });
  const formsOf = yield* groupByStem(tokenIds.keys());
  return { writtenIds, text, textStarts, tokenIds, formsOf, ...lists };
}

interface TokenizedText {
  text: Uint16Array;
  textStarts: Uint32Array;
  /** By written word. */
  tokensOf: number[][];
  tokenCount: number;
}

/** Counts first, so that each list can be written at its place. */
function* listVerses({ text, textStarts, tokensOf, tokenCount }: TokenizedText) {
  const verseStarts = new Uint32Array(tokenCount + 1);
  const lastVerse = new Int32Array(tokenCount);
  let length = 0;

  function* visit(see: (token: number, verse: number) => void): Steps<void> {
    lastVerse.fill(-1);
    for (let verse = 0; verse + 1 < textStarts.length; verse++) {
      const end = textStarts[verse + 1] ?? 0;
      for (let at = textStarts[verse] ?? 0; at < end; at++)
        for (const token of tokensOf[text[at] ?? 0] ?? []) {
          length += 1;
          if (lastVerse[token] === verse) continue;
          lastVerse[token] = verse;
          see(token, verse);
        }
      if (verse % ITEMS_IN_A_STEP === 0) yield;
    }
  }

  yield* visit((token) => {
    verseStarts[token + 1] = (verseStarts[token + 1] ?? 0) + 1;
  });
  for (let token = 0; token < tokenCount; token++)
    verseStarts[token + 1] = (verseStarts[token + 1] ?? 0) + (verseStarts[token] ?? 0);

  const verses = new Uint16Array(verseStarts[tokenCount] ?? 0);
  const next = verseStarts.slice();
  yield* visit((token, verse) => {
    const at = next[token] ?? 0;
    verses[at] = verse;
    next[token] = at + 1;
  });
  return { verses, verseStarts, length: length / 2 };
}

function* groupByStem(tokens: Iterable<string>): Steps<Map<string, string[]>> {
  const formsOf = new Map<string, string[]>();
  let count = 0;
  for (const token of tokens) {
    const stem = stemWord(token);
    if (stem !== token) formsOf.set(stem, [...(formsOf.get(stem) ?? []), token]);
    if (++count % ITEMS_IN_A_STEP === 0) yield;
  }
  return formsOf;
}

function grown(array: Uint16Array<ArrayBuffer>): Uint16Array<ArrayBuffer> {
  const larger = new Uint16Array(array.length * 2);
  larger.set(array);
  return larger;
}

const NONE = new Uint16Array();

/** The verses that have the token, in order. */
export function versesWith(index: WordIndex, token: string): Uint16Array {
  const id = index.tokenIds.get(token);
  if (id === undefined) return NONE;
  return index.verses.subarray(index.verseStarts[id], index.verseStarts[id + 1]);
}

/** The verses that have another form of this stem, in order. */
export function versesWithFormOf(index: WordIndex, stem: string): Uint16Array {
  const lists = (index.formsOf.get(stem) ?? []).map((token) => versesWith(index, token));
  if (lists.length <= 1) return lists[0] ?? NONE;
  return Uint16Array.from(new Set(lists.flatMap((list) => [...list]))).sort();
}
