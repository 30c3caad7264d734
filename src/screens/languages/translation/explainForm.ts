import { COLORS } from '@contract/colors';
import type { WordParse } from '@contract/latinAndGerman';

/** A feature of a word's form, with what it means and an example. */
export interface Explanation {
  category: string;
  name: string;
  significance?: string;
  example?: string;
}

export type Row = [name: string, significance?: string, example?: string];
type FormFeature = 'case' | 'number' | 'gender' | 'tense' | 'voice' | 'mood' | 'person' | 'degree';
/** For each feature the values that are explained. */
export type FormTables = Partial<Record<FormFeature, Record<string, Row>>>;

const PARTS_OF_SPEECH: Record<string, string> = {
  noun: 'Noun',
  proper_noun: 'Proper Noun',
  pronoun: 'Pronoun',
  adjective: 'Adjective',
  participle: 'Participle',
  verb: 'Verb',
  adverb: 'Adverb',
  preposition: 'Preposition',
  conjunction: 'Conjunction',
  interjection: 'Interjection',
  numeral: 'Numeral',
  particle: 'Particle',
};

const CATEGORY_COLORS: Record<string, string> = {
  POS: COLORS.purple,
  CASE: COLORS.red,
  NUMBER: COLORS.orange,
  GENDER: '#546e7a',
  TENSE: COLORS.blue,
  VOICE: COLORS.green,
  MOOD: COLORS.purple,
  PERSON: COLORS.cyan,
  DEGREE: COLORS.pink,
  DECLENSION: '#5d4037',
  CONJUGATION: '#5d4037',
  PREFIX: '#5d4037',
};

export const categoryColor = (category: string) => CATEGORY_COLORS[category] ?? COLORS.stone;

export function partOfSpeech(pos: string, names = PARTS_OF_SPEECH): string {
  return names[pos] ?? pos;
}

export const isVerbal = ({ pos }: WordParse) => pos === 'verb' || pos === 'participle';

/** The features in their order, each only when its value has a row. */
export function explainFeatures(
  parse: WordParse,
  tables: FormTables,
  features: readonly FormFeature[],
): Explanation[] {
  return features.flatMap((feature) => {
    const value = parse[feature];
    const rows = tables[feature] ?? {};
    // "1" has a row for "I", and "1 plural" one for "we".
    const key = feature === 'person' && parse.number === 'plural' ? `${value} plural` : value;
    const row = key && Object.hasOwn(rows, key) ? rows[key] : undefined;
    if (!row) return [];
    const [name, significance, example] = row;
    return { category: feature.toUpperCase(), name, significance, example };
  });
}
