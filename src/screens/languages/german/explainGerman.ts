/*
 * Turns the parse of a German word into a list of labelled explanations, part of speech first.
 * Three paths follow: an indeclinable word gets one fixed note, a verbal form is explained by its
 * verb features, and any other word by case, number, gender and degree. The wording comes from one
 * table that is handed to the shared explainFeatures, so this code decides only which features are
 * asked for and in what order.
 */
import type { WordParse } from '@contract/latinAndGerman';
import {
  type Explanation,
  explainFeatures,
  type FormTables,
  isVerbal,
  partOfSpeech,
} from '../translation/explainForm';

/**
 * Each value holds a label, a meaning and, for some, an example. Person has separate plural keys
 * because the example changes while the label stays: "1" gives "ich" and "1 plural" gives "wir",
 * both under "1st Person".
 */
const FORMS: FormTables = {
  case: {
    nominative: [
      'Nominative',
      'The subject — who or what performs the action',
      'Answers "wer/was?" (who/what?)',
    ],
    accusative: [
      'Accusative',
      'The direct object — receives the action',
      'Answers "wen/was?" (whom/what?)',
    ],
    dative: ['Dative', 'The indirect object — "to/for"', 'Answers "wem?" (to whom?)'],
    genitive: ['Genitive', 'Possession or relationship — "of"', 'Answers "wessen?" (whose?)'],
  },
  number: {
    singular: ['Singular', 'One person or thing'],
    plural: ['Plural', 'More than one person or thing'],
  },
  gender: {
    masculine: ['Masculine', 'Grammatically masculine (der)'],
    feminine: ['Feminine', 'Grammatically feminine (die)'],
    neuter: ['Neuter', 'Grammatically neuter (das)'],
  },
  tense: {
    present: [
      'Present (Präsens)',
      'Action in present time, or general truth',
      '"he does," "he is doing"',
    ],
    past: [
      'Simple Past (Präteritum)',
      'Narrative past — the storytelling tense',
      '"he did," "he was doing"',
    ],
    perfect: ['Perfect (Perfekt)', 'Completed action, often spoken past', '"he has done"'],
    pluperfect: [
      'Pluperfect (Plusquamperfekt)',
      'Action completed before another past point',
      '"he had done"',
    ],
    future: ['Future (Futur)', 'Action that will occur', '"he will do"'],
  },
  mood: {
    indicative: ['Indicative', 'A statement of fact', '"he does" (as fact)'],
    subjunctive: [
      'Subjunctive (Konjunktiv)',
      'Reported speech, wish, or unreality',
      '"that he might do," "he would do"',
    ],
    imperative: ['Imperative', 'A command or request', '"do!"'],
  },
  person: {
    '1': ['1st Person', 'The speaker(s)', '"ich" (I)'],
    '1 plural': ['1st Person', 'The speaker(s)', '"wir" (we)'],
    '2': ['2nd Person', 'The one(s) addressed', '"du" (you)'],
    '2 plural': ['2nd Person', 'The one(s) addressed', '"ihr" (you all)'],
    '3': ['3rd Person', 'The one(s) spoken about', '"er/sie/es"'],
    '3 plural': ['3rd Person', 'The one(s) spoken about', '"sie" (they)'],
  },
  degree: {
    comparative: ['Comparative', 'A greater degree — "-er / mehr"', '"größer" (greater)'],
    superlative: ['Superlative', 'The greatest degree — "am -sten"', '"am größten" (greatest)'],
  },
};

/**
 * One shared object goes into the list of each separable verb, so a caller must not change it.
 */
const SEPARABLE: Explanation = {
  category: 'PREFIX',
  name: 'Separable Verb',
  significance: 'Has a prefix that can detach and move to the end of the clause',
  example: 'e.g. "aufstehen" → "er steht auf"',
};

export function explainGerman(parse: WordParse): Explanation[] {
  // An article is named here and does not go through partOfSpeech.
  const pos = parse.pos === 'article' ? 'Article' : partOfSpeech(parse.pos);
  const first = { category: 'POS', name: pos };
  // This comes before the other paths, so such a word gets exactly two entries, even if its parse
  // also carries a case or a tense.
  if (parse.indeclinable)
    return [
      first,
      { category: 'POS', name: 'Indeclinable', significance: 'This form does not change' },
    ];
  // Only this path looks at separable, and its entry comes last, after the number.
  if (isVerbal(parse))
    return [
      first,
      ...explainFeatures(parse, FORMS, ['tense', 'mood', 'person', 'number']),
      ...(parse.separable ? [SEPARABLE] : []),
    ];
  return [first, ...explainFeatures(parse, FORMS, ['case', 'number', 'gender', 'degree'])];
}
