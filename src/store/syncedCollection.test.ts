/*
 * Checks a collection whose records are stored one by one, with lists of ids that give their
 * order. Writes go through the collection, while pulls are played by storing values and then
 * emitting the sync's events. The tests look at the stored lists as well as at what the collection
 * returns, and at whether a change is announced. Storage is emptied before each test.
 */
import { emit, on } from '@contract/events';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { kvStore } from './kvStore';
import { createSyncedCollection, followAllCollections } from './syncedCollection';

interface Item {
  id: string;
  title?: string;
  updatedAt?: string;
}

/**
 * A record lies under this prefix and its id. Beside the records there are the index, which a pull
 * may bring, a list of this device's own, and the older array that held all records in one value.
 */
const PREFIX = 'quillmeridian_my_study:';
const INDEX = 'quillmeridian_my_study_ids';
const LOCAL = 'qm_my_study_local_ids';
const LEGACY = 'quillmeridian_my_study';

const changed = vi.fn();
let stopListening: () => void;

beforeEach(() => {
  localStorage.clear();
  changed.mockClear();
  // The listener is taken off again after each test; otherwise one announcement would be counted
  // several times in later tests.
  stopListening = on('qm-my-study-changed', changed);
});

afterEach(() => {
  stopListening();
  vi.restoreAllMocks();
});

const create = () => createSyncedCollection<Item>(PREFIX);

const idsOf = (items: Item[]) => items.map(({ id }) => id);
/**
 * Reads what is stored, tombstones included, where the collection's own `get` gives null for a
 * removed record.
 */
const record = (id: string) => kvStore.getJSON<Record<string, unknown> | null>(PREFIX + id, null);
const index = () => kvStore.getJSON<string[]>(INDEX, []);

test('a new record comes first, a changed one keeps its place', () => {
  const items = create();
  items.put({ id: 'a', title: 'one' });
  items.put({ id: 'b' });
  expect(items.put({ id: 'a', title: 'two' })).toEqual({ id: 'a', title: 'two' });
  // `b` went in front of `a`, and the second write of `a` did not move it.
  expect(items.list()).toEqual([{ id: 'b' }, { id: 'a', title: 'two' }]);
  expect(index()).toEqual(['b', 'a']);
  expect(changed).toHaveBeenCalledTimes(3);
});

test('a record and its place in the index are written in one step', () => {
  const updateItems = vi.spyOn(kvStore, 'updateItems');
  create().putMany([{ id: 'a' }, { id: 'b' }]);
  expect(updateItems).toHaveBeenCalledTimes(1);
  expect(changed).toHaveBeenCalledTimes(1);
  // Records put together keep the order they are given in; put singly, `b` would stand before `a`.
  expect(index()).toEqual(['a', 'b']);
});

test('nothing is written for a record without an id or without a change', () => {
  const items = create();
  items.put({ id: 'a', title: 'one' });
  // The first write has been announced already and must not count below.
  changed.mockClear();
  const updateItems = vi.spyOn(kvStore, 'updateItems');
  expect(items.put({ id: '' })).toBeNull();
  expect(items.put({} as Item)).toBeNull();
  // An unchanged record is still handed back, so null is left for records that can't be stored.
  expect(items.put({ id: 'a', title: 'one' })).toEqual({ id: 'a', title: 'one' });
  expect(updateItems).not.toHaveBeenCalled();
  expect(changed).not.toHaveBeenCalled();
});

test('a number serves as an id', () => {
  const items = create();
  // The id is stored as text, and `remove` finds the record by the number all the same.
  expect(items.put({ id: 7, title: 'seven' })).toEqual({ id: '7', title: 'seven' });
  expect(items.remove(7)).toBe(true);
});

test('a removed record leaves a tombstone and may come back', () => {
  const items = create();
  items.putMany([{ id: 'a' }, { id: 'b' }]);
  expect(items.remove('a')).toBe(true);
  expect(record('a')).toEqual({ id: 'a', deleted: true, deletedAt: expect.any(String) });
  expect(items.get('a')).toBeNull();
  expect(idsOf(items.list())).toEqual(['b']);
  expect(index()).toEqual(['b']);

  changed.mockClear();
  // The tombstone is still stored, but a second removal finds no record to remove and announces
  // nothing.
  expect(items.remove('a')).toBe(false);
  expect(items.remove('never')).toBe(false);
  expect(changed).not.toHaveBeenCalled();

  items.put({ id: 'a' });
  // A record that comes back is placed like a new one, at the front.
  expect(idsOf(items.list())).toEqual(['a', 'b']);
});

test('damaged records and lists count as missing', () => {
  const items = create();
  items.putMany([{ id: 'a' }, { id: 'b' }]);
  kvStore.setItem(`${PREFIX}a`, '{"id":');
  // The list is cut off in the middle, and `b` must be found nevertheless.
  localStorage.setItem(LOCAL, '["b",');
  expect(items.list()).toEqual([{ id: 'b' }]);
  expect(items.get('a')).toBeNull();
});

test('what another window wrote is announced and nothing is written', () => {
  create();
  const updateItems = vi.spyOn(kvStore, 'updateItems');
  // This key begins like those of the collection but has no colon after the name, so it is not one
  // of its records.
  emit('qm-kv-changed', { keys: ['qm_prefs', `${LEGACY}_other`] });
  expect(changed).not.toHaveBeenCalled();
  emit('qm-kv-changed', { keys: ['qm_prefs', `${PREFIX}a`] });
  expect(changed).toHaveBeenCalled();
  expect(updateItems).not.toHaveBeenCalled();
});

/** What the sync does with one page of pulled values. */
function pull(values: Record<string, unknown>): string[] {
  // `setItemRaw` leaves no key waiting for upload, which the test of the first pull relies on.
  for (const [key, value] of Object.entries(values)) kvStore.setItemRaw(key, JSON.stringify(value));
  return Object.keys(values);
}

function pullToTheEnd(values: Record<string, unknown>): void {
  const keys = pull(values);
  emit('qm-kv-pulled', { keys });
  // The values are stored before either event, and the end of the pull comes after its page.
  emit('qm-kv-pull-done', { received: keys, full: false });
}

test('pulled records join the lists, pulled tombstones leave them', () => {
  const items = create();
  items.putMany([{ id: 'a' }, { id: 'b' }]);
  // The tombstone takes `a` out and the new `c` goes to the front, in the collection and in both
  // stored lists.
  pullToTheEnd({ [`${PREFIX}a`]: { id: 'a', deleted: true }, [`${PREFIX}c`]: { id: 'c' } });
  expect(idsOf(items.list())).toEqual(['c', 'b']);
  expect(index()).toEqual(['c', 'b']);
  expect(JSON.parse(localStorage.getItem(LOCAL) ?? '')).toEqual(['c', 'b']);
});

test('a record that another device changed is announced', () => {
  const items = create();
  items.put({ id: 'a', title: 'one' });
  changed.mockClear();
  // `onPulled` gets only keys, so the new value has to be stored before the call.
  items.onPulled(pull({ [`${PREFIX}a`]: { id: 'a', title: 'two' } }));
  expect(changed).toHaveBeenCalled();
});

test('a pulled index loses no record of this device', () => {
  const items = create();
  items.putMany([{ id: 'a' }, { id: 'b' }]);
  // The pulled index lacks `a` and names `gone`, which has no record. The first is put back and
  // the second dropped, in the stored index, too.
  pullToTheEnd({ [INDEX]: ['b', 'gone'] });
  expect(idsOf(items.list())).toEqual(['a', 'b']);
  expect(index()).toEqual(['a', 'b']);
});

test('two devices do not send each other the order of their lists for ever', () => {
  const items = create();
  items.putMany([{ id: 'a' }, { id: 'b' }]);
  pullToTheEnd({ [INDEX]: ['b', 'a'] });
  // Both lists hold the same ids, so each keeps its own order. If a device wrote its order over
  // the pulled one, the other would answer in the same way.
  expect(index()).toEqual(['b', 'a']);
  expect(idsOf(items.list())).toEqual(['a', 'b']);
});

test('a collection that no screen has asked for follows the sync', () => {
  // This comes before the collection is first asked for; the pull must fill its index even so.
  followAllCollections();
  const workflow = { id: 'wf_1' };
  pullToTheEnd({ 'qm_study_workflow:wf_1': workflow });
  expect(kvStore.getJSON('qm_study_workflows', [])).toEqual(['wf_1']);
  expect(createSyncedCollection('qm_study_workflow:').list()).toEqual([workflow]);
});

test('the older array is taken over where it is newer', () => {
  const at = (day: number) => `2024-01-0${day}T00:00:00Z`;
  pull({
    [`${PREFIX}edited`]: { id: 'edited', title: 'mine', updatedAt: at(3) },
    [`${PREFIX}stale`]: { id: 'stale', title: 'mine', updatedAt: at(1) },
    [`${PREFIX}removed`]: { id: 'removed', deleted: true, deletedAt: at(3) },
    [INDEX]: ['edited', 'stale'],
    [LEGACY]: [
      { title: 'no id' },
      { title: 'no id' },
      { id: 'edited', title: 'old', updatedAt: at(2) },
      { id: 'stale', title: 'old', updatedAt: at(2) },
      { id: 'removed', title: 'old', updatedAt: at(2) },
      { id: 5, title: 'first' },
      { id: 5, title: 'second' },
      'no record',
    ],
  });
  // The later date wins: day 3 keeps `edited`, day 2 replaces the `stale` one of day 1, and the
  // tombstone of day 3 keeps `removed` away. Two equal records without an id become one, under an
  // id that is the same in every run. Of two records with the id 5 the first stays, and the bare
  // string is dropped.
  expect(create().list()).toEqual([
    { id: 'edited', title: 'mine', updatedAt: at(3) },
    { id: 'stale', title: 'old', updatedAt: at(2) },
    { id: 'lg_d49mr9', title: 'no id' },
    { id: '5', title: 'first' },
  ]);
});

test('imported records wait for the end of the first pull', () => {
  pull({ [LEGACY]: [{ id: 'a' }, { id: 'b' }] });
  const items = create();
  expect(items.list()).toEqual([{ id: 'a' }, { id: 'b' }]);
  // The imported records can be read at once but are not queued yet, as the account may hold newer
  // ones.
  expect(kvStore.pendingSyncKeys()).toEqual([]);

  emit('qm-kv-pulled', { keys: pull({ [`${PREFIX}b`]: { id: 'b', title: 'pulled' } }) });
  emit('qm-kv-pull-done', { received: [], full: false });
  expect(record('a')).toEqual({ id: 'a' });
  expect(kvStore.pendingSyncKeys()).toContain(`${PREFIX}a`);
  // `b` came with the pull, so the imported copy gives way and is not sent; only `a` goes up.
  expect(kvStore.pendingSyncKeys()).not.toContain(`${PREFIX}b`);
  expect(index()).toEqual(['a', 'b']);

  const nextPage = create();
  // The import happens once: a collection created later finds nothing more to take over.
  expect(nextPage.importLegacy()).toBe(0);
});
