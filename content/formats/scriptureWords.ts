import { BOOK_CODES } from '@core/bible/books';
import { isOnlyScripture, threesOf } from '@core/bible/scriptureWords';
import type { ChapterMap } from '@core/bible/text';
import { plainVerseText } from '@core/bible/verseMarkup';
import type { Folder } from '../step';

/** Tells whether words are nothing but Scripture. */
export type IsScripture = (words: string, isAmongVerses?: boolean) => boolean;

export function createScriptureTest(verses: readonly string[]): IsScripture {
  const printed = new Set(threesOf(verses.join(' ')));
  return (words, isAmongVerses) =>
    isOnlyScripture(words, (three) => printed.has(three), isAmongVerses);
}

/** Of the King James Version, from the output of `bibles`. */
export function versesIn(bibles: Folder): string[] {
  return BOOK_CODES.flatMap((code) => {
    const chapters: ChapterMap = JSON.parse(bibles.text(`/data/bibles/KJV/${code}.json`));
    return Object.values(chapters).flatMap(({ verses }) =>
      verses.map(({ text }) => plainVerseText(text)),
    );
  });
}
