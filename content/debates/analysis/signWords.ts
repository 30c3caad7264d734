import type { DebateContentItem } from '@contract/debates';
import type { Printed } from '@contract/printed';
import type { DebateRef } from '@core/debates/references';
import { wordsBy } from '@core/debates/speakers';
import { plainWords } from '@core/text/plainWords';

/** How words that cite these verses are signed where they are not the speaker's own. */
export type SignWords = (
  speaker: string,
  item: DebateContentItem,
  words: Printed,
  cited: readonly DebateRef[],
  author?: string,
) => string | undefined;

/** Old Bibles word a verse in other ways. Of what he says himself, more than its reference is his own. */
const LEAST_READ = 0.8;
/** Of the verses around the one that is cited. */
const [BEFORE, AFTER] = [2, 8];

/** Whoever only reads Scripture out is not the man who said it, with quotation marks or without. */
export function createSignWords(
  versesOf: (book: string, chapter: number) => readonly string[],
): SignWords {
  function isRead(words: string, { book, chapter, verse }: DebateRef): boolean {
    const first = Math.max((verse || 1) - 1 - BEFORE, 0);
    const verses = versesOf(book, chapter).slice(first, (verse || 1) + AFTER);
    const printed = new Set(pairsOf(verses.join(' ')));
    const said = pairsOf(words);
    return said.filter((pair) => printed.has(pair)).length > LEAST_READ * said.length;
  }
  return (speaker, item, words, cited, author) =>
    wordsBy(speaker, item, words, author) ??
    (cited.some((ref) => isRead(words, ref)) ? `quoted by ${speaker}` : undefined);
}

/** Each two words that follow each other. */
function pairsOf(text: string): string[] {
  const words = plainWords(text).match(/\p{L}+/gu) ?? [];
  return words.slice(1).map((word, at) => `${words[at]} ${word}`);
}
