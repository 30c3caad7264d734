import type { InterlinearWord } from '@contract/interlinear';
import type { WordParse } from '@contract/latinAndGerman';
import type { PrintedWord } from '../translations/words';
import { CLOSED_WORDS } from './closedWords';
import type { Forms } from './forms';
import { nounForms } from './nounForms';

/** A verse as its grammar is read, word by word. */
export interface GermanVerse {
  words: string[];
  /** The same in small letters. */
  lower: string[];
  greek: (InterlinearWord | undefined)[];
  forms: Forms;
  /** What the word may be if it is a noun; none for any other. */
  nouns: (WordParse[] | undefined)[];
  endsClause: boolean[];
  startsSentence: boolean[];
  followsComma: boolean[];
  /** The first word of each word's clause, and what follows its last one. */
  clauses: [start: number, end: number][];
}

export interface ParsedWord {
  parse?: WordParse;
  /** Of an article, a pronoun or a particle. */
  meanings?: string;
  isHelping?: boolean;
}

const WITH_CASE: [cases: string[], prepositions: string][] = [
  [['dative'], 'mit von zu aus bei nach seit außer samt gegenüber im am vom zum zur beim entgegen'],
  [['accusative'], 'durch für ohne um gegen wider ins ans aufs durchs fürs'],
  [['dative', 'accusative'], 'in an auf vor über unter hinter neben zwischen'],
];
export const CASES_AFTER = new Map(
  WITH_CASE.flatMap(([cases, words]) => words.split(' ').map((word) => [word, cases] as const)),
);

/** How many words may stand between a noun and what belongs to it. */
export const REACH = 4;

/** "hat's" is "hat es". */
export const withoutEs = (word: string) => word.replace(/['’]s?$/, '');

export function readVerse(
  printed: PrintedWord[],
  forms: Forms,
  greek: (InterlinearWord | undefined)[],
): GermanVerse {
  const words = printed.map(({ t }) => withoutEs(t));
  const endsClause = printed.map(
    ({ p = '' }, at) => /[,.;:!?]/.test(p) || !!printed[at + 1]?.b?.includes('('),
  );
  const startsSentence = words.map((_, at) => at === 0 || /[.:!?]/.test(printed[at - 1]?.p ?? ''));
  const isBeforeNoun = (at: number) => !endsClause[at] && /^\p{Lu}/u.test(words[at + 1] ?? '');
  // "Der Heilige Geist", "am Galiläischen Meer"
  const isPartOfName = (word: string, at: number) =>
    isBeforeNoun(at) &&
    /^(?:Heilige|\p{Lu}\p{L}+ische)[nmrs]?$/u.test(word) &&
    (word.startsWith('Heilige') || !forms.nouns.has(word));
  // "Friede sei mit euch", but "Liebe Brüder"
  const isSurelyNoun = (word: string, at: number) =>
    !isBeforeNoun(at) &&
    /^N/.test(greek[at]?.m ?? '') &&
    forms.nouns.has(word) &&
    !CLOSED_WORDS.has(word.toLowerCase());
  return {
    words,
    lower: words.map((word) => word.toLowerCase()),
    greek,
    forms,
    nouns: words.map((word, at) => {
      const mayBeOther = !!startsSentence[at] && !isSurelyNoun(word, at);
      return isPartOfName(word, at) ? undefined : nounForms(word, mayBeOther, forms, greek[at]);
    }),
    endsClause,
    startsSentence,
    followsComma: words.map((_, at) => !!printed[at - 1]?.p?.includes(',')),
    clauses: words.map((_, at) => clauseAround(at, endsClause)),
  };
}

function clauseAround(at: number, endsClause: boolean[]): [start: number, end: number] {
  const start = endsClause.lastIndexOf(true, at - 1) + 1;
  const end = endsClause.indexOf(true, at);
  return [at === 0 ? 0 : start, end < 0 ? endsClause.length : end + 1];
}

export function clauseOf<Item>({ clauses }: GermanVerse, at: number, items: Item[]): Item[] {
  return items.slice(...(clauses[at] ?? [0, 0]));
}

/** The nearest noun after an article or adjective, if no comma comes before it. */
export function nounAfter(verse: GermanVerse, at: number): number | undefined {
  const { lower, nouns, endsClause, forms } = verse;
  for (let next = at + 1; next <= at + REACH && next < lower.length; next++) {
    if (endsClause[next - 1]) return undefined;
    if (nouns[next]) return next;
    const word = lower[next] ?? '';
    const closed = CLOSED_WORDS.get(word) ?? [];
    const isBetween =
      mayDescribe(word, forms) ||
      closed.some(({ parse }) => !parse.person && parse.pos !== 'conjunction');
    if (!isBetween) return undefined;
  }
  return undefined;
}

/** Those that a preposition asks for, also over an article: "von einem jeglichen". */
export function casesBefore({ lower }: GermanVerse, at: number): string[] | undefined {
  const [before = '', first = ''] = [lower[at - 1], lower[at - 2]];
  const hasArticle = !!CLOSED_WORDS.get(before)?.some(({ parse }) => parse.pos === 'article');
  return CASES_AFTER.get(before) ?? (hasArticle ? CASES_AFTER.get(first) : undefined);
}

/** A pronoun after a comma, whose clause ends with its verb. */
export function isRelative(verse: GermanVerse, at: number): boolean {
  const [start, end] = verse.clauses[at] ?? [0, 0];
  const last = verse.forms.verbs.get(verse.lower[end - 1] ?? '') ?? [];
  return (
    start === at &&
    !!verse.followsComma[at] &&
    /^(?:der|die|das|den|dem|welche[mnrs]?)$/.test(verse.words[at] ?? '') &&
    end - start > 2 &&
    last.some(({ person }) => person === '3')
  );
}

/** "vierundzwanzig" */
const NUMBER = /und(?:zwanzig|(?:drei|vier|fünf|sech|sieb|acht|neun)[zß]ig)$/;

/** An adjective or a participle, or a word that looks like one and is in no dictionary. */
export function mayDescribe(word: string, forms: Forms): boolean {
  const verbs = forms.verbs.get(word);
  return (
    forms.adjectives.has(word) ||
    NUMBER.test(word) ||
    !!verbs?.some(({ pos }) => pos === 'participle') ||
    (/e[nmrs]?$/.test(word) && !verbs && !CLOSED_WORDS.has(word))
  );
}
