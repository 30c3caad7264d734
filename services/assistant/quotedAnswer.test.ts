import { expect, test } from 'vitest';
import { quotedAnswer } from './quotedAnswer';

test('a quotation from a collection names the piece and its writer', () => {
  const source = {
    n: 1,
    kind: 'passage' as const,
    author: 'Ann Ames (editor)',
    title: 'Great Sermons',
    year: 1908,
    sectionTitle: 'On Mercy (John Gray)',
    text: 'Mercy is free.',
  };
  expect(quotedAnswer([{ source, words: source.text }], 'chat')).toContain(
    '> “Mercy is free.” [1]\n\nAnn Ames (editor), *Great Sermons* (1908): On Mercy (John Gray)',
  );
});
