/*
 * Turns the parsing code of a Greek word into named features for the search. A code that
 * parseGreekCode can read is taken as it gives it; for the others the features are put together
 * from the parts of the code, and for pronouns from the lemma too. Proper names and degrees are
 * added to either result, and empty values are removed at the end.
 */
import type { MorphFeats } from '@contract/morphology';
import { readGreekCode } from '@core/bible/greekCodes';
import { GREEK_VALUES } from '@core/morphology/corpus/codeLetters';
import { parseGreekCode } from '@core/morphology/corpus/parsingCodes';

const OTHER_WORDS: Record<string, string> = {
  P: 'pron',
  R: 'pron',
  PREP: 'prep',
  CONJ: 'conj',
  ADV: 'adv',
  PRT: 'ptcl',
  INJ: 'intj',
};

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

/**
 * Gives each lemma of a list parted by single spaces its own entry: "τίς ποῖος" becomes two keys
 * with the same type. Accents count, for τις is indefinite and τίς interrogative.
 */
function kind(type: string, lemmas: string): Record<string, MorphFeats> {
  return Object.fromEntries(lemmas.split(' ').map((lemma) => [lemma, { type }]));
}

/** What a parsing code says, in the words of a search, and what it leaves out. */
export function featuresOf(code: string, lemma: string, degree = ''): MorphFeats {
  const { pos, ...read } = readGreekCode(code);
  const features: MorphFeats = parseGreekCode(code) ?? {
    pos: OTHER_WORDS[pos] ?? '',
    case: GREEK_VALUES.case[read.case ?? ''],
    number: GREEK_VALUES.number[read.number ?? ''],
    gender: GREEK_VALUES.gender[read.gender ?? ''],
    ...(pos === 'P' && PRONOUNS[lemma]),
    ...(pos === 'R' && { type: 'relative' }),
  };
  // Only the capital of the lemma tells a name from another noun.
  if (pos === 'N' && /^\p{Lu}/u.test(lemma)) features.type = 'proper';
  if (degree === 'C') features.degree = 'comparative';
  if (degree === 'S') features.degree = 'superlative';
  // Parts that the code lacks were looked up under an empty key and are undefined here. Removing
  // them leaves out the field itself, also a part of speech that is not in the list.
  return Object.fromEntries(Object.entries(features).filter(([, value]) => value));
}
