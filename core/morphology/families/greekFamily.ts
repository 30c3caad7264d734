import type { StrongsGreekEntry } from '../../../contract/wordStudy';
import { addToGroup } from '../../groupBy';
import { foldForSearch } from '../../text/foldForSearch';
import { withFourDigits } from '../../text/wordLanguage';
import { readStrongsNumber } from '../words/strongsNumber';
import type { WordOption } from '../words/wordOptions';
import { GUESS, greekOrigin } from './wordOrigin';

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
interface GreekDerivations {
  /** Abbott-Smith's. */
  articles: Record<string, { article: string } | undefined>;
  /** Of Strong's dictionary, for the words whose origin Abbott-Smith does not give. */
  strongs: Record<string, Pick<StrongsGreekEntry, 'w' | 'd'> | undefined>;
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
const COMPARED = /(?:v\.s\.|\b(?:cf|cl|Att|LXX|opp)\b)[^;]*|(?<!\S)(?:ὁ|ἡ|τ[όὸ])(?!\S)/g;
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
  const byLemma = new Map(options.map((option) => [accentedKey(option.lemma), option]));
  const byLetters = new Map(options.map((option) => [foldForSearch(option.lemma), option]));
  const tables: FamilyTables = {
    find: (lemma) => {
      const found = byLemma.get(accentedKey(lemma));
      // χλόη, "young grass", is not Chloe.
      const [name = '', gloss = ''] = [found?.lemma, found?.gloss];
      const isOnlyName = /^[A-Z]/.test(gloss) && /^\p{Lu}/u.test(name) && !/^\p{Lu}/u.test(lemma);
      return isOnlyName ? undefined : found;
    },
    findPart: (part) => byLetters.get(foldForSearch(part)),
    derivations: new Map(),
    children: new Map(),
    compounds: new Map(),
  };
  for (const option of options) {
    const { digits = '' } = readStrongsNumber(option.num) ?? {};
    const key = withFourDigits(`G${digits}`);
    const derivation =
      readDerivation(articles[key]?.article ?? '') ?? readStrongsDerivation(key, strongs[key]);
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

/** Accents tell words apart by their place: δόκος is "opinion", and δοκός "a beam". */
function accentedKey(word: string): string {
  return word
    .normalize('NFD')
    .replace(/[\u0300\u0342]/g, '\u0301')
    .replace(/[\u0308\u0345]/g, '')
    .replace(/ς/g, 'σ')
    .toLowerCase();
}

function record(
  lists: Map<WordOption, WordOption[]>,
  of: WordOption | undefined,
  word: WordOption,
) {
  if (of && of !== word) addToGroup(lists, of, word);
}

function readDerivation(article: string): Derivation | null {
  const { text, loan } = greekOrigin(article);
  // "ἐπι-στολή (< ἐπιστέλλω)" is no compound of στολή, a robe.
  const [headword = ''] = article.normalize().split(/[\n,([]/);
  if (COMPOUND.test(headword) && !text) return { from: [], parts: greekParts(headword) };

  // "Aram. מְשִׁיחָא = Χριστός": the Greek word translates it.
  // "< ἀκόλουθος, following; < κέλευθος": the second is one step further.
  const [stated = loan.length > 0 ? '' : text] = text?.match(/[<‹][^<‹]*/) ?? [];
  if (GUESS.test(stated ?? '')) return null;
  const found = stated?.replace(COMPARED, '').match(GREEK_WORDS) ?? [];
  const words = found.filter((word) => word.length > 1 || word === 'ἀ');
  const [first = ''] = words;
  if (!first) return null;
  if (words.length === 1 && first.includes('-')) return { from: [], parts: greekParts(first) };
  return { from: words.slice(0, MOST_ORIGINS), parts: [] };
}

/** Of these Strong's has no doubt, and they are written alike, but neither comes from the other. */
const MISTAKEN = new Set([
  ...['G0270', 'G0539', 'G0624', 'G0745', 'G1504', 'G2783', 'G2807', 'G2993', 'G3147', 'G3308'],
  ...['G3778', 'G4109', 'G4147', 'G4807', 'G5409', 'G5469', 'G5563', 'G5565'],
]);

/**
 * What Strong's states without "probably" or "the base of", and what can be seen: that ἀγάπη is from
 * ἀγαπάω, and not that σῶμα, "body", is from σῴζω, "save".
 */
export function readStrongsDerivation(
  key: string,
  { w = '', d = [] }: Partial<Pick<StrongsGreekEntry, 'w' | 'd'>> = {},
): Derivation | null {
  const words = d.map((part) => (typeof part === 'string' || 'h' in part ? '' : (part.w ?? '')));
  const text = d.map((part, at) => (typeof part === 'string' ? part : `<${at}>`)).join('');
  const statement = text.replace(/\([^()]*\)/g, '');
  const [, stated = ''] =
    /\b(?:from|of)\b(.*?)(?:;|$|\b(?:compare|see|between|whereas)\b)/.exec(statement) ?? [];
  const from = [...stated.matchAll(/<(\d+)>/g)].flatMap(([, at]) => words[Number(at)] || []);
  if (GUESS.test(statement) || MISTAKEN.has(key) || !isAlike(w, from[0])) return null;
  return { from: from.slice(0, MOST_ORIGINS), parts: [] };
}

/** They begin with the same three letters, or with all of a short word. */
function isAlike(word: string, origin = ''): boolean {
  const start = foldForSearch(origin).slice(0, 3);
  return start.length > 1 && foldForSearch(word).startsWith(start);
}

const greekParts = (word: string) => word.match(GREEK_WORDS)?.[0]?.split('-') ?? [];

export function byCount(words: WordOption[] = []): WordOption[] {
  return [...new Set(words)].sort((a, b) => b.count - a.count);
}
