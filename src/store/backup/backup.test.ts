/*
 * Restores backups made in memory into the browser's note storage, then compares all notes,
 * records and counts with what should be there. Several tests restore or offer a file more than
 * once, because a restore may only add what is missing. Storage is shared between the tests, so
 * each begins by emptying it.
 */
import 'fake-indexeddb/auto';
import { beforeEach, expect, test, vi } from 'vitest';
import { kvStore } from '../kvStore';
import { pendingCount } from '../notes/noteQueue';
import { importNotesFromJson } from '../notes/notesExport';
import { notesStore } from '../notes/notesStore';
import { restoreBackup } from './backup';

/**
 * Has to be spread before the other fields: `restoreBackup` skips every member until it has met
 * `app` with this value. Its `count` is not compared with the notes in the file.
 */
const HEAD = { version: 2, app: 'Quillmeridian', type: 'notes-export', exported: '', count: 2 };
const highlights = { enabled: true, scopes: { 'bible:John:3': [{ id: 'h', anchor: {} }] } };

/** As the first version with a backup wrote it. */
const toFile = (content: object) => new Blob([JSON.stringify(content, null, 2)]);
const restore = (file: Blob) => restoreBackup(file, () => {});

async function notes(): Promise<Record<string, string>> {
  const listed = await notesStore.listNotes('idb://');
  const paths = listed.map(({ relativePath }) => relativePath).sort();
  const texts = await notesStore.readNotes(paths.map((path) => `idb://${path}`));
  return Object.fromEntries(paths.map((path, at) => [path, texts[at] ?? '']));
}

beforeEach(async () => {
  kvStore.clearAll();
  for (const { fullPath } of await notesStore.listNotes('idb://'))
    await notesStore.deletePermanent(fullPath);
  kvStore.clearAll();
});

test('an older backup is read, once and for all, and writes over no words', async () => {
  await notesStore.createNote('idb://', 'Hope', 'Sermons', 'written here');
  const file = toFile({
    ...HEAD,
    notes: [
      { title: 'Hope', folder: 'Sermons', content: 'as it was' },
      { title: 'Lesson 1', folder: '', content: 'the same' },
      { title: 'Lesson 2', folder: '', content: 'the same' },
      { title: '../../x', folder: '../..', content: 'outside' },
      { title: 'Empty', folder: '', content: '' },
      null,
    ],
    marginNotes: { 'John:3': [{ id: 'm', text: 'loved' }] },
    records: {
      qm_highlights: JSON.stringify(highlights),
      qm_margin_notes: '{"John:3":[{"id":"m","text":"loved"}]}',
    },
  });
  // Five of the six entries count, as null is passed over without being a failure. The margin note
  // stands in the file twice, as an export's field and as a record, yet is added once.
  const counts = { notes: 5, highlights: 1, 'margin notes': 1 };
  expect(await restore(file)).toMatchObject({ counts, failedNotes: [], isDamaged: false });
  const restored = await notes();
  expect(restored).toEqual({
    'Empty.md': '',
    'Lesson 1.md': 'the same',
    'Lesson 2.md': 'the same',
    'Sermons/Hope 2.md': 'as it was',
    'Sermons/Hope.md': 'written here',
    'x.md': 'outside',
  });
  expect(kvStore.getJSON('qm_highlights', null)).toEqual(highlights);
  // The note written here and the five restored ones all wait to be synced.
  expect(pendingCount()).toBe(6);

  // The older "Hope" is now found as "Hope 2", so no third copy is made.
  expect(await restore(file)).toMatchObject({ counts: { notes: 0 } });
  expect(await notes()).toEqual(restored);
});

test('an export brings its highlights, a cut file what it still has, and another file nothing', async () => {
  expect(await restore(toFile({ ...HEAD, notes: [], highlights }))).toMatchObject({
    counts: { highlights: 1 },
  });
  const text = await toFile({
    ...HEAD,
    notes: [{ title: 'a', content: 'a' }, { title: 'b' }],
  }).text();
  // The last 20 characters reach back into the second note's `"title"` key, leaving `"tit`. The
  // first note is complete by then and is kept, while the broken end only sets `isDamaged`.
  expect(await restore(new Blob([text.slice(0, -20)]))).toMatchObject({ isDamaged: true });
  expect(await notes()).toEqual({ 'a.md': 'a' });
  // The second of these has a well-formed note but no `app`, so nothing is taken from it.
  for (const other of ['[{"id":"a"}]', '{"notes":[{"title":"x","content":"x"}]}', 'Dear all', ''])
    expect(await restore(new Blob([other]))).toBeNull();
  expect(await notes()).toEqual({ 'a.md': 'a' });
});

test.each([
  ['a restored', restore],
  ['an imported', async (file: Blob) => importNotesFromJson(await file.text())],
])('%s note shows its own picture, though another has its name', async (_, take) => {
  const files = new Map<string, Uint8Array>([['idb:///Maps/map.png', new Uint8Array([1])]]);
  vi.stubGlobal('quillmeridianHost', {
    send() {},
    // Stands in for the host's files: a write stores the bytes, and every call answers with what
    // the path then holds, or null.
    async invoke(channel: string, { path, bytes }: { path: string; bytes: Uint8Array }) {
      if (channel === 'file-write') files.set(path, bytes);
      return files.has(path) ? { bytes: files.get(path) } : null;
    },
  });
  const file = toFile({
    ...HEAD,
    notes: [{ title: 'Judah', folder: '', content: 'Its hills: ![[map.png]]' }],
    pictures: { 'Maps/map.png': 'data:image/png;base64,Ag==' },
  });
  await take(file);
  // The second round must recognise both the renamed picture and the note whose link was changed,
  // or there would be a "map 3.png" or a second "Judah".
  await take(file);
  vi.unstubAllGlobals();
  expect(await notes()).toEqual({ 'Judah.md': 'Its hills: ![[map 2.png]]' });
  expect([...files.keys()]).toEqual(['idb:///Maps/map.png', 'idb:///Maps/map 2.png']);
});
