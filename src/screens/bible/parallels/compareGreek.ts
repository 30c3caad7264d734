import type { InterlinearWord } from '@contract/interlinear';
import { glossStems, isRenderedBy, matchesAny } from './englishStems';

export interface ComparedVerse {
  words: readonly InterlinearWord[];
  /** In English. */
  text: string;
}

/** A word that only one of the two verses has. */
export interface OwnWord {
  word: InterlinearWord;
  /** The English words that render it; empty when none can be told. */
  rendering: string;
}

export interface GreekComparison {
  commonCount: number;
  /** Of distinct words in both verses together. */
  total: number;
  onlyInBase: OwnWord[];
  onlyInOther: OwnWord[];
  /** By which the words of `onlyInOther` are found in that verse's English. */
  otherStems: string[];
}

export function compareGreek(base: ComparedVerse, other: ComparedVerse): GreekComparison {
  const baseWords = distinctByStrongs(base.words);
  const otherWords = distinctByStrongs(other.words);
  const [inBase, inOther] = [numbersOf(baseWords), numbersOf(otherWords)];
  const common = baseWords.filter(({ s }) => inOther.has(s));
  const onlyBase = baseWords.filter(({ s }) => !inOther.has(s));
  const onlyOther = otherWords.filter(({ s }) => !inBase.has(s));

  const sharedStems = common.flatMap(({ g }) => glossStems(g));
  const ownStems = ({ g }: InterlinearWord) =>
    glossStems(g).filter((stem) => !matchesAny(stem, sharedStems));
  const inEnglish = (text: string) => (word: InterlinearWord) => {
    const stems = ownStems(word);
    const tokens = text.split(/\s+/).filter((token) => isRenderedBy(token, stems));
    return { word, rendering: tokens.join(' / ') };
  };
  return {
    commonCount: common.length,
    total: baseWords.length + onlyOther.length,
    onlyInBase: onlyBase.map(inEnglish(base.text)),
    onlyInOther: onlyOther.map(inEnglish(other.text)),
    otherStems: onlyOther.flatMap(ownStems),
  };
}

/** The first word of each Strong's number. */
export function distinctByStrongs(words: readonly InterlinearWord[]): InterlinearWord[] {
  const seen = new Set(['']);
  return words.filter(({ s }) => !seen.has(s) && seen.add(s));
}

function numbersOf(words: readonly InterlinearWord[]): Set<string> {
  return new Set(words.map(({ s }) => s));
}
