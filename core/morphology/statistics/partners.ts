import type { MorphCorpus } from '../corpus/indexCorpus';
import { listAt } from '../corpus/numberLists';
import type { WordOption } from '../words/wordOptions';
import { keyness, LEAST_KEYNESS } from './keyness';
import {
  isProperNoun,
  mainFeatures,
  type OccurrenceRef,
  oncePerCorpus,
  wordOccurrences,
} from './occurrences';

/** Pairs of words, by their indexes: a head, and the word that takes part in it. */
interface WordPairs {
  heads: number[];
  others: number[];
}

export interface PartnerGroup {
  label: string;
  note: string;
  /** How many pairs of this relation have the studied word. */
  links: number;
  items: Partner[];
}

export interface Partner {
  /** The index of its lemma in Greek, of its Strong's number in Hebrew. */
  key: number;
  count: number;
  occ: OccurrenceRef[];
  /** Its pairs with any word. */
  partnerTotal: number;
  links: number;
  /** All pairs of the relation. */
  pairs: number;
  score: number;
}

type Relation = 'agent' | 'patient' | 'phrase';

interface PartnerRelation {
  relation: Relation;
  /** The studied word is the head. */
  isHead: boolean;
  label: string;
  note: string;
}

export const PARTNER_RELATIONS: readonly PartnerRelation[] = [
  {
    relation: 'agent',
    isHead: true,
    label: 'Who does it',
    note: 'the doer (MACULA: agent)',
  },
  {
    relation: 'patient',
    isHead: true,
    label: 'What or whom',
    note: 'what it is done to (patient / theme)',
  },
  {
    relation: 'agent',
    isHead: false,
    label: 'What it does',
    note: 'verbs it is the doer of',
  },
  {
    relation: 'patient',
    isHead: false,
    label: 'What is done to it',
    note: 'verbs it is the object or theme of',
  },
  {
    relation: 'phrase',
    isHead: true,
    label: 'In the same phrase',
    note: 'nouns, verbs and adjectives beside it in one constituent',
  },
];

const CONTENT_PARTS = ['noun', 'verb', 'adj', 'adjective'];
/** How far apart two words of a phrase may stand. */
const REACH = 3;
const FEWEST_USES = 2;

/** The words that stand in a relation to the studied one more often than chance has it. */
export function partnersOf(corpus: MorphCorpus, option: WordOption, limit = 8): PartnerGroup[] {
  const occ = wordOccurrences(corpus, option);
  const isStudied = new Uint8Array(corpus.lemmaOf.length);
  for (const word of occ) isStudied[word] = 1;
  const keyOf = corpus.hebrew ? corpus.strongOf : corpus.lemmaOf;

  return PARTNER_RELATIONS.flatMap(({ relation, isHead, label, note }) => {
    const { heads, others } = relationPairs(corpus)[relation];
    const [own, partners] = isHead ? [heads, others] : [others, heads];
    const { pairs, totals } = partnerTotals(corpus)[isHead ? 'head' : 'other'][relation];
    let links = 0;
    const uses = new Map<number, Map<number, OccurrenceRef>>();
    for (const [at, word] of own.entries()) {
      const partner = partners[at] ?? -1;
      if (!isStudied[word] || !isContentWord(corpus, partner)) continue;
      links++;
      if (isStudied[partner]) continue;
      const key = keyOf[partner] ?? -1;
      const known = uses.get(key) ?? new Map<number, OccurrenceRef>();
      uses.set(key, known.set(word, { w: word, also: [partner] }));
    }
    if (links === 0) return [];

    const items = [...uses].flatMap(([key, found]) => {
      const [count, partnerTotal] = [found.size, totals[key] ?? 0];
      if (count < FEWEST_USES) return [];
      const elsewhere = partnerTotal - count;
      const score = keyness(count, links - count, elsewhere, pairs - links - elsewhere);
      return score < LEAST_KEYNESS
        ? []
        : { key, count, occ: [...found.values()].sort(byWord), partnerTotal, links, pairs, score };
    });
    return { label, note, links, items: items.sort((a, b) => b.score - a.score).slice(0, limit) };
  });
}

function byWord(a: OccurrenceRef, b: OccurrenceRef): number {
  const wordOf = (use: OccurrenceRef) => (typeof use === 'number' ? use : use.w);
  return wordOf(a) - wordOf(b);
}

export const relationPairs = oncePerCorpus((corpus): Record<Relation, WordPairs> => {
  return {
    agent: participants(corpus, 'A0'),
    patient: participants(corpus, 'A1'),
    phrase: phraseNeighbours(corpus),
  };
});

function participants(corpus: MorphCorpus, kind: 'A0' | 'A1'): WordPairs {
  const { syn, isKetiv, parsingOf, parsings, verseOf } = corpus;
  const isVerb = parsings.map((_, at) => mainFeatures(corpus, at, ['verb']).pos === 'verb');
  const pairs: WordPairs = { heads: [], others: [] };
  const [lists, referents] = [syn?.links[kind], syn?.links.rf];
  if (!lists) return pairs;
  for (let head = 0; head < isKetiv.length; head++) {
    if (isKetiv[head]) continue;
    // What a pronoun stands for says more than the pronoun.
    const found = [...listAt(lists, head)].flatMap((linked) => {
      const referred = referents ? [...listAt(referents, linked)] : [];
      return referred.length > 0 ? referred : linked;
    });
    for (const word of found) {
      // Whom "we" means is a guess, among all who were named in the letter before.
      const isGuess = found.length > 1 && verseOf[word] !== verseOf[head];
      // In "Write: Blessed are the dead", the blessed are not what is written.
      const isQuoted = kind === 'A1' && syn?.roles[syn.roleOf[word] ?? -1] === 'p';
      // "He who baptizes sends", "what you know": a verb neither does a thing nor has it done to it.
      if (isGuess || isQuoted || isKetiv[word] || isVerb[parsingOf[word] ?? -1]) continue;
      pairs.heads.push(head);
      pairs.others.push(word);
    }
  }
  return pairs;
}

function phraseNeighbours(corpus: MorphCorpus): WordPairs {
  const { syn, isKetiv } = corpus;
  const pairs: WordPairs = { heads: [], others: [] };
  if (!syn) return pairs;
  const { clauseOf, roleOf } = syn;
  const counts = (word: number) => !isKetiv[word] && isContentWord(corpus, word);
  for (let word = 0; word < clauseOf.length; word++) {
    if ((clauseOf[word] ?? -1) < 0 || !counts(word)) continue;
    for (let next = word + 1; next <= word + REACH; next++) {
      const isBeside = clauseOf[next] === clauseOf[word] && roleOf[next] === roleOf[word];
      if (!isBeside || !counts(next)) continue;
      pairs.heads.push(word, next);
      pairs.others.push(next, word);
    }
  }
  return pairs;
}

/** For each relation and side of the studied word: the pairs of each partner, and of all of them. */
const partnerTotals = oncePerCorpus((corpus) => {
  const { hebrew, strongOf, lemmaOf, strongs, lemmas } = corpus;
  const [keyOf, names] = hebrew ? [strongOf, strongs] : [lemmaOf, lemmas];
  function countPartners(partners: number[]) {
    const totals = new Int32Array(names.length);
    let pairs = 0;
    for (const word of partners) {
      if (!isContentWord(corpus, word)) continue;
      const key = keyOf[word] ?? -1;
      totals[key] = (totals[key] ?? 0) + 1;
      pairs++;
    }
    return { pairs, totals };
  }
  const { agent, patient, phrase } = relationPairs(corpus);
  const onSide = (side: keyof WordPairs) => ({
    agent: countPartners(agent[side]),
    patient: countPartners(patient[side]),
    phrase: countPartners(phrase[side]),
  });
  return { head: onSide('others'), other: onSide('heads') };
});

/** A noun, verb or adjective that is no name, and calls nobody. */
export function isContentWord(corpus: MorphCorpus, word: number): boolean {
  return contentParsings(corpus)[corpus.parsingOf[word] ?? -1] ?? false;
}

const contentParsings = oncePerCorpus((corpus) =>
  corpus.parsings.map((_, parsing) => {
    const feats = mainFeatures(corpus, parsing, CONTENT_PARTS);
    const isContent = CONTENT_PARTS.includes(feats.pos ?? '') && feats.case !== 'vocative';
    return isContent && !isProperNoun(corpus, parsing);
  }),
);
