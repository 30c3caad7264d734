/*
 * Checks the helpers of the side-by-side view on plain values, with nothing drawn: how a verse is
 * cut into numbered words, which words are marked together through their links, and which half of
 * the frame the card takes.
 */
import type { WordLink } from '@contract/interlinear';
import { expect, test } from 'vitest';
import { cardSide, englishTokens, linkedWords } from './words';

test('words are counted as in the alignment files, and supplied ones are in italics', () => {
  // The dash and the 7 get no index and use none up, so "days" is 4, right after "was" at 3.
  const tokens = englishTokens('{It is} <i>God,</i> — {was} 7 days');
  const drawn = tokens.flatMap(({ w, runs }) =>
    w === null ? [] : `${w} ${runs.map(({ t, i }) => (i ? `/${t}/` : t)).join('')}`,
  );
  expect(drawn).toEqual(['0 /It/', '1 /is/', '2 God,', '3 /was/', '4 days']);
});

test('a word marks all that its links join it to, and always itself', () => {
  const groups: WordLink[] = [
    [
      [0, 1],
      [2, 3],
    ],
    [[4], [2]],
  ];
  const marked = (side: 'en' | 'or', index: number) => {
    const { en, or } = linkedWords(groups, { verse: 1, side, index });
    return [[...en], [...or]];
  };
  expect(marked('en', 0)).toEqual([
    [0, 1],
    [2, 3],
  ]);
  // Word 2 stands in both groups, so the English sides are joined: 0 and 1 from the first, 4 from
  // the second.
  expect(marked('or', 2)).toEqual([
    [0, 1, 4],
    [2, 3],
  ]);
  // No group holds 7, so nothing but the word itself is marked.
  expect(marked('en', 7)).toEqual([[7], []]);
});

test('the card stands in the half without its word', () => {
  const frame = { top: 100, height: 600 };
  // The middles are compared: 510 lies below 400, so the card goes to the top.
  expect(cardSide({ top: 500, height: 20 }, frame)).toBe('top');
  expect(cardSide({ top: 200, height: 20 }, frame)).toBe('bottom');
});
