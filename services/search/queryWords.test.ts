/*
 * Checks that words which only make a sentence are dropped, unless nothing else was typed without
 * a question mark.
 */
import { expect, test } from 'vitest';
import { queryWordsOf } from './queryWords';

test.each([
  ['should', ['should']],
  ['“for the”', ['for', 'the']],
  ['Should I?', []],
  ['what is the grace of God', ['grace', 'god']],
])('%s asks for the words %j', (question, words) => {
  expect(queryWordsOf(question).words).toEqual(words);
});
