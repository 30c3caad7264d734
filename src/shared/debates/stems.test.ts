/*
 * Holds each pair of SAME_SPELLINGS against all three ways of matching: the stem, the stem's
 * pattern and the typed phrase. A failure lists the lost pairs.
 */
import { SAME_SPELLINGS } from '@core/search/sameWords';
import { expect, test } from 'vitest';
import { matchingStem, printedPhrase, stemPattern, wordsLike } from './stems';

test('a word is found in each of its spellings, old and new', () => {
  const lost = [...SAME_SPELLINGS].filter(([word, today]) => {
    const isOne = matchingStem(word) === matchingStem(today);
    const isRead = wordsLike(stemPattern(matchingStem(today))).test(word);
    return !isOne || !isRead || !printedPhrase(today).test(word);
  });
  expect(lost).toEqual([]);
});
