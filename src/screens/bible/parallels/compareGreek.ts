import type { InterlinearWord } from '@contract/interlinear';
import { verseWords, wordKey } from '@core/bible/words';
import { glossStems, isRenderedBy, matchesAny } from './englishStems';

interface ComparedVerse {
  words: readonly InterlinearWord[];
  /** In English. */
  text: string;
  /** Absent until they have loaded. */
  renderings?: readonly Rendering[];
}

/** What stands for Greek words in English, in this version or in the KJV. */
export interface Rendering {
  /** The indexes of the Greek words. */
  greek: readonly number[];
  phrases: readonly string[];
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
  const inEnglish = (verse: ComparedVerse) => (word: InterlinearWord) => {
    const phrases = renderedPhrases(verse, word);
    const stems = ownStems(word);
    const tokens = verse.text.split(/\s+/).filter((token) => isRenderedBy(token, stems));
    return { word, rendering: (phrases.length > 0 ? phrases : tokens).join(' / ') };
  };
  return {
    commonCount: common.length,
    total: baseWords.length + onlyOther.length,
    onlyInBase: onlyBase.map(inEnglish(base)),
    onlyInOther: onlyOther.map(inEnglish(other)),
    otherStems: onlyOther.flatMap(ownStems),
  };
}

/** What renders a word wherever it stands in the verse, as far as the text has it. */
function renderedPhrases({ words, text, renderings = [] }: ComparedVerse, { s }: InterlinearWord) {
  const known = renderings.filter(({ greek }) => greek.some((index) => words[index]?.s === s));
  const tokens = verseWords(text);
  const found = known.flatMap(({ phrases }) =>
    phrases.flatMap((phrase) => findPhrase(tokens, phrase) ?? []),
  );
  return [...new Set(found)];
}

function findPhrase(tokens: readonly string[], phrase: string): string | undefined {
  const wanted = verseWords(phrase).map(wordKey);
  const start = tokens.findIndex((_, at) =>
    wanted.every((key, offset) => wordKey(tokens[at + offset] ?? '') === key),
  );
  if (start < 0) return undefined;
  return tokens
    .slice(start, start + wanted.length)
    .join(' ')
    .replace(/[^A-Za-z]+$/, '');
}

/** The first word of each Strong's number. */
export function distinctByStrongs(words: readonly InterlinearWord[]): InterlinearWord[] {
  const seen = new Set(['']);
  return words.filter(({ s }) => !seen.has(s) && seen.add(s));
}

function numbersOf(words: readonly InterlinearWord[]): Set<string> {
  return new Set(words.map(({ s }) => s));
}
