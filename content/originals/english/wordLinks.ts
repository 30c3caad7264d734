import { wordKey } from '@core/bible/words';
import { allVerses, type Bible, onlyTestament } from '../../formats/bible';
import { Tally } from '../tally';
import { isContentWord } from './smallWords';
import type { TaggedVerse } from './taggedKjv';

/** English words of one verse and the Strong's numbers of what they render. */
export interface Rendering {
  words: string[];
  strongs: string[];
}

/** The articles of Greek and the object marker of Hebrew are tagged together with their neighbours. */
export const GRAMMAR_WORDS = ['G3588', 'H853'];

export function hebrewRenderings(kjv: Bible<TaggedVerse>): Rendering[] {
  return allVerses(onlyTestament(kjv, 'OT')).flatMap(({ words, phrases }) =>
    phrases.map(({ english, originals }) => ({
      words: english.map((index) => words[index] ?? ''),
      strongs: originals.map(({ strongs }) => strongs),
    })),
  );
}

/** For each King James word the numbers that it renders and how often, the most frequent first. */
export function wordLinkTable(renderings: Rendering[]) {
  const tally = new Tally();
  for (const { words, strongs } of renderings) {
    const numbers = preferring(strongs, (number) => !GRAMMAR_WORDS.includes(number));
    for (const word of preferring(words, isContentWord)) {
      for (const number of numbers) if (number) tally.add(wordKey(word), number);
    }
  }
  const entries = tally
    .keys()
    .sort()
    .map((word) => [word, tally.ranked(word)] as const);
  return { words: Object.fromEntries(entries) };
}

/** Those that are better, or all if none is. */
export function preferring(items: string[], isBetter: (item: string) => boolean): string[] {
  return items.some(isBetter) ? items.filter(isBetter) : items;
}
