import type { MorphField } from '@contract/morphology';
import type { MorphCondition, MorphToken } from '@contract/morphologySearch';
import { oncePer } from '../../oncePer';
import { flagsOf, prepareConditions, toList } from './conditions';
import type { MorphCorpus } from './indexCorpus';
import { indexOfName } from './names';
import { listAt, type NumberLists } from './numberLists';

/**
 * A token is prepared once for each search: names become flags by index, and features are tested
 * for each distinct parsing. What is left for each word is to look into a few typed arrays.
 */
interface WordMatcher {
  /** The index of the feature record that fits, or NO_MATCH. */
  match(word: number): number;
  /** All uses of its lemmas or numbers, in order; null when it asks for neither. */
  uses: Int32Array | null;
  /** Conditions of which the corpus has no data, and which therefore never hold. */
  unanswerable: MorphCondition[];
}

export const NO_MATCH = -1;

const UNTESTED = -2;

const NO_WORDS = new Int32Array();

export function prepareToken(corpus: MorphCorpus, token: MorphToken): WordMatcher {
  const { lemmaOf, strongOf, parsingOf } = corpus;
  const [lemmaNames, numberNames] = [toList(token.lemma), toList(token.strong)];
  const lemmas = lemmaNames.length > 0 && flagsOf(corpus.lemmas, lemmaNames);
  const numbers = numberNames.length > 0 && flagsOf(corpus.strongs, numberNames);
  const withLemma = listsOf(corpus.byLemma, corpus.lemmas, lemmaNames);
  const withNumber = listsOf(corpus.byStrong, corpus.strongs, numberNames);
  const withOtherNumber = listsOf(corpus.byAlt, corpus.altStrongs, numberNames);
  const alternatives = new Set(withOtherNumber.flatMap((list) => [...list]));
  const recordOf = findRecords(corpus, token);
  const { tests, unanswerable } = prepareConditions(corpus, token);

  let uses: Int32Array | null = null;
  if (unanswerable.length > 0) uses = NO_WORDS;
  else if (lemmas) uses = union(withLemma);
  else if (numbers) uses = union([...withNumber, ...withOtherNumber]);

  return {
    match(word) {
      const record = recordOf(parsingOf[word] as number);
      if (record === NO_MATCH) return NO_MATCH;
      if (lemmas && !lemmas[lemmaOf[word] ?? -1]) return NO_MATCH;
      if (numbers && !numbers[strongOf[word] ?? -1] && !alternatives.has(word)) return NO_MATCH;
      for (const holds of tests) if (!holds(word)) return NO_MATCH;
      return record;
    },
    uses,
    unanswerable,
  };
}

/**
 * The words at which a match can begin. When a later token is the rarest, they are those that
 * stand before its uses in the same verse.
 */
export function startingWords(
  corpus: MorphCorpus,
  matchers: WordMatcher[],
  isWithinVerse: boolean,
): Int32Array {
  const { verses, verseOf } = corpus;
  const [first] = matchers;
  if (!first) return NO_WORDS;
  const rarest = matchers.reduce((a, b) => (countUses(b) < countUses(a) ? b : a));
  if (rarest === first || !rarest.uses || !isWithinVerse) {
    return first.uses ?? everyWord(corpus);
  }

  const words: number[] = [];
  let next = 0;
  for (const use of rarest.uses) {
    const verseStart = verses[verseOf[use] ?? -1]?.[3] ?? 0;
    for (next = Math.max(next, verseStart); next < use; next++) words.push(next);
  }
  return Int32Array.from(words);
}

const everyWord = oncePer(({ verseOf }: MorphCorpus) => verseOf.map((_, word) => word));

const countUses = ({ uses }: WordMatcher) => uses?.length ?? Number.POSITIVE_INFINITY;

function listsOf(lists: NumberLists, names: string[], wanted: string[]): Int32Array[] {
  const indexes = new Set(
    wanted.map((name) => indexOfName(names, name)).filter((index) => index >= 0),
  );
  return [...indexes].map((index) => listAt(lists, index)).filter(({ length }) => length > 0);
}

function union(lists: Int32Array[]): Int32Array {
  if (lists.length < 2) return lists[0] ?? NO_WORDS;
  return Int32Array.from(new Set(lists.flatMap((list) => [...list]))).sort();
}

/**
 * Gives the record of a parsing that fits; without features asked for, that of the last morpheme.
 * Each parsing is tested once, when a word first has it.
 */
function findRecords({ feats, parsings }: MorphCorpus, token: MorphToken) {
  const wanted = Object.entries(token.feats ?? {})
    .map(([field, values]) => [field as MorphField, toList(values)] as const)
    .filter(([, values]) => values.length > 0);
  const fits = (index: number) =>
    wanted.every(([field, values]) => values.includes(feats[index]?.[field] ?? ''));

  // A word without morphemes matches too, with a record that has no features.
  if (wanted.length === 0) return (parsing: number) => parsings[parsing]?.at(-1) ?? feats.length;

  const found = new Int32Array(parsings.length).fill(UNTESTED);
  return (parsing: number): number => {
    if (found[parsing] === UNTESTED) found[parsing] = parsings[parsing]?.find(fits) ?? NO_MATCH;
    return found[parsing] as number;
  };
}
