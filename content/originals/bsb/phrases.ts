import type { BookInfo } from '@core/bible/books';
import { USFM_CODES } from '../../formats/usfm';
import type { Folder } from '../../step';
import { Tally } from '../tally';
import type { NumberedWord } from './originals';
import { type BsbVerse, isEnglishWord, splitVerse, verseKey } from './verses';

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

/** Words supplied in English stand in brackets. */
export function withoutSupplied(text: string): string {
  return text.replace(/\[[^\]]*\]/g, '').trim();
}

/** Pairs the phrases of each verse with its words: by number, and equal numbers in their order. */
export function linkPhrases(
  verses: { chapter: number; verse: number; phrases: Phrase[]; words: NumberedWord[] }[],
): BsbVerse[] {
  const paired = verses.map((verse) => {
    const phrases = verse.phrases.filter(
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
    for (const phrase of phrases) pair(phrase, ({ strongs }) => strongs === (phrase[1] ?? ''));
    return { ...verse, phrases, all: verse.phrases, partners, free, pair };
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
  return paired.map(({ chapter, verse, phrases, all, partners, pair }) => {
    for (const phrase of phrases) {
      const [usual, count = 0] = other.get(phrase[1] ?? '') ?? [];
      if (count >= OFTEN) pair(phrase, ({ strongs }) => strongs === usual);
    }
    return { chapter, verse, ...linkTokens(all, partners) };
  });
}

function linkTokens(phrases: Phrase[], partners: Map<Phrase, NumberedWord>) {
  const tokens: string[] = [];
  const links: BsbVerse['links'] = [];
  for (const phrase of phrases) {
    const english: number[] = [];
    if (!PLACEHOLDER.test(phrase[0].trim())) {
      for (const piece of phrase[0].split(/(\[[^\]]*\])/)) {
        for (const token of splitVerse(piece.replace(/[[\]]/g, ''))) {
          if (!piece.startsWith('[') && isEnglishWord(token)) english.push(tokens.length);
          tokens.push(token);
        }
      }
    }
    const word = partners.get(phrase);
    if (word && english.length > 0) links.push({ english, originals: [word] });
  }
  return { tokens, links };
}
