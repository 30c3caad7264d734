/*
 * Searches a book for what was typed and, if that finds nothing, once more in a spelling drawn
 * from the book's own words. Those words are collected when a correction first needs them, and are
 * kept for later searches. The work is done in generators, so that a caller can spread it out or
 * give it up between steps.
 */
import type { BibleNames } from '@contract/searchIndexes';
import type { ReaderSection } from '@core/books/types';
import { addToGroup } from '@core/groupBy';
import { correctWords } from '@core/search/correctWords';
import { nearestWord } from '@core/search/nearestWord';
import { readPassages } from '@core/search/passages';
import { wordFamily } from '@core/search/wordFamily';
import type { Steps } from '@core/steps';
import { type BookSearchResult, SHORTEST_SEARCH, searchableTexts, searchBook } from './searchBook';

interface BookWords {
  counts: ReadonlyMap<string, number>;
  /** The words of each family, the most common first. */
  families: ReadonlyMap<string, string[]>;
}

/**
 * Combining marks belong to the word, so an accent stored apart does not split it. Digits do not,
 * so numbers are never respelled.
 */
const WORD = /[\p{L}\p{M}]+/gu;
const PARAGRAPHS_A_STEP = 50;
const WORDS_A_STEP = 500;

/**
 * The key is the array itself: a new array, as when more of the book has come, is counted afresh.
 */
const wordsOfBooks = new WeakMap<readonly ReaderSection[], BookWords>();

/** The places of what was typed, or else of the same in the spelling of the book. */
export function* searchAsMeant(
  sections: readonly ReaderSection[],
  typed: string,
  names?: BibleNames | null,
): Steps<{ meant: string; results: BookSearchResult[] }> {
  const results = yield* searchBook(sections, typed);
  // A term that is too short is no sign of a misspelling, so it is not corrected.
  const isWhole = results.length > 0 || typed.trim().length < SHORTEST_SEARCH;
  if (isWhole || readPassages(typed)) return { meant: typed, results };

  const { counts, families } = wordsOfBooks.get(sections) ?? (yield* collectWords(sections));
  // A word the book has is kept. Otherwise the nearest of its family is taken, then the family's
  // most common word, then the word as typed.
  const respelled = typed.replace(WORD, (word) => {
    if (counts.has(word.toLowerCase())) return word;
    const family = families.get(wordFamily(word)) ?? [];
    // "Baptised" is "baptized", however often the book says "baptism".
    return nearestWord(word.toLowerCase(), family)?.word ?? family[0] ?? word;
  });
  const countOf = (word: string) => counts.get(word) ?? 0;
  const { text: meant } = correctWords(respelled, { countOf, words: () => counts.keys() }, names);
  if (meant === typed) return { meant, results };
  const found = yield* searchBook(sections, meant);
  // When the correction finds nothing either, the typed words are reported, not a guess that did
  // not help.
  return found.length > 0 ? { meant, results: found } : { meant: typed, results };
}

function* collectWords(sections: readonly ReaderSection[]): Steps<BookWords> {
  const counts = new Map<string, number>();
  const paragraphs = sections.flatMap((section) => section.paragraphs);
  for (const [at, paragraph] of paragraphs.entries()) {
    if (at % PARAGRAPHS_A_STEP === 0) yield;
    for (const [word] of searchableTexts(paragraph).join(' ').toLowerCase().matchAll(WORD))
      counts.set(word, (counts.get(word) ?? 0) + 1);
  }
  const families = new Map<string, string[]>();
  // Sorting before the grouping puts the most common word first in each family, as `family[0]`
  // above relies on.
  const byCount = [...counts].sort(([, a], [, b]) => b - a);
  for (const [at, [word]] of byCount.entries()) {
    if (at % WORDS_A_STEP === 0) yield;
    const family = wordFamily(word);
    addToGroup(families, family, word);
  }
  const words = { counts, families };
  // Stored only when complete, so a search given up halfway leaves no partial counts behind.
  wordsOfBooks.set(sections, words);
  return words;
}
