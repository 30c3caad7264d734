/*
 * Our own codes must survive reading and writing unchanged, while those of other texts must come
 * out in our spelling.
 */
import { expect, test } from 'vitest';
import { readGreekCode, writeGreekCode } from './greekCodes';

test.each([
  ['V-PAI-3S', { pos: 'V', tense: 'P', voice: 'A', mood: 'I', person: '3', number: 'S' }],
  ['V-AAN', { pos: 'V', tense: 'A', voice: 'A', mood: 'N' }],
  [
    'V-XPP-GPF',
    { pos: 'V', tense: 'X', voice: 'P', mood: 'P', case: 'G', number: 'P', gender: 'F' },
  ],
  ['ART-NSM', { pos: 'ART', case: 'N', number: 'S', gender: 'M' }],
  ['P-DS', { pos: 'P', case: 'D', number: 'S' }],
  ['CONJ', { pos: 'CONJ' }],
  ['V', { pos: 'V' }],
])('%s is read and written', (code, parsing) => {
  // The reader leaves undefined keys for letters that a code lacks, and toEqual passes over them.
  expect(readGreekCode(code)).toEqual(parsing);
  expect(writeGreekCode(parsing)).toBe(code);
});

// What our spelling has no room for is lost: P-1GS keeps its case and drops the person.
test.each([
  ['V-RAI-3S', 'V-XAI-3S'],
  ['V-2LAI-3P', 'V-YAI-3P'],
  ['V-2AAP-NSM', 'V-AAP-NSM'],
  ['T-ASN', 'ART-ASN'],
  ['P-1GS', 'P-GS'],
  ['N-PRI', 'N'],
  ['PRT-N', 'PRT'],
])('%s of another text is our %s', (theirs, ours) => {
  expect(writeGreekCode(readGreekCode(theirs))).toBe(ours);
});
