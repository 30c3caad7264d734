/*
 * Checks that Hebrew and Aramaic codes are read into a part of speech and a readable line, and
 * that verbs are also explained feature by feature. The rows cover prefixes, suffixes, the Aramaic
 * article, letters without meaning and codes with nothing to read.
 */
import { expect, test } from 'vitest';
import { decodeHebrewMorph, hebrewVerbFeatures } from './hebrewCodes';

// The first two rows differ only in the language letter, which turns the stem q from qal into
// peal. In "HVqi3mx" the final x adds nothing, and "HX" has no known part of speech, so its letter
// is shown and pos is null.
test.each([
  ['HVqp3ms', 'Verb', 'verb, qal, perfect, third person, masculine, singular'],
  ['AVqp3ms', 'Verb', 'verb, peal, perfect, third person, masculine, singular'],
  [
    'HC/Vqw3ms',
    'Verb',
    'conjunction + verb, qal, sequential imperfect, third person, masculine, singular',
  ],
  ['HVqrmsa', 'Verb', 'verb, qal, participle active, masculine, singular, absolute'],
  ['HVqc', 'Verb', 'verb, qal, infinitive construct'],
  ['HVqi3mx', 'Verb', 'verb, qal, imperfect, third person, masculine'],
  ['HAafsa', 'Adjective', 'adjective, feminine, singular, absolute'],
  ['HR/Ncfsa', 'Noun', 'preposition + noun, common, feminine, singular, absolute'],
  [
    'HNcmpc/Sp3ms',
    'Noun',
    'noun, common, masculine, plural, construct + suffix, pronominal, third person, masculine, singular',
  ],
  [
    'ANcmsd/Td',
    'Noun',
    'noun, common, masculine, singular, determined + particle, definite article',
  ],
  ['HTo', 'Particle', 'particle, direct object marker'],
  ['HRd', 'Preposition', 'preposition, definite article'],
  ['HX', null, 'X'],
  ['H', null, ''],
  ['', null, ''],
])('%s is a %s: "%s"', (code, pos, readable) => {
  expect(decodeHebrewMorph(code)).toEqual({ pos, readable });
});

test('only a verb is explained feature by feature', () => {
  const features = hebrewVerbFeatures('HC/Vhv2mp');
  expect(features.map(({ category, name }) => `${category}: ${name}`)).toEqual([
    'stem: hiphil',
    'conjugation: imperative',
    'person: second person',
    'gender: masculine',
    'number: plural',
  ]);
  // Index 1 is the conjugation and index 3 the gender, which has no explanation and therefore
  // gives an empty string.
  expect(features[1]?.significance).toBe('A direct command addressed to the hearer.');
  expect(features[3]?.significance).toBe('');
  expect(hebrewVerbFeatures('AVqp3ms')[0]?.name).toBe('peal');
  expect(hebrewVerbFeatures('HNcmsa')).toEqual([]);
  // The suffix "Sp3fs" must not add its own person, gender and number to those of the verb.
  expect(hebrewVerbFeatures('HVqp3ms/Sp3fs').map(({ name }) => name)).toEqual([
    'qal',
    'perfect',
    'third person',
    'masculine',
    'singular',
  ]);
});
