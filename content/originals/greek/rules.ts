/*
 * Reduces a syntax group to a short label of its structure and picks the parts that carry its
 * meaning. Both jobs rest on the same recursive labelling of words and groups, and on putting a
 * genitive phrase's governing part first. The groups are only read, so their parts keep their
 * order.
 */
import type { PlacedWord } from './places';
import { isClause, isGroup, type SyntaxGroup, type SyntaxPart } from './sentences';

/** Roles that a clause's rule names: "S-V-O". */
const ROLES = ['s', 'v', 'o', 'o2', 'io', 'adv', 'p', 'aux'];

const WORD_LABELS: Record<string, string> = {
  noun: 'N',
  adj: 'Adj',
  det: 'Det',
  pron: 'Pron',
  verb: 'V',
  prep: 'Prep',
  conj: 'Conj',
  adv: 'Adv',
  ptcl: 'Ptcl',
  intj: 'Ptcl',
};
const GROUP_LABELS: Record<string, string> = {
  cl: 'CL',
  np: 'NP',
  pp: 'PP',
  vp: 'VP',
  adjp: 'Adj',
  nump: 'Adj',
  advp: 'Adv',
  adv: 'Adv',
};
const JOINING = ['Conj', 'Det', 'Ptcl'];

export const knownRole = (role: string) => (ROLES.includes(role) ? role : '');

/** How a group is built, in the labels that the screens put into words: "S-V-O", "Prep-NP". */
export function ruleOf(group: SyntaxGroup, words: PlacedWord[]): string {
  const label = (part: SyntaxPart) => labelOf(part, words);
  if (!isClause(group)) {
    const [first, second, ...others] = headsFirst(group).map(label);
    // With a rule that starts with "of", parts labelled NP and N are turned round and give
    // "NofNP"; three parts fall back to a plain join in text order.
    return /of/.test(group.source.rule) && second && others.length === 0
      ? `${first}of${second}`
      : group.parts.map(label).join('-');
  }
  const constituents = group.parts.filter((part) => part.role || !JOINING.includes(label(part)));
  // A lone constituent shows its label, not its role: a subject that is a noun phrase gives "NP",
  // not "S".
  if (constituents.length === 1) return constituents.map(label).join('');
  return constituents.map((part) => knownRole(part.role).toUpperCase() || label(part)).join('-');
}

function labelOf(part: SyntaxPart, words: PlacedWord[]): string {
  if (!isGroup(part)) return WORD_LABELS[words[part.word]?.word.feats.pos ?? ''] ?? '';
  const own = GROUP_LABELS[part.source.kind];
  if (own) return own;
  const labels = part.parts.map((inner) => labelOf(inner, words));
  // A group of unlisted kind takes its first label that is not a joining one: Conj, NP, Conj, NP
  // gives "NP".
  return labels.find((label) => !JOINING.includes(label)) ?? labels[0] ?? '';
}

/** In "his house" the genitive comes first. */
function headsFirst(group: SyntaxGroup): SyntaxPart[] {
  return group.source.rule.startsWith('of') ? group.parts.toReversed() : group.parts;
}

/** The parts that a phrase is about: "house" of "the house of God", both of "grace and peace". */
export function headsOf(group: SyntaxGroup, words: PlacedWord[]): SyntaxPart[] {
  const label = (part: SyntaxPart) => labelOf(part, words);
  if (isClause(group)) return group.parts.filter(({ role }) => role === 'v');
  const parts = headsFirst(group).filter(
    (part) => part.role !== 'apposition' && !JOINING.includes(label(part)),
  );
  const isJoined = group.source.kind === '' || group.source.kind === 'vp';
  const phrases = parts.filter((part) => !isClause(part));
  // Coordinated parts are all heads; clauses count only where nothing else is left.
  if (isJoined) return phrases.length > 0 ? phrases : parts;
  if (/of/.test(group.source.rule)) return parts.slice(0, 1);
  // The order matters: noun before pronoun, then whatever is not a clause. The last resort may be
  // an article or apposition filtered out above.
  const head =
    parts.find((part) => /^NP?$/.test(label(part))) ??
    parts.find((part) => label(part) === 'Pron') ??
    phrases[0] ??
    parts[0] ??
    group.parts.at(-1);
  return head ? [head] : [];
}
