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
  /** The word in which a compound ends, of its last parts. Within the compound it has no breathing. */
  findEnd(parts: string[]): WordOption | undefined;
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
  const { find, findEnd, derivations, children, compounds } = known.tables;
  const { from = [], parts = [] } = derivations.get(option) ?? {};
  const ends = endsOf(parts);
  const end = ends.find(findEnd) ?? ends.at(-1);
  return {
    from: from.map((lemma) => find(lemma) ?? { bare: lemma }).filter((word) => word !== option),
    compound: end
      ? [
          ...parts.slice(0, -end.length).map((bare) => ({ bare, prefix: true })),
          findEnd(end) ?? { bare: end.join('') },
        ]
      : null,
    children: byCount(children.get(option)),
    compounds: byCount(compounds.get(option)),
  };
}

/** The longest first: "συν-κληρο-νόμος" ends in κληρονόμος, and not in νόμος. */
const endsOf = (parts: string[]) => parts.map((_, at) => parts.slice(at)).slice(1);

const isName = (lemma: string) => /^\p{Lu}/u.test(lemma);

function indexFamilies(
  options: readonly WordOption[],
  { articles, strongs }: GreekDerivations,
): FamilyTables {
  // Of two with the same letters, the last holds, which is no name: ἄκαρπος is not from Carpus.
  const origins = options
    .filter(({ num }) => !WITHOUT_FAMILY.has(num))
    .sort((a, b) => Number(isName(b.lemma)) - Number(isName(a.lemma)));
  const byLemma = new Map(origins.map((option) => [accentedKey(option.lemma), option]));
  const byLetters = new Map(origins.map((option) => [foldForSearch(option.lemma), option]));
  const tables: FamilyTables = {
    find: (lemma) => {
      const found = byLemma.get(accentedKey(lemma));
      // χλόη, "young grass", is not Chloe.
      const [name = '', gloss = ''] = [found?.lemma, found?.gloss];
      const isOnlyName = /^[A-Z]/.test(gloss) && isName(name) && !isName(lemma);
      return isOnlyName ? undefined : found;
    },
    findEnd: (parts) => byLetters.get(foldForSearch(parts.join(''))),
    derivations: new Map(),
    children: new Map(),
    compounds: new Map(),
  };
  for (const option of options) {
    const { digits = '' } = readStrongsNumber(option.num) ?? {};
    const key = withFourDigits(`G${digits}`);
    const derivation =
      readDerivation(articles[key]?.article ?? '') ?? readStrongsDerivation(key, strongs[key]);
    if (!derivation || MISTAKEN.has(key)) continue;
    const { from, parts } = derivation;
    tables.derivations.set(option, derivation);
    for (const lemma of from) record(tables.children, tables.find(lemma), option);
    if (parts.length === 0) continue;
    const base = [...endsOf(parts), parts].map(tables.findEnd).find(Boolean);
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

/**
 * A Hebrew measure, a Latin wind, "to salt" and "when?". What seems to come from them comes from other words
 * with the same letters: "surfeit", "space", "to gather" and "ever".
 */
const WITHOUT_FAMILY = new Set(['G2884', 'G5566', 'G233', 'G4219']);

/**
 * These look like the word that a dictionary names for them, but do not come from the New Testament's word of
 * those letters: wrath is not from "to sacrifice", nor silver from "idle".
 */
const MISTAKEN = new Set([
  ...['G0270', 'G0539', 'G0624', 'G0696', 'G0731', 'G0745', 'G1504', 'G2366', 'G2372', 'G2783'],
  ...['G2807', 'G2993', 'G3147', 'G3308', 'G3778', 'G4109', 'G4147', 'G4807', 'G5409', 'G5469'],
  ...['G5563', 'G5565'],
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
