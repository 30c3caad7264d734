/*
 * Tests the bibliography from recorded visits to the formatted list, its exports, the saved item
 * and the panel. Most tests record visits against a small catalog and read the result back through
 * the store, so they cover the path that the app takes. The store and the catalog are set anew
 * before each test, and the first visit matters: it is what takes over older data.
 */
import type { CatalogBook } from '@contract/libraryCatalog';
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { UndoOffer } from '@/kit/UndoOffer';
import { kvStore } from '@/store/kvStore';
import { setLibraryCatalog } from '../catalog';
import { citationBin } from '../citations/citationBin';
import { formatCitation } from '../citations/formatCitation';
import { BibliographyPanel } from './BibliographyPanel';
import {
  type BibliographyEntry,
  correctBibliographyEntry,
  listBibliographyEntries,
} from './entries';
import { bibliographyToBibTeX, bibliographyToRtf, bibliographyToText } from './exports';
import { formatBibliography, viewedSummary } from './format';
import { bibliographySavedItems } from './savedItems';
import { bibliographyEntryId, recordBookVisit } from './visits';

/**
 * The cast lets the fixtures leave out catalog fields that these tests do not need. The file name
 * in xmlUrl matters: book 1 gets the entry id 'b1' from it.
 */
const book = (id: number, title: string, more = {}) =>
  ({
    id,
    title,
    author: 'John Smith',
    year: 1890,
    xmlUrl: `/xml-v3/b${id}.xml`,
    ...more,
  }) as CatalogBook;
/**
 * The volumes stand in the wrong order, and the third title has braces, an ampersand and a letter
 * beyond ASCII, for the sorting and export tests.
 */
const CATALOG = [
  book(1, 'Works, Vol. 3', { volume: 3 }),
  book(2, 'Works, Vol. 1', { volume: 1 }),
  book(3, 'The {Æther} & More', { author: 'Ann Écrivain' }),
];
/**
 * The year of the reprint appears just in the note, so 1895 has to be read out of that text.
 */
const REPRINT = {
  place: 'Troy',
  publisher: 'Ives',
  editionNote: 'Text of a later printing (Troy: Ives, 1895).',
};

// Vitest moves this call above the imports. That works because CATALOG is read when the hook is
// called, by which time it has been assigned.
vi.mock('../CatalogGate', () => ({ useLibraryCatalog: () => CATALOG }));

beforeEach(() => {
  kvStore.clearAll();
  setLibraryCatalog(CATALOG);
});

afterEach(() => {
  // Unmounts what was rendered, so that the test ids of one panel are not found twice in the next
  // test.
  cleanup();
  vi.restoreAllMocks();
});

const click = (id: string) => fireEvent.click(screen.getByTestId(id));
const textOf = (id: string) => screen.getByTestId(id).textContent;

test('the first visit takes over the reading positions and the old bin', () => {
  // Book 2 becomes a seeded entry. Book 99 is not in the catalog, and the position of book 1 is
  // null, so neither is seeded from here.
  kvStore.setJSON('quillmeridian-reading-progress', { 2: { timestamp: 1000 }, 99: {}, 1: null });
  // The first item matches no catalog book and is carried over under an id made from its data. The
  // second is the seeded book 2 and adds no double, and the empty one is dropped.
  citationBin.set([{ title: 'abc', place: 'Troy' }, { id: 2 }, {}]);
  recordBookVisit({ bookId: 'b1', page: 4 });
  const entries = listBibliographyEntries().map((it) => [it.id, it.seeded, it.carried, it.place]);
  expect(entries.sort()).toEqual([
    ['b1', undefined, undefined, undefined],
    ['b2', true, undefined, undefined],
    ['xyivhax', undefined, true, 'Troy'],
  ]);
  // An unknown book with the same title gets the same id, so a later visit finds the carried
  // entry.
  expect(bibliographyEntryId('gone', { title: 'abc' })).toBe('xyivhax');
});

test.each([
  [[3, 5, '4', 7], 'pp. 3–5, 7'],
  [[9, 'xii', 9, 'xii'], 'p. 9; p. xii'],
  [[0, null, '', 0, 0], 'Day 0; Day 1; Day 2; and 2 more'],
])('the pages %j were viewed', (pages, summary) => {
  // In the first case, page '4' given as text closes the gap between 3 and 5. Repeated pages and
  // labels count once. Without a usable page the section is noted instead: of five, three are
  // named and two are counted.
  const visits = pages.map((page, i) => recordBookVisit({ bookId: 1, page, section: `Day ${i}` }));
  expect(visits.map((entry) => entry && viewedSummary(entry)).at(-1)).toBe(summary);
});

test('a page that was seen before is not written again', () => {
  const first = recordBookVisit({ bookId: 1, page: 3, now: 1000 });
  // Equal in its times as well, so reading the same page again causes no write that would have to
  // be synced.
  expect(recordBookVisit({ bookId: 1, page: 3, now: 9000 })).toEqual(first);
});

test('the list is sorted, and exported with its special characters', () => {
  // Visited as volume 3, volume 1 and then Écrivain; the list expected below goes by author and
  // then by volume.
  for (const { id } of CATALOG) recordBookVisit({ bookId: id });
  const entries = listBibliographyEntries();
  const items = formatBibliography(entries, 'mla');
  expect(bibliographyToText(items, 'mla').split('\n\n')).toEqual([
    'Works Cited',
    'Écrivain, Ann. The {Æther} & More. 1890.',
    'Smith, John. Works. Vol. 1, 1890.',
    'Smith, John. Works. Vol. 3, 1890.\n',
  ]);
  // In RTF, braces are escaped with a backslash, and Æ is written by its code, 198, with '?' for
  // readers that do not know it.
  expect(bibliographyToRtf(items, 'mla')).toContain('{\\i The \\{\\u198?ther\\} & More}');
  // The two volumes share author, title and year, but their BibTeX keys still have to differ.
  expect(new Set(bibliographyToBibTeX(entries).match(/^@.*/gm)).size).toBe(3);
});

test('the whole bibliography is one saved item, as new as its latest entry', () => {
  expect(bibliographySavedItems()).toEqual([]);
  recordBookVisit({ bookId: 1, now: 9000 });
  // Recorded last but with an earlier time, so the item must take the latest time, 9000, and not
  // that of the last write.
  recordBookVisit({ bookId: 3, now: 1000 });
  const snippet = expect.stringMatching(/^Écrivain, Ann\..* Smith, John\./);
  expect(bibliographySavedItems()).toMatchObject([
    { title: 'Bibliography (2 works, SBL)', snippet, updatedAt: 9000 },
  ]);
});

test('an entry is corrected, removed and brought back with its pages', () => {
  recordBookVisit({ bookId: 1, page: 3 });
  render(
    <>
      <BibliographyPanel />
      <UndoOffer />
    </>,
  );
  const correctYear = (value: string) => {
    click('cm-entry-edit');
    fireEvent.change(screen.getByTestId('cm-edit-year'), { target: { value } });
    click('cm-edit-save');
  };
  correctYear('1901');
  expect(textOf('cm-entry-text')).toBe('Smith, John. Works. Vol. 3. n.p., 1901.');
  // Typing the catalog's own year takes the correction back, and no override is left behind.
  correctYear('1890');
  expect(listBibliographyEntries()[0]?.overrides).toEqual({});

  click('cm-entry-remove');
  expect(textOf('cm-style')).toBe('0 works · SBL');
  click('cm-undo');
  // The page shows that the undo restores the entry itself and does not make a new one from the
  // catalog.
  expect(textOf('cm-entry-viewed')).toBe('Viewed: p. 3');
});

test.each([
  [{}, 'Troy: Ives, 1895; orig. 1890.'],
  [{ place: 'Ilium' }, 'Ilium: Ives, 1895; orig. 1890.'],
  [{ year: 1896 }, 'Troy: Ives, 1896; orig. 1890.'],
])(
  'with the corrections %j, a reprint keeps the year of its first printing',
  (overrides, imprint) => {
    // Replaces the catalog from beforeEach with a single reprint.
    setLibraryCatalog([book(1, 'Works', REPRINT)]);
    recordBookVisit({ bookId: 1 });
    // The corrections are laid over the entries that were read and are not stored, so this checks
    // the formatting alone. A corrected year of 1896 is later than 1890 and so replaces the
    // reprint's 1895, not the first printing.
    const entries = listBibliographyEntries().map((entry) => ({ ...entry, overrides }));
    expect(formatBibliography(entries, 'sbl')[0]?.text).toContain(imprint);
  },
);

test('a copied passage is cited with the corrections, by id or by slug', () => {
  const entry = recordBookVisit({ bookId: 1 }) as BibliographyEntry;
  correctBibliographyEntry(entry, { typed: { year: '1901', author: 'Joan Smith' }, read: {} });
  // The correction is found by the catalog number as well as by the slug, since both lead to the
  // same entry.
  for (const id of [1, 'b1']) {
    expect(formatCitation({ id }, 'apa', { pageRange: '7' })).toBe('(Smith, 1901, p. 7)');
    expect(formatCitation({ id }, 'sbl')).toContain('Joan Smith');
  }
  // Book 2 has no entry and keeps the author and year of the catalog.
  expect(formatCitation({ id: 2 }, 'apa')).toBe('(Smith, 1890)');
});

test('a copy that fails says so', async () => {
  recordBookVisit({ bookId: 1 });
  // Both ways of writing to the clipboard are refused, so falling back from one to the other does
  // not help.
  vi.spyOn(navigator.clipboard, 'write').mockRejectedValue(new Error('refused'));
  vi.spyOn(navigator.clipboard, 'writeText').mockRejectedValue(new Error('refused'));
  render(<BibliographyPanel />);
  click('cm-copy');
  await screen.findByText('Could not copy');
});
