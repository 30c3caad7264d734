/*
 * Checks that places saved against an older version of a book end up in the right spot of the
 * current one. The cases share one small table from version a to b, in which the single old
 * section becomes two. Some query the table or a chain of tables directly, others move one anchor
 * at a time, and the rest move whole records, where a retired book's entries also pass to another
 * book.
 */
import type { LibraryParagraphNote, LibraryTag } from '@contract/library';
import { expect, test } from 'vitest';
import { type BookMigrationContext, migrateAnchor, type OldAnchor } from './migrateAnchor';
import {
  migrateKeyedAnchors,
  migrateLibraryNotes,
  migrateReadingPositions,
} from './migrateRecords';
import { type BookMigrationTable, decodeMigrationTable, migrationChain } from './table';

const RELEASE = Date.parse('2020-01-01');
/**
 * Old section 0 holds numbers 0–4, a heading and numbers 5–11, which are positions 0–12. New
 * section 1 opens with number 2, so number 5 stands there at position 4, behind three paragraphs
 * and the heading.
 */
const TABLE: BookMigrationTable = {
  from: 'a',
  to: 'b',
  built: '2020-01-01',
  n_old: 13,
  n_new: 10,
  pn: [
    [0, 10, 0, 0],
    [10, 3, 9, 1],
  ],
  old: { all: [[[0, 5], 'h5', [5, 7]]] },
  new: { all: [[[0, 2]], [[2, 3], 'h5', [5, 5]]] },
  sections: { all: [1] },
};
const CONTEXT: BookMigrationContext = { tables: [TABLE], current: 'b', mode: 'hidden' };
/**
 * Book 9 is retired into book 1; an id such as 7 has no context at all.
 */
const contextFor = (id: string) => ({ 1: CONTEXT, 9: { ...CONTEXT, into: '1' } })[id];

test('a place in the old layout is a paragraph, a heading or nothing', () => {
  const found = [3, 5, 6, 12, 13].map((at) => decodeMigrationTable(TABLE).oldAt('shown', 0, at));
  expect(found).toEqual([3, { h: 5 }, 5, 11, null]);
});

const moved = (kind: string, check: boolean, from = 'a') => ({ mig: { from, kind, check } });

// Number 11 falls in the second run and becomes 9, while 20 lies in no run and is expected at the
// last paragraph, marked for checking. A record made just before the release is read by the old
// layout; from the release on it keeps its position.
test.each<[Partial<OldAnchor>, object]>([
  [
    { bv: 'a', pn: 5 },
    { sectionIdx: 1, paraIdx: 4, pn: 5 },
  ],
  [
    { bv: 'a', pn: 11 },
    { sectionIdx: 1, paraIdx: 8, pn: 9, ...moved('merged', false) },
  ],
  [
    { bv: 'a', pn: 20 },
    { sectionIdx: 1, paraIdx: 8, pn: 9, ...moved('approx', true) },
  ],
  [
    { bv: 'a', paraIdx: 5 },
    { sectionIdx: 1, paraIdx: 3, hp: 5 },
  ],
  [
    { bv: 'a', paraIdx: 13 },
    { sectionIdx: 1, paraIdx: 0, ...moved('approx', true) },
  ],
  [
    { paraIdx: 3, created: RELEASE - 1 },
    { sectionIdx: 1, paraIdx: 1, pn: 3 },
  ],
  [
    { paraIdx: 3, created: RELEASE },
    { sectionIdx: 0, paraIdx: 3, ...moved('exact', true, 'unstamped') },
  ],
])('%j is moved', (anchor, place) => {
  expect(migrateAnchor({ sectionIdx: 0, paraIdx: 0, ...anchor }, CONTEXT)).toEqual({
    ...place,
    bv: 'b',
  });
});

test('tables that lead in a circle lead nowhere', () => {
  const back = { ...TABLE, from: 'b', to: 'a' };
  expect(migrationChain([TABLE, back], 'a', 'c')).toBeNull();
  expect(migrationChain([back, TABLE], 'a', 'b')).toEqual([TABLE]);
});

test('notes leave a retired book, one without an id is kept, and of twins the newer stays', () => {
  const notes = {
    '9::0::2': [{ id: 'r', bv: 'a', pn: 2, text: 'retired' }],
    '7::0::0': [{ text: 'no id' }, { text: 'no id' }],
    '1::0::3': [{ id: 't', bv: 'a', pn: 3, text: 'newer', edited: 2 }],
    '1::1::1': [{ id: 't', bv: 'b', pn: 3, text: 'older', edited: 1 }],
  } as unknown as Record<string, LibraryParagraphNote[]>;
  const { all } = migrateLibraryNotes(notes, contextFor);
  expect(Object.entries(all).map(([key, list]) => [key, ...list.map(({ text }) => text)])).toEqual([
    ['1::1::0', 'retired'],
    ['7::0::0', 'no id', 'no id'],
    ['1::1::1', 'newer'],
  ]);
  // A second run over its own result must change nothing.
  expect(migrateLibraryNotes(all, contextFor)).toEqual({ all, changed: 0 });
});

test('hashtags on chapters and books stay such, and those without an id stay apart', () => {
  const chapter = { sectionIdx: 0, paraIdx: null, bv: 'a' };
  const tags = { 9: [chapter, { sectionIdx: null }] } as unknown as Record<string, LibraryTag[]>;
  // The chapter stays in section 0 because its first number, 0, still stands there, although the
  // section map leads to 1.
  expect(migrateKeyedAnchors(tags, contextFor)).toEqual({
    all: { 1: [{ sectionIdx: 0, paraIdx: null, bv: 'b', pn: 0 }, { sectionIdx: null }] },
    changed: 2,
  });
});

test.each([
  [9, { section: 1, scrollTop: 0, timestamp: 9, bv: 'b' }],
  [1, { section: 0, scrollTop: 70, timestamp: 5, bv: 'b' }],
])('a retired book’s reading place of time %i', (timestamp, kept) => {
  const positions = {
    1: { section: 0, scrollTop: 70, timestamp: 5, bv: 'b' },
    9: { section: 0, scrollTop: 30, timestamp, bv: 'a' },
  };
  expect(migrateReadingPositions(positions, contextFor).all).toEqual({ 1: kept });
});
