import type { WordParse } from '@contract/latinAndGerman';
import {
  type Explanation,
  explainFeatures,
  type FormTables,
  isVerbal,
  partOfSpeech,
  type Row,
} from '../translation/explainForm';

const FORMS: FormTables = {
  case: {
    nominative: [
      'Nominative',
      'The subject — who or what performs or is described',
      'Answers "who/what does it?"',
    ],
    genitive: [
      'Genitive',
      'Possession, source, or relationship — "of"',
      '"of God," "of the world"',
    ],
    dative: ['Dative', 'Indirect object — "to" or "for"', '"to him," "for us"'],
    accusative: [
      'Accusative',
      'Direct object, or motion toward — receives the action',
      '"he saw [him]," "into the city"',
    ],
    ablative: [
      'Ablative',
      'Means, manner, separation, or place — "by/with/from/in"',
      '"by faith," "from heaven," "with power"',
    ],
    vocative: ['Vocative', 'Direct address — calling out to someone', '"O Lord!," "Brothers!"'],
  },
  number: {
    singular: ['Singular', 'One person or thing'],
    plural: ['Plural', 'More than one person or thing'],
  },
  gender: {
    masculine: ['Masculine', 'Grammatically masculine'],
    feminine: ['Feminine', 'Grammatically feminine'],
    neuter: ['Neuter', 'Grammatically neuter'],
  },
  tense: {
    present: ['Present', 'Ongoing or habitual action in present time', '"he does," "he is doing"'],
    imperfect: [
      'Imperfect',
      'Continuous or repeated action in past time',
      '"he was doing," "he used to do"',
    ],
    future: ['Future', 'Action that will occur', '"he will do"'],
    perfect: ['Perfect', 'Completed action, often with present result', '"he has done," "he did"'],
    pluperfect: ['Pluperfect', 'Action completed before another past point', '"he had done"'],
    future_perfect: [
      'Future Perfect',
      'Action to be completed before a future point',
      '"he will have done"',
    ],
  },
  voice: {
    active: ['Active', 'The subject performs the action', '"he loves"'],
    passive: ['Passive', 'The subject receives the action', '"he is loved"'],
    deponent: ['Deponent', 'Passive in form but active in meaning', '"he follows" (from sequor)'],
  },
  mood: {
    indicative: ['Indicative', 'A statement of fact or reality', '"he does" (stated as fact)'],
    subjunctive: [
      'Subjunctive',
      'Wish, purpose, possibility, or contingency',
      '"that he may do," "let him do"',
    ],
    imperative: ['Imperative', 'A command or request', '"do!"'],
    infinitive: ['Infinitive', 'The verbal noun — "to do"', '"to do," "to be"'],
  },
  person: {
    '1': ['1st Person', 'The speaker(s)', '"I"'],
    '1 plural': ['1st Person', 'The speaker(s)', '"we"'],
    '2': ['2nd Person', 'The one(s) addressed', '"you"'],
    '2 plural': ['2nd Person', 'The one(s) addressed', '"you all"'],
    '3': ['3rd Person', 'The one(s) spoken about', '"he/she/it"'],
    '3 plural': ['3rd Person', 'The one(s) spoken about', '"they"'],
  },
  degree: {
    comparative: ['Comparative', 'A greater degree — "more / -er"', '"greater," "more holy"'],
    superlative: ['Superlative', 'The greatest degree — "most / -est"', '"greatest," "most holy"'],
  },
};

/** The first that fits the dictionary form. */
const CONJUGATIONS: [ending: RegExp, ...Row][] = [
  [/are$/, '1st Conjugation', 'Infinitive in -āre (a-stem)'],
  [/ere$/, '2nd/3rd Conjugation', 'Infinitive in -ēre/-ere'],
  [/ire$/, '4th Conjugation', 'Infinitive in -īre (i-stem)'],
  [/eo$/, '2nd Conjugation', 'Present in -eō (e-stem)'],
  [/io$/, '3rd-iō / 4th Conjugation', 'Present in -iō'],
  [/o$/, '1st/3rd Conjugation', 'Present in -ō'],
];
/** The dictionary form with its gender after it. */
const DECLENSIONS: [form: RegExp, ...Row][] = [
  [/a \w*$/, '1st Declension', 'Mostly feminine; genitive in -ae'],
  [/us feminine$/, '4th Declension', 'Genitive in -us'],
  [/(?:us|er|um) \w*$/, '2nd Declension', 'Masculine/neuter; genitive in -i'],
  [/ies \w*$/, '5th Declension', 'Mostly feminine; genitive in -ei'],
  [/[ei]s \w*$/, '3rd Declension', 'Mixed gender; genitive in -is'],
  [/u \w*$/, '4th Declension', 'Often neuter; genitive in -us'],
  [/./, '3rd Declension', 'Genitive in -is (consonant/i-stem)'],
];

export function explainLatin(parse: WordParse): Explanation[] {
  const { pos, lemma = '', gender = '' } = parse;
  const first = { category: 'POS', name: partOfSpeech(pos) };
  if (parse.indeclinable)
    return [
      first,
      {
        category: 'POS',
        name: 'Indeclinable',
        significance: 'This form does not change for case/number',
      },
    ];
  if (isVerbal(parse))
    return [
      first,
      ...explainFeatures(parse, FORMS, [
        'tense',
        'voice',
        'mood',
        'person',
        'number',
        'case',
        'gender',
      ]),
      ...(pos === 'verb' ? findClass('CONJUGATION', CONJUGATIONS, lemma) : []),
    ];
  return [
    first,
    ...explainFeatures(parse, FORMS, ['case', 'number', 'gender', 'degree']),
    ...(pos === 'noun' || pos === 'adjective'
      ? findClass('DECLENSION', DECLENSIONS, lemma && `${lemma} ${gender}`)
      : []),
  ];
}

function findClass(category: string, classes: [RegExp, ...Row][], form: string): Explanation[] {
  const found = form && classes.find(([pattern]) => pattern.test(form.toLowerCase()));
  if (!found) return [];
  const [, name, significance] = found;
  return [{ category, name, significance }];
}
