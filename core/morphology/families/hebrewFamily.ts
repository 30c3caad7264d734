import type { HebrewRootsFile } from '@contract/wordStudy';
import { addToGroup } from '../../groupBy';
import type { WordOption } from '../words/wordOptions';
import { type BareWord, byCount } from './greekFamily';
import { DOUBT } from './wordOrigin';

/** The relatives of a Hebrew word, one step each way, by Strong's dictionary. */
export interface HebrewWordFamily {
  /** The dictionary calls it a primitive root. */
  root: boolean;
  from: (WordOption | BareWord)[];
  akin: WordOption[];
  /** The words formed from it: names stand apart. */
  children: WordOption[];
  names: WordOption[];
  /** The dictionary's own words; empty where it has an origin that does not hold. */
  etymology: string;
}

type Dictionary = Record<string, { etymology?: string } | undefined>;
/** What Brown–Driver–Briggs says of roots. */
type Roots = Pick<HebrewRootsFile, 'byStrong' | 'denominatives'>;

/** The tables of the last list of words, which serve all of them. */
let known: {
  options: readonly WordOption[];
  dictionary: Dictionary;
  roots: Roots | undefined;
  tables: ReturnType<typeof indexFamilies>;
};

export function hebrewFamilyOf(
  option: WordOption,
  options: readonly WordOption[],
  dictionary: Dictionary,
  isName: (strong: string) => boolean,
  roots?: Roots,
): HebrewWordFamily {
  const isKnown =
    known?.options === options && known.dictionary === dictionary && known.roots === roots;
  if (!isKnown)
    known = { options, dictionary, roots, tables: indexFamilies(options, dictionary, roots) };
  const { byNumber, children } = known.tables;
  const { root, from, akin, same, text } = strongsEtymology(dictionary[option.num]);
  const origins = from.filter((number) => isBorneOut(option.num, number, text, roots));
  const formed = byCount(children.get(option));
  const hasName = ({ value }: WordOption) => [value].flat().some(isName);
  const others = (words: (WordOption | BareWord)[]) =>
    [...new Set(words)].filter((word) => word !== option);
  return {
    root,
    from: others(origins.map((number) => byNumber.get(number) ?? { bare: number })),
    akin: others([...akin, ...same].flatMap((number) => byNumber.get(number) ?? [])).filter(
      (word) => 'num' in word,
    ),
    children: formed.filter((word) => !hasName(word)),
    names: formed.filter(hasName),
    etymology: from.length > 0 && origins.length === 0 ? '' : text,
  };
}

/**
 * Strong's has God from "ram", and "lion" from "atone": what Brown–Driver–Briggs keeps apart is no
 * family, nor is a word from another "in the sense of cutting" unless they have one root there. And
 * "foot" is not from "to spy", which is made from it.
 */
function isBorneOut(child: string, parent: string, etymology: string, roots?: Roots): boolean {
  if (!roots) return true;
  if (roots.denominatives.includes(parent)) return false;
  const [ofChild, ofParent] = [roots.byStrong[child], roots.byStrong[parent]];
  if (ofChild && ofParent) return ofChild.some((root) => ofParent.includes(root));
  return !etymology.includes(`${parent.slice(1)} (in the sense of`);
}

function indexFamilies(options: readonly WordOption[], dictionary: Dictionary, roots?: Roots) {
  const byNumber = new Map(
    options.flatMap((option) => [option.value].flat().map((number) => [number, option] as const)),
  );
  const children = new Map<WordOption, WordOption[]>();
  for (const [number, entry] of Object.entries(dictionary)) {
    const child = byNumber.get(number);
    if (!child) continue;
    const { from, text } = strongsEtymology(entry);
    for (const parent of from) {
      const option = byNumber.get(parent);
      if (option && option !== child && isBorneOut(number, parent, text, roots))
        addToGroup(children, option, child);
    }
  }
  return { byNumber, children };
}

const NUMBERS = '(\\d+(?:(?:, ?|,? and |,? or )\\d+)*)';
const FROM = new RegExp(`\\b(?:from|of|for) ${NUMBERS}`, 'g');
const AKIN = new RegExp(`\\b(?:akin|corresponding) to ${NUMBERS}`, 'g');
const SAME = new RegExp(`\\bthe same as ${NUMBERS}`, 'g');

/** Reads "from 1 (in the sense of rest) and 410": the dictionary names other words by bare numbers. */
export function strongsEtymology(entry: { etymology?: string } | undefined) {
  const text = entry?.etymology?.trim() ?? '';
  const clauses = text.replace(/\s*\([^)]*\)/g, '').split(';');
  // "Probably from 1129" is no origin.
  const statement = clauses.filter((clause) => !DOUBT.test(clause)).join(';');
  const numbersAfter = (pattern: RegExp) =>
    [...statement.matchAll(pattern)].flatMap(([, numbers = '']) =>
      (numbers.match(/\d+/g) ?? []).map((digits) => `H${Number(digits)}`),
    );
  return {
    root: text.includes('primitive root'),
    from: numbersAfter(FROM),
    akin: numbersAfter(AKIN),
    same: numbersAfter(SAME),
    text,
  };
}
