import type { Corpus } from './corpus';
import type { KjvPhrase } from './kjvPhrases';

/** Of the verses that have a word; in others a King James tag may be missing by chance. */
const LEAST_TAGGED = 0.5;

/**
 * The words that the tags of the King James Version mostly leave out: לֹא, כֹּל and other small ones. How
 * often it renders them so can't be counted.
 */
export function findUntaggedWords(phrases: KjvPhrase[], corpora: Corpus[]): Set<string> {
  const tagged = new Map<string, Set<string>>();
  for (const { at, strongs } of phrases.filter(({ isInferred }) => !isInferred)) {
    for (const number of strongs) {
      const verses = tagged.get(number) ?? new Set();
      tagged.set(number, verses.add(`${at.book.id} ${at.chapter}:${at.verse}`));
    }
  }
  const versesWith = new Map<string, number>();
  for (const { table, wordsOf, isRead, numberOf } of corpora) {
    for (const verse of table.verses.keys())
      for (const number of new Set(wordsOf(verse).filter(isRead).map(numberOf)))
        versesWith.set(number, (versesWith.get(number) ?? 0) + 1);
  }
  const untagged = [...versesWith].filter(
    ([number, verses]) => (tagged.get(number)?.size ?? 0) < LEAST_TAGGED * verses,
  );
  return new Set(untagged.map(([number]) => number));
}
