/*
 * Holds parsing codes against the principal part that each form is made from, with undefined where
 * the code is no verb's.
 */
import { expect, test } from 'vitest';
import { principalPartOfParse } from './verbStems';

test.each([
  ['V-API-3S', 6],
  ['V-FPI-3S', 6],
  ['V-AMP-NSM', 3],
  ['V-2AAI-3S', 3],
  ['V-XMI-3S', 5],
  ['V-RPI-3S', 5],
  ['V-YAI-3S', 4],
  ['V-IMI-3S', 1],
  ['V-FAI-3S', 2],
  ['V-ADI-3S', 3],
  ['V-AOI-3S', 6],
  ['N-NSM', undefined],
  ['', undefined],
])('%s is made from principal part %s', (code, part) => {
  expect(principalPartOfParse(code)).toBe(part);
});
