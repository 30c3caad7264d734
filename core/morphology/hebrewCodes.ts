/**
 * The codes of Hebrew and Aramaic words: a letter for the language, then one code for each morpheme,
 * as in "HC/Vqw3ms". The first letter of a morpheme's code says what follows it.
 */
import type { MorphFeats } from '@contract/morphology';
import { capitalize } from '../text/capitalize';
import {
  ARAMAIC_STEMS,
  HEBREW_CONJUGATIONS,
  HEBREW_STEMS,
  HEBREW_VALUES,
} from './corpus/codeLetters';

/**
 * A code with no known part of speech has a null pos but may still have readable text: "HX" gives
 * null and "X".
 */
export interface HebrewMorph {
  /** That of the last morpheme that is no suffix: "Noun" for "his father". */
  pos: string | null;
  /**
   * Morphemes are joined by " + " and the features within one by commas; empty for a code without
   * morphemes.
   */
  readable: string;
}

interface HebrewVerbFeature {
  category: Category;
  name: string;
  significance: string;
}

/**
 * The categories a verb can have. "type" is kept apart because verbs have none.
 */
type Category = 'stem' | 'conjugation' | 'person' | 'gender' | 'number' | 'state';

interface Feature {
  category: Category | 'type';
  name: string;
}

/**
 * The order is that of the letters in the code. "Ncfsa" reads c as type, f as gender, s as number
 * and a as state.
 */
const NOMINAL = ['type', 'gender', 'number', 'state'] as const;
/**
 * Has a person in second place and no state: "Sp3ms" is pronominal, third person, masculine,
 * singular.
 */
const PRONOMINAL = ['type', 'person', 'gender', 'number'] as const;

/** What the letters after the first one mean; a verb's depend on its conjugation. */
const LAYOUTS: Record<string, readonly (Category | 'type')[]> = {
  N: NOMINAL,
  A: NOMINAL,
  P: PRONOMINAL,
  S: PRONOMINAL,
  R: ['type'],
  T: ['type'],
};

/**
 * Keyed first by the morpheme's letter, since the same type letter changes its meaning: p is a
 * proper name under N, personal under P and pronominal under S.
 */
const TYPES: Record<string, Record<string, string>> = {
  N: { c: 'common', g: 'gentilic', p: 'proper name' },
  A: { a: 'adjective', c: 'cardinal number', g: 'gentilic', o: 'ordinal number' },
  P: {
    d: 'demonstrative',
    f: 'indefinite',
    i: 'interrogative',
    p: 'personal',
    r: 'relative',
  },
  S: { d: 'directional he', h: 'paragogic he', n: 'paragogic nun', p: 'pronominal' },
  R: { d: 'definite article' },
  T: {
    a: 'affirmation',
    d: 'definite article',
    e: 'exhortation',
    i: 'interrogative',
    j: 'interjection',
    m: 'demonstrative',
    n: 'negative',
    o: 'direct object marker',
    r: 'relative',
  },
};

/**
 * Keyed by the full name that featuresOf gives, so persons need the word "person" here. Names
 * without an entry, such as "masculine" or "peal", are explained with an empty string.
 */
const SIGNIFICANCE: Record<string, string> = {
  qal: 'The plain, unmodified action — simple active.',
  niphal: 'Simple passive or reflexive: the subject receives the action, or acts upon itself.',
  piel: 'Factitive or resultative: the subject brings about a state, rather than merely acting.',
  pual: 'The passive of the Piel: the subject is brought into the resulting state.',
  hiphil: 'Causative active: the subject causes another to act or to become something.',
  hophal: 'The passive of the Hiphil: the subject is caused to be acted upon.',
  hithpael: 'Reflexive or reciprocal, often iterative: the subject acts upon itself.',
  'qal passive': 'The older passive of the simple stem, largely displaced by the Niphal.',
  perfect: 'Action viewed as a complete whole, without regard to its internal progress.',
  imperfect: 'Action viewed as incomplete — ongoing, habitual, potential, or still to come.',
  'sequential imperfect': 'The narrative backbone (wayyiqtol): the next event in a sequence.',
  'sequential perfect': 'Carries the force of the preceding form forward in sequence.',
  imperative: 'A direct command addressed to the hearer.',
  cohortative: 'First-person volition — "let me", "let us".',
  jussive: 'Third-person volition — "let him", "may it".',
  'participle active': 'Ongoing action functioning as a verbal adjective — the one doing.',
  'participle passive': 'State resulting from action, as a verbal adjective — the one done to.',
  'infinitive construct': 'The verbal idea used as a noun, commonly "to do".',
  'infinitive absolute': 'The bare verbal idea, often reinforcing the main verb.',
  'first person': 'The speaker is included in the action.',
  'second person': 'The action is addressed to the hearer.',
  'third person': 'The action concerns someone else being spoken about.',
  singular: 'One person or thing.',
  plural: 'More than one person or thing.',
  dual: 'Exactly two — natural pairs, and units of time.',
  construct: 'Bound to what follows: "the X of Y".',
  absolute: 'The free-standing form, not bound to a following word.',
};

/** "HR/Ncfsa" as "preposition + noun, common, feminine, singular, absolute". */
export function decodeHebrewMorph(code: string | null | undefined): HebrewMorph {
  const morphemes = morphemesOf(code);
  // Taken from the main morpheme alone, while the readable text below covers them all: "HR/Ncfsa"
  // is a Noun though it begins with a preposition.
  const pos = HEBREW_VALUES.pos[mainMorpheme(code)[0] ?? ''];
  const readable = morphemes.map((morpheme) => {
    const [letter = ''] = morpheme;
    const features = featuresOf(morpheme, isAramaic(code)).map(({ name }) => name);
    // An adjective's type is "adjective".
    return [...new Set([HEBREW_VALUES.pos[letter] ?? letter, ...features])].join(', ');
  });
  return {
    pos: pos ? capitalize(pos) : null,
    readable: readable.join(' + '),
  };
}

/** Each feature of a verb with what it means; nothing for any other word. */
export function hebrewVerbFeatures(code: string | null | undefined): HebrewVerbFeature[] {
  const morpheme = mainMorpheme(code);
  // Looks at the main morpheme, so a verb behind a conjunction, as in "HC/Vhv2mp", still counts as
  // a verb.
  if (!morpheme.startsWith('V')) return [];
  return featuresOf(morpheme, isAramaic(code)).map(({ category, name }) => {
    // The cast holds because a morpheme starting with V gets its layout from verbLayout, which
    // never contains "type".
    return { category: category as Category, name, significance: SIGNIFICANCE[name] ?? '' };
  });
}

/** The features of each morpheme, as the tagged corpus has them. */
export function readHebrewFeatures(code: string): MorphFeats[] {
  const language = isAramaic(code) ? 'aramaic' : 'hebrew';
  // Unlike the other two readers, this keeps each morpheme, prefixes and suffixes included, as an
  // entry of its own in the order of the code.
  return morphemesOf(code).map((morpheme) => {
    const features = featuresOf(morpheme, isAramaic(code)).map(({ category, name }) => [
      category,
      name.replace(/ person$/, ''),
    ]);
    const pos = HEBREW_VALUES.pos[morpheme[0] ?? ''];
    // An unknown part of speech leaves the key out instead of setting it to undefined. "HVqp3ms"
    // gives pos verb, stem qal, conjugation perfect, person third, gender masculine, number
    // singular and language hebrew.
    return { ...(pos && { pos }), ...Object.fromEntries(features), language };
  });
}

/** The word itself. A suffix stands behind it, and in Aramaic the article. */
function mainMorpheme(code: string | null | undefined): string {
  // Cuts a final "/Td" from an Aramaic code, since the article would otherwise be the last
  // morpheme that is no suffix: "ANcmsd/Td" is left as "ANcmsd" and yields "Ncmsd". Hebrew codes
  // are untouched.
  const morphemes = morphemesOf(code?.replace(/^(A.+)\/Td$/, '$1'));
  // If there are only suffixes, the last of them is taken; a code without morphemes gives an empty
  // string.
  return morphemes.findLast((morpheme) => !morpheme.startsWith('S')) ?? morphemes.at(-1) ?? '';
}

/**
 * Expects the language letter in front and removes just that one. Without it, an adjective's own A
 * would be lost. Empty parts between slashes are dropped, so "H", an empty string and null all
 * give an empty list.
 */
function morphemesOf(code: string | null | undefined): string[] {
  return (code ?? '')
    .replace(/^[HA]/, '')
    .split('/')
    .filter((morpheme) => morpheme !== '');
}

/**
 * Whatever does not start with A is read as Hebrew, null included.
 */
function isAramaic(code: string | null | undefined): boolean {
  return code?.startsWith('A') ?? false;
}

/** Letters that say nothing ("x") or are unknown are left out. */
function featuresOf(morpheme: string, aramaic: boolean): Feature[] {
  const [letter = '', ...values] = morpheme;
  // The conjugation is the second letter after the V, and it must be known before the others can
  // be placed. A letter without a layout yields no features.
  const layout = letter === 'V' ? verbLayout(values[1]) : (LAYOUTS[letter] ?? []);
  // Letters are matched to categories by position, so one that is left out does not shift those
  // behind it, and surplus letters are ignored.
  return layout.flatMap((category, at) => {
    const value = values[at] ?? '';
    const name = category === 'type' ? TYPES[letter]?.[value] : nameOf(category, value, aramaic);
    return name ? { category, name } : [];
  });
}

/**
 * Participles have no person, so gender follows the conjugation at once: in "Vqrmsa" the m is
 * third. Read by the finite layout, that m would be taken for a person. Infinitives end with the
 * conjugation. A missing or unknown conjugation gets the finite layout.
 */
function verbLayout(conjugation = ''): Category[] {
  const name = HEBREW_CONJUGATIONS[conjugation] ?? '';
  if (name.startsWith('participle')) return ['stem', 'conjugation', 'gender', 'number', 'state'];
  if (name.startsWith('infinitive')) return ['stem', 'conjugation'];
  return ['stem', 'conjugation', 'person', 'gender', 'number'];
}

function nameOf(category: Category, value: string, aramaic: boolean): string | undefined {
  // Stems are the one category that depends on the language: q is qal in Hebrew and peal in
  // Aramaic.
  if (category === 'stem') return (aramaic ? ARAMAIC_STEMS : HEBREW_STEMS)[value];
  if (category === 'conjugation') return HEBREW_CONJUGATIONS[value];
  const name = HEBREW_VALUES[category][value];
  // The check on the name keeps an unknown person undefined, so that featuresOf can drop it;
  // otherwise it would read "undefined person".
  return category === 'person' && name ? `${name} person` : name;
}
