import { expect, test } from 'vitest';
import { mergeText, type TextFormat } from './textMerge';

const cases: [string, TextFormat, string | undefined, string, string, string, boolean?][] = [
  ['each takes its own paragraph', 'text', 'a\n\nb', 'a1\n\nb', 'a\n\nb1', 'a1\n\nb1'],
  ['what both added stays', 'text', 'a', 'a\nb', 'a\nc', 'a\nb\nc'],
  ['a removed paragraph stays away', 'text', 'a\nb\nc', 'a\nc', 'a\nb\nc1', 'a\nc1'],
  ['but not the new words in it', 'text', 'a\nb', 'a', 'a\nb1', 'a\nb1'],
  ['one line that both changed', 'text', 'old', 'mine', 'theirs', 'mine\ntheirs', true],
  ['a longer one holds the shorter', 'text', 'old', 'old and', 'old and new', 'old and new'],
  ['two first texts', 'text', '', 'mine', 'theirs', 'mine\ntheirs'],
  ['without a base nothing is removed', 'text', undefined, 'a\nb', 'b\nc', 'a\nb\nc'],
  ['two titles', 'line', 'Grace', 'Hope', 'Love', 'Hope / Love', true],
  [
    'blocks',
    'html',
    '<p>a</p><ul><li>b</li></ul>',
    '<p>a <b>1</b></p><ul><li>b</li></ul>',
    '<p>a</p><ul><li>b</li><li>c</li></ul>',
    '<p>a <b>1</b></p><ul><li>b</li><li>c</li></ul>',
  ],
  ['lines without a block', 'html', 'a', 'a<br>b', 'a<br><i>c</i>', 'a<br><i>c</i><br>b'],
  ['a picture', 'html', '', '<p>a</p>', '<p><img src="x"></p>', '<p><img src="x"></p><p>a</p>'],
];

test.each(cases)('%s', (_, format, base, mine, theirs, text, isConflict = false) => {
  expect(mergeText(format, mine, theirs, base)).toEqual({ text, isConflict });
  expect(mergeText(format, theirs, mine, base)).toEqual({ text, isConflict });
  // Whoever meets the result with one of the two keeps the result.
  for (const earlier of [mine, theirs])
    expect(mergeText(format, earlier, text, base).text).toBe(text);
});
