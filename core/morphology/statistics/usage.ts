import type { MorphFormsTable } from '../../../contract/morphology';
import { addToGroup } from '../../groupBy';
import type { Steps } from '../../steps';
import { describeRole } from '../corpus/clauseWords';
import type { MorphCorpus, MorphSyntax } from '../corpus/indexCorpus';
import { listAt, placesOf } from '../corpus/numberLists';
import { partOfSpeechName } from '../corpus/plainTerms';
import type { WordOption } from '../words/wordOptions';
import {
  featuresByParsing,
  type OccurrenceRef,
  oncePerCorpus,
  verseLabel,
  wordFeatures,
  wordOccurrences,
} from './occurrences';

/** What a word does in its clauses. All lists have the most frequent first. */
export interface WordUsage {
  total: number;
  roles: (UsageCount & { role: string; name: string })[];
  objectCases: (UsageCount & { case: string })[];
  /** In the clauses of a verb. */
  prepositions: (UsageCount & { prep: string })[];
  governedBy: (UsageCount & { prep: string })[];
  phrases: UsagePhrase[];
}

interface UsageCount {
  count: number;
  /** The verse where it was met first. */
  example: string;
  occ: OccurrenceRef[];
}

export interface UsagePhrase extends UsageCount {
  key: string;
  len: number;
  /** As it is most often printed. */
  text: string;
}

const WORDS_IN_A_STEP = 200;
const MOST_PREPOSITIONS = 8;
const MOST_PHRASES = 10;
const FEWEST_USES = 3;
/** A phrase that is mostly part of a longer one is left out. */
const PART_OF_LONGER = 0.8;
const FUNCTION_WORDS = ['det', 'conj', 'ptcl', 'art', 'particle', 'conjunction', 'article'];

/** Null without syntax trees. In steps, since the article has twenty thousand uses. */
export function* usageOf(
  corpus: MorphCorpus,
  option: WordOption,
  printedForms: MorphFormsTable | null,
): Steps<WordUsage | null> {
  const { syn } = corpus;
  if (!syn) return null;
  const occ = wordOccurrences(corpus, option);
  const roles = new Tally(corpus);
  const objects = new Tally(corpus);
  const prepositions = new Tally(corpus);
  const governedBy = new Tally(corpus);
  for (const [at, word] of occ.entries()) {
    if (at % WORDS_IN_A_STEP === 0) yield;
    const role = syn.roles[syn.roleOf[word] ?? -1];
    if (role && describeRole(role)) roles.add(role, word);

    const { pos, voice } = wordFeatures(corpus, word);
    if (syn.links.A1 && (corpus.hebrew || voice === 'active')) {
      for (const object of listAt(syn.links.A1, word)) {
        objects.add(objectKind(corpus, object), { w: word, also: [object] });
      }
    }
    for (const phrase of listAt(phrasesByClause(corpus), syn.clauseOf[word] ?? -1)) {
      const isObject = listAt(syn.phrases.objectsOf, phrase).includes(word);
      if (!isObject && pos !== 'verb') continue;
      const name = syn.phrases.prepositions[syn.phrases.prepositionOf[phrase] ?? -1] ?? '';
      const evidence = { w: word, also: [syn.phrases.wordOf[phrase] ?? -1] };
      (isObject ? governedBy : prepositions).add(name, evidence);
    }
  }
  return {
    total: occ.length,
    roles: roles.rows((role) => ({ role, name: describeRole(role) })),
    objectCases: objects.rows((kind) => ({ case: kind })),
    prepositions: prepositions.rows((prep) => ({ prep })).slice(0, MOST_PREPOSITIONS),
    governedBy: governedBy.rows((prep) => ({ prep })).slice(0, MOST_PREPOSITIONS),
    phrases: yield* findPhrases(corpus, occ, printedForms),
  };
}

class Tally {
  #uses = new Map<string, OccurrenceRef[]>();
  constructor(readonly corpus: MorphCorpus) {}

  add(name: string, use: OccurrenceRef): void {
    if (!name) return;
    addToGroup(this.#uses, name, use);
  }

  rows<Row>(describe: (name: string) => Row): (Row & UsageCount)[] {
    return [...this.#uses]
      .map(([name, uses]) => ({ ...describe(name), ...countUses(this.corpus, uses) }))
      .sort((a, b) => b.count - a.count);
  }
}

function countUses(corpus: MorphCorpus, occ: OccurrenceRef[]): UsageCount {
  const [first = -1] = occ;
  const word = typeof first === 'number' ? first : first.w;
  return { count: occ.length, example: verseLabel(corpus, corpus.verseOf[word] ?? -1), occ };
}

/** In Greek the object's case, where it has one. */
function objectKind(corpus: MorphCorpus, word: number): string {
  const { pos = '', case: ofCase } = wordFeatures(corpus, word);
  if (!corpus.hebrew && ofCase) return ofCase;
  return !corpus.hebrew && pos === 'verb' ? 'a clause' : partOfSpeechName(pos);
}

const phrasesByClause = oncePerCorpus(({ syn }) => {
  const { phrases, ruleOf } = syn as MorphSyntax;
  return placesOf(phrases.clauseOf, ruleOf.length);
});

/** Where a window of two or three words starts, counted from the studied word, and its length. */
const WINDOWS: [start: number, length: number][] = [
  [-1, 2],
  [0, 2],
  [-1, 3],
  [0, 3],
  [-2, 3],
];

/**
 * The words that often stand side by side with the studied one. A common word has a hundred thousand
 * windows, so they are counted by number first, and written out only for the few phrases that stay.
 */
function* findPhrases(
  corpus: MorphCorpus,
  occ: number[],
  printedForms: MorphFormsTable | null,
): Steps<UsagePhrase[]> {
  const { hebrew, lemmas, strongs, lemmaOf, strongOf, verseOf, parsingOf } = corpus;
  const [names, keyOf] = hebrew ? [strongs, strongOf] : [lemmas, lemmaOf];
  const base = names.length + 1;
  const isFunctionWord = functionWords(corpus);
  const studied = new Set(occ);

  /** 0 for a window that is no phrase of its own. */
  function phraseKey(start: number, length: number, word: number): number {
    let key = 0;
    let hasContent = false;
    for (let at = start; at < start + length; at++) {
      if (verseOf[at] !== verseOf[word]) return 0;
      if (studied.has(at)) {
        // A phrase that has the word twice was counted at the first.
        if (at < word) return 0;
      } else if (!isFunctionWord[parsingOf[at] ?? -1]) hasContent = true;
      key = key * base + (keyOf[at] ?? 0) + 1;
    }
    return hasContent ? key : 0;
  }

  function* eachPhrase(
    use: (key: number, start: number, length: number, word: number) => void,
  ): Steps<void> {
    for (const [at, word] of occ.entries()) {
      if (at % WORDS_IN_A_STEP === 0) yield;
      for (const [offset, length] of WINDOWS) {
        const key = phraseKey(word + offset, length, word);
        if (key) use(key, word + offset, length, word);
      }
    }
  }

  const counts = new Map<number, number>();
  yield* eachPhrase((key) => counts.set(key, (counts.get(key) ?? 0) + 1));
  const isLong = (key: number) => key >= base ** 2;
  /** For each phrase of two words, the uses of the commonest one of three that has it. */
  const longest = new Map<number, number>();
  const frequent = [...counts].filter(([, count]) => count >= FEWEST_USES);
  for (const [key, count] of frequent) {
    if (!isLong(key)) continue;
    for (const part of [Math.floor(key / base), key % base ** 2])
      longest.set(part, Math.max(count, longest.get(part) ?? 0));
  }
  const kept = frequent
    .filter(([key, count]) => (longest.get(key) ?? 0) < PART_OF_LONGER * count)
    .sort(([a, countA], [b, countB]) => countB - countA || Number(isLong(b)) - Number(isLong(a)))
    .slice(0, MOST_PHRASES);

  const uses = new Map(
    kept.map(([key]) => [key, [] as { w: number; also: number[]; words: number[] }[]]),
  );
  yield* eachPhrase((key, start, length, word) => {
    const words = Array.from({ length }, (_, at) => start + at);
    uses.get(key)?.push({ w: word, also: words.filter((at) => !studied.has(at)), words });
  });

  const nameOf = (word: number) => names[keyOf[word] ?? -1] ?? '';
  const textOf = (word: number) => printedForms?.forms[printedForms.w[word] ?? -1] ?? nameOf(word);
  return [...uses.values()].map((found): UsagePhrase => {
    const words = found[0]?.words ?? [];
    return {
      key: words.map(nameOf).join(' '),
      len: words.length,
      text: mostFrequent(found.map((use) => use.words.map(textOf).join(' '))),
      ...countUses(
        corpus,
        found.map(({ w, also }) => ({ w, also })),
      ),
    };
  });
}

const functionWords = oncePerCorpus((corpus) =>
  featuresByParsing(corpus).map(({ pos = '' }) => FUNCTION_WORDS.includes(pos)),
);

function mostFrequent(texts: string[]): string {
  const counts = new Map<string, number>();
  for (const text of texts) counts.set(text, (counts.get(text) ?? 0) + 1);
  return [...counts].sort(([, a], [, b]) => b - a)[0]?.[0] ?? '';
}
