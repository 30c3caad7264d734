/*
 * Explains why a guided search found nothing and offers similar searches that do have hits.
 * `explainNoHits` is a generator: it collects the reasons, passes them to `onReasons`, then counts
 * the candidates of `nearSearches`, and yields between words and between candidates so that its
 * caller can pause the work. Reasons and tries alike come from running changed copies of the
 * search on the same corpus; the search itself is not modified.
 */
import type { MorphField } from '@contract/morphology';
import type { GuidedSearch, MorphCondition, MorphResult } from '@contract/morphologySearch';
import type { Steps } from '../../steps';
import { partOfSpeechOf } from './choices';
import { joinWithAnd } from './describeSearch';
import {
  changeWord,
  countQuery,
  guidedWord,
  isEmptySearch,
  runGuidedSearch,
  withoutFeature,
} from './guidedSearch';
import type { MorphCorpus } from './indexCorpus';
import { plainTerm } from './plainTerms';
import { scopeName } from './scopes';

/** A search near the one that found nothing. */
export interface SearchTry {
  label: string;
  g: GuidedSearch;
  /** Its hits. */
  n: number;
}

interface NoHitsExplained {
  reasons: string[];
  tries: SearchTry[];
}

const MOST_TRIES = 6;
/**
 * Gaps count the words in between: for a search with gap 1, the gaps 2 and 4 are offered, labelled
 * "within 3 words" and "within 5 words".
 */
const WIDER_GAPS = [1, 2, 4];

/**
 * Several conditions share one wording on purpose of the sentence built from it:
 * `unanswerableReason` removes duplicates, so `order` and `clauseRule` together are named once.
 */
const NOT_KNOWN: Record<MorphCondition, string> = {
  withoutPronoun: 'the pronouns at the end of words',
  domain: 'what words mean',
  role: 'the part of a word in its clause',
  participle: 'how participles are used',
  adjunct: 'the kinds of adverbials',
  adjunctHead: 'the head words of adverbials',
  nominalized: 'clauses used as nouns',
  order: 'the order of clauses',
  clauseRule: 'the order of clauses',
  clauseFirst: 'the order of clauses',
  pp: 'prepositional phrases',
  refersTo: 'what words refer to',
  subject: 'unexpressed subjects',
  agent: 'who acts',
  patient: 'who is acted on',
  a2: 'further participants of verbs',
  aa2: 'further participants of verbs',
};

/** Null when the corpus can answer all that was asked. */
export function unanswerableReason(
  { hebrew }: { hebrew: boolean },
  conditions: readonly MorphCondition[] = [],
): string | null {
  const unknown = [...new Set(conditions.map((condition) => NOT_KNOWN[condition]))];
  if (unknown.length === 0) return null;
  const data = hebrew ? 'Hebrew' : 'Greek';
  return `The ${data} data does not tell ${joinWithAnd(unknown)}, so it cannot be searched by that.`;
}

/** Gives the reasons first: looking for the tries takes longer. */
export function* explainNoHits(
  corpus: MorphCorpus | null | undefined,
  search: GuidedSearch,
  onReasons?: (reasons: string[]) => void,
): Steps<NoHitsExplained> {
  if (!corpus || isEmptySearch(search)) return { reasons: [], tries: [] };
  const isPair = search.words.length > 1;
  const found = yield* findReasons(corpus, search);
  // There is at least one reason from here on: when no single word explains the failure, the
  // combination is blamed, in words that depend on whether it is a pair.
  const reasons =
    found.length > 0 ? found : [isPair ? neverTogether(search) : nothingAtOnce(corpus, search)];
  // The callback gets the very array that is returned later, and a pair may still gain one more
  // reason in it after the tries are counted.
  onReasons?.(reasons);

  const tries = yield* findTries(corpus, search);
  // The words have their own reasons, but no loosened search found anything either, so the pair as
  // such is named too.
  if (isPair && found.length > 0 && tries.length === 0) reasons.push(neverTogether(search));
  // The limit comes after sorting, so the tries with the most hits are kept, which means that all
  // candidates must have been counted first.
  return { reasons, tries: tries.sort((a, b) => b.n - a.n).slice(0, MOST_TRIES) };
}

function* findReasons(corpus: MorphCorpus, search: GuidedSearch): Steps<string[]> {
  // Run only to learn which conditions the corpus cannot answer; the hits are not used.
  const { unanswerable } = runGuidedSearch(corpus, search);
  const reasons = [unanswerableReason(corpus, unanswerable) ?? []].flat();
  for (const word of search.words) {
    yield;
    reasons.push(...reasonsOfWord(corpus, search, word));
  }
  return reasons;
}

/** What keeps the word from being found even by itself. */
function reasonsOfWord(
  corpus: MorphCorpus,
  search: GuidedSearch,
  { lemma, feats }: GuidedSearch['words'][number],
): string[] {
  // The reasons below are about what a named lemma does in the data, so a word asked for by
  // features alone gives none.
  if (!lemma) return [];
  const { lang, scope, words } = search;
  const count = (changed: GuidedSearch) => countQuery(corpus, changed) ?? 0;
  const name = lemma.lemma || [lemma.value].flat()[0];
  const place = scopeName(lang, scope, corpus);
  // The lemma by itself, without features, use or role, but still in the same scope. The checks
  // below add features back to this search.
  const alone = { ...search, words: [guidedWord({ lemma })] };

  if (count(alone) === 0) {
    // Only a search for one word looks beyond its scope. For a pair this stays 0, and no reason is
    // given for the missing lemma.
    const elsewhere = words.length === 1 ? count({ ...alone, scope: 'all' }) : 0;
    if (elsewhere === 0) return [];
    const whole = scopeName(lang, 'all', corpus);
    const times = `${elsewhere.toLocaleString()} ${elsewhere === 1 ? 'time' : 'times'}`;
    return [`${name} does not occur in ${place}; it occurs ${times} in ${whole}.`];
  }

  const { pos, ...others } = feats;
  if (!pos) return [];
  // Counts the lemma with just the chosen features, in the scope of the search.
  const occursAs = (chosen: typeof feats) => count(changeWord(alone, 0, { feats: chosen })) > 0;
  // The part of speech is checked before the other features: if it is wrong, each of them would
  // fail along with it and hide the real cause.
  if (!occursAs({ pos })) {
    const kinds = partsOfSpeech(corpus, runGuidedSearch(corpus, alone));
    const labels = joinWithAnd(kinds.map((kind) => fullTerm('pos', kind)));
    return [`The data labels ${name} as ${labels}, not as ${fullTerm('pos', pos)}.`];
  }
  const inPlace = scope === 'all' ? '' : ` in ${place}`;
  // Each feature is tried alone beside the part of speech. If tense and mood both occur but not
  // together, neither is reported, and `nothingAtOnce` covers the case.
  return entriesOf(others)
    .filter(([field, value]) => !occursAs({ pos, [field]: value }))
    .map(([field, value]) => {
      const term = fullTerm(field, value);
      return `No such form exists: ${name} never occurs as ${term}${inPlace}.`;
    });
}

function partsOfSpeech(corpus: MorphCorpus, { hits }: MorphResult): string[] {
  // Positions count from the start of their verse, and the fourth field of a verse is the index of
  // its first word: first word 40 and position 2 give word 42.
  const words = hits.flatMap(({ verse, positions }) =>
    positions.map((position) => (corpus.verses[verse]?.[3] ?? 0) + position),
  );
  return [...new Set(words.flatMap((word) => partOfSpeechOf(corpus, word) ?? []))].sort();
}

function* findTries(corpus: MorphCorpus, search: GuidedSearch): Steps<SearchTry[]> {
  const tries = new Map<string, SearchTry>();
  for (const [label, g] of nearSearches(corpus, search)) {
    yield;
    // A label that already has hits is not counted again, so the first search under it stays.
    // Candidates without hits are dropped.
    const n = tries.has(label) ? 0 : (countQuery(corpus, g) ?? 0);
    if (n > 0) tries.set(label, { label, g, n });
  }
  return [...tries.values()];
}

/** The search with one thing less asked. */
function nearSearches(corpus: MorphCorpus, search: GuidedSearch): [string, GuidedSearch][] {
  const { lang, scope, words, agree, gap } = search;
  const near: [string, GuidedSearch][] = [];
  for (const [position, { lemma, feats, use, role }] of words.entries()) {
    const changed = (changes: Parameters<typeof changeWord>[2]) =>
      changeWord(search, position, changes);
    // Tells the two words of a pair apart; a single word needs no number.
    const which = words.length > 1 ? ` (word ${position + 1})` : '';
    const chosen = entriesOf(feats);
    for (const [field, value] of chosen) {
      const label = `without “${fullTerm(field, value)}”${which}`;
      near.push([label, changed({ feats: withoutFeature(feats, field) })]);
    }
    if (use) near.push([`any use, not only ${use}`, changed({ use: null })]);
    if (role) near.push(['in any part of its clause', changed({ role: null })]);
    if (lemma && chosen.length > 0) {
      const name = lemma.lemma || [lemma.value].flat()[0];
      near.push([`every form of ${name}`, changed({ feats: {} })]);
    }
  }
  if (scope !== 'all')
    near.push([`in ${scopeName(lang, 'all', corpus)}`, { ...search, scope: 'all' }]);
  // Agreement and distance mean something only between two words.
  if (words.length < 2) return near;

  for (const field of agree) {
    const others = agree.filter((other) => other !== field);
    near.push([`not agreeing in ${field}`, { ...search, agree: others }]);
  }
  // With a single field, the loop above has already offered the search without agreement.
  if (agree.length > 1) near.push(['without agreement', { ...search, agree: [] }]);
  for (const wider of WIDER_GAPS.filter((it) => it > gap)) {
    near.push([`within ${wider + 1} words`, { ...search, gap: wider }]);
  }
  return near;
}

function neverTogether({ gap }: GuidedSearch): string {
  const distance = gap ? `within ${gap + 1} words of each other` : 'next to each other';
  return `These words never stand ${distance} this way. Words further apart, in either order, or in the same clause can be searched in Advanced (up to 16 words apart, or “in the same clause”).`;
}

/**
 * Used for a search of one word, so the first word decides the wording.
 */
function nothingAtOnce(corpus: MorphCorpus, { lang, scope, words }: GuidedSearch): string {
  const place = scopeName(lang, scope, corpus);
  return words[0]?.lemma
    ? `Nothing in ${place} matches all of these at once.`
    : `No word in ${place} has all of these at once.`;
}

/**
 * Features that are present but empty ask for nothing, so they give neither reasons nor tries.
 */
const entriesOf = (feats: object) =>
  Object.entries(feats).filter(([, value]) => value) as [MorphField, string][];

/** "simple, as an event (aorist)" */
function fullTerm(field: MorphField, value: string): string {
  // The technical term is added in brackets only where it differs from the plain one.
  const { plain, term } = plainTerm(field, value);
  return term && term !== plain ? `${plain} (${term})` : plain;
}
