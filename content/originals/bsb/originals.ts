import type { HebrewInterlinearWord } from '@contract/interlinear';
import type { BookInfo } from '@core/bible/books';
import { englishToHebrewRef, hebrewToEnglishRef } from '@core/bible/versification';
import { type OriginalWord, verseKey } from './verses';

/** The Greek or Hebrew words behind each English verse of a book. */
export interface Originals {
  /** The verses of the original, by its own numbers, that make up an English verse. */
  placesOf(chapter: number, verse: number): Place[];
  /** Verse 0 is a psalm's title. */
  wordsOf(chapter: number, verse: number): NumberedWord[];
}

export type Place = [chapter: number, verse: number];

export interface NumberedWord extends OriginalWord {
  strongs: string;
  text: string;
  /** Its parsing. */
  code: string;
}

export type TaggedWord = Pick<HebrewInterlinearWord, 't' | 's' | 'm' | 'k' | 'nq'>;

/** Readers do not show a written form that another reading replaces. */
export function isHidden({ k, nq }: Pick<TaggedWord, 'k' | 'nq'>): boolean {
  return k === true && !nq;
}

/** `chapters` has the words by the chapters and verses of the original. */
export function readOriginals(book: BookInfo, chapters: TaggedWord[][][]): Originals {
  const places = new Map<string, Place[]>();
  for (const [at, verses] of chapters.entries()) {
    for (const index of verses.keys()) {
      const place: Place = [at + 1, index + 1];
      const key = englishKey(book, ...place);
      places.set(key, [...(places.get(key) ?? []), place]);
    }
  }
  const placesOf = (chapter: number, verse: number) => {
    const found = places.get(verseKey(chapter, verse));
    if (found || verse === 0 || isMissing(book, chapter, verse)) return found ?? [];
    // In English two verses may share a Hebrew one.
    const shared = englishToHebrewRef(book.name, chapter, verse);
    const place = book.testament === 'NT' ? { chapter, verse } : shared;
    return [[place.chapter, place.verse] satisfies Place];
  };
  return {
    placesOf,
    wordsOf: (chapter, verse) => {
      const found = placesOf(chapter, verse);
      // The title of some psalms stands in their first verse.
      const isWithin = verse === 0 && found.length === 0;
      return (isWithin ? placesOf(chapter, 1) : found).flatMap(([chapter, verse]) =>
        (chapters[chapter - 1]?.[verse - 1] ?? []).flatMap((word, index) =>
          isHidden(word)
            ? []
            : { chapter, verse, word: index, strongs: word.s, text: word.t, code: word.m },
        ),
      );
    },
  };
}

/** The Hebrew text has no such verse, and gives its number to the next. */
function isMissing({ name }: BookInfo, chapter: number, verse: number): boolean {
  return `${name} ${chapter}:${verse}` === 'Nehemiah 7:68';
}

function englishKey(book: BookInfo, chapter: number, verse: number): string {
  if (book.testament === 'NT') return verseKey(chapter, verse);
  // "And he arose and departed" ends the English chapter; references convert it unchanged.
  if (`${book.name} ${chapter}:${verse}` === '1 Samuel 21:1') return verseKey(20, 42);
  const english = hebrewToEnglishRef(book.name, chapter, verse);
  return verseKey(english.chapter, english.title ? 0 : (english.verse ?? 1));
}
