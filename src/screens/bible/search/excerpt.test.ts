/*
 * Checks where a long text is cut and which words are marked, with `show` writing marked pieces in
 * brackets.
 */
import { expect, test } from 'vitest';
import { markedExcerpt } from './excerpt';

/**
 * 453 characters with "mercy" at 204, far enough from both ends for a cut on each side.
 */
const LONG = `${'alpha beta gamma '.repeat(12)}mercy ${'delta omega '.repeat(20)}end`;

const show = (text: string, ...queries: (string | null)[]) =>
  markedExcerpt(text, queries)
    .map((piece) => (piece.isMarked ? `[${piece.text}]` : piece.text))
    .join('');

test('a long text is cut to the words that were searched for', () => {
  expect(show('short', 'mercy')).toBe('short');
  // With no match the cut falls at exactly 200, even within a word.
  expect(show(LONG, 'where is nothing')).toBe(`${LONG.slice(0, 200)}…`);
  expect(show(LONG, 'what about MERCY', null)).toMatch(/^…\w+ .* \[mercy\] .* \w+…$/);
  expect(show(LONG, 'end')).toMatch(/^….* \[end\]$/);
});

test('the words are marked in every form and spelling, and common ones not at all', () => {
  expect(show('Put on the whole armour of God', 'armor of god')).toBe(
    'Put on the whole [armour] of [God]',
  );
  // "the" is a common word and stays unmarked.
  expect(show('For God so loved the world', 'the love')).toBe('For God so [loved] the world');
  expect(show('six hundred men with an ox goad', 'an ox goad')).toBe(
    'six hundred men with an [ox] [goad]',
  );
});
