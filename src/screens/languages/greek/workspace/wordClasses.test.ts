/*
 * Pins the discourse class and the clause role of a parsing code side by side.
 */
import { expect, test } from 'vitest';
import { clauseRoleClass, discourseClass } from './wordClasses';

// V-PAS-3S is a row where the two part: background in the discourse, yet the verb of its clause.
test.each([
  ['V-PAI-3S', 'foreground', 'verb'],
  ['V-AAM-2S', 'foreground', 'verb'],
  ['V-PAS-3S', 'background', 'verb'],
  ['V-PAP-NSM', 'background', 'modifier'],
  ['V-PAN', 'background', 'modifier'],
  ['N-NSM', 'supporting', 'subject'],
  ['A-NSM', 'supporting', 'subject'],
  ['N-ASF', 'supporting', 'object'],
  ['N-GSM', 'supporting', 'modifier'],
  ['P-1DS', 'supporting', 'recipient'],
  ['N-VSM', 'supporting', 'address'],
  ['CONJ', 'connective', 'connective'],
  ['PRT', 'connective', 'connective'],
  ['PREP', 'supporting', 'modifier'],
  ['', 'supporting', 'other'],
])('"%s" is %s in the discourse, and %s in its clause', (code, discourse, role) => {
  // Compared as a pair, so a failing row shows both classes.
  expect([discourseClass(code), clauseRoleClass(code)]).toEqual([discourse, role]);
});
