import { textOf } from '@core/text/spans';
import { expect, test } from 'vitest';
import { findPrintedRuns } from './printedRuns';

const BOOK =
  'we see that the soul which never prays is like a lamp that nobody has lit and so it is. It is dark.';
const plain = (text: string) => text.replace(/[^\p{L} ]/gu, '').toLowerCase();
const isPrinted = (words: string) => plain(BOOK).includes(plain(words));

test.each([
  // From the middle of a sentence on, without what the answer joins to it
  [
    'Ames writes that the soul which never prays is like a lamp, as we know.',
    ['the soul which never prays is like a lamp'],
  ],
  // A title, and what follows a stop, are the answer's own.
  ['Like a lamp that nobody has lit (and so it is)', ['Like a lamp that nobody has lit']],
  [
    'Is like a lamp that nobody has lit and so it is. It glows',
    ['Is like a lamp that nobody has lit and so it is'],
  ],
  // A few words are met by chance.
  ['Whoever is like a lamp that shines', []],
])('what a book has of "%s"', (text, runs) => {
  expect(findPrintedRuns(text, isPrinted).map((it) => textOf(text, it))).toEqual(runs);
});
