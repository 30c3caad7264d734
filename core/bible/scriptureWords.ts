import { plainWords } from '../text/plainWords';
import { BOOK_NAME_FORMS } from './references/bookNames';

/**
 * Old Bibles word a verse in other ways. Of what a man says himself, more than its reference is his
 * own, and a few words are anybody's. Between other verses, both are more likely to be one.
 */
const ALONE = { leastRead: 0.85, fewestWords: 8 };
const AMONG_VERSES = { leastRead: 0.55, fewestWords: 5 };
/** "John 17:20", "Matthew vi., 10" */
export const PLACE = `(?:${BOOK_NAME_FORMS})\\.?,? [ivxlcIVXLC\\d]+[.,:][\\d., :&–-]*`;
/** The place of a verse, and what a speaker puts into the words that he reads: "these [the disciples]". */
const NOT_READ = new RegExp(`${PLACE}|\\[[^\\]]*\\]`, 'g');

/** Whether words are nothing but Scripture, with quotation marks or without. */
export function isOnlyScripture(
  words: string,
  isInBible: (threeWords: string) => boolean,
  isAmongVerses = false,
): boolean {
  const { leastRead, fewestWords } = isAmongVerses ? AMONG_VERSES : ALONE;
  const said = threesOf(words.replace(NOT_READ, ' '));
  let mayDiffer = (1 - leastRead) * said.length;
  return (
    said.length > fewestWords - 3 && said.every((three) => isInBible(three) || --mayDiffer > 0)
  );
}

/** Each three words that follow each other. */
export function threesOf(text: string): string[] {
  const words = plainWords(text).match(/\p{L}+/gu) ?? [];
  return words.slice(2).map((word, at) => `${words[at]} ${words[at + 1]} ${word}`);
}
