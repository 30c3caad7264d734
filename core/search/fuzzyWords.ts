import { editDistance } from '../text/fuzzy/fuzzyRanker';
import { takeBest } from './takeBest';
import { versesWith, type WordIndex } from './wordIndex';
import { tokenizeVerseText } from './words';

/** The greatest share of wrong letters. */
const THRESHOLD = 0.35;
const SHORTEST_WORD = 3;
/** A word that goes on after what was typed is nearly right. */
const UNFINISHED = 0.1;
/** Two letters that have changed places are the likeliest slip: "beleive". */
const SWAPPED = 0.5;

export interface FuzzyVerse {
  verse: number;
  /** The share of wrong letters: 0 is exact. */
  distance: number;
}

/**
 * The verses whose words are nearest to those of the query, the nearest first. It compares the query
 * with each distinct word, some 13,000, and not with the text.
 */
export function searchFuzzily(
  index: WordIndex,
  query: string,
  { limit, isWanted = () => true }: { limit: number; isWanted?: (verse: number) => boolean },
): FuzzyVerse[] {
  const words = tokenizeVerseText(query).filter(({ length }) => length >= SHORTEST_WORD);
  const letters = words.reduce((sum, { length }) => sum + length, 0);
  if (letters === 0) return [];

  const total = index.textStarts.length - 1;
  const right = new Float32Array(total);
  for (const word of words) {
    const seen = new Uint8Array(total);
    for (const { token, errors } of nearWords(index, word))
      for (const verse of versesWith(index, token)) {
        if (!seen[verse]) right[verse] = (right[verse] ?? 0) + word.length - errors;
        seen[verse] = 1;
      }
  }
  const distanceOf = (verse: number) => 1 - (right[verse] ?? 0) / letters;
  const near = [...right.keys()].filter(
    (verse) => distanceOf(verse) <= THRESHOLD && isWanted(verse),
  );
  const best = takeBest(near, (verse) => Math.round(1000 * (1 - distanceOf(verse))), limit);
  return best.map(({ verse }) => ({ verse, distance: distanceOf(verse) }));
}

/** The words that differ from this one by few letters, the nearest first. */
function nearWords(index: WordIndex, word: string) {
  const near: { token: string; errors: number }[] = [];
  for (const token of index.words.keys()) {
    const errors = errorsIn(word, token);
    if (errors <= word.length * THRESHOLD) near.push({ token, errors });
  }
  return near.sort((a, b) => a.errors - b.errors);
}

function errorsIn(word: string, token: string): number {
  if (token.length > word.length && token.startsWith(word)) return UNFINISHED;
  return isSwapped(word, token) ? SWAPPED : editDistance(word, token, word.length * THRESHOLD);
}

function isSwapped(word: string, token: string): boolean {
  if (word === token || word.length !== token.length) return false;
  let at = 0;
  while (at < word.length && word[at] === token[at]) at += 1;
  return (
    word[at] === token[at + 1] &&
    word[at + 1] === token[at] &&
    word.slice(at + 2) === token.slice(at + 2)
  );
}
