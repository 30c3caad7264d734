/*
 * Checks the words that are left of Markdown, also where an excerpt has cut a pair of marks.
 */
import { expect, test } from 'vitest';
import { markdownExcerpt } from './markdownExcerpt';

// Underscores between letters and a star between spaces are no marks. Escaped stars lose their
// backslash last, so they stay as stars.
test.each([
  ['God is **love**, and *so* __loved__ us.', 'God is love, and so loved us.'],
  ['un*believ*able, snake_case and 2 * 3', 'unbelievable, snake_case and 2 * 3'],
  ['the end of a cut** phrase, and `code', 'the end of a cut phrase, and code'],
  ['## Why\n> - [x] Read [John](bible:1)', 'Why\nRead John'],
  ['See [[Grace|the note]], [[Faith#Works]] and ![[map.png]]', 'See the note, Faith#Works and '],
  ['| Verse | Word |\n|---|:-:|\n| John 3 | love |', ' Verse Word \n John 3 love '],
  ['#grace ~~was~~ ==is== free[^1], \\*truly\\*', '#grace was is free, *truly*'],
])('the words of %j are %j', (markdown, words) => {
  expect(markdownExcerpt(markdown)).toBe(words);
});
