import type { Clause, Phrase } from './clauses';

/** The role of a phrase in its clause, by the database's name for its function. */
const ROLES: Record<string, string> = {
  Pred: 'v',
  PreO: 'v',
  PreS: 'v',
  PtcO: 'v',
  NCop: 'v',
  NCoS: 'v',
  Exst: 'v',
  ExsS: 'v',
  PreC: 'p',
  PrcS: 'p',
  Subj: 's',
  Objc: 'o',
  Cmpl: 'vc',
  Adju: 'adv',
  Time: 'adv',
  Loca: 'adv',
  Modi: 'adv',
  ModS: 'adv',
  Nega: 'adv',
  PrAd: 'adv',
  Supp: 'adv',
};

/** Those of a suffix, where its phrase is two: "he kept | him". */
const SUFFIX_ROLES: Record<string, string> = {
  PreO: 'o',
  PtcO: 'o',
  PreS: 's',
  NCoS: 's',
  ExsS: 's',
  PrcS: 's',
  ModS: 's',
  IntS: 's',
};

/** The role of a clause in the one on which it depends. */
const CLAUSE_ROLES: Record<string, string> = {
  Objc: 'o',
  Subj: 's',
  Cmpl: 'vc',
  PreC: 'p',
  Adju: 'adv',
  PrAd: 'adv',
};

/** "who came", "that he went": these stand for an adjective or a noun. */
const NOMINAL = /^(Attr|Objc|Subj|Cmpl|PreC|RgRc)$/;

const PHRASE_LABELS: Record<string, string> = {
  VP: 'VP',
  NP: 'NP',
  PrNP: 'NP',
  PP: 'PP',
  AdjP: 'Adj',
  AdvP: 'Adv',
  CP: 'Conj',
  PPrP: 'Pron',
  DPrP: 'Pron',
  IPrP: 'Pron',
};

/** A participle is the verb of its clause. */
export function roleOf({ tags: { phraseFunction, phraseType } }: Phrase): string {
  return phraseFunction === 'PreC' && phraseType === 'VP' ? 'v' : (ROLES[phraseFunction] ?? '');
}

export function suffixRoleOf({ tags }: Phrase): string {
  return SUFFIX_ROLES[tags.phraseFunction] ?? '';
}

export function clauseRoleOf({ tags }: Clause): string {
  return CLAUSE_ROLES[tags.clauseRelation] ?? '';
}

export function isNominalized({ tags }: Clause): boolean {
  return NOMINAL.test(tags.clauseRelation);
}

/** How a phrase is built: "PP". */
export function phraseLabel({ tags }: Phrase): string {
  return PHRASE_LABELS[tags.phraseType] ?? 'Ptcl';
}

/** The order of the roles, "V-S-O"; of a clause with one part, how that is built. */
export function ruleOf({ phrases }: Clause): string {
  const parts = phrases.filter(roleOf);
  const roles = parts.map((phrase) => roleOf(phrase).toUpperCase());
  const rule = roles.filter((role, index) => role !== roles[index - 1]);
  const [only] = parts;
  return rule.length === 1 && only ? phraseLabel(only) : rule.join('-');
}
