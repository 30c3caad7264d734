import type { BookInfo } from '@core/bible/books';
import { USFM_CODES } from '../../formats/usfm';
import type { Folder } from '../../step';
import { isPronoun, suffixOf } from '../hebrew/affixes';
import { Tally } from '../tally';
import type { NumberedWord } from './originals';
import {
  type BsbLink,
  type BsbVerse,
  isEnglishWord,
  isSameWord,
  splitVerse,
  verseKey,
} from './verses';

/**
 * A phrase and the Strong's number that it renders: null for a word without one, such as "to him",
 * and `NOTHING` where it is known to render none.
 */
export type Phrase = [text: string, strongs: string | null];

export const NOTHING = '';

/** They stand for words that the translation joins to others or leaves out. */
const PLACEHOLDER = /^(-|\. \. \.|vvv)$/;

/** Another number is taken for the same word when both are left over in at least so many verses. */
const OFTEN = 3;

const OBJECT_MARKER = 'H853';

export function readPhrases(source: Folder, book: BookInfo): Map<string, Phrase[]> {
  type Line = { c: number; v: number; w: Phrase[] };
  const lines = source
    .text(`base/display/${USFM_CODES[book.id - 1]}.jsonl`)
    .trim()
    .split('\n');
  return new Map(
    lines.map((line) => {
      const { c, v, w }: Line = JSON.parse(line);
      return [verseKey(c, v), w];
    }),
  );
}

/** Words supplied in English stand in brackets, and in braces those that belong to another phrase. */
const ADDED = /(\[[^\]]*\]|\{[^}]*\})/;

export function withoutAdded(text: string): string {
  return text.split(ADDED).filter(isOwn).join('').trim();
}

/** Of the pieces that `ADDED` splits a phrase into. */
function isOwn(piece: string): boolean {
  return !ADDED.test(piece);
}

/** A verse in phrases, with the words of the original and what the alignment says of them. */
export interface PhraseVerse {
  chapter: number;
  verse: number;
  tokens: string[];
  /** The places of each phrase's own words among the tokens. */
  places: Map<Phrase, number[]>;
  words: NumberedWord[];
  aligned: BsbLink[];
}

export function layOut(phrases: Phrase[]): Pick<PhraseVerse, 'tokens' | 'places'> {
  const tokens: string[] = [];
  const places = new Map<Phrase, number[]>();
  for (const phrase of phrases) {
    const english: number[] = [];
    places.set(phrase, english);
    if (PLACEHOLDER.test(phrase[0].trim())) continue;
    for (const piece of phrase[0].split(ADDED)) {
      for (const token of splitVerse(piece.replace(/[[\]{}]/g, ''))) {
        if (isOwn(piece) && isEnglishWord(token)) english.push(tokens.length);
        tokens.push(token);
      }
    }
  }
  return { tokens, places };
}

/**
 * Pairs the phrases of each verse with its words: by number, and of equal numbers with the one that
 * the alignment names, else in their order.
 */
export function linkPhrases(verses: PhraseVerse[]): BsbVerse[] {
  const paired = verses.map((verse) => {
    const phrases = [...verse.places.keys()].filter(
      ([text, strongs]) => strongs !== NOTHING && (strongs || isEnglishWord(text.trim())),
    );
    const partners = new Map<Phrase, NumberedWord>();
    const free = new Set(verse.words);
    const pair = (phrase: Phrase, suits: (word: NumberedWord) => boolean) => {
      const word = !partners.has(phrase) && [...free].find(suits);
      if (!word) return;
      partners.set(phrase, word);
      free.delete(word);
    };
    const isAligned = (phrase: Phrase, word: NumberedWord) =>
      verse.aligned.some(
        ({ english, originals }) =>
          originals.some((original) => isSameWord(original, word)) &&
          english.some((place) => verse.places.get(phrase)?.includes(place)),
      );
    for (const phrase of phrases)
      pair(phrase, (word) => suits(phrase, word) && isAligned(phrase, word));
    for (const phrase of phrases) pair(phrase, (word) => suits(phrase, word));
    return { ...verse, phrases, partners, free, pair };
  });

  const otherNumbers = new Tally();
  for (const { phrases, partners, free } of paired) {
    for (const phrase of phrases) {
      if (phrase[1] && !partners.has(phrase))
        for (const { strongs } of free) if (strongs) otherNumbers.add(phrase[1], strongs);
    }
  }
  const other = new Map(
    otherNumbers.keys().map((number) => [number, otherNumbers.ranked(number)[0]] as const),
  );
  return paired.map(({ chapter, verse, tokens, places, phrases, partners, pair }) => {
    for (const phrase of phrases) {
      const [usual, count = 0] = other.get(phrase[1] ?? '') ?? [];
      if (count >= OFTEN) pair(phrase, ({ strongs }) => strongs === usual);
    }
    const links = [...partners].map(([phrase, word]) => ({
      english: places.get(phrase) ?? [],
      originals: [word],
    }));
    return { chapter, verse, tokens, links: links.filter(({ english }) => english.length > 0) };
  });
}

/**
 * They have the same number. But "to him" has none in either text, and "him" that of the object
 * marker: there the pronoun decides.
 */
function suits([text, strongs]: Phrase, { strongs: number, code }: NumberedWord): boolean {
  const isMarker = number === OBJECT_MARKER;
  const [, suffix] = /\/(S\w+)$/.exec(code) ?? [];
  const tokens = splitVerse(text);
  if (suffix && (isMarker || !number)) {
    const { renderings } = suffixOf(suffix, false);
    return (!strongs || strongs === OBJECT_MARKER) && tokens.some((one) => renderings.test(one));
  }
  return number === (strongs ?? '') && !(isMarker && tokens.some(isPronoun));
}
