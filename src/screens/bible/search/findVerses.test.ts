/*
 * Checks how `withRelated` merges the verses of a model into those found by their words.
 */
import type { BibleSearchResult } from '@contract/bibleSearch';
import { expect, test } from 'vitest';
import { withRelated } from './findVerses';

const hit = (reference: string) => ({ reference }) as BibleSearchResult;

test('what a model finds never stands before the ten best verses, nor twice', () => {
  // Two verses lie beyond the best ten: the related 1:12 moves ahead of 1:11, while 1:1 is already
  // shown and dropped.
  const words = Array.from({ length: 12 }, (_, at) => hit(`Genesis 1:${at + 1}`));
  const related = ['Genesis 1:1', 'John 3:16', 'Genesis 1:12'].map(hit);
  expect(withRelated(words, related).map(({ reference }) => reference)).toEqual([
    ...words.slice(0, 10).map(({ reference }) => reference),
    'John 3:16',
    'Genesis 1:12',
    'Genesis 1:11',
  ]);
  expect(withRelated([], related)).toEqual(related);
});
