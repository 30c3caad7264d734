import type { SearchExpansion } from '@contract/bibleSearch';
import { CONCEPTS, conceptOf } from './concepts';
import { type ScoredVerse, takeBest } from './takeBest';
import { wordFamily } from './wordFamily';
import { versesWith, versesWithFamily, type WordIndex } from './wordIndex';
import { tokenizeVerseText, writtenWords } from './words';

const SAME_WORD = 10;
const OTHER_FORM = 5;
const MOST_FOR_REPEATS = 99;
const ALL_WORDS = 600;
const PHRASE = 500;
const BEST = 780;
/** The weights of words are the same in every version. */
const VERSES_IN_BIBLE = 31106;

interface WordSearchOptions {
  limit: number;
  /** Finds other forms of the words too. */
  useStemming?: boolean;
  isWanted?: (verse: number) => boolean;
}

export interface WordSearch {
  found: ScoredVerse[];
  expansion?: SearchExpansion;
}

/**
 * The verses that have any of the query's words, best first: those with all of them, and with the
 * rare ones. The query itself, found word for word, counts most.
 */
export function searchWords(
  index: WordIndex,
  query: string,
  { limit, useStemming = true, isWanted }: WordSearchOptions,
): WordSearch {
  const { tokens, expansion } = expand(index, query);
  const counts = new Map<string, number>();
  for (const token of tokens) counts.set(token, (counts.get(token) ?? 0) + 1);

  const tally = clearTally(index.textStarts.length - 1);
  let allWeights = 0;
  for (const [token, count] of counts) {
    const verses = versesWith(index, token);
    const weight = count * (Math.log(VERSES_IN_BIBLE / (verses.length + 1)) + 1);
    allWeights += weight;
    tally.word += 1;
    countVerses(tally, verses, count * SAME_WORD, weight);
    if (!useStemming) continue;
    countVerses(tally, versesWithFamily(index, wordFamily(token)), count * OTHER_FORM, weight);
  }

  const { points, weights } = tally;
  const hasPhrase = tokens.length > 1 ? markPhrase(index, query) : undefined;
  const scoreOf = (verse: number) => {
    const coverage = (weights[verse] ?? 0) / allWeights;
    const repeats = Math.min(points[verse] ?? 0, MOST_FOR_REPEATS);
    const score = Math.round(coverage * coverage * ALL_WORDS) + repeats;
    return Math.min(hasPhrase?.[verse] ? score + PHRASE : score, BEST);
  };
  const reached = reachedVerses(tally);
  const wanted = isWanted ? reached.filter(isWanted) : reached;
  return { found: takeBest(wanted, scoreOf, limit), expansion };
}

/** What one search counts for each verse. */
interface Tally {
  points: Uint16Array;
  /** The sum of the weights of the words that have reached the verse. */
  weights: Float64Array;
  /** The last word that did, counted from 1. */
  reachedBy: Uint16Array;
  word: number;
  /** The first `count` are the verses that any word has reached, in that order. */
  reached: Uint16Array;
  count: number;
}

/** Used again, because new arrays for the whole Bible take longer than a search for a rare word. */
let lastTally = newTally(0);

function newTally(verses: number): Tally {
  return {
    points: new Uint16Array(verses),
    weights: new Float64Array(verses),
    reachedBy: new Uint16Array(verses),
    word: 0,
    reached: new Uint16Array(verses),
    count: 0,
  };
}

function clearTally(verses: number): Tally {
  if (lastTally.points.length !== verses) lastTally = newTally(verses);
  for (const verse of reachedVerses(lastTally)) {
    lastTally.points[verse] = 0;
    lastTally.weights[verse] = 0;
    lastTally.reachedBy[verse] = 0;
  }
  return Object.assign(lastTally, { word: 0, count: 0 });
}

function reachedVerses({ reached, count }: Tally): Uint16Array {
  return reached.subarray(0, count);
}

function countVerses(tally: Tally, verses: Uint16Array, gain: number, weight: number): void {
  const { points, weights, reachedBy, word, reached } = tally;
  for (const verse of verses) {
    if (reachedBy[verse] === 0) reached[tally.count++] = verse;
    points[verse] = (points[verse] ?? 0) + gain;
    if (reachedBy[verse] === word) continue;
    reachedBy[verse] = word;
    weights[verse] = (weights[verse] ?? 0) + weight;
  }
}

function expand(index: WordIndex, query: string) {
  const tokens = tokenizeVerseText(query);
  const term = query.trim().toLowerCase();
  const phrases = conceptOf(CONCEPTS.lexical, term);
  if (phrases && versesWith(index, tokens[0] ?? '').length === 0) {
    const expansion = { kind: 'lexical', term, phrases } as const;
    // Without the query's own word, which is nowhere and would count as missing from every verse.
    return { tokens: phrases.flatMap(tokenizeVerseText), expansion };
  }
  const refs = conceptOf(CONCEPTS.topical, term);
  return { tokens, expansion: refs && ({ kind: 'topical', term, refs } as const) };
}

/** 1 for each verse that has the query's words one after the other. */
function markPhrase(index: WordIndex, query: string): Uint8Array | undefined {
  const { text, textStarts, words } = index;
  const phrase = writtenWords(query).map((word) => words.get(word) ?? -1);
  if (phrase.includes(-1)) return undefined;

  const lists = tokenizeVerseText(query).map((token) => versesWith(index, token));
  const [shortest = []] = lists.sort((a, b) => a.length - b.length);
  const marks = new Uint8Array(textStarts.length - 1);
  for (const verse of shortest) {
    const last = (textStarts[verse + 1] ?? 0) - phrase.length;
    let at = textStarts[verse] ?? 0;
    while (at <= last && !standsAt(text, at, phrase)) at += 1;
    if (at <= last) marks[verse] = 1;
  }
  return marks;
}

function standsAt(text: Uint16Array, start: number, phrase: number[]): boolean {
  for (let i = 0; i < phrase.length; i++) if (text[start + i] !== phrase[i]) return false;
  return true;
}
