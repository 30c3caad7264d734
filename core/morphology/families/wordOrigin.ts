/** Where a word comes from, as the lexicons state it. */
export interface WordOrigin {
  /** Null when the lexicon says nothing of it. */
  text: string | null;
  loan: Loan[];
}

interface Loan {
  language: string;
  /** The words of the lexicon. */
  quote: string;
}

export const DOUBT =
  /\b(?:perh(?:aps)?|prob(?:ably)?|possibly|apparent(?:ly)?|presumed|seems|supposed)\b/;

/** A dictionary guesses, or names a word that is only related. */
export const GUESS = new RegExp(
  `${DOUBT.source}|\\b(?:remote(?:ly)?|akin|base|same|alternate|obsolete|strengthened|prolong\\w*|variation)\\b`,
);

const LOAN_LANGUAGES: [text: RegExp, language: string][] = [
  [/\b(?:Heb\.|Hebrew\b)/, 'Hebrew'],
  [/\b(?:Aram[.,]|Aramaic\b|Chald\.|Chaldee\b)/, 'Aramaic'],
  [/\b(?:Lat\.|Latin\b)/, 'Latin'],
  [/\b(?:Pers\.|(?:Persian (?:word|origin|derivation)|from the Persian)\b)/, 'Persian'],
  [/\b(?:Egypt\.|Egyptian\b)/, 'Egyptian'],
  [/\b(?:Phoen\.|Phoenician\b)/, 'Phoenician'],
  [/\bOriental\b/, 'an Eastern language'],
  [/\b(?:Syr\.|Syriac\b)/, 'Syriac'],
  [/\bCoptic\b/, 'Coptic'],
  [/\b(?:Ac[ck]ad|Akkad|Assyr)/, 'Akkadian'],
  [/\bof foreign (?:origin|derivation)\b/, 'a foreign language'],
];

/** What stands before the language of a loan: "prob. Egyptian", "a Persian word". */
const LOAN = new RegExp(
  `^(?:[<‹] ?)?(?:(?:prob\\.|perh\\.|through|of|from|the|an?) )*(?:${LOAN_LANGUAGES.map(([{ source }]) => source).join('|')})`,
);

export function hebrewOrigin(etymology: string | undefined): WordOrigin {
  const text = etymology?.trim() || null;
  // That is the language of the word itself.
  const statement = text?.replaceAll('(Aramaic)', '') ?? '';
  return { text, loan: loansIn(statement, text ?? '') };
}

/** One level of parentheses may stand inside. */
const GROUP = /\(((?:[^()]|\([^()]*\))*)\)/g;

const GREEK = '[\\u0370-\\u03ff\\u1f00-\\u1fff]';
/** "(ζάω)" or "(ἄλλος, φῦλον, a tribe)", but no form with the writer or edition that has it. */
const WORDS = new RegExp(`^${GREEK}{3,}(?:, [^A-Z\\d]+)?$`);
const DERIVED =
  /^(?:[<‹]|(?:perh\. |prob\. )?(?:contr\. |contracted )?from (?!Hdt)|an? [A-Z][a-z]+ word\b)/;

/** Grammar that may follow the headword. After any other English the senses have begun. */
const GRAMMAR =
  /\b(?:indecl|gen|dat|acc|voc|pl|sing|neut|fem|masc|adv|contr|late|and|or|also|written|etc|in|LXX)\b/g;

/**
 * Reads the beginning of an article of Abbott-Smith. It has many notes in parentheses: only those
 * that derive the word count, and no Latin or Hebrew word that is there for comparison.
 */
export function greekOrigin(article: string): WordOrigin {
  const [head = ''] = article.normalize().split(/\n|\s\[(?![<‹])|\s(?:1|I)\.\s/);
  const headword = /[^\s,(*†‡]+/.exec(head)?.[0] ?? '';
  // "† δηνάριον, -ου, τό the Lat. denarius, a Roman coin"
  const [, latin] = /^[^a-z]*(the Lat\. \w+)/.exec(head) ?? [];
  if (latin) return { text: latin, loan: [{ language: 'Latin', quote: latin }] };

  for (const { 1: content = '', index } of head.matchAll(GROUP)) {
    const text = content.trim();
    const before = head.slice(0, index).replace(GROUP, '').replace(GRAMMAR, '');
    const hasSenses = /[a-z]{2}/.test(before);
    const clauses = text.split(/;\s*/);
    if (clauses.some((clause) => /^[<‹]/.test(clause)) || (!hasSenses && DERIVED.test(text)))
      return { text, loan: loansIn(clauses.find((clause) => LOAN.test(clause)) ?? '', text) };
    if (hasSenses) continue;
    const foreign = clauses.find((clause) => LOAN.test(clause));
    if (foreign && !/\bboth from\b/.test(foreign)) return { text, loan: loansIn(foreign, text) };
    if (WORDS.test(text) && foldAccents(text) !== foldAccents(headword)) return { text, loan: [] };
  }
  return { text: null, loan: [] };
}

/** A language after "cf." or "=" is there for comparison. */
function loansIn(statement: string, quote: string): Loan[] {
  const stated = statement.replace(/(?:\bcf\.|=|\bequiv).*/, '');
  const found = LOAN_LANGUAGES.filter(([pattern]) => pattern.test(stated));
  const named = found.filter(([, language]) => language !== 'an Eastern language');
  return (named.length > 0 ? named : found).map(([, language]) => ({ language, quote }));
}

/** Greek breathings tell words apart: ἐξ is "out of", and ἕξ "six". */
function foldAccents(word: string): string {
  return word
    .normalize('NFD')
    .replace(/[\u0300-\u0312\u0315-\u036f]/g, '')
    .replace(/ς/g, 'σ')
    .toLowerCase();
}
