/*
 * Checks the text that describes a pane: its module, then its props as JSON, shortened where long
 * and replaced by a note where JSON fails.
 */
import { expect, test } from 'vitest';
import { paneContext } from './paneContext';

test('the context leaves out functions, cuts long texts and names an object once', () => {
  // `verse` appears twice without any cycle, yet the second mention is still written as
  // "[circular]".
  const verse = { book: 'John' };
  const info = { run: () => {}, text: 'x'.repeat(300), verse, again: verse };
  const json = `{"text":"${'x'.repeat(200)}…","verse":{"book":"John"},"again":"[circular]"}`;
  expect(paneContext('LIBRARY', info)).toBe(`module: LIBRARY\nprops: ${json}`);
});

test.each([
  ['nothing', undefined, 'null'],
  ['what JSON cannot hold', { size: 1n }, '[props not serialisable]'],
  ['much', Array(3000).fill(1), `[${'1,'.repeat(999)}1…`],
])('the context of %s', (_, info, written) => {
  // The long array is cut after 2000 characters: the bracket, 999 pairs of "1," and a last 1.
  expect(paneContext(undefined, info)).toBe(`module: ?\nprops: ${written}`);
});
