import type { DebateContentItem } from '@contract/debates';
import type { Printed } from '@contract/printed';
import { BOOK_NAME_FORMS } from '@core/bible/references/bookNames';
import { wordsBy } from '@core/debates/speakers';
import { plainWords } from '@core/text/plainWords';

/** How words are signed that are not the speaker's own. */
export type SignWords = (
  speaker: string,
  item: DebateContentItem,
  words: Printed,
  author?: string,
) => string | undefined;

/** Old Bibles word a verse in other ways. Of what he says himself, more than its reference is his own. */
const LEAST_READ = 0.85;
/** Fewer words than these are anybody's. */
const FEWEST_WORDS = 8;
const PLACE = `(?:${BOOK_NAME_FORMS})\\.?,? ?[ivxlcIVXLC\\d]+[.,:][\\d., :&–-]*`;
/** "John 17:20", and what a speaker puts into the words that he reads: "these [the disciples]". */
const NOT_READ = new RegExp(`${PLACE}|\\[[^\\]]*\\]`, 'g');

/** Whoever only reads Scripture out is not the man who said it, with quotation marks or without. */
export function createSignWords(verses: readonly string[]): SignWords {
  const printed = new Set(threesOf(verses.join(' ')));
  function isRead(words: string): boolean {
    const said = threesOf(words.replace(NOT_READ, ' '));
    const known = said.filter((three) => printed.has(three));
    return said.length > FEWEST_WORDS - 3 && known.length > LEAST_READ * said.length;
  }
  return (speaker, item, words, author) =>
    wordsBy(speaker, item, words, author) ?? (isRead(words) ? `quoted by ${speaker}` : undefined);
}

/** Each three words that follow each other. */
function threesOf(text: string): string[] {
  const words = plainWords(text).match(/\p{L}+/gu) ?? [];
  return words.slice(2).map((word, at) => `${words[at]} ${words[at + 1]} ${word}`);
}
