/*
 * Runs the notes store, the margin notes, the change queue and the import together, over an
 * IndexedDB in memory. That import stands first because it sets the global database before the
 * store modules load. The cases share one key-value store and one notes cache, which are emptied
 * and reloaded before each. Most results are read back through the public calls, so a case checks
 * what was stored as well as what was returned.
 */
import 'fake-indexeddb/auto';
import { on } from '@contract/events';
import { beforeEach, expect, test, vi } from 'vitest';
import { kvStore } from '../kvStore';
import {
  addMarginNote,
  deleteMarginNote,
  getAllMarginNotes,
  getMarginNotes,
  updateMarginNote,
} from './marginNotes';
import { MOBILE_ROOT as ROOT } from './noteNames';
import { enqueueNoteChange, markEmptied, pendingCount, pendingNoteChanges } from './noteQueue';
import { exportAllNotes, importNotesFromJson, type NotesExport } from './notesExport';
import { notesStore, reloadNotesCache } from './notesStore';

const paths = async () =>
  (await notesStore.listNotes(ROOT)).map((note) => note.relativePath).sort();

beforeEach(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  kvStore.clearAll();
  await reloadNotesCache();
});

test('notes of one title are numbered, and are there after a reload', async () => {
  // All three start before one has finished, so the numbering has to hold for overlapping calls as
  // well.
  await Promise.all([1, 2, 3].map(() => notesStore.createNote(ROOT, 'Psalms', 'Old')));
  // Cleaning leaves nothing of this title, hence Untitled.md below. The folder "../up" in the next
  // call is refused, not cleaned into "up".
  await notesStore.createNote(ROOT, '???');
  expect(await notesStore.createNote(ROOT, 'Out', '../up')).toMatchObject({ ok: false });
  await reloadNotesCache();
  // Sorted by character code, where a blank comes before a dot: "Psalms 2.md" precedes
  // "Psalms.md".
  expect(await paths()).toEqual([
    'Old/Psalms 2.md',
    'Old/Psalms 3.md',
    'Old/Psalms.md',
    'Untitled.md',
  ]);
  // The heading of a new note carries the number too.
  expect(await notesStore.readNote('idb://Old/Psalms 3.md')).toBe('# Psalms 3\n\n');
  await notesStore.createNote('idb://', 'Acts 2:38, on 12/5');
  // The file name loses the slash and gets another colon, while the heading keeps the title as it
  // was typed.
  expect(await notesStore.readNote('idb://Acts 2∶38, on 125.md')).toBe('# Acts 2:38, on 12/5\n\n');
});

test('a title in another letter case is taken, except by the note itself', async () => {
  await notesStore.createNote(ROOT, 'Psalms', 'Old');
  // Folder and title are both matched without regard to case: the note goes into the existing Old
  // and becomes "psalms 2".
  await notesStore.createNote(ROOT, 'psalms', 'OLD');
  expect(await notesStore.renameNote('idb://Old/psalms 2.md', 'PSALMS')).toMatchObject({
    ok: false,
  });
  // Here the only note of that name is the renamed one itself, so a mere change of case goes
  // through.
  await notesStore.renameNote('idb://Old/Psalms.md', 'PSALMS');
  expect(await paths()).toEqual(['Old/PSALMS.md', 'Old/psalms 2.md']);
});

test('a rename is queued and announced; one that fails is neither', async () => {
  await notesStore.createNote(ROOT, 'A');
  await notesStore.createNote(ROOT, 'B');
  const listener = vi.fn();
  const stop = on('qm-note-mutated', listener);
  const rename = (title: string) => notesStore.renameNote('idb://A.md', title);
  expect(await rename('B')).toEqual({ ok: false, error: 'A note named "B" already exists.' });
  expect(await rename('/')).toEqual({ ok: false, error: 'Title cannot be empty.' });
  expect(await rename('C')).toEqual({ ok: true, fullPath: 'idb://C.md' });
  stop();
  // Of the three tries only the last is heard, as one mutation that holds both paths.
  expect(listener.mock.calls).toEqual([
    [{ op: 'renameNote', path: 'idb://C.md', oldPath: 'idb://A.md', deleted: false }],
  ]);
  // The queue has one entry for each path. The deletion of A replaced its earlier put and went to
  // the end, which leaves B as the oldest.
  expect(pendingNoteChanges().map(({ op, path }) => `${op} ${path}`)).toEqual([
    'put idb://B.md',
    'del idb://A.md',
    'put idb://C.md',
  ]);
});

test('an editor learns that a note is gone, or has changed under it', async () => {
  const gone = { ok: false, error: 'note not found' };
  expect(await notesStore.openNote('idb://A.md')).toEqual(gone);
  expect(await notesStore.writeNote('idb://A.md', 'x')).toEqual(gone);
  await notesStore.createNote(ROOT, 'A', '', 'theirs');
  // `expected` is the text that the editor believes is stored. It is "theirs" and not "old", so
  // the write is refused and the text below is untouched.
  expect(await notesStore.writeNote('idb://A.md', 'mine', { expected: 'old' })).toMatchObject({
    ok: false,
  });
  expect(await notesStore.openNote('idb://A.md')).toEqual({ ok: true, text: 'theirs' });
});

test('the queue drops nothing, and nobody waits for an emptied note', () => {
  for (let note = 0; note < 600; note += 1) enqueueNoteChange(`idb://${note}.md`);
  expect(pendingCount()).toBe(600);
  const [first] = pendingNoteChanges();
  if (first) markEmptied(first);
  // The mark only takes the note out of the count; its entry stays in the queue.
  expect([pendingCount(), pendingNoteChanges().length]).toEqual([599, 600]);
  // A new change lifts the mark and replaces the entry of the same path, so the count is 600 again
  // and not 601.
  enqueueNoteChange('idb://0.md');
  expect(pendingCount()).toBe(600);
});

test('a margin note keeps its scan until it is dropped, and its chapter goes with the last one', () => {
  const { id } = addMarginNote('John', 3, 16, 'loved', 'scan.png');
  // No image argument, so the scan stays. The empty string further down is what drops it.
  updateMarginNote('John', 3, id, 'so loved');
  expect(getMarginNotes('John', 3, 16)).toMatchObject([{ text: 'so loved', image: 'scan.png' }]);
  expect(getMarginNotes('John', 3, 17)).toEqual([]);
  updateMarginNote('John', 3, id, 'so loved', '');
  // The update sets the image to undefined; once stored, the key itself has to be gone.
  expect(getMarginNotes('John', 3, 16)[0]).not.toHaveProperty('image');
  // The first call removes the only note of the chapter, so the second finds none and returns
  // false.
  expect([deleteMarginNote('John', 3, id), deleteMarginNote('John', 3, id)]).toEqual([true, false]);
  expect(getAllMarginNotes()).toEqual({});
});

test('an import adds what is new and overwrites nothing', async () => {
  await notesStore.createNote(ROOT, 'Hope', 'Sermons', 'exported');
  addMarginNote('John', 3, 16, 'loved');
  kvStore.setJSON('qm_library_notes', { '1::2::3': [{ id: 'p' }] });
  const highlights = { enabled: true, scopes: { 'bible:John:3': [{ id: 'h' }] } };
  // The export has no highlights of its own, so they are put in by hand. They are the one thing in
  // the file that is new at the first import.
  const file = JSON.stringify({ ...(await exportAllNotes()), highlights });
  expect(await importNotesFromJson(file)).toMatchObject({
    imported: 0,
    skipped: 1,
    marginAdded: 0,
    libraryAdded: 0,
    highlightsAdded: 1,
  });

  // From here on the store is empty, so "written here" gets the name Hope.md. The exported note
  // has the same title but another text, and must come in as "Hope 2".
  kvStore.clearAll();
  await notesStore.createNote(ROOT, 'Hope', 'Sermons', 'written here');
  expect(await importNotesFromJson(file)).toMatchObject({
    imported: 1,
    marginAdded: 1,
    libraryAdded: 1,
  });
  const exported = new Date((JSON.parse(file) as NotesExport).notes[0]?.modified ?? 0);
  const imported = (await notesStore.listNotes(ROOT)).find(({ title }) => title === 'Hope 2');
  // The imported note keeps the time of the exported one, although it was written just now.
  expect(imported?.modified).toBe(exported.toISOString());
  const texts = await notesStore.readNotes(['idb://Sermons/Hope.md', 'idb://Sermons/Hope 2.md']);
  expect(texts).toEqual(['written here', 'exported']);
});

// In the third case null and the title 7 both become the same Untitled note, so one is imported
// and one skipped, and the folder ".." makes the last one fail. In the fourth, path marks in title
// and folder are cleaned away and both notes come in, "__proto__" is an anchor like any other, and
// lists in the wrong shape add nothing.
test.each([
  ['{"notes', { error: 'That file is not a valid notes export.' }],
  ['null', { error: 'No notes found in that file.' }],
  [
    '{"notes":[null,{"title":7},{"title":"x","folder":".."}],"marginNotes":{"J:1":[null]}}',
    { imported: 1, skipped: 1, failed: 1, marginAdded: 0 },
  ],
  [
    String.raw`{"notes":[{"title":"../../x","folder":"C:\\Windows"},{"title":"__proto__"}],
      "marginNotes":{"__proto__":[{"id":"a"}],"J:1":5},"libraryNotes":[{"id":"b"}]}`,
    { imported: 2, failed: 0, marginAdded: 1, libraryAdded: 0 },
  ],
])('importing %s', async (file, expected) => {
  expect(await importNotesFromJson(file)).toMatchObject(expected);
});
