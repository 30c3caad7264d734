/*
 * Turns what a search asks of a word into quick tests that take the word's number.
 * prepareConditions goes through the table of conditions, passes over those the token leaves empty
 * and lets the others prepare themselves against the corpus. The costly part, comparing names,
 * rules and phrases, is done once there and kept as flags by index, so that a test mostly looks up
 * numbers. A condition for which the corpus has no data yields no test and is reported by name
 * instead.
 */
import type { MorphLinkKind } from '@contract/morphology';
import type {
  MorphCondition,
  MorphToken,
  OneOrMore,
  WordCondition,
} from '@contract/morphologySearch';
import { rolesOfRule } from './clauseWords';
import type { MorphCorpus, MorphDomains, MorphSyntax } from './indexCorpus';
import { indexOfName } from './names';
import { someAt } from './numberLists';

type WordTest = (word: number) => boolean;

/**
 * Undefined means that the corpus cannot answer. That differs from a name the corpus lacks: its
 * flags stay 0, so the test exists and no word passes it.
 */
type PrepareTest = (corpus: MorphCorpus, token: MorphToken) => WordTest | undefined;

const DOMAIN_CODE_STEP = 3;

/** What is asked of a word's place in its clause, and of its meaning. No test without data. */
const CONDITIONS: Record<MorphCondition, PrepareTest> = {
  domain: ({ dom }, { domain }) => dom && testDomain(dom, toList(domain)),

  withoutPronoun({ parsings, parsingOf, feats }) {
    const isPronoun = (record: number) =>
      feats[record]?.pos === 'suffix' && feats[record].type === 'pronominal';
    // Worked out for each parsing, as words share them. A word without a parsing passes this test,
    // since nothing is found at -1; the tests that compare with 1 refuse such a word.
    const hasPronoun = parsings.map((records) => records.some(isPronoun));
    return (word) => !hasPronoun[parsingOf[word] ?? -1];
  },
  role({ syn }, { role }) {
    const roles = syn && flagsOf(syn.roles, role);
    return roles && ((word) => roles[syn.roleOf[word] ?? -1] === 1);
  },
  participle({ syn }, { participle }) {
    if (!syn?.participleUses.length) return undefined;
    const uses = flagsOf(syn.participleUses, participle);
    return (word) => someAt(syn.participleUsesOf, word, (use) => uses[use] === 1);
  },
  adjunct: testAdjunct,
  adjunctHead: testAdjunct,

  // With no nominalized clause in the whole corpus, the feature counts as missing data rather than
  // as a search without results.
  nominalized: ({ syn }) =>
    syn?.isNominalized.includes(1) ? testClause(syn, syn.isNominalized) : undefined,
  order: ({ syn }, { order }) =>
    syn && testRule(syn, (rule) => isInOrder(rolesOfRule(rule) ?? [], toList(order))),
  clauseRule: ({ syn }, { clauseRule }) =>
    syn && testRule(syn, (rule) => toList(clauseRule).includes(rule)),
  clauseFirst: ({ syn }, { clauseFirst }) =>
    syn && testRule(syn, (rule) => toList(clauseFirst).includes(rolesOfRule(rule)?.[0] ?? '')),
  pp: (corpus, { pp }) =>
    corpus.syn?.phrases.clauseOf.length
      ? testClause(corpus.syn, clausesWithPhrase(corpus, corpus.syn, pp ?? {}))
      : undefined,

  refersTo: (corpus, { refersTo }) => testLinks(corpus, 'rf', refersTo),
  subject: (corpus, { subject }) => testLinks(corpus, 'sr', subject),
  agent: (corpus, { agent }) => testLinks(corpus, 'A0', agent),
  patient: (corpus, { patient }) => testLinks(corpus, 'A1', patient),
  a2: (corpus, { a2 }) => testLinks(corpus, 'A2', a2),
  aa2: (corpus, { aa2 }) => testLinks(corpus, corpus.hebrew ? 'AA' : 'AA2', aa2),
};

export function prepareConditions(corpus: MorphCorpus, token: MorphToken) {
  const tests: WordTest[] = [];
  const unanswerable: MorphCondition[] = [];
  for (const condition of Object.keys(CONDITIONS) as MorphCondition[]) {
    if (!isAsked(token[condition])) continue;
    const test = CONDITIONS[condition](corpus, token);
    if (test) tests.push(test);
    else unanswerable.push(condition);
  }
  return { tests, unanswerable };
}

/**
 * An array is handed back as it is, not copied, so callers must not change the result.
 */
export function toList<T>(values: OneOrMore<T> | undefined): T[] {
  if (values == null || values === '') return [];
  return Array.isArray(values) ? values : [values];
}

/** One for each name that is wanted; names that the corpus lacks are passed over. */
export function flagsOf(names: string[], wanted: OneOrMore | undefined): Uint8Array {
  const flags = new Uint8Array(names.length);
  for (const name of toList(wanted)) {
    const index = indexOfName(names, name);
    if (index >= 0) flags[index] = 1;
  }
  return flags;
}

/** Empty texts, lists and records ask for nothing. */
function isAsked(value: unknown): boolean {
  // Goes down into nested values, so a phrase condition with an empty preposition and an object
  // whose lists are empty asks for nothing.
  return value && typeof value === 'object' ? Object.values(value).some(isAsked) : Boolean(value);
}

/**
 * Serves both adjunct conditions. Each number holds two things: the type in the upper bits and, in
 * the lowest, whether the word is the head. So 7 is type 3 as head and 6 is type 3 otherwise. Both
 * are asked of the same number, because a word could have the type in one adjunct and be the head
 * of another.
 */
function testAdjunct({ syn }: MorphCorpus, token: MorphToken): WordTest | undefined {
  if (!syn?.adjunctsOf.items.length) return undefined;
  const types = isAsked(token.adjunct) && flagsOf(syn.adjunctTypes, token.adjunct);
  const fits = (adjunct: number) =>
    (!types || types[adjunct >> 1] === 1) && (!token.adjunctHead || adjunct % 2 === 1);
  return (word) => someAt(syn.adjunctsOf, word, fits);
}

function testClause({ clauseOf }: MorphSyntax, clauses: Uint8Array): WordTest {
  return (word) => clauses[clauseOf[word] ?? -1] === 1;
}

function testRule(syntax: MorphSyntax, fits: (rule: string) => boolean): WordTest {
  const rules = Uint8Array.from(syntax.rules, (rule) => (fits(rule) ? 1 : 0));
  return (word) => rules[syntax.ruleOf[syntax.clauseOf[word] ?? -1] ?? -1] === 1;
}

/**
 * Other roles may stand between the wanted ones. For V-S-O, the wanted V and O are found at 0 and
 * 2; for O and V, the search for V starts at 3, finds nothing and makes from 0. Starting behind
 * the last find also means that a role wanted twice must occur twice.
 */
function isInOrder(roles: string[], wanted: string[]): boolean {
  let from = 0;
  return wanted.every((role) => {
    from = roles.indexOf(role, from) + 1;
    return from > 0;
  });
}

function testLinks(
  corpus: MorphCorpus,
  kind: MorphLinkKind,
  condition: WordCondition = {},
): WordTest | undefined {
  const links = corpus.syn?.links[kind];
  const fits = testWord(corpus, condition);
  return links && ((word) => someAt(links, word, fits));
}

/** By lemma and number; the alternative numbers of a word do not count here. */
function testWord(corpus: MorphCorpus, { lemma, strong }: WordCondition): WordTest {
  // False stands for no restriction, which must stay apart from flags that are all 0, where no
  // name was found and no word fits.
  const lemmas = isAsked(lemma) && flagsOf(corpus.lemmas, lemma);
  const numbers = isAsked(strong) && flagsOf(corpus.strongs, strong);
  return (word) =>
    (!lemmas || lemmas[corpus.lemmaOf[word] ?? -1] === 1) &&
    (!numbers || numbers[corpus.strongOf[word] ?? -1] === 1);
}

function clausesWithPhrase(
  corpus: MorphCorpus,
  { phrases, ruleOf, links }: MorphSyntax,
  { prep, object = {} }: NonNullable<MorphToken['pp']>,
): Uint8Array {
  const prepositions = isAsked(prep) && flagsOf(phrases.prepositions, prep);
  const pos = toList(object.pos);
  const hasPos = corpus.parsings.map(
    (records) =>
      pos.length === 0 ||
      records.some((index) => pos.includes(commonPos(corpus.feats[index]?.pos))),
  );
  const fitsWord = testWord(corpus, object);
  // A word without a parsing never fits by itself, even when no part of speech is asked for.
  const fitsItself = (word: number) =>
    fitsWord(word) && hasPos[corpus.parsingOf[word] ?? -1] === true;
  /** A pronoun also fits by the word that it stands for. */
  const fits = (word: number) =>
    fitsItself(word) || (links.rf ? someAt(links.rf, word, fitsItself) : false);

  const clauses = new Uint8Array(ruleOf.length);
  for (const [phrase, clause] of phrases.clauseOf.entries()) {
    const isWanted = !prepositions || prepositions[phrases.prepositionOf[phrase] ?? -1] === 1;
    // The preposition and the object have to meet in the same phrase; a clause that has them in
    // two different ones is not marked.
    if (isWanted && someAt(phrases.objectsOf, phrase, fits)) clauses[clause] = 1;
  }
  return clauses;
}

/**
 * Applied to the corpus side only, so a condition has to ask for "pron" to find pronouns and
 * suffixes.
 */
const commonPos = (pos = '') => (pos === 'pronoun' || pos === 'suffix' ? 'pron' : pos);

function testDomain({ entries, sensesOf }: MorphDomains, wanted: string[]): WordTest {
  const isInside = (code: string) =>
    wanted.some((outer) => {
      // A code has three characters for each level, so 001 takes in 001004. A wanted code of
      // another length, such as 0010, would end in the middle of a level and therefore fits only a
      // code equal to it.
      return code === outer || (outer.length % DOMAIN_CODE_STEP === 0 && code.startsWith(outer));
    });
  const fits = entries.map(([id, codes]) => wanted.includes(id) || [codes].flat().some(isInside));
  return (word) => someAt(sensesOf, word, (sense) => fits[sense]);
}
