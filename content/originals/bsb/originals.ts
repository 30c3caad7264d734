import type { HebrewInterlinearWord } from '@contract/interlinear';
import type { BookInfo } from '@core/bible/books';
import { hebrewVersesOf } from '@core/bible/versification';
import type { OriginalWord } from './verses';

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
  const placesOf = (chapter: number, verse: number): Place[] =>
    book.testament === 'NT'
      ? [[chapter, verse]]
      : hebrewVersesOf(book.name, chapter, verse).map((place) => [place.chapter, place.verse]);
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
