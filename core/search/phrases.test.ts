/*
 * Checks that one phrase reads alike in five styles of quotation marks, both as a phrase and as
 * words.
 */
import { expect, test } from 'vitest';
import { quotedPhrases } from './phrases';
import { writtenWords } from './words';

test.each(['"fear not"', '“fear not”', '„fear not“', '«fear not»', '»fear not«'])(
  '%s is a phrase',
  (typed) => {
    expect(quotedPhrases(`where is ${typed}, and "amen"?`)).toEqual(['fear not', 'amen']);
    expect(writtenWords(typed)).toEqual(['fear', 'not']);
  },
);
