/**
 * Turns the letters of a parsing code into names, explanations and sample phrases for a reader.
 * Each feature has its own table, because a letter means something only within its feature: P is
 * Present among the tenses, Passive among the voices, Participle among the moods and Plural among
 * the numbers. A caller picks the table, looks up the letter and must be ready for undefined.
 * Where an entry has an example function, it is called with the word and the person and number
 * letters of the same parsing. Cases, genders and numbers carry no example, and genders no
 * significance either.
 */
export interface Meaning {
  name: string;
  significance?: string;
  /** Made from the word's gloss. */
  example?: (word: string, parsing: { person?: string; number?: string }) => string;
}

/** By the letter of the parsing code. */
export type Meanings = Record<string, Meaning | undefined>;

/**
 * The codes have one to four letters and must be compared whole: PREP, PRT and P share a first
 * letter but name different parts of speech. ADV and D both give "Adverb".
 */
export const PARTS_OF_SPEECH = new Map([
  ['V', 'Verb'],
  ['N', 'Noun'],
  ['A', 'Adjective'],
  ['ADV', 'Adverb'],
  ['D', 'Adverb'],
  ['P', 'Pronoun'],
  ['PREP', 'Preposition'],
  ['CONJ', 'Conjunction'],
  ['ART', 'Article'],
  ['PRT', 'Particle'],
  ['INJ', 'Interjection'],
  ['R', 'Relative Pronoun'],
]);

export const TENSES: Meanings = {
  P: {
    name: 'Present',
    significance: 'Ongoing, continuous, or repeated action in the present time',
    example: (word) => `"${word}" — ongoing or continuous action`,
  },
  I: {
    name: 'Imperfect',
    significance: 'Continuous or repeated action in past time',
    example: (word) => `"${word}" — continuous or repeated action in past time`,
  },
  A: {
    name: 'Aorist',
    significance: 'Point-in-time action, viewed as a single complete event',
    example: (word) => `"${word}" — viewed as a single completed event`,
  },
  F: {
    name: 'Future',
    significance: 'Action that will occur in the future',
    example: (word) => `"will ${word}" — action in future time`,
  },
  X: {
    name: 'Perfect',
    significance: 'Completed action with continuing results in the present',
    example: (word) => `"${word}" — completed action with continuing results`,
  },
  Y: {
    name: 'Pluperfect',
    significance: 'Completed action with results continuing to a past point',
    example: (word) => `"${word}" — completed action viewed from a past point`,
  },
};

export const VOICES: Meanings = {
  A: {
    name: 'Active',
    significance: 'The subject performs the action',
    example: (word) => `"${word}" — the subject performs the action`,
  },
  M: {
    name: 'Middle',
    significance: 'The subject acts upon himself or in his own interest',
    example: (word) => `"${word}" — acting on oneself or for one's own benefit`,
  },
  P: {
    name: 'Passive',
    significance: 'The subject receives the action from an outside agent',
    example: (word) => `"${word}" — the subject receives the action`,
  },
};

const IMPERATIVE: Meaning = {
  name: 'Imperative',
  significance: 'A command or exhortation',
  // Person decides the wording. With the word "go", person 3 gives "let him/her go!", person 2
  // gives "go!" marked as a command to you, and a missing or other person gives the same words
  // marked simply as a command.
  example(word, { person }) {
    if (person === '3') return `"let him/her ${word}!" (3rd person command)`;
    return person === '2' ? `"${word}!" (command to you)` : `"${word}!" (command)`;
  },
};

/**
 * M and D share one IMPERATIVE object, so a change to it shows under both letters. That constant
 * has to stand above this table, which reads it while the module loads.
 */
export const MOODS: Meanings = {
  I: {
    name: 'Indicative',
    significance: 'A statement of fact or reality',
    example: (word) => `"${word}" (stated as fact)`,
  },
  S: {
    name: 'Subjunctive',
    significance: 'Expresses possibility, purpose, or contingency',
    example: (word) => `"may ${word}" or "might ${word}" or "in order that"`,
  },
  O: {
    name: 'Optative',
    significance: 'Expresses a wish, desire, or remote possibility',
    // Takes no word: the phrase is the same for each verb.
    example: () => '"may it be that..." or "would that..."',
  },
  M: IMPERATIVE,
  D: IMPERATIVE,
  N: {
    name: 'Infinitive',
    significance: 'Verbal noun — the action as a concept',
    example: (word) => `"to ${word}"`,
  },
  P: {
    name: 'Participle',
    significance: 'Verbal adjective — combines verb action with description',
    example: (word) => `"${word}" — verbal adjective (an "-ing" or "having…" idea)`,
  },
};

/**
 * The numeric keys become strings in JavaScript, so the character "1" from a code finds its entry.
 */
export const PERSONS: Meanings = {
  1: {
    name: '1st Person',
    significance: 'The speaker includes himself in the action',
    example: byNumber('"I"', '"we"'),
  },
  2: {
    name: '2nd Person',
    significance: 'The action is directed at or done by the one being addressed',
    example: byNumber('"you" (singular)', '"you" (plural, y\'all)'),
  },
  3: {
    name: '3rd Person',
    significance: 'The action is about someone else being discussed',
    example: byNumber('"he/she/it" or "each one"', '"they"'),
  },
};

export const NUMBERS: Meanings = {
  S: { name: 'Singular', significance: 'One person or thing' },
  P: { name: 'Plural', significance: 'More than one person or thing' },
};

export const CASES: Meanings = {
  N: {
    name: 'Nominative',
    significance: 'The subject of the verb — who/what performs or is described',
  },
  G: { name: 'Genitive', significance: 'Possession, source, or relationship — "of"' },
  D: { name: 'Dative', significance: 'Indirect object, location, or means — "to/for/by/in"' },
  A: { name: 'Accusative', significance: 'Direct object — receives the action directly' },
  V: { name: 'Vocative', significance: 'Direct address — calling out to someone' },
};

export const GENDERS: Meanings = {
  M: { name: 'Masculine' },
  F: { name: 'Feminine' },
  N: { name: 'Neuter' },
};

/**
 * Builds the example function for one person. Only the letter P selects the plural wording; S,
 * another letter or no number at all falls back to the singular. As a function declaration it is
 * hoisted, which lets PERSONS call it further up.
 */
function byNumber(singular: string, plural: string): Meaning['example'] {
  return (_word, { number }) => (number === 'P' ? plural : singular);
}
