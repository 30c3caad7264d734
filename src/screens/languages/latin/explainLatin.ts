/*
 * Turns the parse of a Latin word into a list of notes that explain it. The part of speech comes
 * first, then the features that suit the kind of word, looked up in FORMS by explainFeatures.
 * Plain verbs, nouns and adjectives may end with a conjugation or declension from explainGroup,
 * which uses the group in the parse and otherwise guesses from the lemma. The tables of endings
 * are read from the top, so the order of their rows is part of the result.
 */
import type { WordParse } from '@contract/latinAndGerman';
import {
  type Explanation,
  explainFeatures,
  type FormTables,
  isVerbal,
  partOfSpeech,
  type Row,
} from '../translation/explainForm';

/**
 * A row holds a name, a meaning and, for many, an example. The keys have to be spelled like the
 * values in a parse, as in future_perfect with its underscore. Person has keys of its own for the
 * plural because the example changes with the number, "I" against "we", while the name stays the
 * same.
 */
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
    gerund: ['Gerund', 'The verbal noun with its cases — "doing"', '"by doing," "of doing"'],
    gerundive: ['Gerundive', 'What is to be done', '"to be done"'],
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

/** By the group that the dictionary names. */
const CONJUGATIONS: Record<string, Row> = {
  '1': ['1st Conjugation', 'Infinitive in -āre (a-stem)'],
  '2': ['2nd Conjugation', 'Infinitive in -ēre (e-stem)'],
  '3': ['3rd Conjugation', 'Infinitive in -ere'],
  '3-io': ['3rd-iō Conjugation', 'Infinitive in -ere, present in -iō'],
  '4': ['4th Conjugation', 'Infinitive in -īre (i-stem)'],
};
/**
 * The key 1/2 gives one note for both declensions, as suits an adjective like bonus, whose
 * feminine follows the first and whose other genders follow the second.
 */
const DECLENSIONS: Record<string, Row> = {
  '1': ['1st Declension', 'Mostly feminine; genitive in -ae'],
  '2': ['2nd Declension', 'Masculine/neuter; genitive in -i'],
  '1/2': ['1st and 2nd Declension', 'Genitive in -i, feminine in -ae'],
  '3': ['3rd Declension', 'Genitive in -is'],
  '4': ['4th Declension', 'Genitive in -us'],
  '5': ['5th Declension', 'Mostly feminine; genitive in -ei'],
};

/** Of words that the dictionary lacks, by the dictionary form with its gender after it. */
const CONJUGATION_ENDINGS: [ending: RegExp, ...Row][] = [
  [/are \w*$/, '1st Conjugation', 'Infinitive in -āre (a-stem)'],
  [/ere \w*$/, '2nd/3rd Conjugation', 'Infinitive in -ēre/-ere'],
  [/ire \w*$/, '4th Conjugation', 'Infinitive in -īre (i-stem)'],
  [/eo \w*$/, '2nd Conjugation', 'Present in -eō (e-stem)'],
  [/io \w*$/, '3rd-iō / 4th Conjugation', 'Present in -iō'],
  [/o \w*$/, '1st/3rd Conjugation', 'Present in -ō'],
];
/**
 * The first match wins, so narrow rows stand above broad ones. "manus feminine" stops at the 4th
 * declension before the general -us row can make it 2nd, and "dies feminine" stops at the 5th
 * before the -es row can make it 3rd. The last row matches any text, so each lemma gets some
 * declension: "rex masculine" comes to rest there.
 */
const DECLENSION_ENDINGS: [ending: RegExp, ...Row][] = [
  [/a \w*$/, '1st Declension', 'Mostly feminine; genitive in -ae'],
  [/us feminine$/, '4th Declension', 'Genitive in -us'],
  [/(?:us|er|um) \w*$/, '2nd Declension', 'Masculine/neuter; genitive in -i'],
  [/ies \w*$/, '5th Declension', 'Mostly feminine; genitive in -ei'],
  [/[ei]s \w*$/, '3rd Declension', 'Mixed gender; genitive in -is'],
  [/u \w*$/, '4th Declension', 'Often neuter; genitive in -us'],
  [/./, '3rd Declension', 'Genitive in -is (consonant/i-stem)'],
];

/**
 * The result is never empty, since every path starts with the part of speech.
 */
export function explainLatin(parse: WordParse): Explanation[] {
  const { pos } = parse;
  const first = { category: 'POS', name: partOfSpeech(pos) };
  // Has to come before the other branches, so that an indeclinable word gets no features or
  // declension, whatever else its parse holds.
  if (parse.indeclinable)
    return [
      first,
      {
        category: 'POS',
        name: 'Indeclinable',
        significance: 'This form does not change for case/number',
      },
    ];
  // Verbal forms are more than finite verbs: a participle also brings case and gender, and here
  // the number goes before the case. Only the part of speech "verb" goes on to a conjugation, so
  // the participle of dico ends with its gender.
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
      ...(pos === 'verb'
        ? explainGroup('CONJUGATION', parse, CONJUGATIONS, CONJUGATION_ENDINGS)
        : []),
    ];
  // The check on the part of speech keeps the ending tables away from other words. Without it a
  // preposition that can be parsed would get a declension too, as the last row there takes
  // anything.
  return [
    first,
    ...explainFeatures(parse, FORMS, ['case', 'number', 'gender', 'degree']),
    ...(pos === 'noun' || pos === 'adjective'
      ? explainGroup('DECLENSION', parse, DECLENSIONS, DECLENSION_ENDINGS)
      : []),
  ];
}

/**
 * Gives one note or none, always as a list, so that the callers can spread it.
 */
function explainGroup(
  category: string,
  { group, lemma, gender = '' }: WordParse,
  groups: Record<string, Row>,
  endings: [RegExp, ...Row][],
): Explanation[] {
  // Builds the text that the endings are tested on, such as "manus feminine". With no gender the
  // space still stands at the end, as in "amo ", and the patterns need it to find where the lemma
  // stops.
  const form = `${lemma?.toLowerCase()} ${gender}`;
  // The leading comma skips the pattern and keeps the name and the meaning. Without a lemma
  // nothing is tested, as the text above would then begin with "undefined". The conjugations have
  // no row that takes everything, so sequor matches none and leaves the guess empty.
  const [, ...guess] = (lemma && endings.find(([ending]) => ending.test(form))) || [];
  // A group that the table knows beats the guess: dico with group 3 is "3rd Conjugation", and
  // without a group only "1st/3rd Conjugation". An unknown group falls back to the guess as well.
  const [name, significance] = groups[group ?? ''] ?? guess;
  return name ? [{ category, name, significance }] : [];
}
