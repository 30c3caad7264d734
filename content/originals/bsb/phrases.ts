import type { BookInfo } from '@core/bible/books';
import { USFM_CODES } from '../../formats/usfm';
import type { Folder } from '../../step';
import type { NumberedWord } from './originals';
import { type BsbLink, isEnglishWord, splitVerse, verseKey } from './verses';

/**
 * A phrase and the Strong's number that it renders: null for a word without one, such as "to him",
 * and `NOTHING` where it is known to render none.
 */
export type Phrase = [text: string, strongs: string | null];

export const NOTHING = '';

/** For a word that the translation leaves out. */
const UNTRANSLATED = '-';
/** For words that the next phrase renders as well, and those that the one before it does. */
export const IN_NEXT = 'vvv';
export const IN_LAST = '. . .';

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
  /** The places of each phrase's own words among the tokens, or of supplied ones if it has no others. */
  places: Map<Phrase, number[]>;
  /** The phrases with nothing but supplied words. */
  supplied: ReadonlySet<Phrase>;
  words: NumberedWord[];
  aligned: BsbLink[];
}

export function layOut(phrases: Phrase[]): Pick<PhraseVerse, 'tokens' | 'places' | 'supplied'> {
  const tokens: string[] = [];
  const allSupplied = new Set<Phrase>();
  const places = new Map<Phrase, number[]>();
  for (const phrase of phrases) {
    const [own, supplied]: [number[], number[]] = [[], []];
    const text = phrase[0].replace(IN_NEXT, '').replace(IN_LAST, '');
    for (const piece of text.trim() === UNTRANSLATED ? [] : text.split(ADDED)) {
      const kind = isOwn(piece) ? own : piece.startsWith('[') ? supplied : [];
      for (const token of splitVerse(piece.replace(/[[\]{}]/g, ''))) {
        if (isEnglishWord(token)) kind.push(tokens.length);
        tokens.push(token);
      }
    }
    if (own.length === 0) allSupplied.add(phrase);
    places.set(phrase, own.length > 0 ? own : supplied);
  }
  return { tokens, places, supplied: allSupplied };
}
