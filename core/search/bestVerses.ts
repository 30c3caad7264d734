/**
 * The verses that a reader means by a question, best first. It is looked for in the words of the
 * version that is read; then in those of other versions, for people quote from many; and in what
 * books of subjects say of the passages. A word counts by its rarity and in any form, more where the
 * words follow each other as they were typed, and among equals the better known verse comes first.
 * A phrase that stands in a verse, or in what everybody calls a passage, goes before all else.
 */
import { answerFinder } from './findAnswer';
import { createNearness } from './nearness';
import { type FoundWords, wordFinder } from './phrases';
import { rankPassages } from './rankPassages';
import type { SubjectIndex } from './subjectIndex';
import { asTold, leastShare, type Term, weighWords } from './weighWords';
import { versesWith, versesWithFamily, type WordIndex } from './wordIndex';
import { writtenWords } from './words';

interface SearchedBible {
  /** Of the version that is read. */
  text: WordIndex;
  others: readonly WordIndex[];
  subjects?: SubjectIndex;
  /** Whether one word alone is looked for in the others too. */
  isSubject?: boolean;
}

export interface BestVerse {
  verse: number;
  /** From 0 to about 1.5. */
  score: number;
  /** What the verse has of the words in the version that is read: 'forms' are those of the only one. */
  has?: FoundWords | 'forms';
  /** The line that speaks of the passage which begins here, its last verse, and the one that answers. */
  line?: number;
  last?: number;
  answer?: number;
}

const FAME = 0.15;
/** For the words as they were typed. */
const SAME_FORMS = 0.05;
const OTHER_VERSION = 0.95;
/** What two signs say counts more than what one does. */
const SECOND_SIGN = 0.3;

export function findBestVerses(question: string, bible: SearchedBible): BestVerse[] {
  const { text, others, subjects, isSubject } = bible;
  const terms = weighWords(question, [text, ...others]);
  const isOneWord = writtenWords(question).length === 1;

  const best = findInText(question, terms, bible);
  // One word alone is looked for elsewhere only where this version does not have it.
  if (isSubject || terms.length > 1 || best.size === 0) addOtherVersions(best, terms, bible);
  if (subjects) addPassages(best, terms, { ...bible, subjects });

  const found = [...best.values()].sort((a, b) => b.score - a.score);
  return isOneWord ? found : phrasesFirst(found, question, subjects);
}

type ByVerse = Map<number, BestVerse>;

const fameIn = (subjects: SubjectIndex | undefined, verse: number) =>
  FAME * (subjects?.fameOf(verse) ?? 0);

function findInText(question: string, terms: Term[], { text, subjects }: SearchedBible): ByVerse {
  const withWords = versesWithAll(text, terms);
  const findWords = wordFinder(text, question);
  const otherwise = writtenWords(question).length === 1 ? 'forms' : undefined;
  return new Map(
    rankTexts(text, terms).map(({ item: verse, score }) => {
      const total = score + fameIn(subjects, verse) + (withWords.has(verse) ? SAME_FORMS : 0);
      return [verse, { verse, score: total, has: findWords(verse) ?? otherwise }];
    }),
  );
}

function addOtherVersions(best: ByVerse, terms: Term[], { others, subjects }: SearchedBible): void {
  for (const { item: verse, score } of others.flatMap((other) => rankTexts(other, terms))) {
    const total = OTHER_VERSION * score + fameIn(subjects, verse);
    const known = best.get(verse);
    if (total > (known?.score ?? 0)) best.set(verse, { verse, score: total, has: known?.has });
  }
}

function addPassages(
  best: ByVerse,
  terms: Term[],
  { text, others, subjects }: SearchedBible & { subjects: SubjectIndex },
): void {
  const told = asTold(terms);
  const findAnswer = answerFinder(told, text, subjects);
  for (const passage of rankPassages(subjects, told, [text, ...others])) {
    const known = best.get(passage.verse);
    const ofPassage = passage.score + fameIn(subjects, passage.verse);
    const [less = 0, more = 0] = [known?.score ?? 0, ofPassage].sort((a, b) => a - b);
    const score = more + SECOND_SIGN * less;
    best.set(passage.verse, { ...passage, score, has: known?.has, answer: findAnswer(passage) });
  }
}

/** Before all others, what has the question word for word, or is called so by everybody. */
function phrasesFirst(
  found: BestVerse[],
  question: string,
  subjects: SubjectIndex | undefined,
): BestVerse[] {
  const findInName = subjects && wordFinder(subjects.lines, question);
  const isPhrase = ({ has, line = Infinity }: BestVerse) =>
    has === 'phrase' || (line < (subjects?.familiar ?? 0) && findInName?.(line) === 'phrase');
  return [...new Set([...found.filter(isPhrase), ...found])];
}

/** The verses with each word as it was typed, or in any form where that stands nowhere. */
function versesWithAll(text: WordIndex, terms: readonly Term[]): Set<number> {
  const lists = terms.map(({ typed, family }) => {
    const verses = versesWith(text, typed);
    return verses.length > 0 ? verses : versesWithFamily(text, family);
  });
  const [first = [], ...rest] = lists.map((list) => new Set(list));
  return new Set([...first].filter((verse) => rest.every((list) => list.has(verse))));
}

interface Ranked {
  item: number;
  score: number;
}

function rankTexts(text: WordIndex, terms: readonly Term[]): Ranked[] {
  const nearness = createNearness(text, terms);
  return coverTexts(text, terms).map(({ item, score }) => ({
    item,
    score: score ** 2 * (0.2 + 0.8 * nearness(item)),
  }));
}

/** The texts that have enough of the words, each with the share that it has. */
function coverTexts(text: WordIndex, terms: readonly Term[]): Ranked[] {
  const covered = new Float32Array(text.textStarts.length - 1);
  let total = 0;
  for (const { family, weight } of terms) {
    total += weight;
    for (const item of versesWithFamily(text, family))
      covered[item] = (covered[item] ?? 0) + weight;
  }
  const most = covered.reduce((best, each) => Math.max(best, each), 0);
  const least = total * leastShare(most / total);
  const found: Ranked[] = [];
  for (let item = 0; item < covered.length; item++) {
    const weight = covered[item] ?? 0;
    if (weight >= least && weight > 0) found.push({ item, score: weight / total });
  }
  return found;
}
