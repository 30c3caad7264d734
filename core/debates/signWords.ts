import type { DebateContentItem } from '@contract/debates';
import type { Printed } from '@contract/printed';
import { wordsBy } from './speakers';

/** How words are signed that are not the speaker's own. */
export type SignWords = (
  speaker: string,
  item: DebateContentItem,
  words: Printed,
  author?: string,
) => string | undefined;

/** Whoever only reads Scripture out is not the man who said it, with quotation marks or without. */
export function createSignWords(isReadOut: (words: string) => boolean): SignWords {
  return (speaker, item, words, author) =>
    wordsBy(speaker, item, words, author) ??
    (isReadOut(words) ? `quoted by ${speaker}` : undefined);
}
