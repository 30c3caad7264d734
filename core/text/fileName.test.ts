/*
 * Checks how titles become file names and which names pass as portable. The rows cover what is
 * replaced, what is trimmed at either end, the two limits of length, and the fallback for a title
 * that leaves nothing.
 */
import { expect, test } from 'vitest';
import { fileNameOf, hyphenatedFileName, isPortableName } from './fileName';

test.each([
  ['Ἐν ἀρχῇ ἦν ὁ λόγος', 'Ἐν ἀρχῇ ἦν ὁ λόγος'],
  ['בְּרֵאשִׁית', 'בְּרֵאשִׁית'],
  ["God's grace & ours", "God's grace & ours"],
  ['Romans 6: Dead/Alive?', 'Romans 6- Dead-Alive-'],
  ['two\nlines\t of it', 'two lines of it'],
  ['.hidden', 'hidden'],
  ['To be continued...', 'To be continued'],
  [' ', 'Sermon'],
])('%j is saved as %j', (title, name) => {
  expect(fileNameOf(title, 'Sermon')).toBe(name);
});

test('a long title is cut between letters, to what every disk takes', () => {
  const name = fileNameOf('ᾧ'.repeat(130), '');
  expect([...name].every((letter) => letter === 'ᾧ')).toBe(true);
  // At three bytes a letter, the first 120 take 360 bytes, and letters are dropped until 66 are
  // left, with 198.
  expect(new TextEncoder().encode(name).length).toBeLessThanOrEqual(200);
  // At one byte a letter, the limit of 120 characters comes first.
  expect(fileNameOf('a'.repeat(130), '')).toHaveLength(120);
});

test('words are joined by hyphens in every script', () => {
  expect(hyphenatedFileName('Smith & Evans (1841)!', '')).toBe('Smith-Evans-1841');
  expect(hyphenatedFileName('Ὁ λόγος: σάρξ', '')).toBe('Ὁ-λόγος-σάρξ');
  expect(hyphenatedFileName('?!', 'debate')).toBe('debate');
});

// The sign in "3∶16" only resembles a colon, and "Console" and "Com" only begin like names of
// devices.
test.each(['John 3∶16.md', 'Console.md', 'Com.md', 'a.b.md', '.hidden', 'Ὁ λόγος'])(
  'every system takes the name %j',
  (name) => expect(isPortableName(name)).toBe(true),
);

test.each([
  'John 3:16.md',
  'Why?.md',
  'Con.md',
  'aux',
  'LPT¹.md',
  'nul .txt',
  'etc.',
  'a ',
  'a\tb',
])('but not %j', (name) => expect(isPortableName(name)).toBe(false));
