/*
 * Merges two versions of a small document against a common base with the blocks a and b, and
 * compares the texts of the blocks that are left. A block's id is the first letter of its text, so
 * 'a' and 'aa' are one block before and after a change, while 'c' is a new one. The last tests
 * cover the copy of a text that has lost, and the quick writing of JSON.
 */
import { expect, test } from 'vitest';
import { docToJson, documentCopy, mergeDocumentRecords } from './documentMerge';

/**
 * The title holds the very words at which docToJson cuts. In JSON its quotes are escaped, so only
 * the real list of blocks matches; the removed ids stand behind that list and must come through
 * too.
 */
const docOf = (...html: string[]) => ({
  title: 'A "blocks":[] of wood',
  blocks: html.map((text) => ({ id: text[0] ?? '', html: text })),
  removed: ['z'],
});
const record = (updatedAt: number, ...html: string[]) =>
  JSON.stringify({ id: 'wd', title: 'A', updatedAt, doc: docOf(...html) });
const deleted = JSON.stringify({ id: 'wd', deleted: true, deletedAt: 9 });
const base = record(1, 'a', 'b');

// Each row gives mine, theirs and the texts expected. In the row with x, y and z, y looks for its
// place after a, steps over z, which the base does not have, and lands before b.
test.each([
  ['the one that has changed stays', record(2, 'a', 'bb'), record(3, 'a', 'b'), ['a', 'bb']],
  ['new blocks at the end join any change', record(2, 'a', 'b', 'c'), record(3, 'b'), ['b', 'c']],
  [
    'nor is it lost when they came from there',
    record(2, 'b'),
    record(3, 'a', 'b', 'd'),
    ['b', 'd'],
  ],
  ['changes of two blocks stay both', record(3, 'aa', 'b'), record(2, 'a', 'bb'), ['aa', 'bb']],
  [
    'and new blocks where they were put',
    record(3, 'x', 'a', 'y', 'b'),
    record(2, 'a', 'z', 'b'),
    ['x', 'a', 'z', 'y', 'b'],
  ],
  [
    'and two lines of one',
    record(3, 'a', 'b<br>One'),
    record(2, 'a', 'b<br>Two'),
    ['a', 'b<br>One<br>Two'],
  ],
  [
    'of two changes in one sentence the other device’s stays',
    record(3, 'aa', 'b', 'c'),
    record(2, 'ax', 'b'),
    ['ax', 'b'],
  ],
  [
    'a deleted block stays with new words alone',
    record(3, 'b'),
    record(2, 'a new', 'b'),
    ['a new', 'b'],
  ],
  ['and is gone without', record(3, 'b'), record(2, 'a', 'b', 'c'), ['b', 'c']],
  ['a deletion gives way to new words', record(2, 'a', 'bb'), deleted, ['a', 'bb']],
  ['and to those of the other device', deleted, record(2, 'aa', 'b'), ['aa', 'b']],
  ['a deletion stays when nothing has changed', deleted, record(2, 'a', 'b'), undefined],
])('%s', (_, mine, theirs, texts) => {
  const merged = JSON.parse(mergeDocumentRecords(mine, theirs, base));
  expect(merged.doc?.blocks.map(({ html }: { html: string }) => html)).toEqual(texts);
});

test('a text that has lost goes on as a document of its own', () => {
  const [[key, text] = ['', '']] = documentCopy(base, 'a Mac');
  expect(key).toMatch(/^qm_writing_doc:wd_\w+$/);
  const title = 'A (from a Mac)';
  // The copy's title is made from the record's 'A', and replaces the longer one inside the
  // document as well.
  expect(JSON.parse(text)).toMatchObject({ title, doc: { ...docOf('a', 'b'), title } });
  expect(documentCopy(deleted, 'a Mac')).toEqual([]);
});

test('a document is written as JSON.stringify would', () => {
  expect(docToJson(docOf('a', 'b'))).toBe(JSON.stringify(docOf('a', 'b')));
});
