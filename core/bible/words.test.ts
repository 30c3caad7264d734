/*
 * Pins down the rule that counts the words of a verse. Stored indexes depend on it, so a changed
 * expectation here would shift highlights and alignments that already exist.
 */
import { expect, test } from 'vitest';
import { splitTokens, verseWords, wordIndexes, wordKey } from './words';

// Tags go before the split, so "L<b>o</b>" is one word, while `<I>` stays and counts because it
// holds a letter.
test.each([
  ['punctuation stays in its word', 'the earth. And', ['the', 'earth.', 'And']],
  ['supplied words count', "{One} all {is} `namely',", ['{One}', 'all', '{is}', "`namely',"]],
  ['lone signs and numbers do not', '¶ So — 144 ( be it', ['So', 'be', 'it']],
  ['nor do other alphabets', 'א ALEPH. λόγος', ['ALEPH.']],
  ['tags neither count nor divide', '<i> </i>L<b>o</b> <b>—</b> <i>I</i>', ['Lo', 'I']],
  ['only the four tags are tags', '<I> x', ['<I>', 'x']],
  ['any white space divides', ' a\n\nb\u00a0c\t', ['a', 'b', 'c']],
  ['a dash inside does not', 'day—the Beth–el', ['day—the', 'Beth–el']],
  ['an empty verse has no words', '', []],
])('%s', (_rule, text, words) => {
  expect(verseWords(text)).toEqual(words);
});

// The dash takes no number, so "all" is 9 right after "vanities;" at 8. `indexOf` finds the first
// match, so the tokens looked up must differ from earlier ones.
test('tokens are numbered as the words are', () => {
  const text = 'Vanity of vanities, saith the Preacher, vanity of vanities; — all {is} vanity.';
  const tokens = splitTokens(text);
  const indexes = wordIndexes(tokens);
  const indexOf = (token: string) => indexes[tokens.indexOf(token)];
  expect(tokens.join('')).toBe(text);
  expect(['vanities;', '—', ' ', '{is}', 'vanity.'].map(indexOf)).toEqual([8, null, null, 10, 11]);
});

test("a word's key is its letters in lower case", () => {
  expect(['Preacher,', '{is}', "LORD's"].map(wordKey)).toEqual(['preacher', 'is', 'lords']);
});
