/*
 * Checks that an outline's "A." is dropped before a name, while two initials stay part of it.
 */
import { expect, test } from 'vitest';
import { namesOf } from './names';

test.each([
  ['**A. Spurgeon:** his words', 'spurgeon'],
  ['C. H. Spurgeon: his words', 'c h spurgeon'],
])('%s: whose words are they?', (text, name) => {
  expect(namesOf(text).map((it) => it.join(' '))).toEqual([name]);
});
