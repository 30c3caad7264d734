/*
 * Checks how copied verses are cited: the form of the range, the notice about verses without a
 * number of their own, and the label of the text they come from. The cases share one made-up
 * chapter, passed in as what the reader shows.
 */
import { expect, test } from 'vitest';
import { copyTextWithReference } from './copyText';

/**
 * Verses 6 and 8, the even ones, count as unnumbered, so a case gets a notice exactly when it
 * includes one of them.
 */
const chapter = [5, 6, 7, 8].map((num) => ({
  num,
  number: num,
  text: '',
  unnumbered: num % 2 === 0,
}));
const shown = {
  reference: { book: 'John', chapter: 3, verse: null },
  version: 'LO',
  text: { status: 'ready', verses: chapter },
} as const;

test.each([
  [[5], 'John 3:5 (Living Oracles)'],
  [[5, 6, 7], 'John 3:5-7 (Living Oracles; v. 6 not numbered in this edition)'],
  [[6, 7, 8], 'John 3:6-8 (Living Oracles; vv. 6, 8 not numbered in this edition)'],
])('verses %j are copied with "%s"', (verses, reference) => {
  expect(copyTextWithReference({ text: 'Words', verses }, shown)).toBe(`Words — ${reference}`);
});

test('the label is that of the column from which the words come', () => {
  const copy = (column: string) =>
    copyTextWithReference({ text: 'Words', verses: [5], column }, shown);
  expect([copy('ASV'), copy('WH')]).toEqual(['Words — John 3:5 (ASV)', 'Words — John 3:5 (WH)']);
});
