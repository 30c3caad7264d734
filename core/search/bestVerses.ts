/**
 * The verses that a reader means by a question, best first. It is looked for in the words of the
 * version that is read; then in those of other versions, for people quote from many; and in what
 * books of subjects say of the passages. A word counts by its rarity and in any form, more where the
 * words follow each other as they were typed, and among equals the better known verse comes first.
 * A phrase that stands in a verse, or in what everybody calls a passage, goes before all else.
 */
import { type FoundWords, wordFinder } from './phrases';
import type { SubjectIndex } from './subjectIndex';
import { synonymsOf } from './synonyms';
import { wordFamily } from './wordFamily';
import { versesWith, versesWithFamily, type WordIndex } from './wordIndex';
import { writtenWords } from './words';

export interface SearchedBible {
  /** Of the version that is read. */
  text: WordIndex;
  others: readonly WordIndex[];
  subjects?: SubjectIndex;
}

export interface BestVerse {
  verse: number;
  /** From 0 to about 1.5. */
  score: number;
  /** What the verse has of the words in the version that is read: 'forms' are those of the only one. */
  has?: FoundWords | 'forms';
  /** The line that speaks of the passage which begins here, and the passage's last verse. */
  line?: number;
  last?: number;
}

interface Term {
  typed: string;
  family: string;
  /** The rarer, the more. */
  weight: number;
}

/** Verses with far less of the question than the best ones are no answers. */
const LEAST_COVERAGE = 0.3;
const LEAST_OF_BEST = 0.6;
const FAME = 0.15;
/** Lighter words stand in every sixth verse, and tell no story from another. */
const TELLING = 2;
/** Rare in the old versions, but in a question of today they tell nothing. */
const EVERYDAY = new Set(
  `a an the and or but if as at by for from in into of off on out over to up with without about after before
  then than this that these those there here it its he him his she her they them their we us our ours i
  me my mine you your who whom whose which what when where why how is are was were be been being am do
  does did done have has had can could should would will shall may might must not no never always ever
  get gets got want wants wanted keep keeps kept make makes made let lets go goes going went come comes
  take takes put puts say says said tell tells told ask asks asked happen happens happened someone somebody
  anyone anybody everyone everybody something anything everything nothing thing things stuff guy guys
  ok okay really just so very too also still again some all more most much
  many lot lots way stop start try tries tried need needs like anymore`
    .split(/\s+/)
    .map(wordFamily),
);
/** For the words as they were typed. */
const SAME_FORMS = 0.05;
const OTHER_VERSION = 0.95;
/** For a word that means the same, in what is told of a passage. */
const SYNONYM = 0.7;
/** What two signs say counts more than what one does. */
const SECOND_SIGN = 0.3;

export function findBestVerses(question: string, bible: SearchedBible): BestVerse[] {
  const { text, others, subjects } = bible;
  const fameOf = (verse: number) => subjects?.fameOf(verse) ?? 0;
  const terms = weighWords(question, [text, ...others]);
  const best = new Map<number, BestVerse>();

  const withWords = versesWithAll(text, terms);
  const findWords = wordFinder(text, question);
  const typed = writtenWords(question).length;
  const otherwise = typed === 1 ? 'forms' : undefined;
  for (const { item: verse, score } of rankTexts(text, terms)) {
    const total = score + FAME * fameOf(verse) + (withWords.has(verse) ? SAME_FORMS : 0);
    best.set(verse, { verse, score: total, has: findWords(verse) ?? otherwise });
  }

  // One word alone is looked for elsewhere only where this version does not have it.
  const searched = terms.length > 1 || best.size === 0 ? others : [];
  for (const other of searched)
    for (const { item: verse, score } of rankTexts(other, terms)) {
      const total = OTHER_VERSION * score + FAME * fameOf(verse);
      const known = best.get(verse);
      if (total > (known?.score ?? 0)) best.set(verse, { verse, score: total, has: known?.has });
    }

  const telling = terms.filter(({ family, weight }) => weight >= TELLING && !EVERYDAY.has(family));
  const told = telling.length > 0 ? telling : terms;
  for (const passage of subjects ? rankPassages(subjects, told) : []) {
    const known = best.get(passage.verse);
    const [less = 0, more = 0] = [known?.score ?? 0, passage.score].sort((a, b) => a - b);
    const score = more + SECOND_SIGN * less;
    best.set(passage.verse, { ...passage, score, has: known?.has });
  }
  const found = [...best.values()].sort((a, b) => b.score - a.score);
  if (typed === 1) return found;
  const findInName = subjects && wordFinder(subjects.lines, question);
  const isPhrase = ({ has, line }: BestVerse) =>
    has === 'phrase' ||
    (line !== undefined && line < (subjects?.familiar ?? 0) && findInName?.(line) === 'phrase');
  return [...found.filter(isPhrase), ...found.filter((it) => !isPhrase(it))];
}

/** A word that one version lacks may be common in another. */
function weighWords(question: string, texts: readonly WordIndex[]): Term[] {
  const terms = new Map<string, Term>();
  const total = (texts[0]?.textStarts.length ?? 1) - 1;
  for (const typed of writtenWords(question)) {
    const family = wordFamily(typed);
    const counts = texts.map((text) => versesWithFamily(text, family).length);
    const weight = 0.1 + Math.log((total + 1) / (Math.max(...counts) + 1));
    if (family && !terms.has(family)) terms.set(family, { typed, family, weight });
  }
  return [...terms.values()];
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
function coverTexts(
  text: WordIndex,
  terms: readonly Term[],
  alike: (family: string) => string[] = () => [],
): Ranked[] {
  const covered = new Float32Array(text.textStarts.length - 1);
  /** The last term that was counted for each text, from 1. */
  const counted = new Uint8Array(covered.length);
  let total = 0;
  for (const [at, { family, weight }] of terms.entries()) {
    total += weight;
    const count = (each: string, worth: number) => {
      for (const item of versesWithFamily(text, each)) {
        if (counted[item] === at + 1) continue;
        counted[item] = at + 1;
        covered[item] = (covered[item] ?? 0) + worth;
      }
    };
    count(family, weight);
    for (const other of alike(family)) count(other, SYNONYM * weight);
  }
  const most = covered.reduce((best, each) => Math.max(best, each), 0);
  const least = Math.max(LEAST_COVERAGE * total, LEAST_OF_BEST * most);
  const found: Ranked[] = [];
  for (let item = 0; item < covered.length; item++) {
    const weight = covered[item] ?? 0;
    if (weight >= least && weight > 0) found.push({ item, score: weight / total });
  }
  return found;
}

/** From 0 to 1: whether the words stand together in a text, in the order in which they were typed. */
function createNearness(text: WordIndex, terms: readonly Term[]) {
  const termOf = new Map(terms.map(({ family }, at) => [text.words.get(family), at]));
  const pairs = terms.slice(1).map(({ weight }, at) => weight + (terms[at]?.weight ?? 0));
  const all = pairs.reduce((sum, weight) => sum + weight, 0);

  return (item: number): number => {
    if (all === 0) return 1;
    const places = terms.map((): number[] => []);
    const start = text.textStarts[item] ?? 0;
    const end = text.textStarts[item + 1] ?? 0;
    for (let at = start; at < end; at++) {
      const term = termOf.get(text.families[text.text[at] ?? 0]);
      if (term !== undefined) places[term]?.push(at);
    }
    const near = pairs.map((weight, at) => weight * nearestPair(places[at], places[at + 1]));
    return near.reduce((sum, weight) => sum + weight, 0) / all;
  };
}

function nearestPair(firsts: number[] = [], seconds: number[] = []): number {
  let best = 0;
  for (const first of firsts)
    for (const second of seconds) best = Math.max(best, nearnessOf(second - first));
  return best;
}

function nearnessOf(gap: number): number {
  if (gap === 1) return 1;
  if (gap > 0 && gap <= 4) return 0.8;
  return Math.abs(gap) <= 8 ? 0.4 : 0.1;
}

/** What a line has beside the question makes it less of an answer; what everybody calls so, more. */
function rankPassages(
  { lines, placesOf, familiar, fameOf }: SubjectIndex,
  terms: readonly Term[],
): Pick<Required<BestVerse>, 'verse' | 'score' | 'line' | 'last'>[] {
  const total = terms.reduce((sum, { weight }) => sum + weight, 0);
  const families = new Set(terms.map(({ family }) => lines.words.get(family)));
  const best = new Map<number, Pick<Required<BestVerse>, 'verse' | 'score' | 'line' | 'last'>>();
  for (const { item: line, score: coverage } of coverTexts(lines, terms, synonymsOf)) {
    const own = lines.text.subarray(lines.textStarts[line], lines.textStarts[line + 1]);
    const others = own.filter((word) => !families.has(lines.families[word])).length;
    const matched = coverage * total;
    const isFamiliar = line < familiar;
    const rest = others * (isFamiliar ? 0.1 : 1.5);
    const fit = coverage ** 2 * (0.4 + (0.6 * matched) / (matched + rest));
    const places = placesOf(line);
    for (let at = 0; at < places.length; at += 2) {
      const [verse = 0, last = verse] = [places[at], places[at + 1]];
      const order = isFamiliar ? 1.1 - 0.04 * at : 0.8;
      const score = fit * order + FAME * fameOf(verse);
      if (score > (best.get(verse)?.score ?? 0)) best.set(verse, { verse, score, line, last });
    }
  }
  return [...best.values()];
}
