import { wordKey } from '@core/bible/words';
import { groupBy } from '@core/groupBy';
import { englishStem } from '@core/search/englishStem';
import { verseKey } from '../../formats/verseKey';
import { isContentWord } from '../../originals/english/smallWords';
import { GRAMMAR_WORDS } from '../../originals/english/wordLinks';
import type { Corpus } from '../corpus';
import type { KjvPhrase } from '../kjvPhrases';
import type { EnglishVerse } from './versions';

/** The English word that stands for each word of the corpus, by their indexes. */
export type Matches = Map<number, number>;

/** Two words that meet less often than this are not linked. */
export const THRESHOLD = 0.02;

/** What the King James Version adds to a pair: less than a word has that nearly always stands there. */
const KJV_BONUS = 0.4;

/** Besides words without a number, those that English renders by a stopword or not at all. */
const UNMATCHED = new Set(['', ...GRAMMAR_WORDS]);
const STOPWORDS = new Set(['the', 'a', 'an', 'of', 'to', 'o', '']);

/** Types of words are numbers below this, so that a pair of them is one number too. */
const MOST_TYPES = 2 ** 16;

interface Pair {
  originals: number[];
  originalTypes: number[];
  isContent: boolean[];
  english: number[];
  englishTypes: number[];
  isEnglishContent: boolean[];
  /** Whether the King James Version renders the word so in this verse. */
  isInKjv(original: number, english: number): boolean;
}

/**
 * Guesses which English word renders which Greek or Hebrew one, from nothing but the verses in which
 * both stand. Dice's coefficient says how closely two words keep together; in each verse the closest
 * pair is linked first, and each word once. The links then take the place of the mere meetings, and
 * all verses are linked again. What `phrases` link comes first where the verse has the same word, or
 * "thief" would be "yourselves" in "lay not up for yourselves … where thieves break through".
 */
export function matchWords(
  verses: EnglishVerse[],
  corpus: Corpus,
  phrases: KjvPhrase[] = [],
): Matches {
  const phrasesAt = groupBy(phrases, ({ at }) => verseKey(at));
  const [englishIds, numberIds] = [new Map<string, number>(), new Map<string, number>()];
  const pairs = verses.map(({ at, words, originals }): Pair => {
    const english = [...words.keys()].filter(
      (index) => !STOPWORDS.has(wordKey(words[index] ?? '')),
    );
    const numbered = originals.filter((word) => !UNMATCHED.has(corpus.numberOf(word)));
    const inKjv = new Set(
      (phrasesAt.get(verseKey(at)) ?? []).flatMap((phrase) =>
        phrase.strongs.flatMap((number) =>
          phrase.english
            .map((index) => phrase.words[index] ?? '')
            .filter(isContentWord)
            .map((word) => `${number} ${englishStem(word)}`),
        ),
      ),
    );
    return {
      originals: numbered,
      originalTypes: numbered.map((word) => idOf(numberIds, corpus.numberOf(word))),
      isContent: numbered.map(corpus.isContent),
      english,
      englishTypes: english.map((index) => idOf(englishIds, englishStem(words[index] ?? ''))),
      isEnglishContent: english.map((index) => isContentWord(words[index] ?? '')),
      isInKjv: (original, index) =>
        inKjv.has(
          `${corpus.numberOf(numbered[original] ?? 0)} ${englishStem(words[english[index] ?? 0] ?? '')}`,
        ),
    };
  });

  const totals = {
    original: countTypes(pairs.map(({ originalTypes }) => originalTypes)),
    english: countTypes(pairs.map(({ englishTypes }) => englishTypes)),
  };
  const diceOf = (counts: Map<number, number>) => (original: number, english: number) => {
    const both = counts.get(original * MOST_TYPES + english) ?? 0;
    return (2 * both) / ((totals.original[original] ?? 0) + (totals.english[english] ?? 0));
  };

  const meetings = new Map<number, number>();
  for (const { originalTypes, englishTypes } of pairs) {
    const [left, right] = [countsIn(originalTypes), countsIn(englishTypes)];
    for (const [original, often] of left) {
      for (const [english, times] of right)
        add(meetings, original * MOST_TYPES + english, Math.min(often, times));
    }
  }
  const links = new Map<number, number>();
  for (const pair of pairs) {
    for (const [at, to] of linkVerse(pair, diceOf(meetings)))
      add(links, (pair.originalTypes[at] ?? 0) * MOST_TYPES + (pair.englishTypes[to] ?? 0), 1);
  }
  return new Map(
    pairs.flatMap((pair) =>
      linkVerse(pair, diceOf(links)).map(([at, to]): [number, number] => [
        pair.originals[at] ?? 0,
        pair.english[to] ?? 0,
      ]),
    ),
  );
}

function linkVerse(
  { originalTypes, englishTypes, isContent, isEnglishContent, isInKjv }: Pair,
  dice: (original: number, english: number) => number,
): [original: number, english: number][] {
  const candidates: { at: number; to: number; score: number; distance: number }[] = [];
  for (const [at, original] of originalTypes.entries()) {
    for (const [to, english] of englishTypes.entries()) {
      // A pronoun or a preposition is never rendered by a noun.
      if (!isContent[at] && isEnglishContent[to]) continue;
      const score = dice(original, english) + (isInKjv(at, to) ? KJV_BONUS : 0);
      if (score < THRESHOLD) continue;
      const distance = Math.abs(at / originalTypes.length - to / englishTypes.length);
      candidates.push({ at, to, score, distance });
    }
  }
  candidates.sort((a, b) => b.score - a.score || a.distance - b.distance);
  const [usedOriginals, usedEnglish] = [new Set<number>(), new Set<number>()];
  return candidates.flatMap(({ at, to }): [number, number][] => {
    if (usedOriginals.has(at) || usedEnglish.has(to)) return [];
    usedOriginals.add(at);
    usedEnglish.add(to);
    return [[at, to]];
  });
}

function idOf(ids: Map<string, number>, text: string): number {
  const id = ids.get(text) ?? ids.size;
  ids.set(text, id);
  return id;
}

function countTypes(verses: number[][]): number[] {
  const counts: number[] = [];
  for (const type of verses.flat()) counts[type] = (counts[type] ?? 0) + 1;
  return counts;
}

function countsIn(types: number[]): Map<number, number> {
  const counts = new Map<number, number>();
  for (const type of types) add(counts, type, 1);
  return counts;
}

function add(counts: Map<number, number>, key: number, count: number): void {
  counts.set(key, (counts.get(key) ?? 0) + count);
}
