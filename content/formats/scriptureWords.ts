import { BOOK_CODES } from '@core/bible/books';
import { BOOK_NAME_FORMS } from '@core/bible/references/bookNames';
import type { ChapterMap } from '@core/bible/text';
import { plainVerseText } from '@core/bible/verseMarkup';
import { plainWords } from '@core/text/plainWords';
import type { Folder } from '../step';

/** Old Bibles word a verse in other ways. Of what a man says himself, more than its reference is his own. */
const LEAST_READ = 0.85;
/** Fewer words than these are anybody's. */
const FEWEST_WORDS = 8;
/** "John 17:20", "Matthew vi., 10" */
export const PLACE = `(?:${BOOK_NAME_FORMS})\\.?,? [ivxlcIVXLC\\d]+[.,:][\\d., :&–-]*`;
/** The place of a verse, and what a speaker puts into the words that he reads: "these [the disciples]". */
const NOT_READ = new RegExp(`${PLACE}|\\[[^\\]]*\\]`, 'g');

/** Tells whether words are nothing but Scripture, with quotation marks or without. */
export type IsScripture = (words: string) => boolean;

export function createScriptureTest(verses: readonly string[]): IsScripture {
  const printed = new Set(threesOf(verses.join(' ')));
  return (words) => {
    const said = threesOf(words.replace(NOT_READ, ' '));
    const known = said.filter((three) => printed.has(three));
    return said.length > FEWEST_WORDS - 3 && known.length > LEAST_READ * said.length;
  };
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

/** Each three words that follow each other. */
function threesOf(text: string): string[] {
  const words = plainWords(text).match(/\p{L}+/gu) ?? [];
  return words.slice(2).map((word, at) => `${words[at]} ${words[at + 1]} ${word}`);
}
