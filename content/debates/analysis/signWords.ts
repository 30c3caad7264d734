import type { DebateContentItem } from '@contract/debates';
import type { Printed } from '@contract/printed';
import { PLACE } from '@core/bible/scriptureWords';
import { wordsBy } from '@core/debates/speakers';
import { createScriptureTest } from '../../formats/scriptureWords';

/** How words are signed that are not the speaker's own. */
export type SignWords = (
  speaker: string,
  item: DebateContentItem,
  words: Printed,
  author?: string,
) => string | undefined;

const BEGINS_WITH_PLACE = new RegExp(`^${PLACE}`);

/** Whether words are only read out of the Bible: behind a place, also in a wording of the reader's own. */
export function createReadOutTest(verses: readonly string[]): (words: string) => boolean {
  const isScripture = createScriptureTest(verses);
  return (words) => isScripture(words, BEGINS_WITH_PLACE.test(words));
}

/** Whoever only reads Scripture out is not the man who said it, with quotation marks or without. */
export function createSignWords(isReadOut: (words: string) => boolean): SignWords {
  return (speaker, item, words, author) =>
    wordsBy(speaker, item, words, author) ??
    (isReadOut(words) ? `quoted by ${speaker}` : undefined);
}
