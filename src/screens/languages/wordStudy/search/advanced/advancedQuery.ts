/*
 * Turns what the advanced form holds into a query the corpus can run, and makes such a form state
 * out of a guided search. The state is a set of parallel lists: rows has one entry per word, while
 * gaps, agree and same have one per neighbouring pair, so entry 0 joins rows 0 and 1. Edits go
 * through setFeat and replaceAt, which return new objects and leave their input as it was. For a
 * search that should be widened, nearQueries builds copies that each relax one condition.
 */
import type { MorphCorpusId, MorphFeats, MorphField } from '@contract/morphology';
import type { GuidedSearch, MorphQuery, MorphToken } from '@contract/morphologySearch';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import type {
  AdvancedQuery,
  AdvancedRow,
  AdvancedState,
  SyntaxChoices,
  SyntaxWord,
} from '../searchState';

/**
 * Copies made by spreading share this object's feats and syn, so those must be replaced, not
 * written into, or a change to one row would show up in the others.
 */
export const FRESH_ROW: AdvancedRow = {
  lemma: null,
  domain: null,
  feats: {},
  syn: {},
  synOpen: false,
};

/** The features offered for each part of speech; "any" for a word without one. */
const FIELDS: Record<MorphCorpusId, Record<string, MorphField[]>> = {
  'greek-nt': {
    verb: ['tense', 'voice', 'mood', 'person', 'number', 'case', 'gender'],
    noun: ['case', 'number', 'gender', 'type'],
    adj: ['case', 'number', 'gender', 'degree'],
    det: ['case', 'number', 'gender'],
    pron: ['case', 'number', 'gender', 'person', 'type'],
    any: ['tense', 'voice', 'mood', 'person', 'number', 'gender', 'case', 'degree', 'type'],
  },
  'hebrew-ot': {
    verb: ['stem', 'conjugation', 'person', 'gender', 'number', 'state', 'language'],
    noun: ['type', 'gender', 'number', 'state'],
    adjective: ['type', 'gender', 'number', 'state'],
    pronoun: ['type', 'person', 'gender', 'number'],
    suffix: ['type', 'person', 'gender', 'number'],
    particle: ['type'],
    preposition: ['type'],
    any: ['stem', 'conjugation', 'person', 'gender', 'number', 'state', 'type', 'language'],
  },
};

/**
 * An undefined or empty part of speech reads the "any" list; one that the corpus does not list
 * gives no fields.
 */
export const fieldsFor = (corpus: MorphCorpusId, pos: string | undefined) =>
  FIELDS[corpus][pos || 'any'] ?? [];

/**
 * A null value clears the field, since entries without a value are filtered out. Choosing a part
 * of speech also drops the features it does not offer: for Greek, tense and number with pos set to
 * "noun" keeps number and loses tense.
 */
export function setFeat(
  corpus: MorphCorpusId,
  feats: MorphFeats,
  field: MorphField,
  value: string | null,
): MorphFeats {
  // Stays undefined when another field changes, when pos is cleared and when the part of speech is
  // not listed; the other features are then all kept.
  const offered = field === 'pos' && value ? FIELDS[corpus][value] : undefined;
  const next = { ...feats, [field]: value };
  const kept = Object.entries(next).filter(([name, chosen]) => {
    return chosen && (!offered || name === 'pos' || offered.includes(name as MorphField));
  });
  return Object.fromEntries(kept);
}

/**
 * Counts the keys of feats and syn, not their values, so a cleared choice has to be removed from
 * them, as setFeat does. Whether the syntax part is unfolded makes no difference.
 */
export const asksSomething = ({ lemma, domain, feats, syn }: AdvancedRow) =>
  !!lemma || !!domain || Object.keys(feats).length > 0 || Object.keys(syn).length > 0;

/**
 * What the corpus cannot answer is left out instead of being passed on: without syn the syntax
 * choices and the same-clause condition go, Ketiv is asked for only in Hebrew, and the sentence
 * scope only outside it.
 */
export function advancedToQuery(
  { rows, gaps, agree, same }: AdvancedQuery,
  { hebrew, syn }: Pick<MorphCorpus, 'hebrew' | 'syn'>,
  { withKetiv, wholeSentence }: Pick<AdvancedState, 'withKetiv' | 'wholeSentence'> = {},
): MorphQuery {
  // The kind of the chosen word becomes the name of the condition, so a lemma of kind "strong" and
  // value "H1254" gives { strong: "H1254" }.
  const tokens = rows.map(
    ({ lemma, domain, feats, syn: choices }): MorphToken => ({
      feats,
      ...(lemma && { [lemma.kind]: lemma.value }),
      ...(domain && { domain: domain.value }),
      ...(syn && syntaxConditions(choices)),
    }),
  );
  return {
    tokens,
    gaps: gaps.map((gap, pair) => {
      // A gap that is empty or not a number counts as 0. The number is how many words may stand
      // between the two, so 4 is what nearQueries words as "within 5 words".
      return { min: 0, max: Number(gap) || 0, ...(syn && same[pair] && { sameClause: true }) };
    }),
    agree: agree.flatMap((fields, pair) =>
      fields.length > 0 ? [{ a: pair, b: pair + 1, fields }] : [],
    ),
    ...(hebrew && withKetiv && { includeKetiv: true }),
    ...(!hebrew && wholeSentence && { scope: 'sentence' }),
  };
}

/**
 * Sorts the choices into three groups: those that hold a chosen word and are reduced to kind and
 * value, those that only mean something together (the order and the prepositional phrase), and the
 * plain ones, which pass through unchanged.
 */
function syntaxConditions(choices: SyntaxChoices): MorphToken {
  // The order needs both halves, so orderA without orderB adds no condition. For pp either half is
  // enough.
  const { orderA, orderB, ppPrep, ppObject, ...rest } = choices;
  const { refersTo, subject, agent, patient, a2, aa2, ...plain } = rest;
  const words = Object.entries({ refersTo, subject, agent, patient, a2, aa2 });
  const conditions = words.flatMap(([name, word]) => (word ? [[name, asCondition(word)]] : []));
  const object = ppObject && asCondition(ppObject);
  return {
    ...plain,
    ...Object.fromEntries(conditions),
    ...(orderA && orderB && { order: [orderA, orderB] }),
    ...((ppPrep || object) && {
      pp: { ...(ppPrep && { prep: ppPrep.value }), ...(object && { object }) },
    }),
  };
}

const asCondition = ({ kind, value }: SyntaxWord) => ({ [kind]: value });

/** The same words, without the place and the pattern's name. */
export function toAdvanced({ lang, words, gap, agree }: GuidedSearch): AdvancedQuery {
  // A guided search has a single gap and a single agreement list, so the pair lists get one entry
  // for several words and stay empty for one word.
  const isPair = words.length > 1;
  return {
    corpus: lang,
    rows: words.map(({ lemma, feats, use, role }) => ({
      ...FRESH_ROW,
      lemma,
      feats,
      syn: { ...(use && { participle: use }), ...(role && { role }) },
      synOpen: !!(use || role),
    })),
    gaps: isPair ? [gap] : [],
    agree: isPair ? [agree] : [],
    same: isPair ? [false] : [],
  };
}

/** The query with one thing less asked, and what to call that. */
export function nearQueries(query: AdvancedQuery): [label: string, query: AdvancedQuery][] {
  // The order of the result is fixed: first word by word its features, lemma, meaning and syntax
  // choices, then pair by pair the gap, the agreement and the clause.
  const { rows, gaps, agree, same } = query;
  const near: [string, AdvancedQuery][] = [];
  for (const [at, row] of rows.entries()) {
    const which = rows.length > 1 ? ` (word ${at + 1})` : '';
    // Changes only the row at this position; the rest of the query is shared with the original.
    // The word number is added to the label only where there are several rows.
    const add = (label: string, changes: Partial<AdvancedRow>) =>
      near.push([label + which, { ...query, rows: replaceAt(rows, at, { ...row, ...changes }) }]);
    for (const [field, value] of Object.entries(row.feats)) {
      add(`without ${field} “${value}”`, { feats: without(row.feats, field) });
    }
    if (row.lemma) {
      add(`any word, not only ${row.lemma.lemma ?? row.lemma.value}`, { lemma: null });
    }
    if (row.domain) add('any meaning', { domain: null });
    for (const choice of Object.keys(row.syn)) {
      add(`without the syntax choice “${choice}”`, { syn: without(row.syn, choice) });
    }
  }
  for (const [pair, gap] of gaps.entries()) {
    const [one, two] = [pair + 1, pair + 2];
    // Offers only widths beyond the present one: a gap of 0 gives "within 5 words" and "within 16
    // words", a gap of 4 gives only the latter, and from 15 on there is nothing wider to offer.
    for (const width of [4, 15].filter((it) => it > gap)) {
      const label = `words ${one} and ${two} within ${width + 1} words`;
      near.push([label, { ...query, gaps: replaceAt(gaps, pair, width) }]);
    }
    if (agree[pair]?.length) {
      const label = `without agreement between words ${one} and ${two}`;
      near.push([label, { ...query, agree: replaceAt(agree, pair, []) }]);
    }
    if (same[pair]) {
      const label = 'not necessarily in the same clause';
      near.push([label, { ...query, same: replaceAt(same, pair, false) }]);
    }
  }
  return near;
}

/**
 * A position outside the list changes nothing and still gives a new list.
 */
export const replaceAt = <T>(items: readonly T[], at: number, item: T): T[] =>
  items.map((old, index) => (index === at ? item : old));

const without = <T extends object>(record: T, name: string) =>
  Object.fromEntries(Object.entries(record).filter(([key]) => key !== name)) as T;
