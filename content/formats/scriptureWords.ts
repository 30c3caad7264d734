import { BOOK_CODES } from '@core/bible/books';
import { isOnlyScripture, PLACE, phrasesOf, wordsOf } from '@core/bible/scriptureWords';
import type { ChapterMap } from '@core/bible/text';
import { plainVerseText } from '@core/bible/verseMarkup';
import { oldSpelling } from '@core/search/oldSpelling';
import type { Folder } from '../step';

/** Tells whether words are nothing but Scripture. */
export type IsScripture = (words: string, isAmongVerses?: boolean) => boolean;

export function createScriptureTest(verses: readonly string[]): IsScripture {
  const spellings = new Map<string, string>();
  function spell(word: string): string {
    const spelling = spellings.get(word) ?? oldSpelling(word);
    spellings.set(word, spelling);
    return spelling;
  }
  const printed = new Set(phrasesOf(wordsOf(verses.join(' ')).map(spell)));
  const isInBible = (phrase: string) => printed.has(phrase.split(' ').map(spell).join(' '));
  return (words, isAmongVerses) => isOnlyScripture(words, isInBible, isAmongVerses);
}

const BEGINS_WITH_PLACE = new RegExp(`^${PLACE}`);

/** Whether words are only read out of the Bible: behind a place, also in a wording of the reader's own. */
export function createReadOutTest(verses: readonly string[]): (words: string) => boolean {
  const isScripture = createScriptureTest(verses);
  return (words) => isScripture(words, BEGINS_WITH_PLACE.test(words));
}

/** From the output of `bibles`. */
export function versesIn(bibles: Folder, version = 'KJV'): string[] {
  return BOOK_CODES.flatMap((code) => {
    const chapters: ChapterMap = JSON.parse(bibles.text(`/data/bibles/${version}/${code}.json`));
    return Object.values(chapters).flatMap(({ verses }) =>
      verses.map(({ text }) => plainVerseText(text)),
    );
  });
}
