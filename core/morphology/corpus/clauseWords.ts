/** Says the roles and rules of clauses in words. What has no words is shown as it is. */

/** The letters of rules such as "S-V-O". */
export const CLAUSE_ROLE_LETTERS = ['S', 'V', 'O', 'O2', 'IO', 'ADV', 'VC', 'P', 'AUX', 'PP'];

const ROLES = new Map([
  ['S', 'subject'],
  ['V', 'verb'],
  ['O', 'object'],
  ['O2', 'second object'],
  ['IO', 'indirect object'],
  ['ADV', 'adverbial'],
  ['VC', 'verb complement'],
  ['P', 'predicate'],
  ['AUX', 'auxiliary'],
  ['PP', 'prepositional phrase'],
]);

const PHRASES = new Map([
  ['Det', 'the/a'],
  ['Art', 'the/a'],
  ['Adj', 'adjective'],
  ['N', 'noun'],
  ['NP', 'noun phrase'],
  ['Np', 'noun phrase'],
  ['Prep', 'preposition'],
  ['V', 'verb'],
  ['VP', 'verb phrase'],
  ['Conj', 'conjunction'],
  ['CL', 'clause'],
  ['Cl', 'clause'],
  ['PP', 'prepositional phrase'],
  ['Pron', 'pronoun'],
  ['Ptcl', 'particle'],
  ['Adv', 'adverb'],
]);

/** The pieces of a rule without hyphens, such as "NPofNP"; the longest fits first. */
const PIECES = ['of', ...[...PHRASES.keys()].sort((a, b) => b.length - a.length)];

export function describeRole(code: string | null | undefined): string {
  if (!code || code.startsWith('err')) return '';
  // "Lord", "behold", "amen": what stands beside the clause.
  if (code === 'aux') return 'address or topic';
  return (code === code.toLowerCase() && ROLES.get(code.toUpperCase())) || code;
}

/** The roles of a rule that is a sequence of roles; null for any other rule. */
export function rolesOfRule(rule: string): string[] | null {
  const parts = rule.split('-');
  const areRoles = parts.length > 1 && parts.every((part) => CLAUSE_ROLE_LETTERS.includes(part));
  return areRoles ? parts : null;
}

export function firstRoleOfRule(rule: string): string | null {
  return rolesOfRule(rule)?.[0] ?? null;
}

export function describeClauseRule(rule: string | null | undefined): string {
  if (!rule) return '';
  if (rule.includes('-')) return describeSequence(rule);

  const [, first = '', count, last = ''] = /^([A-Za-z]+)(\d)([A-Za-z]+)$/.exec(rule) ?? [];
  const [one, many] = [PHRASES.get(first), PHRASES.get(last)];
  if (one && many) return `${one} joining ${count} ${many}s`;

  const pieces = describePieces(rule);
  return pieces && pieces.length > 1 ? pieces.join(' + ') : (PHRASES.get(rule) ?? rule);
}

function describeSequence(rule: string): string {
  const parts = rule.split('-');
  const roles = parts.map((part) => ROLES.get(part.toUpperCase()));
  if (roles.every(Boolean)) return roles.join(' then ');
  const words = parts.map((part, position) => {
    return roles[position] ?? PHRASES.get(part) ?? (/^sub$/i.test(part) ? 'subordinate' : null);
  });
  return words.every(Boolean) ? words.join(' + ') : rule;
}

function describePieces(rule: string): string[] | null {
  const words: string[] = [];
  for (let rest = rule; rest; ) {
    const piece = PIECES.find((known) => rest.startsWith(known));
    if (!piece) return null;
    words.push(PHRASES.get(piece) ?? 'belonging to');
    rest = rest.slice(piece.length);
  }
  return words;
}

export function describeSemanticRole(code: string | null | undefined): string {
  if (code === 'A0') return 'A0 agent';
  if (code === 'A1') return 'A1 patient / theme';
  return code ?? '';
}
