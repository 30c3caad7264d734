import { expect, test } from 'vitest';
import { spellNumbers } from './spellNumbers';

test.each([
  ['jesus feeds 5000', 'jesus feeds five thousand'],
  ['40 days', 'forty days'],
  ['the 144,000', 'the one hundred forty four thousand'],
  ['12 apostles', 'twelve apostles'],
  ['G26', 'G26'],
])('"%s" is "%s"', (text, spelled) => {
  expect(spellNumbers(text)).toBe(spelled);
});
