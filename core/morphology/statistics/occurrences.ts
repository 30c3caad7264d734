import type { MorphFeats } from '../../../contract/morphology';
import { groupBy } from '../../groupBy';
import { oncePer } from '../../oncePer';
import type { MorphCorpus } from '../corpus/indexCorpus';
import { indexOfName } from '../corpus/names';
import { listAt } from '../corpus/numberLists';
import type { WordOption } from '../words/wordOptions';

/** One use of the studied word, alone or with the other words of a relation. */
export type OccurrenceRef = number | { w: number; also: number[] };

export interface WordUse {
  total: number;
  /** How many verses have it. */
  verses: number;
  books: { book: number; name: string; count: number; occ: number[] }[];
  occ: number[];
  verseList: { v: number; hl: number[] }[];
  first: { book: number; chapter: number; verse: number } | null;
}

/** The uses of a word. In Hebrew the reading counts, and not the written form that it replaces. */
export function wordOccurrences(corpus: MorphCorpus, { kind, value }: WordOption): number[] {
  const { lemmas, strongs, byLemma, byStrong, isKetiv } = corpus;
  const wanted = [value].flat();
  if (kind === 'lemma')
    return wanted.flatMap((lemma) => [...listAt(byLemma, indexOfName(lemmas, lemma))]);
  const words = wanted.flatMap((number) => [...listAt(byStrong, indexOfName(strongs, number))]);
  const read = words.filter((word) => !isKetiv[word]);
  return wanted.length > 1 ? read.sort((a, b) => a - b) : read;
}

export function useOf(corpus: MorphCorpus, option: WordOption): WordUse {
  const occ = wordOccurrences(corpus, option);
  const verseList = [...groupBy(occ, (word) => corpus.verseOf[word] ?? -1)];
  const books = [...groupBy(occ, (word) => bookOf(corpus, word))];
  const [book = 0, chapter = 0, verse = 0] = corpus.verses[verseList[0]?.[0] ?? -1] ?? [];
  return {
    total: occ.length,
    verses: verseList.length,
    books: books.map(([index, words]) => ({
      book: index,
      name: bookName(corpus, index),
      count: words.length,
      occ: words,
    })),
    occ,
    verseList: verseList.map(([v, hl]) => ({ v, hl })),
    first: occ.length > 0 ? { book, chapter, verse } : null,
  };
}

export function bookName({ books }: MorphCorpus, book: number): string {
  return books[book]?.name ?? String(book);
}

export function bookOf({ verses, verseOf }: MorphCorpus, word: number): number {
  return verses[verseOf[word] ?? -1]?.[0] ?? -1;
}

/** "Genesis 1:1", in the corpus's own numbers. */
export function verseLabel(corpus: MorphCorpus, verse: number): string {
  const [book = -1, chapter = 0, number = 0] = corpus.verses[verse] ?? [];
  return `${bookName(corpus, book)} ${chapter}:${number}`;
}

/** The verses of some words: the first few, how many follow, and all of them when asked. */
export interface VerseSample {
  verses: string[];
  more: number;
  all(): string[];
}

export function sampleVerses(corpus: MorphCorpus, words: readonly number[], limit: number) {
  const verses = [...new Set(words.map((word) => corpus.verseOf[word] ?? -1))];
  const labels = (some: number[]) => some.map((verse) => verseLabel(corpus, verse));
  return {
    verses: labels(verses.slice(0, limit)),
    more: Math.max(0, verses.length - limit),
    all: () => labels(verses),
  };
}

const MAIN_PARTS = ['noun', 'verb', 'adj', 'adjective', 'pronoun', 'adverb'];

/** What `wordFeatures` gives, for each distinct parsing. */
export const featuresByParsing = oncePerCorpus((corpus) =>
  corpus.parsings.map((_, parsing) => mainFeatures(corpus, parsing, MAIN_PARTS)),
);

/** What stands for a whole word: in Hebrew its main part, without prefixes and suffixes. */
export function wordFeatures(corpus: MorphCorpus, word: number): MorphFeats {
  return featuresByParsing(corpus)[corpus.parsingOf[word] ?? -1] ?? {};
}

export function mainFeatures(corpus: MorphCorpus, parsing: number, mainParts: string[]) {
  const parts = featuresOfParts(corpus, parsing);
  const main = parts.find(({ pos = '' }) => mainParts.includes(pos));
  return main ?? parts.findLast(({ pos }) => pos !== 'suffix') ?? parts.at(-1) ?? {};
}

function featuresOfParts({ parsings, feats }: MorphCorpus, parsing: number): MorphFeats[] {
  return (parsings[parsing] ?? []).map((index) => feats[index] ?? {});
}

/** "proper" in Greek, "proper name" in Hebrew. */
export function isProperNoun(corpus: MorphCorpus, parsing: number): boolean {
  return featuresOfParts(corpus, parsing).some(({ type }) => type?.startsWith('proper'));
}

/** Works a table out once for each corpus. */
export function oncePerCorpus<Table>(make: (corpus: MorphCorpus) => Table) {
  return oncePer(make);
}
