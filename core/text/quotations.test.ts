import { expect, test } from 'vitest';
import { isInQuotation } from './quotations';

test.each([
  ['He said, “The oil burns,” and left.', true],
  ['He said, ‘The oil burns,’ and left.', true],
  ['He said, ‘The oil burns in Amos’s lamp.’', true],
  ['“Amos’ lamp is lit.” The oil burns, and it’s late.', false],
  ['The apostles’ oil was good: The oil burns.', false],
])('%s has the words in quotation marks: %j', (text, isQuoted) => {
  const start = text.indexOf('The oil burns');
  expect(isInQuotation(text, start, start + 'The oil burns'.length)).toBe(isQuoted);
});

test('of words that go on into the next paragraph, those of the first count', () => {
  expect(isInQuotation('He said: “The oil burns.', 10, 90)).toBe(true);
});
