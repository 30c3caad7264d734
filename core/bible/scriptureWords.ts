import { plainWords } from '../text/plainWords';
import { BOOK_NAME_FORMS } from './references/bookNames';

/** Fewer words that follow each other are in the Bible by chance. */
const TOGETHER = 4;
const FEWEST_WORDS = 6;
/** Fewer are often a man's own, made of what the Bible says, too: "Therefore it is not the word of God." */
const MAY_DIFFER_FROM = 12;
/**
 * Old Bibles word a verse in other ways, and who quotes from memory changes a word here and there.
 * Between other verses, what is even less alike is one, too.
 */
const LEAST_READ = { alone: 0.85, amongVerses: 0.5 };
/** "John 17:20", "Matthew vi., 10" */
export const PLACE = `(?:${BOOK_NAME_FORMS})\\.?,? [ivxlcIVXLC\\d]+[.,:][\\d., :&–-]*`;
/** The place of a verse, and what a speaker puts into the words that he reads: "these [the disciples]". */
const NOT_READ = new RegExp(`${PLACE}|\\bVer(?:se)?s?\\b\\.? \\d+|\\[[^\\]]*\\]`, 'g');

/** Whether words are nothing but Scripture, with quotation marks or without. */
export function isOnlyScripture(
  words: string,
  isInBible: (phrase: string) => boolean,
  isAmongVerses = false,
): boolean {
  const said = wordsOf(words.replace(NOT_READ, ' '));
  const leastRead = isAmongVerses ? LEAST_READ.amongVerses : LEAST_READ.alone;
  let mayDiffer = (1 - leastRead) * said.length;
  const isExact = !isAmongVerses && said.length < MAY_DIFFER_FROM;
  let readTo = 0;
  for (const [at, phrase] of phrasesOf(said).entries()) {
    if (isInBible(phrase)) readTo = at + TOGETHER;
    else if (isExact || (at >= readTo && --mayDiffer < 0)) return false;
  }
  const unread = said.length - Math.max(readTo, said.length - TOGETHER + 1);
  return said.length >= FEWEST_WORDS && unread <= mayDiffer;
}

const BEGINS_WITH_PLACE = new RegExp(`^${PLACE}`);

/** Whether words are only read out of the Bible: behind a place, also in a wording of the reader's own. */
export function isReadOut(words: string, isInBible: (phrase: string) => boolean): boolean {
  return isOnlyScripture(words, isInBible, BEGINS_WITH_PLACE.test(words));
}

export const wordsOf = (text: string): string[] => plainWords(text).match(/\p{L}+/gu) ?? [];

/** Those that `isOnlyScripture` looks for: each few words that follow each other. */
export function phrasesOf(words: readonly string[]): string[] {
  return words.slice(TOGETHER - 1).map((_, at) => words.slice(at, at + TOGETHER).join(' '));
}
