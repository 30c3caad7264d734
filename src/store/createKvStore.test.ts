/*
 * Drives the key-value store through a fake host that several windows share, and through the
 * page's own storage when there is no host. A write reaches the writing window at once, while
 * other windows hear of it when the test calls `host.deliver()`, so the place of that call decides
 * which race is played. Failures are set on the host itself: `diskFails` keeps texts off the disk,
 * and `refusal` makes the host turn a write down. `restart` then opens a fresh host on what
 * reached the disk, which shows what outlives the program.
 */
import { on } from '@contract/events';
import { beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import { createKvStore, type KvStore } from './createKvStore';
import { createFakeHost } from './fakeHost';
import { createFileBacking } from './fileBacking';
import { createLocalBacking } from './localBacking';
import { baseKey, UNKNOWN_BASE } from './syncQueue';

type Host = ReturnType<typeof createFakeHost>;

/**
 * Windows opened on one host also share the one `localStorage` and the one event bus of the test
 * page, so a listener hears the events of all of them.
 */
function openWindow(host: Host): KvStore {
  const { bridge, atStart } = host.connect();
  return createKvStore(createFileBacking(bridge, atStart, localStorage), localStorage);
}

// Copies left in the storage by one test would be taken up by the first window of the next.
beforeEach(() => localStorage.clear());

test('a value is written through and read from memory', () => {
  const host = createFakeHost({ 'qm_verse_1.json': 'old' });
  const store = openWindow(host);
  expect(store.getItem('qm_verse_1')).toBe('old');
  store.setItem('qm_verse_1', 'new');
  expect(store.getItem('qm_verse_1')).toBe('new');
  expect(host.texts()).toMatchObject({ 'qm_verse_1.json': 'new' });
  store.removeItem('qm_verse_1');
  expect(store.getItem('qm_verse_1')).toBeNull();
});

test('windows learn of each other’s writes', () => {
  const host = createFakeHost();
  const [one, other] = [openWindow(host), openWindow(host)];
  const listener = vi.fn();
  const stop = on('qm-kv-changed', listener);
  one.setItemRaw('qm_study_sheet:a', '1');
  host.deliver();
  stop();
  expect(other.getItem('qm_study_sheet:a')).toBe('1');
  expect(listener).toHaveBeenCalledWith({ keys: ['qm_study_sheet:a'] });
});

test('an older message never takes the place of a newer value', () => {
  const host = createFakeHost();
  const [one, other] = [openWindow(host), openWindow(host)];
  one.setItem('plain', 'first');
  other.setItem('plain', 'second');
  // The message about 'first' arrives only now, after the other window has written 'second' over
  // it.
  host.deliver();
  expect([one.getItem('plain'), other.getItem('plain')]).toEqual(['second', 'second']);
});

/**
 * The list is read inside the callback, because `updateItems` calls it again when another window
 * has changed the key. A list read beforehand would be written back without that window's tag.
 */
function addTag(window: KvStore, tag: string): void {
  window.updateItems(() => [
    ['qm_tags', JSON.stringify([...window.getJSON<string[]>('qm_tags', []), tag])],
  ]);
}

test('two windows that add to one list at the same moment lose nothing', () => {
  const host = createFakeHost({ 'qm_tags.json': '["faith"]' });
  const [one, other] = [openWindow(host), openWindow(host)];
  addTag(one, 'hope');
  addTag(other, 'love');
  // Nothing has been delivered yet: the second window's first attempt, made from ["faith"], is
  // turned down, and the repeat already reads 'hope'.
  expect(other.getJSON('qm_tags', [])).toEqual(['faith', 'hope', 'love']);
  host.deliver();
  expect(one.getJSON('qm_tags', [])).toEqual(['faith', 'hope', 'love']);
});

test('the sync queue keeps every key once, the last written last, from all windows', () => {
  const host = createFakeHost();
  const [one, other] = [openWindow(host), openWindow(host)];
  one.setItems(Array.from({ length: 400 }, (_, i) => [`qm_verse:${i}`, 'x']));
  other.setItem('qm_prefs', '{}');
  one.setItem('qm_verse:0', 'y');
  one.setItem('device_only', 'z');
  one.setItemRaw('qm_tags', '[]');
  const queue = one.pendingSyncKeys();
  // 400 verses and `qm_prefs` make 401. The second write of `qm_verse:0` moves it to the end
  // without adding an entry, `device_only` is not a synced key, and the raw write of `qm_tags` is
  // not queued.
  expect(queue).toHaveLength(401);
  expect(queue.slice(-2)).toEqual(['qm_prefs', 'qm_verse:0']);
});

test('a pushed key leaves the queue unless it was written again', async () => {
  const store = openWindow(createFakeHost());
  store.setItem('qm_tags', 'a');
  store.setItem('qm_prefs', 'b');
  store.removeItem('qm_verse:1');
  const pushed = [
    { key: 'qm_tags', value: 'a' },
    { key: 'qm_prefs', value: 'older' },
    { key: 'qm_verse:1', value: null },
  ];
  // A key is done when its pushed value equals the stored one: 'a' does, and so does null for the
  // removed verse. 'older' differs from 'b', so `qm_prefs` stays.
  await store.ackPushedKeys(pushed);
  expect(store.pendingSyncKeys()).toEqual(['qm_prefs']);
  await store.ackPushedKeys([{ key: 'qm_prefs', value: 'b' }]);
  // An emptied queue is removed as a key, not stored as an empty list.
  expect(store.getItem('qm_kv_sync_queue')).toBeNull();
});

test('a key that another window writes while its push is answered stays queued', async () => {
  const host = createFakeHost();
  const [main, other] = [openWindow(host), openWindow(host)];
  // 'before' changes the key while the main window has yet to hear of it, so the acknowledgement
  // has to be made anew and keeps the key queued. 'after' lets the key leave the queue, and the
  // new write queues it again. Both must end with 'pushed' as the base, since that is what the
  // account has.
  for (const moment of ['before', 'after']) {
    main.setItem('qm_tags', 'pushed');
    host.deliver();
    if (moment === 'before') other.setItem('qm_tags', 'newer');
    await main.ackPushedKeys([{ key: 'qm_tags', value: 'pushed' }]);
    if (moment === 'after') other.setItem('qm_tags', 'newer');
    host.deliver();
    expect(main.pendingSyncKeys()).toEqual(['qm_tags']);
    expect(main.getItem(baseKey('qm_tags'))).toBe('pushed');
  }
});

test('an older queue is tidied', () => {
  const queue = ['qm_study_sheet_a', 7, 'qm_tags', '', 'qm_study_sheet:a'];
  const store = openWindow(createFakeHost({ 'qm_kv_sync_queue.json': JSON.stringify(queue) }));
  // The number, the empty text and the key spelled with an underscore are gone, and the others
  // keep their order.
  expect(store.pendingSyncKeys()).toEqual(['qm_tags', 'qm_study_sheet:a']);
});

test('a damaged value is put aside before the first write over it, and is no base', () => {
  const store = openWindow(createFakeHost({ 'qm_tags.json': '["faith", "ho' }));
  expect(store.getJSON('qm_tags', [])).toEqual([]);
  store.setJSON('qm_tags', ['love']);
  store.setJSON('qm_tags', ['love', 'joy']);
  const copies = store.listKeys().keys.filter((key) => key.startsWith('qm_damaged'));
  // One copy after two writes: the second write finds '["love"]', which parses, so there is
  // nothing more to put aside.
  expect(copies.map(store.getItem)).toEqual(['["faith", "ho']);
  expect(store.pendingSyncKeys()).toEqual(['qm_tags']);
  expect(store.getItem(baseKey('qm_tags'))).toBe(UNKNOWN_BASE);
});

// The ids try what a file name may not carry as it stands: Greek letters, a capital, and some 600
// characters ending in a space.
test.each(['χάρις', 'Grace', 'λόγος '.repeat(100)])('key %# is found from its file', (id) => {
  const host = createFakeHost();
  const [one, other] = [openWindow(host), openWindow(host)];
  const listener = vi.fn();
  onTestFinished(on('qm-kv-changed', listener));
  const key = `qm_lemma:${id}`;
  one.setItem(key, 'first line\nsecond');
  host.deliver();
  // The third window opens after the write, so it knows the key only from what the host gives at
  // the start.
  for (const store of [one, other, openWindow(host)]) {
    expect([store.listKeys().keys, store.getItem(key)]).toEqual([[key], 'first line\nsecond']);
  }
  one.removeItem(key);
  host.deliver();
  // The writer is not told of its own change. The write reaches one other window and the removal
  // two, as a third is open by then: three calls.
  expect(listener.mock.calls).toEqual(Array(3).fill([{ keys: [key] }]));
});

/** The next start, on what the disk holds, with the page's storage as it was at some earlier time. */
function restart(host: Host, storage: Record<string, string> = { ...localStorage }) {
  // The default for `storage` is copied before this line runs; clearing first would leave nothing
  // to put back.
  localStorage.clear();
  for (const [key, text] of Object.entries(storage)) localStorage.setItem(key, text);
  // Takes the texts on disk, not those the host holds in memory, so a write that the disk refused
  // is lost here unless the storage has a copy.
  const next = createFakeHost(host.textsOnDisk());
  const store = openWindow(next);
  const aside = store.keys().filter((key) => key.startsWith('qm_set_aside'));
  return { host: next, store, aside: aside.map(store.getItem) };
}

test('whoever shows that all is on disk hears of each change, from the first text that is refused', () => {
  const host = createFakeHost();
  const store = openWindow(host);
  const seen: boolean[] = [];
  onTestFinished(on('qm-disk-changed', () => void seen.push(store.isOnDisk())));
  store.setItem('qm_tags', '["old"]');
  host.diskFails = true;
  store.setItem('qm_tags', '["new"]');
  store.setItem('qm_tags', '["newer"]');
  host.heal();
  // The second refused write changes nothing about the answer and so brings no event.
  expect(seen).toEqual([false, true]);
});

test('what the disk refused is read, and written and queued at the next start', () => {
  const host = createFakeHost({ 'qm_tags.json': '["old"]', 'qm_prefs.json': '{}' });
  const store = openWindow(host);
  host.diskFails = true;
  store.setItem('qm_tags', '["newer"]');
  store.setItem('qm_tags', '["newest"]');
  store.removeItem('qm_prefs');
  expect([store.getItem('qm_tags'), store.isOnDisk()]).toEqual(['["newest"]', false]);

  // Also when the disk fails still, and when the browser has lost what it did at that start.
  const storage = { ...localStorage };
  // Each round starts from the same disk and the same storage, as if the round before had left no
  // trace.
  for (let start = 1; start <= 3; start += 1) {
    const next = restart(host, storage);
    expect([next.store.getItem('qm_tags'), next.store.getItem('qm_prefs')]).toEqual([
      '["newest"]',
      null,
    ]);
    expect(next.store.pendingSyncKeys()).toEqual(['qm_tags', 'qm_prefs']);
    // The base is what the disk held before the refused writes, not the first of them,
    // '["newer"]'.
    expect(next.store.getItem(baseKey('qm_tags'))).toBe('["old"]');
    expect(next.aside).toEqual([]);
  }
});

test('a copy that was taken out of the storage is no removal', () => {
  const host = createFakeHost({ 'qm_tags.json': '["old"]' });
  host.diskFails = true;
  openWindow(host).setItem('qm_tags', '["new"]');
  const { qm_tags: _, ...storage } = { ...localStorage };
  // The rest of the storage still speaks of the key, but a missing text must not be read as null,
  // which would delete '["old"]'.
  expect(restart(host, storage).store.getItem('qm_tags')).toBe('["old"]');
});

describe('a power cut that takes back what the browser wrote of late', () => {
  const KEY = 'qm_tags';
  const [OLD, COPY, NEW] = ['["old"]', '["copy"]', '["new"]'];

  // The columns are the text on disk at first, the one the disk refused, and the one written after
  // it recovered; null stands for no value. Where the last equals the first, comparing texts can't
  // show that the copy is out of date.
  test.for<[string, string | null, string | null, string | null]>([
    ['a text that was written since', OLD, COPY, NEW],
    ['the same text as before', OLD, COPY, OLD],
    ['a removal', OLD, COPY, null],
    ['the removal of a new text', null, COPY, null],
    ['a text that was removed and is back', OLD, null, OLD],
  ])('puts no copy over %s', ([, before, copied, now]) => {
    const host = createFakeHost(before === null ? {} : { 'qm_tags.json': before });
    const [store, other] = [openWindow(host), openWindow(host)];
    const write = (text: string | null, by = store) =>
      text === null ? by.removeItem(KEY) : by.setItem(KEY, text);
    host.diskFails = true;
    write(copied);
    // Taken while the disk still fails, so it holds the copy and knows nothing of the recovery or
    // the later write.
    const storage = { ...localStorage };
    host.heal();
    host.deliver();
    expect(store.isOnDisk()).toBe(true);
    write(now, other);

    const next = restart(host, storage);
    expect(next.store.getItem(KEY)).toBe(now);
    // A text that lost its place is kept aside; a copied removal has no text to keep.
    expect(next.aside).toEqual(copied === null ? [] : [copied]);
    // One more start neither drops the text set aside nor adds a second one.
    expect(restart(next.host).aside).toEqual(next.aside);
  });

  test('sets aside a copy of an earlier version, which does not say how old it is', () => {
    const storage = { qm_store_unsaved: '{"qm_tags":"written"}', qm_tags: COPY };
    const next = restart(createFakeHost({ 'qm_tags.json': NEW }), storage);
    expect([next.store.getItem(KEY), next.aside]).toEqual([NEW, [COPY]]);
  });

  test('leaves the copy of a disk that failed again', () => {
    const host = createFakeHost({ 'qm_tags.json': OLD });
    const store = openWindow(host);
    host.diskFails = true;
    store.setItem(KEY, COPY);
    // Recovery puts COPY on disk, so the next failure begins from there. NEW is then the newest
    // text and COPY merely its forerunner, which is why nothing is set aside.
    host.heal();
    host.diskFails = true;
    store.setItem(KEY, NEW);
    const next = restart(host);
    expect([next.store.getItem(KEY), next.aside]).toEqual([NEW, []]);
  });
});

test('what the host refuses is read, told of, kept for the next start, and written when it can be', () => {
  // Must come before the windows open, so that the timer for offering refused writes again is a
  // fake one.
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const told = vi.fn();
  onTestFinished(on('qm-store-refused', told));
  const complaint = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const host = createFakeHost({ 'qm_tags.json': '["old"]', 'qm_prefs.json': '{}' });
  const [store, other] = [openWindow(host), openWindow(host)];
  host.refusal = 'the request is larger than 128 MB';
  addTag(store, 'mine');
  store.setItem('qm_prefs', '{"mine":1}');
  expect([store.getItem('qm_tags'), store.getItem('qm_prefs')]).toEqual([
    '["old","mine"]',
    '{"mine":1}',
  ]);
  expect([store.isKept('qm_tags'), store.isOnDisk()]).toEqual([false, false]);
  // `settle` offers both again, is refused again, and returns them in the order they were written.
  expect(store.settle()).toEqual([
    ['qm_tags', '["old","mine"]'],
    ['qm_prefs', '{"mine":1}'],
  ]);
  expect(told).toHaveBeenLastCalledWith(true);
  expect(complaint.mock.calls.join()).toContain('larger than 128 MB');
  complaint.mockRestore();
  expect(restart(host, { ...localStorage }).store.getItem('qm_tags')).toBe('["old","mine"]');

  host.refusal = '';
  // Only this key gets a rival write during the refusal, so the two held values end differently.
  other.setItem('qm_prefs', '{"theirs":1}');
  host.deliver();
  vi.advanceTimersByTime(60_000);
  expect(told).toHaveBeenLastCalledWith(false);
  expect([store.isKept('qm_tags'), store.isOnDisk()]).toEqual([true, true]);
  expect(host.texts()).toMatchObject({
    'qm_tags.json': '["old","mine"]',
    'qm_prefs.json': '{"theirs":1}',
  });
  // The held `qm_prefs` gives way to the other window's text but is still kept, under some other
  // key.
  expect(Object.values(host.texts())).toContain('{"mine":1}');
  expect(store.getItem(baseKey('qm_tags'))).toBe('["old"]');
});

test('a removed key that a crash left in the mirror stays removed, unless it is migrated', () => {
  localStorage.setItem('qm_library_collections', '[]');
  const store = openWindow(createFakeHost());
  expect(store.getItem('qm_library_collections')).toBeNull();
  // Migration copies the value because the store has no file for this key; with one, the file
  // would win.
  store.migrateKeyFromLocalStorage('qm_library_collections');
  expect(store.getItem('qm_library_collections')).toBe('[]');
});

test('a large value has no copy in the page’s own storage, nor has its older one', () => {
  const store = openWindow(createFakeHost());
  store.setItem('qm_writing_doc', 'short');
  expect(localStorage.getItem('qm_writing_doc')).toBe('short');
  // Were the short copy left behind, a later start could find an outdated text in the storage.
  store.setItem('qm_writing_doc', 'x'.repeat(300_000));
  expect(localStorage.getItem('qm_writing_doc')).toBeNull();
});

test('without a host the page’s own storage holds the values, and a full one loses none', () => {
  // `getItem` answers 'old' whatever happens, so 'new' can only come from the memory of the
  // backing.
  const full = { ...localStorage, getItem: () => 'old', removeItem: () => {} } as Storage;
  full.setItem = () => {
    throw new Error('full');
  };
  const complaint = vi.spyOn(console, 'error').mockImplementation(() => {});
  const store = createKvStore(createLocalBacking(full), full);
  store.setItemRaw('theme', 'new');
  expect(store.getItem('theme')).toBe('new');
  expect(complaint).toHaveBeenCalledOnce();
});
