/*
 * Checks on a small grid of words that wordsUnder finds the line that ink belongs to, and that
 * followWords carries the ink along when the same words are laid out at another width or scale.
 */
import { expect, test } from 'vitest';
import type { InkPoint } from '@/store/ink';
import { followWords, type VerseLayout, wordsUnder } from './followWords';

/** Words of 8 by 10 pixels, ten pixels apart, with as many to a line as fit. */
function layout(width: number, scale = 1): VerseLayout {
  // At width 100 ten words fit, so words 10 and 11 stand on a second line at y 12.
  const perLine = Math.floor(width / (10 * scale));
  const words = Array.from({ length: 12 }, (_, word) => ({
    x: (word % perLine) * 10 * scale,
    y: Math.floor(word / perLine) * 12 * scale,
    w: 8 * scale,
    h: 10 * scale,
  }));
  return { width, words };
}

const drawn = layout(100);
/**
 * A point every 2 pixels, as fractions of the width 100 of the drawn layout.
 */
const line = (from: number, to: number, y: number): InkPoint[] =>
  Array.from({ length: (to - from) / 2 + 1 }, (_, n) => [(from + 2 * n) / 100, y / 100]);

// For the line at y 11, the underline share of 1.5 gives 9.5. That is 4.5 from the middle of the
// first line and 7.5 from that of the second, so the first wins.
test.each([
  ['an underline', line(20, 48, 10), [2, 3, 4]],
  ['an underline that nearly touches the next line', line(0, 18, 11), [0, 1]],
  ['a line in the margin', line(-20, -10, 5), undefined],
  [
    'a bracket around three lines',
    [
      [0.2, 0],
      [0.2, 0.4],
    ] as InkPoint[],
    undefined,
  ],
  ['a line far below the verse', line(20, 48, 60), undefined],
])('%s belongs to the words %j', (_, points, words) => {
  expect(wordsUnder(points, drawn)?.map(([word]) => word)).toEqual(words);
});

test('ink goes where its words go, larger with them, and breaks where the line breaks', () => {
  const points = line(20, 58, 10);
  const under = wordsUnder(points, drawn);
  // The first and last point of each piece are enough to show where it moved and broke.
  const ends = (now: VerseLayout) =>
    followWords(points, under, now).map((piece) => [piece[0], piece.at(-1)]);
  const at = (x: number, y: number) => ({ x: expect.closeTo(x), y: expect.closeTo(y) });

  expect(ends(drawn)).toEqual([[at(20, 10), at(58, 10)]]);
  expect(ends(layout(200, 2))).toEqual([[at(40, 20), at(116, 20)]]);
  // Four words fit on a line here, so words 4 and 5 move down to y 12, and their ink, 10 below the
  // top, lands at y 22.
  expect(ends(layout(40))).toEqual([
    [at(20, 10), at(38, 10)],
    [at(0, 22), at(18, 22)],
  ]);
  // Without its words it keeps its share of the verse's width.
  expect(followWords([[0.5, 0.1]], undefined, layout(600))).toEqual([[at(300, 60)]]);
});
