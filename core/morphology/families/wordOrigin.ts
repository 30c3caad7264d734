/** Where a word comes from, as the lexicons state it. */
export interface WordOrigin {
  /** Null when the lexicon says nothing of it. */
  text: string | null;
  loan: Loan[];
}

export interface Loan {
  language: string;
  /** The words of the lexicon. */
  quote: string;
}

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

const LONGEST_QUOTE = 160;

export function hebrewOrigin(etymology: string | undefined): WordOrigin {
  const text = etymology?.trim() || null;
  // That is the language of the word itself.
  const statement = text?.replace(/^\(Aramaic\)/, '') ?? '';
  const languages = LOAN_LANGUAGES.filter(([pattern]) => pattern.test(statement));
  return { text, loan: languages.map(([, language]) => ({ language, quote: text ?? '' })) };
}

/** A reference such as "I Co 1:1", with which the senses begin, or the number of the first one. */
const FIRST_CITATION = /[:;]?\s+\b(?:I{1,3} )?[A-Z][a-z]{0,3} \d+:\d|\s(?:1|I)\.\s/;

/** One level of parentheses may stand inside. */
const GROUP = /\(((?:[^()]|\([^()]*\))*)\)/g;

/** The editions that have another spelling. */
const CRITICAL_SIGN = /^(?:Rec\.|WH|R ?mg|Tr?[.,]|L[.,])/;

/** Reads the beginning of an article of Abbott-Smith. */
export function greekOrigin(article: string): WordOrigin {
  const [head = ''] = article.normalize().split(/\n|\s+\[/);
  const opening = head.replace(/^[\s*†‡]+/, '');
  const end = opening.search(FIRST_CITATION);
  const text = (end > 0 ? opening.slice(0, end) : opening)
    .replace(/\s+/g, ' ')
    .replace(/[\s:,;]+$/, '');

  const groups = [...text.matchAll(GROUP)].map(([group, content = '']) => [group, content.trim()]);
  const [group = '', etymology = ''] =
    groups.find(([, content = '']) => content && !CRITICAL_SIGN.test(content)) ?? [];
  const rest = group ? text.replace(group, '') : text;

  const loan = LOAN_LANGUAGES.flatMap(([pattern, language]) => {
    if (pattern.test(etymology)) return { language, quote: etymology };
    return pattern.test(rest) ? { language, quote: text.slice(0, LONGEST_QUOTE) } : [];
  });
  const named = loan.filter(({ language }) => language !== 'an Eastern language');
  return { text: etymology || null, loan: named.length > 0 ? named : loan };
}
