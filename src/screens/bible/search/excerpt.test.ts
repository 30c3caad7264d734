import { expect, test } from 'vitest';
import { excerptAround } from './excerpt';

const LONG = `${'alpha beta gamma '.repeat(12)}mercy ${'delta omega '.repeat(20)}end`;

test('a long text is cut to the words that were searched for', () => {
  expect(excerptAround('short', ['mercy'])).toBe('short');
  expect(excerptAround(LONG, ['where is nothing'])).toBe(`${LONG.slice(0, 200)}…`);
  const excerpt = excerptAround(LONG, ['what about MERCY', null]);
  expect(excerpt).toMatch(/^…\w+ .* mercy .* \w+…$/);
  expect(excerpt.length).toBeLessThanOrEqual(202);
  expect(excerptAround(LONG, ['end'])).toMatch(/^….* end$/);
});
