/*
 * Checks the stems of single words, then which words of a whole text are left out before stemming.
 */
import { expect, test } from 'vitest';
import { stemTerm, termStems } from './termStem';

test.each([
  ['blessings', 'bless'],
  ['baptized', 'baptiz'],
  ['churches', 'church'],
  ['holiness', 'holi'],
  ['righteousness', 'righteous'],
  ['faithfully', 'faithful'],
  ['salvation', 'salvat'],
  ['God’s', 'god'],
  ['stories', 'story'],
  ['lies', 'lie'],
  ['cross', 'cross'],
  ['seeing', 'seeing'],
])('"%s" is filed under "%s"', (word, stem) => {
  expect(stemTerm(word.replace('’', "'"))).toBe(stem);
});

test('a query’s small words are not looked up, and a repeated one counts twice', () => {
  // "God" drops out by its length of three, not as a stop word; "what" and "said" are stop words.
  expect(termStems('Is it so, what God has said?')).toEqual([]);
  expect(termStems("The Lord's supper: supper")).toEqual(['lord', 'supper', 'supper']);
});
