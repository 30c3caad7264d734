/*
 * Pins how `writeOut` treats stops at the end of the text, the sense number "V." and forms whose
 * meaning depends on case or context.
 */
import { expect, test } from 'vitest';
import { writeOut } from './abbreviations';

test.each([
  ['c. acc., v. supr.', 'with accusative, see above.'],
  ['V. Of the end (as in Ep. and Ion.)', 'V. Of the end (as in Epic and Ionic)'],
  ['part. ἀνακείμενος; c. gen. part.', 'participle ἀνακείμενος; with genitive partitive.'],
  ['disting. fr. it; Fr. garçon', 'distinguished from it; French garçon'],
])('%j is written out', (printed, words) => {
  expect(writeOut(printed)).toBe(words);
});
