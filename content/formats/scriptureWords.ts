/*
 * Builds tests that tell whether words come from given verses, and reads such verses from the
 * Bibles' files. Both kinds of test rest on `createPhraseTest`, which lists the phrases of the
 * verses once and then answers from that list. The verses and the phrase asked about pass through
 * the same respelling, so they can meet.
 */
import { BOOK_CODES } from '@core/bible/books';
import { isOnlyScripture, isReadOut, phrasesOf, wordsOf } from '@core/bible/scriptureWords';
import type { ChapterMap } from '@core/bible/text';
import { plainVerseText } from '@core/bible/verseMarkup';
import { oldSpelling } from '@core/search/oldSpelling';
import type { Folder } from '../step';

/** Tells whether words are nothing but Scripture. */
export type IsScripture = (words: string, isAmongVerses?: boolean) => boolean;

/** Tells whether a phrase is in the verses, in any spelling. */
function createPhraseTest(verses: readonly string[]): (phrase: string) => boolean {
  // The same words recur throughout the verses, so each spelling is worked out once and kept.
  const spellings = new Map<string, string>();
  function spell(word: string): string {
    const spelling = spellings.get(word) ?? oldSpelling(word);
    spellings.set(word, spelling);
    return spelling;
  }
  // The verses are joined before they are cut into phrases, so `phrasesOf` does not see where one
  // ends.
  const printed = new Set(phrasesOf(wordsOf(verses.join(' ')).map(spell)));
  // The words of the phrase must be divided by single spaces, since a double space would give an
  // empty word and no match.
  return (phrase) => printed.has(phrase.split(' ').map(spell).join(' '));
}

/**
 * The list of phrases is made here, not at each question, so one test should be kept for many
 * calls.
 */
export function createScriptureTest(verses: readonly string[]): IsScripture {
  const isInBible = createPhraseTest(verses);
  return (words, isAmongVerses) => isOnlyScripture(words, isInBible, isAmongVerses);
}

/** Later books read the Revised Version, which the American Standard hardly differs from. */
export const scriptureTestOf = (bibles: Folder): IsScripture =>
  createScriptureTest(['KJV', 'ASV'].flatMap((version) => versesIn(bibles, version)));

export function createReadOutTest(verses: readonly string[]): (words: string) => boolean {
  const isInBible = createPhraseTest(verses);
  return (words) => isReadOut(words, isInBible);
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
