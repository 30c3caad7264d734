/*
 * Builds the dropdown lists of the advanced form from the loaded word tables: meanings, clause
 * roles, clause orders, prepositions and their objects. Clause orders and prepositions are sorted
 * by how often the corpus has them, counted here from its index lists. A corpus without syntax
 * data gets empty lists for roles, orders and prepositions, while meanings and objects are still
 * filled.
 */
import { domainOptions } from '@core/morphology/corpus/choices';
import {
  CLAUSE_ROLE_LETTERS,
  describeClauseRule,
  describeRole,
  rolesOfRule,
} from '@core/morphology/corpus/clauseWords';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { findOptionByNumber } from '@core/morphology/words/findWords';
import type { WordTables } from '../../picker/wordTables';
import type { DropdownOption } from '../Dropdown';
import type { AdvancedRow, SyntaxWord } from '../searchState';

type Domain = NonNullable<AdvancedRow['domain']>;

/** What the corpus offers for a word's meaning and its place in the sentence. */
export interface SearchLists {
  domains: Domain[];
  roles: DropdownOption[];
  clauseOrders: DropdownOption[];
  prepositions: SyntaxWord[];
  objects: SyntaxWord[];
}

/**
 * Applied after sorting, so it cuts off the rarest orders.
 */
const MOST_ORDERS = 60;

/**
 * Used only for a Hebrew preposition that is not found among the word options.
 */
const PREFIXES: Record<string, string> = {
  H9003: 'in/with',
  H9004: 'like/as',
  H9005: 'to/for',
};

/**
 * The letter is doubled into a rule "X-X", and the part of its description before " then " becomes
 * the label.
 */
export const CLAUSE_LETTERS: DropdownOption[] = CLAUSE_ROLE_LETTERS.filter(
  (letter) => letter !== 'AUX',
).map((value) => {
  // A letter is described as part of a rule.
  const [label = value] = describeClauseRule(`${value}-${value}`).split(' then ');
  return { value, label };
});

export function searchLists({ table, opts }: WordTables): SearchLists {
  const { syn } = table;
  return {
    domains: meanings(table),
    roles: (syn?.roles ?? []).flatMap((value) => {
      // A role that has no description is left out of the list.
      const label = describeRole(value);
      return label ? [{ value, label }] : [];
    }),
    clauseOrders: syn ? clauseOrders(syn) : [],
    prepositions: syn ? prepositions(syn, { table, opts }) : [],
    objects: [{ kind: 'pos', value: 'pron', label: 'any pronoun' }, ...opts],
  };
}

function meanings(table: MorphCorpus): Domain[] {
  const domains = domainOptions(table).map(({ kind, value, label, count }) => {
    return { kind, value, label: `${label} (${count.toLocaleString()})` };
  });
  // Greek labels start with the entry's value. Hebrew ones do not, so two Hebrew entries with the
  // same lemma and gloss get the same label.
  const entries = (table.dom?.entries ?? []).map(([value, , lemma, gloss]): Domain => {
    const id = table.hebrew ? '' : `${value} `;
    return { kind: 'entry', value, label: `${id}${lemma}${gloss ? ` — ${gloss}` : ''}` };
  });
  // Keeps one option per label, the first to come. The domains are put in before the entries, so a
  // domain wins over an entry with the same label.
  const byLabel = new Map<string, Domain>();
  for (const option of [...domains, ...entries]) {
    if (!byLabel.has(option.label)) byLabel.set(option.label, option);
  }
  return [...byLabel.values()];
}

function clauseOrders({ rules, ruleOf }: NonNullable<MorphCorpus['syn']>): DropdownOption[] {
  // ruleOf holds positions in rules, so the counter for a rule sits at the rule's own index. A
  // typed array ignores writes outside its length, so a position beyond the list is not counted.
  const counts = new Int32Array(rules.length);
  for (const rule of ruleOf) counts[rule] = (counts[rule] ?? 0) + 1;
  // Each rule takes its count before the filter and the sort, because the index matches only in
  // the original order. Filtering comes before the cut, so rules without roles use up none of the
  // places.
  return rules
    .map((value, index) => ({ value, count: counts[index] ?? 0 }))
    .filter(({ value }) => rolesOfRule(value))
    .sort((a, b) => b.count - a.count)
    .slice(0, MOST_ORDERS)
    .map(({ value, count }) => {
      return { value, label: `${describeClauseRule(value)} (${count.toLocaleString()})` };
    });
}

/** The commonest first. */
function prepositions(
  { phrases }: NonNullable<MorphCorpus['syn']>,
  { table, opts }: WordTables,
): SyntaxWord[] {
  const counts = new Int32Array(phrases.prepositions.length);
  for (const name of phrases.prepositionOf) counts[name] = (counts[name] ?? 0) + 1;
  // Names and counts are joined while the index still fits both; sorting first would give a name
  // the count of another.
  const names = phrases.prepositions
    .map((name, index) => ({ name, count: counts[index] ?? 0 }))
    .sort((a, b) => b.count - a.count)
    .map(({ name }) => name);
  return names.flatMap((value): SyntaxWord[] => {
    // In Greek the names are looked up among the word options, and one that is not there
    // disappears. In Hebrew each name stays, if need be as an option made from its number.
    if (!table.hebrew) return opts.filter((option) => option.value === value);
    const gloss = PREFIXES[value];
    const label = gloss ? `${value} — ${gloss}` : value;
    return [findOptionByNumber(opts, value) ?? { kind: 'strong', value, label }];
  });
}
