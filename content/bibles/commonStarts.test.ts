import { expect, test } from 'vitest';
import { commonStarts } from './commonStarts';

const COMMON = ['The king went up to the city by night.', 'And the people of the land wept.'];

/** The verses of a text, whose source begins the second one at the stroke. */
function verses(text: string): string[] {
  const words = text.replace('| ', '').split(/(?<= )/);
  const start = text.slice(0, text.indexOf('|')).split(' ').length - 1;
  const [, second = 0] = commonStarts(words, [0, start], [COMMON]);
  return [words.slice(0, second), words.slice(second)].map((verse) => verse.join('').trim());
}

test.each([
  ['a king went up, | to the city by night; and the people wept', 'and the people wept'],
  [
    'a king went up to the city, and the people | of that land wept',
    'and the people of that land wept',
  ],
  // One word more is too little to leave the source for.
  [
    'a king went up to the city, | at night, and all were weeping',
    'at night, and all were weeping',
  ],
])('%s', (text, second) => {
  expect(verses(text)[1]).toBe(second);
});
