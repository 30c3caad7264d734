/*
 * Checks where pasted plain text gets an empty line between paragraphs, and where it is left
 * alone.
 */
import { expect, test } from 'vitest';
import { partParagraphs } from './pasteParagraphs';

/**
 * 156 characters, well over the limit of 100; one such line is enough to part it from a short
 * neighbour.
 */
const LONG = 'He had been looking down that road for a long time. '.repeat(3);

test.each([
  ['paragraphs', `${LONG}\n${LONG}`, `${LONG}\n\n${LONG}`],
  ['a heading', `The Robe\n${LONG}`, `The Robe\n\n${LONG}`],
  ['the lines of a list', 'Robe\nRing\n', 'Robe\nRing\n'],
  ['what has its space', `${LONG}\n\n${LONG}`, `${LONG}\n\n${LONG}`],
])('%s from a word processor', (_, text, shown) => {
  expect(partParagraphs(text)).toBe(shown);
});
