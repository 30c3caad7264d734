import type { Steps } from '../steps';
import { buildWordTable, type WordNumbers } from '../text/wordTable';
import { type Lists, listOf, makeLists } from './lists';
import { wordFamily } from './wordFamily';
import { tokensOfWord, writtenWords } from './words';

/**
 * The words of one version. Verses and words are numbers, and what is known of them stands in typed
 * arrays, which take a tenth of the memory of sets of keys.
 */
export interface WordIndex {
  /**
   * First the words as they are written, "lord's" among them; then the tokens that a search knows and
   * that never stand alone; then the families that are no words.
   */
  words: WordNumbers;
  /** The written words of all verses, one verse after the other. */
  text: Uint16Array;
  /** The words of verse v stand in `text` from `textStarts[v]` to `textStarts[v + 1]`. */
  textStarts: Uint32Array;
  /** By token, the verses that have it, each once. */
  verses: Lists;
  /** By family, the tokens that belong to it. */
  forms: Lists;
  /** By written word, its family. */
  families: Uint16Array;
  /** How many tokens the text has. */
  length: number;
}

/** The text of one verse, by its number. */
type NumberedText = readonly [verse: number, text: string];

/** A step takes well under a millisecond. */
const ITEMS_IN_A_STEP = 50;
/** In words. Versions are much alike in length, so the array for the text seldom has to grow. */
const USUAL_VERSE_LENGTH = 26;

/** The texts come in the order of their verses. */
export function* indexWords(total: number, texts: Iterable<NumberedText>): Steps<WordIndex> {
  const indexer = createWordIndexer(total);
  for (const [verse, text] of texts) {
    indexer.add(verse, text);
    if (verse % ITEMS_IN_A_STEP === 0) yield;
  }
  return yield* indexer.finish();
}

/** For texts that come little by little, each verse after those before it. */
function createWordIndexer(total: number) {
  const numbers = new Map<string, number>();
  const textStarts = new Uint32Array(total + 1);
  let text = new Uint16Array(total * USUAL_VERSE_LENGTH);
  let end = 0;
  let next = 0;
  return {
    add(verse: number, verseText: string): void {
      while (next <= verse) textStarts[next++] = end;
      for (const word of writtenWords(verseText)) {
        const known = numbers.get(word);
        const id = known ?? numbers.size;
        if (known === undefined) numbers.set(word, id);
        if (end === text.length) text = grown(text);
        text[end++] = id;
      }
    },
    finish(): Steps<WordIndex> {
      textStarts.fill(end, next);
      return finishIndex({ numbers, text: text.subarray(0, end), textStarts });
    },
  };
}

function* finishIndex({
  numbers,
  text,
  textStarts,
}: Pick<WordIndex, 'text' | 'textStarts'> & { numbers: Map<string, number> }): Steps<WordIndex> {
  const numberOf = (word: string) => {
    const number = numbers.get(word) ?? numbers.size;
    numbers.set(word, number);
    return number;
  };
  // The loop also comes to the words that it adds: a token is its own.
  const tokensOf: number[][] = [];
  for (const word of numbers.keys())
    if (tokensOf.push(tokensOfWord(word).map(numberOf)) % ITEMS_IN_A_STEP === 0) yield;

  const written = [...numbers.keys()];
  const families = new Uint16Array(written.length);
  for (const [number, word] of written.entries()) {
    families[number] = numberOf(wordFamily(word));
    if (number % ITEMS_IN_A_STEP === 0) yield;
  }
  const words = yield* buildWordTable([...numbers.keys()]);

  const forms = yield* makeLists(words.size, function* (add) {
    for (const [word, family] of families.entries()) {
      if (tokensOf[word]?.[0] === word) add(family, word);
      if (word % ITEMS_IN_A_STEP === 0) yield;
    }
  });
  let length = 0;
  const lastVerse = new Int32Array(words.size);
  const verses = yield* makeLists(words.size, function* (add) {
    length = 0;
    lastVerse.fill(-1);
    for (let verse = 0; verse + 1 < textStarts.length; verse++) {
      for (let at = textStarts[verse] ?? 0; at < (textStarts[verse + 1] ?? 0); at++)
        for (const token of tokensOf[text[at] ?? 0] ?? []) {
          length += 1;
          if (lastVerse[token] !== verse) add(token, verse);
          lastVerse[token] = verse;
        }
      if (verse % ITEMS_IN_A_STEP === 0) yield;
    }
  });
  return { words, text, textStarts, verses, forms, families, length };
}

function grown(array: Uint16Array<ArrayBuffer>): Uint16Array<ArrayBuffer> {
  const larger = new Uint16Array(array.length * 2);
  larger.set(array);
  return larger;
}

/** The words as the text has them, without the families. */
export function writtenIn({ words, families }: WordIndex): string[] {
  return [...words.keys()].slice(0, families.length).filter((word) => !/['’]/.test(word));
}

/** The verses that have the token, in order. */
export function versesWith({ words, verses }: WordIndex, token: string): Uint16Array {
  return listOf(verses, words.get(token));
}

/** The verses that have a word of this family, in order. */
export function versesWithFamily(index: WordIndex, family: string): Uint16Array {
  const { words, verses, forms, textStarts } = index;
  const tokens = listOf(forms, words.get(family));
  if (tokens.length <= 1) return listOf(verses, tokens[0]);
  const has = new Uint8Array(textStarts.length - 1);
  let count = 0;
  for (const token of tokens)
    for (const verse of listOf(verses, token)) {
      count += has[verse] ? 0 : 1;
      has[verse] = 1;
    }
  const found = new Uint16Array(count);
  let next = 0;
  for (let verse = 0; next < count; verse++) if (has[verse]) found[next++] = verse;
  return found;
}
