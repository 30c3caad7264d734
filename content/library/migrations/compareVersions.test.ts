/*
 * Compares two small versions of one book and checks that places in the old one are found in the
 * new. The versions differ in the ways a corrected edition can: an added section, joined and split
 * paragraphs, a corrected word and a removed line. One table serves all the tests: the first sends
 * old anchors through it, the second reads its layouts, and the last writes it out.
 */
import { migrateAnchor } from '@core/books/migration/migrateAnchor';
import { bookFile, paragraphs } from '@core/books/parse/testFiles';
import { expect, test } from 'vitest';
import { compareVersions } from './compareVersions';
import { writeMigrations } from './writeMigrations';

const OLD = bookFile([
  ['Faith', paragraphs(['It stays as it was.', 'One half of a thought', 'and its other half.'])],
  ['Hope', paragraphs(['The scaner misread one word here.', 'Struck out.', 'Cut here. Goes on.'])],
]);
const NEW = bookFile([
  ['Preface', paragraphs(['Buy our hymnal.', 'A word to begin with.'])],
  [
    'Faith',
    paragraphs(['It <em>stays</em> as it was.', 'One half of a thought and its other half.']),
  ],
  ['Hope', paragraphs(['The scanner misread one word here.', 'Cut here.', 'Goes on.'])],
]);

/**
 * Old paragraphs are numbered 0 to 5 and new ones 0 to 6. Number 0 of the new version, the line
 * about the hymnal, is its advertisement, which gives the table a shown and a hidden layout.
 */
const table = compareVersions({ xml: OLD }, { xml: NEW, ads: [0] });

test.each([
  ['unchanged', 0, 0, [1, 0, undefined]],
  ['joined to the next', 0, 1, [1, 1, 'merged']],
  ['joined to the last', 0, 2, [1, 1, 'merged']],
  ['corrected', 1, 0, [2, 0, 'text']],
  ['removed', 1, 1, [2, 0, 'approx']],
  ['split', 1, 2, [2, 1, 'text']],
])('a paragraph that was %s is found again', (_, sectionIdx, paraIdx, expected) => {
  const context = { tables: [table], current: table.to, mode: 'hidden' as const };
  const found = migrateAnchor({ sectionIdx, paraIdx, bv: table.from }, context);
  expect([found?.sectionIdx, found?.paraIdx, found?.mig?.kind]).toEqual(expected);
});

test('sections follow their text, with advertisements and without', () => {
  expect(table.sections).toEqual({ shown: [1, 2], hidden: [1, 2] });
  // Hiding paragraph 0 does not renumber the rest: the Preface goes from two paragraphs from 0 on
  // to one from 1 on.
  expect([table.new.shown?.[0], table.new.hidden?.[0]]).toEqual([[[0, 2]], [[1, 1]]]);
});

test('the index names the file of each table', () => {
  const files = new Map<string, unknown>();
  writeMigrations({ json: (path, value) => files.set(path, value) }, { sermons: [table] });
  const file = `sermons.${table.from}-${table.to}.json`;
  expect(files.get('/data/migrations/index.json')).toMatchObject({
    books: { sermons: [{ file }] },
  });
  expect(files.get(`/data/migrations/${file}`)).toBe(table);
});
