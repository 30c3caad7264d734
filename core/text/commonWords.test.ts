/*
 * Checks which words of one Greek text `commonWordMask` marks as shared with another.
 */
import { expect, test } from 'vitest';
import { commonWordMask, normalizeGreekForDiff } from './commonWords';

// In the first row "ὁ Ἰησοῦς" would be as long, but a tie skips the word of the first text, so "ὁ"
// is passed over.
test.each([
  ['ὁ δὲ Ἰησοῦς εἶπεν', 'εἶπεν δὲ ὁ Ἰησοῦς', 'δὲ Ἰησοῦς'],
  ['Λόγος ἦν', 'λόγοσ, ἦν', 'Λόγος ἦν'],
  ['καὶ καὶ', 'καὶ', 'καὶ'],
  ['καὶ', '', ''],
])('of "%s", beside "%s", "%s" is common', (text, other, expected) => {
  const words = text.split(' ');
  const keys = (of: string) => of.split(' ').map(normalizeGreekForDiff).filter(Boolean);
  const mask = commonWordMask(keys(text), keys(other));
  expect(words.filter((_, index) => mask[index]).join(' ')).toBe(expected);
});
