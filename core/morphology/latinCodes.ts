/*
 * Reads Latin parsing codes in two ways: as a line of text for display and as a structured parse.
 * Both split the code at its hyphens, look up the first part as the part of speech and the rest in
 * one shared feature table. They differ on an unknown part of speech: the text shows it as it
 * stands, while the parse is given up.
 */
import type { WordParse } from '@contract/latinAndGerman';

/** Latin codes such as "N-ABL-SG-N": the part of speech, then features in any order. */

type Feature = 'case' | 'number' | 'gender' | 'tense' | 'voice' | 'mood' | 'degree' | 'person';
/**
 * The value goes into a WordParse, the text is for reading.
 */
type Reading = [value: string, text: string];

/**
 * Asked only for the first part of a code. So N can be Noun here and Neuter among the features:
 * "N-ABL-SG-N" uses both.
 */
const PARTS_OF_SPEECH = new Map<string, Reading>([
  ['V', ['verb', 'Verb']],
  ['N', ['noun', 'Noun']],
  ['A', ['adjective', 'Adjective']],
  ['ADV', ['adverb', 'Adverb']],
  ['PREP', ['preposition', 'Preposition']],
  ['CONJ', ['conjunction', 'Conjunction']],
  ['P', ['pronoun', 'Pronoun']],
  ['PART', ['particle', 'Particle']],
  ['INTERJ', ['interjection', 'Interjection']],
  ['NUM', ['numeral', 'Numeral']],
  ['ART', ['article', 'Article']],
]);

/** No code stands for two features. */
const FEATURES = new Map<string, [Feature, ...Reading]>([
  ['NOM', ['case', 'nominative', 'Nominative']],
  ['GEN', ['case', 'genitive', 'Genitive']],
  ['DAT', ['case', 'dative', 'Dative']],
  ['ACC', ['case', 'accusative', 'Accusative']],
  ['ABL', ['case', 'ablative', 'Ablative']],
  ['VOC', ['case', 'vocative', 'Vocative']],
  ['LOC', ['case', 'locative', 'Locative']],
  ['SG', ['number', 'singular', 'Singular']],
  ['PL', ['number', 'plural', 'Plural']],
  ['M', ['gender', 'masculine', 'Masculine']],
  ['F', ['gender', 'feminine', 'Feminine']],
  ['N', ['gender', 'neuter', 'Neuter']],
  ['C', ['gender', 'common', 'Common']],
  ['PRES', ['tense', 'present', 'Present']],
  ['IMPF', ['tense', 'imperfect', 'Imperfect']],
  ['PERF', ['tense', 'perfect', 'Perfect']],
  ['PLUP', ['tense', 'pluperfect', 'Pluperfect']],
  ['FUT', ['tense', 'future', 'Future']],
  ['FUTP', ['tense', 'future_perfect', 'Future Perfect']],
  ['ACT', ['voice', 'active', 'Active']],
  ['PASS', ['voice', 'passive', 'Passive']],
  ['IND', ['mood', 'indicative', 'Indicative']],
  ['SUB', ['mood', 'subjunctive', 'Subjunctive']],
  ['IMP', ['mood', 'imperative', 'Imperative']],
  ['INF', ['mood', 'infinitive', 'Infinitive']],
  ['PTCP', ['mood', 'participle', 'Participle']],
  ['SUP', ['mood', 'supine', 'Supine']],
  ['GERV', ['mood', 'gerundive', 'Gerundive']],
  ['GER', ['mood', 'gerund', 'Gerund']],
  ['POS', ['degree', 'positive', 'Positive']],
  ['COMP', ['degree', 'comparative', 'Comparative']],
  ['1', ['person', '1', 'First Person']],
  ['2', ['person', '2', 'Second Person']],
  ['3', ['person', '3', 'Third Person']],
]);

/** "Noun, Ablative, Singular, Neuter" */
export function describeLatinCode(code: string): string {
  const [pos = '', ...features] = code.split('-');
  // Unknown features become an empty array, which flatMap removes: "X-NOM-?" reads "X,
  // Nominative".
  const names = features.flatMap((feature) => FEATURES.get(feature)?.[2] ?? []);
  return [PARTS_OF_SPEECH.get(pos)?.[1] ?? pos, ...names].join(', ');
}

export function parseLatinCode(code: string | undefined, lemma = ''): WordParse | undefined {
  const [first = '', ...features] = code?.split('-') ?? [];
  const pos = PARTS_OF_SPEECH.get(first)?.[0];
  // Covers a missing or empty code as well as an unknown first part.
  if (!pos) return undefined;
  const parse: WordParse = { pos, lemma };
  for (const code of features) {
    const [feature, value] = FEATURES.get(code) ?? [];
    // Each code names its own field, so order does not matter. Unknown codes are skipped, and of
    // two codes for one feature the later wins.
    if (feature) parse[feature] = value;
  }
  // Needs the mood, so it has to follow the loop.
  if (parse.mood === 'participle') parse.pos = 'participle';
  // Only a capital from A to Z marks a name: "Petrus" is a proper noun, "rex" a noun.
  if (pos === 'noun' && /^[A-Z]/.test(lemma)) parse.pos = 'proper_noun';
  // Counts the parts after the first, known or not.
  if (features.length === 0) parse.indeclinable = true;
  return parse;
}
