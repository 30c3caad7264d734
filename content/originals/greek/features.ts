import type { MorphFeats } from '@contract/morphology';
import { readGreekCode } from '@core/bible/greekCodes';
import {
  CASES,
  GENDERS,
  type Meanings,
  MOODS,
  NUMBERS,
  TENSES,
  VOICES,
} from '@core/morphology/grammar';

const PARTS_OF_SPEECH: Record<string, string> = {
  V: 'verb',
  N: 'noun',
  A: 'adj',
  ART: 'det',
  P: 'pron',
  R: 'pron',
  PREP: 'prep',
  CONJ: 'conj',
  ADV: 'adv',
  PRT: 'ptcl',
  INJ: 'intj',
};
const PERSONS: Record<string, string> = { 1: 'first', 2: 'second', 3: 'third' };
const DEGREES: Record<string, string> = { C: 'comparative', S: 'superlative' };

/** What kind of pronoun a lemma is, and the person that it stands for. */
const PRONOUNS: Record<string, MorphFeats> = {
  ἐγώ: { type: 'personal', person: 'first' },
  κἀγώ: { type: 'personal', person: 'first' },
  σύ: { type: 'personal', person: 'second' },
  αὐτός: { type: 'personal', person: 'third' },
  ἐμαυτοῦ: { type: 'reflexive', person: 'first' },
  σεαυτοῦ: { type: 'reflexive', person: 'second' },
  ἑαυτοῦ: { type: 'reflexive', person: 'third' },
  ἀλλήλων: { type: 'reciprocal' },
  τις: { type: 'indefinite' },
  ...kind('demonstrative', 'οὗτος ἐκεῖνος κἀκεῖνος ὅδε τοιοῦτος τοσοῦτος τηλικοῦτος τοιόσδε'),
  ...kind('interrogative', 'τίς ποῖος πόσος ποταπός πηλίκος ἡλίκος ὁποῖος'),
};

function kind(type: string, lemmas: string): Record<string, MorphFeats> {
  return Object.fromEntries(lemmas.split(' ').map((lemma) => [lemma, { type }]));
}

/** The parsing code of a word in full words, with what the code does not say. */
export function featuresOf(code: string, lemma: string, degree: string): MorphFeats {
  const parsing = readGreekCode(code);
  const { pos } = parsing;
  const named = (meanings: Meanings, letter = '') => meanings[letter]?.name.toLowerCase();
  const features: MorphFeats = {
    pos: PARTS_OF_SPEECH[pos] ?? pos,
    tense: named(TENSES, parsing.tense),
    voice: named(VOICES, parsing.voice),
    mood: named(MOODS, parsing.mood),
    person: PERSONS[parsing.person ?? ''],
    case: named(CASES, parsing.case),
    number: named(NUMBERS, parsing.number),
    gender: named(GENDERS, parsing.gender),
    degree: DEGREES[degree],
    ...(pos === 'N' && /^\p{Lu}/u.test(lemma) && { type: 'proper' }),
    ...(pos === 'P' && PRONOUNS[lemma]),
    ...(pos === 'R' && { type: 'relative' }),
  };
  return Object.fromEntries(Object.entries(features).filter(([, value]) => value));
}
