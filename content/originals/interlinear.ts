/*
 * Turns a Bible held as nested arrays into named chapter files with numbered verses, and sums up
 * what its words lack. Chapters and verses are numbered by their place, from 1.
 */
import type { InterlinearVerse } from '@contract/interlinear';
import type { BookInfo } from '@core/bible/books';
import { allVerses, type Bible } from '../formats/bible';

/** Each chapter under the name of its file: "1cor_13.json". */
export function chapterFiles<Verse>(
  bible: Bible<Verse>,
  codeOf: (book: BookInfo) => string,
): [name: string, verses: Verse[]][] {
  return [...bible].flatMap(([book, chapters]) =>
    chapters.map((verses, index): [string, Verse[]] => [
      `${codeOf(book)}_${index + 1}.json`,
      verses,
    ]),
  );
}

/**
 * `flatMap` passes over a hole in the array, while the verses after it keep their numbers.
 */
export function numbered<Word>(verses: Word[][]): InterlinearVerse<Word>[] {
  return verses.flatMap((words, index) => ({ v: index + 1, words }));
}

/**
 * An empty field counts as lacking: 1 word of 8 gives "12.50 %".
 */
export function coverage(bible: Bible<{ s: string; g: string }[]>): string {
  const words = allVerses(bible).flat();
  const without = (field: 's' | 'g') =>
    `${((100 * words.filter((word) => !word[field]).length) / words.length).toFixed(2)} %`;
  const chapters = [...bible.values()].flat().length;
  return `${chapters} chapters, ${words.length} words, ${without('s')} without a Strong's number, ${without('g')} without a gloss`;
}
