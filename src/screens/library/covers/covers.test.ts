/*
 * Checks how text is fitted, which lines a cover gets and which style a book takes, all without a
 * canvas. A plain formula replaces the measuring of fonts, so the expected sizes can be worked out
 * by hand.
 */
import { expect, test } from 'vitest';
import { coverStyleFor } from './coverStyles';
import { layOutCoverText } from './coverText';
import { fitCoverText } from './fitCoverText';

/**
 * Eleven characters take 110 at size 10, 104.5 at 9.5 and 99 at 9, so the second case below
 * settles at 9 for a width of 100.
 */
const measure = (text: string, size: number) => text.length * size;

// At the smallest size, 5, a line holds 20 characters: 30 letters are cut to 19 and the ellipsis.
test.each([
  ['abc def', { size: 10, lines: ['abc def'], broken: false }],
  ['abcdefghijk', { size: 9, lines: ['abcdefghijk'], broken: false }],
  [
    'abcdefghijkl-mnopqrstuv',
    { size: 5, lines: ['abcdefghijkl-', 'mnopqrstuv'], truncated: false },
  ],
  ['a'.repeat(30), { lines: [`${'a'.repeat(19)}…`], truncated: true, broken: true }],
  ['aaaaaaaaaaaa bbbbbbbbbbbb cccccccccccc', { lines: ['aaaaaaaaaaaa', 'bbbbbbbbbbbb…'] }],
  [' ', { size: 10, lines: [] }],
])('fitting "%s"', (text, fitted) => {
  expect(fitCoverText(measure, text, { maxW: 100, maxLines: 2, base: 10, min: 5 })).toMatchObject(
    fitted,
  );
});

// Only the last part is split off, and 'Partner' is no 'Part', as that word must end there.
test.each([
  [
    { title: 'Works, Vol. 1, Part 2', author: 'A. Writer (Editor)', year: 1850 },
    ['title Works, Vol. 1', 'subtitle Part 2', 'author A. Writer', 'year 1850'],
  ],
  [{ title: 'Long', shortTitle: 'Mary, Partner' }, ['title Mary, Partner']],
  [{}, ['title Unknown Title']],
])('the lines of %j', (book, lines) => {
  // Halved widths keep each of these texts on one line.
  const placed = layOutCoverText(book, [160, 240], (_, text, size) => measure(text, size) / 2);
  expect(placed.map(({ kind, text }) => `${kind} ${text}`)).toEqual(lines);
});

test('the first category that has a style decides', () => {
  expect(coverStyleFor({ categories: ['Odd', 'Lectures', 'Debates'] })).toBe('Sermons');
  expect(coverStyleFor({ categories: ['constructor'] })).toBe('Theology');
});
