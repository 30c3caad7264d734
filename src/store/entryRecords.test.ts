/*
 * Puts each stored key whose row has 'grows' through the same tests: small writes to a long value,
 * undoing, and backups. A helper hides the shape of the key's value, so that a test writes single
 * letters and reads back which of them are left. Writing as before replaces the whole value under
 * the key, as a version without separate entries does. The last two tests merge single entry
 * records, which hold their present value beside the base that it was made from.
 */
import { on } from '@contract/events';
import { type KeyWith, rowOf, STORED_KEYS } from '@contract/storedKeys';
import { isPlainObject } from '@core/isPlainObject';
import { beforeEach, expect, test } from 'vitest';
import { addRecords, wholeText } from './backup/records';
import { resolveConflict } from './conflicts';
import { kvStore } from './kvStore';
import { storedValue } from './storedValue';
import { undoable } from './undoable';

type Entries = Record<string, unknown>;

const growing = Object.entries({ ...STORED_KEYS.account, ...STORED_KEYS.owner })
  .filter(([, row]) => 'grows' in row)
  .map(([key]) => key as KeyWith<object>);

beforeEach(() => void kvStore.clearAll());

/** A map of ten years, and an entry that holds these words, in the form that the key's row tells. */
function growingMap(key: KeyWith<object>) {
  const schema = rowOf(key)?.schema;
  const stored = storedValue(key, { fallback: {} });
  // For a and b this gives two records in a list, the same list under 16, or an object with a and
  // b as both names and values.
  const entryOf = (words: string[]) => {
    const records = words.map((word) => ({ id: word, text: word }));
    if (schema === 'mapOfMapsOfLists') return { 16: records };
    return schema === 'mapOfObjects' ? Object.fromEntries(words.map((it) => [it, it])) : records;
  };
  const toMap = (entries: Entries) => (isPlainObject(schema) ? { scopes: entries } : entries);
  const entriesOf = (map: object) => ('scopes' in map ? map.scopes : map) as Entries;
  // Makes the value long. Later writes carry this entry along unchanged, so writing the whole map
  // again would show at once in the size of what was written.
  const long = { 'Psalms:119': entryOf(['x'.repeat(150_000)]) };
  if (schema === 'list') return growingList(key);
  return {
    write: (...words: string[]) =>
      stored.update((map) => toMap({ ...entriesOf(map), 'John:3': entryOf(words) })),
    /** A version that knows only the map. */
    writeAsBefore: (...words: string[]) =>
      kvStore.setJSON(key, toMap({ ...long, 'John:3': entryOf(words) })),
    words: () => {
      // Only words of a single letter are found, which passes over names such as id and text. A
      // letter can stand in both the id and the text of a record, hence the set.
      const found = JSON.stringify(entriesOf(stored.get())['John:3'] ?? []).match(/\b[a-z]\b/g);
      return [...new Set(found)].sort().join('');
    },
  };
}

/** The same, where each record is an entry. */
function growingList(key: KeyWith<object>) {
  const stored = storedValue(key, { fallback: [] });
  const long = { id: 'long', text: 'x'.repeat(150_000) };
  const listOf = (words: string[]) => [...words.map((id) => ({ id, text: id })), long];
  return {
    write: (...words: string[]) => stored.update(() => listOf(words)),
    writeAsBefore: (...words: string[]) => kvStore.setJSON(key, listOf(words)),
    // The long record's id becomes an empty string and so leaves no trace in the joined letters.
    words: () =>
      (stored.get() as { id: string }[])
        .map(({ id }) => id.replace('long', ''))
        .sort()
        .join(''),
  };
}

test.each(growing)(
  'a new entry of a long %s is written by itself, and joined with those of earlier versions',
  (key) => {
    const map = growingMap(key);
    map.writeAsBefore('a');
    // A set, because a key that is written twice must count once in the sum of sizes below.
    const written = new Set<string>();
    const stop = on('qm-kv-written', ({ keys }) => {
      for (const one of keys) written.add(one);
    });
    map.write('a', 'b');
    map.write('a', 'b', 'c');
    stop();
    expect(
      [...written].reduce((sum, one) => sum + (kvStore.getItem(one)?.length ?? 0), 0),
    ).toBeLessThan(1000);
    expect(map.words()).toBe('abc');

    // The earlier version has never seen b and c, so their absence from its map is no deletion. In
    // the next write a is missing, which its map did have: that one is deleted.
    map.writeAsBefore('a', 'd');
    expect(map.words()).toBe('abcd');
    map.writeAsBefore('d');
    expect(map.words()).toBe('bcd');
    // This version sees b and c, so leaving them out does delete them.
    map.write('d');
    expect(map.words()).toBe('d');
  },
);

test.each(growing)('a deletion in a long %s is taken back beside what was written since', (key) => {
  const map = growingMap(key);
  map.writeAsBefore('a', 'b');
  const undo = undoable(() => map.write('a'));
  // Written between the deletion and its undoing: putting the old value back whole would lose c.
  map.write('a', 'c');
  undo();
  expect(map.words()).toBe('abc');
});

test.each(growing)(
  'a long %s goes whole into a backup, and comes back beside what is new',
  async (key) => {
    const map = growingMap(key);
    map.writeAsBefore('a');
    map.write('a', 'b');
    const backup = wholeText(key);
    map.write('a', 'c');
    await addRecords([[key, backup]]);
    expect(map.words()).toBe('abc');
    // The same backup again has nothing to add, so no key is reported.
    expect(await addRecords([[key, backup]])).toEqual({});
    kvStore.clearAll();
    await addRecords([[key, backup]]);
    // In an empty store the backup stands alone: b, which was written after the long map, must
    // have been in it, and c came too late.
    expect(map.words()).toBe('ab');
  },
);

test('two devices that write the first record of an entry keep what both have done to it', () => {
  const [a, b, c] = ['a', 'b', 'c'].map((id) => ({ id, text: id }));
  const record = (...now: unknown[]) => JSON.stringify({ now, base: [a, b] });
  // The two devices share no synced record, so the base inside the records has to serve: against a
  // and b, one has deleted b and the other has added c.
  const versions = { mine: record(a), theirs: record(a, b, c), base: null };
  const { value } = resolveConflict('qm_margin_notes:John:3', versions);
  expect(value).toBe(record(a, c));
});

test('two devices that change one record of a long list keep the words of both', () => {
  const old = { id: 'i1', title: 'Grace', content: 'One.\n\nTwo.' };
  const record = (changes: object) => JSON.stringify({ now: { ...old, ...changes }, base: old });
  // The title was changed on one side only, and the content on both, but in different paragraphs,
  // so nothing has to give way.
  const { value } = resolveConflict('quillmeridian_illustrations:i1', {
    mine: record({ content: 'One more.\n\nTwo.' }),
    theirs: record({ title: 'Mercy', content: 'One.\n\nTwo and three.' }),
    base: record({}),
  });
  expect(value).toBe(record({ title: 'Mercy', content: 'One more.\n\nTwo and three.' }));
});
