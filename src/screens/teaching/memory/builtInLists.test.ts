/*
 * Pins the built-in memorization lists to their verse counts and samples the wording of a few
 * verses.
 */
import { expect, test } from 'vitest';
import { BUILTIN_MEMORY_LISTS } from './builtInLists';

test('the 14 lists have their verses, each with its words', () => {
  const lists = Object.values(BUILTIN_MEMORY_LISTS);
  // The counts follow the key order of the object, so moving a list fails here too.
  expect(lists.map(({ verses }) => verses.length)).toEqual([
    10, 8, 8, 4, 6, 4, 6, 4, 5, 4, 6, 5, 6, 5,
  ]);
  const verses = lists.flatMap((list) => list.verses);
  // Comparing with an empty array makes a failure print the wordless verses.
  expect(verses.filter(({ text }) => !text)).toEqual([]);
  const textOf = (ref: string) => verses.find((verse) => verse.ref === ref)?.text;
  expect(textOf('1 Thessalonians 5:17')).toBe('Pray without ceasing.');
  expect(textOf('Romans 10:9-10')).toMatch(/^That if thou .* unto salvation\.$/);
  expect(textOf('Psalms 119:105')).toBe(
    'Thy word is a lamp unto my feet, and a light unto my path.',
  );
});
