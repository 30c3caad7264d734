/*
 * Runs codes through parseLatinCode and explainLatin together and compares the names that come
 * out, in their order.
 */
import { parseLatinCode } from '@core/morphology/latinCodes';
import { expect, test } from 'vitest';
import { explainLatin } from './explainLatin';

/**
 * A code that cannot be parsed gives an empty string, which no row below expects, so such a code
 * fails its test.
 */
function namesOf(code: string, lemma: string): string {
  const parse = parseLatinCode(code, lemma);
  return parse
    ? explainLatin(parse)
        .map(({ name }) => name)
        .join(', ')
    : '';
}

// The words manus and Petrus both end in -us: the feminine gender leads manus to the 4th
// declension, while a proper noun gets no declension at all.
test.each([
  ['N-ABL-SG-N', 'principium', 'Noun, Ablative, Singular, Neuter, 2nd Declension'],
  ['N-NOM-SG-F', 'manus', 'Noun, Nominative, Singular, Feminine, 4th Declension'],
  ['N-NOM-SG-F', 'dies', 'Noun, Nominative, Singular, Feminine, 5th Declension'],
  ['N-NOM-SG-M', 'rex', 'Noun, Nominative, Singular, Masculine, 3rd Declension'],
  ['N-NOM-SG-M', 'Petrus', 'Proper Noun, Nominative, Singular, Masculine'],
  ['PREP', 'in', 'Preposition, Indeclinable'],
  [
    'V-PRES-ACT-IND-3-PL',
    'amo',
    'Verb, Present, Active, Indicative, 3rd Person, Plural, 1st/3rd Conjugation',
  ],
  [
    'V-PRES-ACT-PTCP-NOM-SG-M',
    'dico',
    'Participle, Present, Active, Singular, Nominative, Masculine',
  ],
])('%s of %s is explained as %s', (code, lemma, names) => {
  expect(namesOf(code, lemma)).toBe(names);
});

test('the example of a person is the pronoun of its number', () => {
  const parse = parseLatinCode('V-PRES-ACT-IND-3-PL', 'amo');
  // The name is "3rd Person" in both numbers, so only the example can show that the plural row was
  // picked.
  const person = parse && explainLatin(parse).find(({ category }) => category === 'PERSON');
  expect(person?.example).toBe('"they"');
});
