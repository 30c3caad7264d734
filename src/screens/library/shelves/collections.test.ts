/*
 * Checks the rules of the collections and of the shelf filter: how a book is guessed into a
 * collection, how ids are made, how changes live with writes from elsewhere, and how books are
 * searched and sorted. The storage tests write raw text through kvStore to play another window or
 * device, then call the functions under test. Both stored values are removed before each test, so
 * each starts from the fallbacks.
 */
import type { CatalogBook } from '@contract/libraryCatalog';
import { guessCollection } from '@core/books/collections';
import { beforeEach, expect, test } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { syncRuleFor } from '@/store/syncRules';
import {
  assignBook,
  deleteCollection,
  saveCollection,
  storedAssignments,
  storedCollections,
  withBuiltIns,
  withoutLostCollections,
} from './collections';
import { type ShelfFilter, shownBooks } from './shownBooks';

/**
 * An edit with nothing read beforehand, as for a new collection.
 */
const typed = (name: string) => ({ typed: { name, icon: '📂' }, read: {} });
const ids = (list: { id: unknown }[]) => list.map(({ id }) => id);

beforeEach(() => {
  storedCollections.remove();
  storedAssignments.remove();
});

// The third book is placed by its title alone; the last has a category that leads to no
// collection.
test.each([
  [{ categories: ['Church History', 'Sermons'] }, 'sermons'],
  [{ categories: ['Language & Exegesis'] }, 'language-exegesis'],
  [{ title: 'Lee vs Ray' }, 'debates'],
  [{ title: 'Poems', categories: ['Teaching'] }, 'uncategorized'],
])('%j is guessed into %s', (book, collection) => {
  expect(guessCollection(book)).toBe(collection);
});

test('a new collection never takes the id of another', () => {
  for (const name of ['  Romans   Study ', 'All', 'Theology', 'theology']) {
    saveCollection(typed(name));
  }
  // The first save also writes the 13 built-in collections, so the added ones begin at index 13.
  // "All" and "Theology" meet built-in ids and get -2; "theology" then finds that taken too and
  // gets -3. Spaces inside a name are kept in the name but become one hyphen in the id.
  const added = storedCollections.get().slice(13);
  expect(ids(added)).toEqual(['romans-study', 'all-2', 'theology-2', 'theology-3']);
  expect(added[0]?.name).toBe('Romans   Study');
});

test('a change keeps what was written elsewhere meanwhile', () => {
  assignBook('1', 'worship');
  // Written past the stored value's own update, as another window would do. The later changes must
  // build on it, or book 2 would be lost.
  kvStore.setItem(storedAssignments.key, '{"1":"worship","2":"history"}');
  // Without effect, since a book can't be assigned to "all"; book 3 is missing from the result.
  assignBook('3', 'all');
  deleteCollection('worship');
  expect(storedAssignments.get()).toEqual({ 1: 'uncategorized', 2: 'history' });
  // The built-in stays away only while it is named as deleted. Without that it counts as absent
  // from the store and is added again at the end.
  expect(ids(withBuiltIns(storedCollections.get(), ['worship']))).not.toContain('worship');
  expect(withBuiltIns(storedCollections.get()).at(-1)?.id).toBe('worship');
});

test('the first changes of two devices both hold', () => {
  const { key } = storedCollections;
  saveCollection({ typed: { name: 'Homilies' }, read: { name: 'Sermons' } }, 'sermons');
  const theirs = kvStore.getItem(key) ?? '';
  // Starts the second device from an empty store too, so neither list was built on the other.
  storedCollections.remove();
  saveCollection(typed('Lent'));
  const merged = syncRuleFor(key)?.merge(kvStore.getItem(key) ?? '', theirs, null);
  expect(merged).toMatch(/Homilies.*Lent/);
});

test('a book whose collection was deleted elsewhere is uncategorized', () => {
  // "advent" is neither stored nor built in, so it is lost; "history" is built in and needs no
  // stored list.
  const placed = { 1: 'advent', 2: 'history' };
  expect(withoutLostCollections(placed, [])).toEqual({ 1: 'uncategorized', 2: 'history' });
});

test('an unreadable list is set aside before it is written over', () => {
  kvStore.setItem(storedCollections.key, '[{"id":"mine","name":"Min');
  saveCollection(typed('New'));
  // The 13 built-ins and the new one: the broken text counts as an empty list.
  expect(storedCollections.get()).toHaveLength(14);
  const setAside = Object.keys(localStorage).filter((key) => key.startsWith('qm_damaged'));
  expect(setAside.map((key) => localStorage.getItem(key)).join()).toContain('mine');
});

const CATALOG = [
  { id: 1, title: 'Zeal', year: 1850, categories: ['Sermons'] },
  { id: 2, title: 'Ægis', categories: ['Sermons'] },
  { id: 3, title: 'Mercy', year: 1850, categories: ['Theology'] },
] as CatalogBook[];

// Books 1 and 3 share the year 1850 and keep their catalog order in both date sorts. Book 2 has no
// year and counts as 0, so it comes last under newest and first under oldest. Its assignment to
// theology outweighs its category.
test.each<[Partial<ShelfFilter>, number[]]>([
  [{}, [2, 3, 1]],
  [{ search: ' 1850  SERMONS' }, [1]],
  [{ sort: 'date-new' }, [1, 3, 2]],
  [{ sort: 'date-old' }, [2, 1, 3]],
  [{ collectionId: 'theology' }, [2, 3]],
])('the shelves with %j', (filter, expected) => {
  const all = { collectionId: 'all', search: '', sort: 'alpha-az' } as const;
  expect(ids(shownBooks(CATALOG, { 2: 'theology' }, { ...all, ...filter }))).toEqual(expected);
});

// Accents and the kind of apostrophe, or its absence, make no difference. The first book is found
// by its short title.
test.each([
  ["Henry's Exposition", [1]],
  ['moodys', [2]],
  ['Duche', [3]],
  ['merle d’aubigne', [4]],
])('the shelves find %s', (search, expected) => {
  const catalog = [
    { id: 1, title: 'An Exposition', shortTitle: 'Henry’s Exposition', author: 'Matthew Henry' },
    { id: 2, title: 'Moody’s Stories' },
    { id: 3, title: 'Discourses', author: 'Jacob Duché' },
    { id: 4, title: 'History', author: "J. H. Merle d'Aubigné" },
  ] as CatalogBook[];
  const shown = shownBooks(catalog, {}, { collectionId: 'all', search, sort: 'alpha-az' });
  expect(ids(shown)).toEqual(expected);
});

test('the shelves go by the titles on the covers, and pass over their articles', () => {
  const catalog = [
    { id: 1, title: 'A Zeal for God' },
    { id: 2, title: 'The Ark' },
    { id: 3, title: 'Works, by a Layman', shortTitle: 'Baptism 10' },
    { id: 4, title: 'Works, by a Layman', shortTitle: 'Baptism 9' },
    { id: 5, title: 'The Evangelist, April 1880' },
    { id: 6, title: 'The Evangelist, January 1880' },
    { id: 7, title: 'The Evangelist, December 1879' },
  ] as CatalogBook[];
  const shown = shownBooks(catalog, {}, { collectionId: 'all', search: '', sort: 'alpha-az' });
  // The articles are passed over, so Ark is first and Zeal last. Baptism 9 stands before 10
  // because digits compare as numbers, and the issues run December 1879, January 1880, April 1880.
  expect(ids(shown)).toEqual([2, 4, 3, 7, 6, 5, 1]);
});
