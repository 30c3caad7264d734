import { runGeneratorSync, type Steps } from '../steps';

/** Many short texts without line breaks, as bytes: none of the page's heap. */
export interface TextList {
  readonly size: number;
  textAt(number: number): string;
  all(): string[];
}

/** The numbers of many words. A Map has the same methods. */
export interface WordNumbers {
  readonly size: number;
  get(word: string): number | undefined;
  keys(): Iterable<string>;
}

export interface WordTable extends WordNumbers {
  wordAt(number: number): string;
}

const SEPARATOR = '\n';
const LINE_BREAK = 10;
const WORDS_IN_A_STEP = 2000;
const encoder = new TextEncoder();
const decoder = new TextDecoder('utf-8', { ignoreBOM: true });

export function createTextList(texts: readonly string[]): TextList {
  const size = texts.length;
  const bytes = encoder.encode(texts.join(SEPARATOR));
  const starts = new Uint32Array(size + 1);
  let text = 0;
  for (let at = 0; at < bytes.length; at++) if (bytes[at] === LINE_BREAK) starts[++text] = at + 1;
  starts[size] = bytes.length + 1;
  return {
    size,
    textAt: (at) => decoder.decode(bytes.subarray(starts[at], (starts[at + 1] ?? 0) - 1)),
    all: () => (size > 0 ? decoder.decode(bytes).split(SEPARATOR) : []),
  };
}

/**
 * Numbers the words by their places, from 0. As a Map, a few vocabularies take more of the page's
 * heap than all else that it holds; here they stand in arrays, a hash table among them.
 */
export function* buildWordTable(words: readonly string[]): Steps<WordTable> {
  const { size, textAt, all } = createTextList(words);
  yield;
  /** Each holds a word's number and 1; 0 ends a search. */
  const slots = new Uint32Array(2 ** Math.ceil(Math.log2(1.5 * size + 1)));
  const mask = slots.length - 1;
  for (let number = 0; number < size; number++) {
    let slot = hashOf(words[number] ?? '') & mask;
    while (slots[slot] !== 0) slot = (slot + 1) & mask;
    slots[slot] = number + 1;
    if (number % WORDS_IN_A_STEP === 0) yield;
  }
  return {
    size,
    wordAt: textAt,
    keys: all,
    get(word) {
      for (let slot = hashOf(word) & mask; slots[slot]; slot = (slot + 1) & mask) {
        const number = (slots[slot] ?? 0) - 1;
        if (textAt(number) === word) return number;
      }
      return undefined;
    },
  };
}

export function createWordTable(words: readonly string[]): WordTable {
  return runGeneratorSync(buildWordTable(words));
}

function hashOf(word: string): number {
  let hash = 0x811c9dc5;
  for (let at = 0; at < word.length; at++) hash = Math.imul(hash ^ word.charCodeAt(at), 0x01000193);
  // The low bits choose the slot: let the high ones count too.
  return hash ^ (hash >>> 15);
}
