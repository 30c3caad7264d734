/*
 * Pins how `quotedAnswer` lays out one passage: marked quotation with its number, blank line, then
 * origin.
 */
import { expect, test } from 'vitest';
import { quotedAnswer } from './quotedAnswer';

test('a quotation from a collection names the piece and its writer', () => {
  const source = {
    n: 1,
    kind: 'passage' as const,
    author: 'John Gray',
    title: 'Great Sermons',
    year: 1908,
    sectionTitle: 'On Mercy',
    text: 'Mercy is free.',
  };
  // `toContain`, since the introduction built from "No model" stands before the quotation.
  expect(quotedAnswer([{ source, words: source.text }], 'chat', 'No model')).toContain(
    '> “Mercy is free.” [1]\n\nJohn Gray, *Great Sermons* (1908): On Mercy',
  );
});
