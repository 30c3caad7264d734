/*
 * Checks how numbers in a question are put into words, with a short sample text to decide between
 * the ways to write them.
 */
import { expect, test } from 'vitest';
import { spellNumbers } from './spellNumbers';

test.each([
  ['feeds 5000', ['feeds five thousand']],
  ['the 144,000', ['the one hundred forty four thousand']],
  ['40 days and 40 nights', ['forty days and forty nights']],
  ['John 3:16 has none', ['John three:sixteen has none']],
  ['666', ['six hundred sixty and six', 'six hundred threescore and six']],
  ['1260 days', ['a thousand two hundred and threescore days']],
  ['153 fish', ['an hundred and fifty and three fish']],
  ['24 elders', ['four and twenty elders']],
  ['the 70', ['the seventy', 'the threescore and ten']],
])('%s is %j', (typed, expected) => {
  // "5000" is not in here in any way, so today's is expected. "666" is in here in two ways, so two
  // questions come back.
  const text = `four and twenty, six hundred sixty and six, six hundred threescore and six, seventy, threescore and ten,
    a thousand two hundred and threescore, an hundred and fifty and three`;
  const isWritten = (number: string) => text.includes(number);
  // The order counts too: it is that in which the ways are made.
  expect(spellNumbers(typed, isWritten)).toEqual(expected);
});
