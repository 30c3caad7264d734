/*
 * Builds small catalog rows and sections by hand and checks which gaps are found in them: pieces
 * without an author within one collection, and missing fields across several books. Each case
 * changes just the fields it is about, so the default row has to stay free of gaps.
 */
import { expect, test } from 'vitest';
import type { CatalogRow, Section } from './book';
import { gapsOf, unsignedPieces } from './gaps';

const row = (changes: Partial<CatalogRow>): CatalogRow => ({
  ...{ id: 1, slug: 'oil', title: 'Oil', author: 'Ann Lee', year: 1890, place: 'Troy' },
  ...{ publisher: 'Ives', categories: [], description: '' },
  ...changes,
});
const section = (title: string, author?: string): Section => ({ title, author, blocks: [] });
const SECTIONS = [section('Front Matter'), section('Wicks', 'Al Ames'), section('Lamps')];

test('of a collection, the pieces without an author are found', () => {
  const unsigned = (changes: Partial<CatalogRow>) =>
    unsignedPieces({ row: row(changes), sections: SECTIONS, source: { type: '', id: '' } });
  // As author, Ann Lee answers for the unsigned pieces too; as editor she does not, which leaves
  // Lamps.
  expect(unsigned({})).toEqual([]);
  expect(unsigned({ author: 'Ann Lee (editor)' })).toEqual(['Lamps']);
  expect(unsigned({ categories: ['Periodicals'] })).toEqual(['Lamps']);
});

test('books with the same gap share a line, and one without a reason stops the build', () => {
  const lacking = { place: undefined, lacks: 'It names none.' };
  // The first row lacks nothing, so it needs no reason and adds no line.
  const books = [row({}), row(lacking), row({ ...lacking, title: 'Fire' })];
  const facts = (rows: CatalogRow[]) => rows.map((it) => ({ row: it, unsigned: [] }));
  expect(gapsOf(facts(books))).toEqual(['Oil; Fire without place: It names none.']);
  expect(() => gapsOf(facts([row({ year: undefined })]))).toThrow('oil needs a reason');
});
