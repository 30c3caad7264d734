import type { MorphCorpusId, MorphField } from '@contract/morphology';
import type { GuidedSearch, MorphQuery, MorphResult } from '@contract/morphologySearch';
import type { Steps } from '../../steps';
import { changeWord, queryWithRoles, withoutFeature } from './guidedSearch';
import type { MorphCorpus } from './indexCorpus';
import { prepareQuery } from './runQuery';
import { corpusScopes, scopeBooks } from './scopes';

export type ValueCounts = Record<string, number>;
export type FeatureCounts = Partial<Record<MorphField, ValueCounts>>;

/** Starting words that are tested between two pauses. */
const STEP = 1024;
const MOST_KEPT = 300;
const MOST_STARTS_KEPT = 6;

const countsKept = new WeakMap<MorphCorpus, Map<string, ValueCounts>>();
const startsKept = new WeakMap<MorphCorpus, Map<string, Int32Array>>();

/** What the search would find with each of the values offered for the features of one word. */
export function* featureCounts(
  corpus: MorphCorpus,
  search: GuidedSearch,
  position: number,
  fields: readonly MorphField[],
  values: Partial<Record<MorphField, string[]>>,
  onCounted?: (counts: FeatureCounts) => void,
): Steps<FeatureCounts> {
  let counts: FeatureCounts = {};
  for (const field of fields) {
    const ofField = yield* countValues(corpus, search, position, field, values[field] ?? []);
    counts = { ...counts, [field]: ofField };
    onCounted?.(counts);
  }
  return counts;
}

/**
 * Only a word at which the search matches whatever the feature is can match with one of its values:
 * those are looked for once, and then tested with each value.
 */
function* countValues(
  corpus: MorphCorpus,
  search: GuidedSearch,
  position: number,
  field: MorphField,
  values: readonly string[],
): Steps<ValueCounts> {
  const word = search.words[position];
  if (!word || values.length === 0) return {};
  const open = changeWord(search, position, { feats: withoutFeature(word.feats, field) });
  const query = queryWithRoles(open);

  const kept = keptFor(countsKept, corpus, MOST_KEPT);
  const key = JSON.stringify([query, search.scope, position, field]);
  const known = kept.get(key);
  if (known) return known;

  // Which morpheme of a Hebrew word must agree depends on the value.
  const starts = yield* findStarts(corpus, { ...query, agree: [] }, search);
  const counts: ValueCounts = {};
  if (position === 0 && !query.agree?.length) {
    // Whatever its value, the words that follow are the same.
    const found = countByValue(corpus, query, starts, field);
    for (const value of values) counts[value] = found.get(value) ?? 0;
  } else {
    for (const value of values) {
      const tokens = query.tokens.map((token, at) =>
        at === position ? { ...token, feats: { ...token.feats, [field]: value } } : token,
      );
      counts[value] = (yield* matchesAmong(corpus, { ...query, tokens }, starts)).length;
    }
  }
  kept.set(key, counts);
  return counts;
}

/** A word counts once for each value that one of its fitting morphemes has. */
function countByValue(
  { parsings, parsingOf, feats }: MorphCorpus,
  query: MorphQuery,
  words: Int32Array,
  field: MorphField,
): Map<string, number> {
  const ofParsing = new Int32Array(parsings.length);
  for (const word of words) {
    const parsing = parsingOf[word] ?? 0;
    ofParsing[parsing] = (ofParsing[parsing] ?? 0) + 1;
  }
  const wanted = Object.entries(query.tokens[0]?.feats ?? {}).filter(([, value]) => value);
  const counts = new Map<string, number>();
  for (const [parsing, count] of ofParsing.entries()) {
    if (count === 0) continue;
    const records = (parsings[parsing] ?? []).map((index) => feats[index] ?? {});
    const fitting = records.filter((record) =>
      wanted.every(([name, value]) => [value].flat().includes(record[name as MorphField] ?? '')),
    );
    for (const value of new Set(fitting.flatMap((record) => record[field] ?? []))) {
      counts.set(value, (counts.get(value) ?? 0) + count);
    }
  }
  return counts;
}

/** The starting words of all matches in the search's scope. */
function* findStarts(
  corpus: MorphCorpus,
  query: MorphQuery,
  { lang, scope }: GuidedSearch,
): Steps<Int32Array> {
  const kept = keptFor(startsKept, corpus, MOST_STARTS_KEPT);
  const key = JSON.stringify([query, scope]);
  const known = kept.get(key);
  if (known) return known;

  const books = scopeBooks(lang, scope);
  const { verses, verseOf } = corpus;
  const isInScope = (word: number) => books?.includes(verses[verseOf[word] ?? 0]?.[0] ?? 0);
  const matches = yield* matchesAmong(corpus, query);
  const starts = books ? matches.filter(isInScope) : matches;
  kept.set(key, starts);
  return starts;
}

function* matchesAmong(
  corpus: MorphCorpus,
  query: MorphQuery,
  among?: Int32Array,
): Steps<Int32Array> {
  const { starts, matchAt } = prepareQuery(corpus, query);
  const words = among ?? starts();
  yield;
  const matches: number[] = [];
  for (let at = 0; at < words.length; at++) {
    const word = words[at] as number;
    if (matchAt(word)) matches.push(word);
    if (at % STEP === STEP - 1) yield;
  }
  yield;
  return new Int32Array(matches);
}

/** Starts anew when it is full: what the user is at is soon there again. */
function keptFor<Value>(
  kept: WeakMap<MorphCorpus, Map<string, Value>>,
  corpus: MorphCorpus,
  most: number,
): Map<string, Value> {
  const ofCorpus = kept.get(corpus) ?? new Map<string, Value>();
  kept.set(corpus, ofCorpus);
  if (ofCorpus.size >= most) ofCorpus.clear();
  return ofCorpus;
}

/** How much of what was found in the whole corpus lies in each scope, and in each book. */
export function scopeCounts(lang: MorphCorpusId, { byBook }: MorphResult): ValueCounts {
  const inScopes = corpusScopes[lang].map(({ id, books }) => {
    const rows = byBook.filter(({ book }) => !books || books.includes(book));
    return [id, rows.reduce((sum, { occurrences }) => sum + occurrences, 0)];
  });
  const inBooks = byBook.map(({ book, occurrences }) => [`book:${book}`, occurrences]);
  return Object.fromEntries([...inScopes, ...inBooks]);
}
