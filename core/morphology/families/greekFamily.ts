import type { StrongsGreekEntry } from '../../../contract/wordStudy';
import { foldForSearch } from '../../text/foldForSearch';
import { readStrongsNumber } from '../words/strongsNumber';
import type { WordOption } from '../words/wordOptions';
import { foldAccents, greekOrigin } from './wordOrigin';

/** A word that the corpus does not have, or the first part of a compound. */
export interface BareWord {
  bare: string;
  prefix?: boolean;
}

export type FamilyWord = WordOption | BareWord;

/** The relatives of a Greek word, one step each way. */
export interface WordFamily {
  from: FamilyWord[];
  /** Its parts, when it is a compound. */
  compound: FamilyWord[] | null;
  /** The words that come from it, and the compounds that end in it. */
  children: WordOption[];
  compounds: WordOption[];
}

/** By Strong's number with four digits. */
export interface GreekDerivations {
  /** Abbott-Smith's. */
  articles: Record<string, { article: string } | undefined>;
  /** Of Strong's dictionary, for the words whose origin Abbott-Smith does not give. */
  strongs: Record<string, Pick<StrongsGreekEntry, 'd'> | undefined>;
}

interface Derivation {
  from: string[];
  parts: string[];
}

interface FamilyTables {
  find(lemma: string): WordOption | undefined;
  /** The last part of a compound, which has no breathing. */
  findPart(part: string): WordOption | undefined;
  derivations: Map<WordOption, Derivation>;
  children: Map<WordOption, WordOption[]>;
  compounds: Map<WordOption, WordOption[]>;
}

const GREEK = '[\\u0370-\\u03ff\\u1f00-\\u1fff]';
const GREEK_WORDS = new RegExp(`${GREEK}+(?:-${GREEK}+)*`, 'g');
const COMPOUND = new RegExp(`${GREEK}-${GREEK}`);
/** "v.s. ἀγάπη", "cf. μέθη", "cl. σκίμπους": words of like meaning, from which none comes. */
const COMPARED = /(?:v\.s\.|\b(?:cf|cl|Att|LXX|opp)\b)[^;]*/g;
const MOST_ORIGINS = 3;

/** The tables of the last list of words, which serve all of them. */
let known: { options: readonly WordOption[]; lexicons: GreekDerivations; tables: FamilyTables };

export function greekFamilyOf(
  option: WordOption,
  options: readonly WordOption[],
  lexicons: GreekDerivations,
): WordFamily {
  const isKnown =
    known?.options === options &&
    known.lexicons.articles === lexicons.articles &&
    known.lexicons.strongs === lexicons.strongs;
  if (!isKnown) known = { options, lexicons, tables: indexFamilies(options, lexicons) };
  const { find, findPart, derivations, children, compounds } = known.tables;
  const { from = [], parts = [] } = derivations.get(option) ?? {};
  const last = parts.at(-1);
  return {
    from: from.map((lemma) => find(lemma) ?? { bare: lemma }).filter((word) => word !== option),
    compound: last
      ? [
          ...parts.slice(0, -1).map((bare) => ({ bare, prefix: true })),
          findPart(last) ?? { bare: last },
        ]
      : null,
    children: byCount(children.get(option)),
    compounds: byCount(compounds.get(option)),
  };
}

function indexFamilies(
  options: readonly WordOption[],
  { articles, strongs }: GreekDerivations,
): FamilyTables {
  const byLemma = new Map(options.map((option) => [foldAccents(option.lemma), option]));
  const byLetters = new Map(options.map((option) => [foldForSearch(option.lemma), option]));
  const tables: FamilyTables = {
    find: (lemma) => byLemma.get(foldAccents(lemma)),
    findPart: (part) => byLetters.get(foldForSearch(part)),
    derivations: new Map(),
    children: new Map(),
    compounds: new Map(),
  };
  for (const option of options) {
    const { digits = '' } = readStrongsNumber(option.num) ?? {};
    const key = `G${digits.padStart(4, '0')}`;
    const derivation =
      readDerivation(articles[key]?.article ?? '') ?? readStrongsDerivation(strongs[key]?.d);
    if (!derivation) continue;
    const { from, parts } = derivation;
    tables.derivations.set(option, derivation);
    for (const lemma of from) record(tables.children, tables.find(lemma), option);
    if (parts.length === 0) continue;
    const base = tables.findPart(parts.at(-1) ?? '') ?? tables.findPart(parts.join(''));
    record(tables.compounds, base, option);
  }
  return tables;
}

function record(
  lists: Map<WordOption, WordOption[]>,
  of: WordOption | undefined,
  word: WordOption,
) {
  if (of && of !== word) lists.set(of, [...(lists.get(of) ?? []), word]);
}

function readDerivation(article: string): Derivation | null {
  const [headword = ''] = article.normalize().split(/[\n,([]/);
  if (COMPOUND.test(headword)) return { from: [], parts: greekParts(headword) };

  const { text, loan } = greekOrigin(article);
  // "Aram. מְשִׁיחָא = Χριστός": the Greek word translates it.
  const [stated = loan.length > 0 ? '' : text] = text?.match(/[<‹].*/s) ?? [];
  const words = stated?.replace(COMPARED, '').match(GREEK_WORDS) ?? [];
  const [first = ''] = words;
  if (!first) return null;
  if (words.length === 1 && first.includes('-')) return { from: [], parts: greekParts(first) };
  return { from: words.slice(0, MOST_ORIGINS), parts: [] };
}

/** Takes "from ἀγαπάω", but no word with which the dictionary only compares. */
function readStrongsDerivation(parts: StrongsGreekEntry['d'] = []): Derivation | null {
  const from: string[] = [];
  let isOrigin = false;
  for (const part of parts) {
    if (typeof part === 'string') {
      if (/\b(?:from|of)\b/.test(part)) isOrigin = true;
      if (/\b(?:akin|between|compare|see|same|whereas)\b/i.test(part)) isOrigin = false;
    } else if (isOrigin && 'g' in part && part.w) from.push(part.w);
  }
  return from.length > 0 ? { from: from.slice(0, MOST_ORIGINS), parts: [] } : null;
}

const greekParts = (word: string) => word.match(GREEK_WORDS)?.[0]?.split('-') ?? [];

export function byCount(words: WordOption[] = []): WordOption[] {
  return [...new Set(words)].sort((a, b) => b.count - a.count);
}
