import { expect, test } from 'vitest';
import { transliterateGreek } from './transliterateGreek';

test.each([
  ['λόγος', 'logos'],
  ['ἁμαρτία', 'hamartia'],
  ['Ἰησοῦς', 'Iēsous'],
  ['ῥῆμα', 'rhēma'],
  ['Ῥώμη', 'Rhōmē'],
  ['ἄγγελος', 'angelos'],
  ['υἱός', 'huios'],
  ['Ὁ', 'Ho'],
  ['ᾠδή', 'ōdē'],
  ['ηὐλόγησεν,', 'ēulogēsen,'],
  ['ΟΥΡΑΝΟΣ', 'OuRANOS'],
  // A capital letter makes no diphthong with a small one.
  ['Οὐκ', 'Oyk'],
  ['', ''],
])('%s reads as "%s"', (greek, latin) => {
  expect(transliterateGreek(greek)).toBe(latin);
});
