/*
 * Tests useNoteFile and the making of verse notes against the real notes store, with only the
 * storage beneath it replaced by a map in memory. Each test opens the hook through open(), acts as
 * the user or as another program, and then compares the map with what the hook reports. Time is
 * faked, so autosave runs only when a test moves the clock.
 */
import type { NoteEdit, NoteEdited } from '@contract/notes';
import { act, cleanup, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import type { NoteStorage } from '@/store/notes/noteStorage';
import { notesStore } from '@/store/notes/notesStore';
import { createVerseNote, verseNoteBody, verseNoteTitle } from './newVerseNote';
import { useNoteFile } from './useNoteFile';

const PATH = '/notes/Grace.md';

/**
 * Hoisted, because vi.mock is moved above the imports and its factory could not reach an ordinary
 * constant. Setting isBroken makes every read and edit fail.
 */
const disk = vi.hoisted(() => ({ files: new Map<string, string>(), isBroken: false }));

vi.mock('@/store/notes/dbNoteStore', () => {
  const { files } = disk;
  const failure = (kind: 'missing' | 'changed' | 'error') => ({ failure: kind, message: kind });
  function edit({ path, text, moveTo, expected }: NoteEdit): NoteEdited {
    // Read before anything changes, since a move deletes the old path first and then writes this
    // text to the new one.
    const old = files.get(path);
    if (disk.isBroken) return failure('error');
    // Without an expected text there is no check; null expects that no file is there yet.
    if (expected !== undefined && (old ?? null) !== expected) return failure('changed');
    if (text === null) files.delete(path);
    else files.set(path, text);
    if (moveTo && old !== undefined) files.set(moveTo, old);
    return { size: 1, modified: 1 };
  }
  const storage: NoteStorage = {
    root: '/notes',
    trashFolder: null,
    load: async () => {},
    clear: async () => false,
    makeFolder: async () => true,
    respell: async (_, paths) => paths,
    edit: async (edits) => edits.map(edit),
    list: async () => [],
    read: async (paths) =>
      paths.map((path) => {
        const text = files.get(path);
        if (disk.isBroken) return failure('error');
        return text === undefined ? failure('missing') : { text, size: text.length, modified: 1 };
      }),
  };
  return { dbNoteStore: () => storage };
});

/**
 * Moves the clock inside act, so that timers, promises and the renders they cause are done before
 * the next assertion.
 */
const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
const contents = () => Object.fromEntries(disk.files);

async function open() {
  const { result, unmount } = renderHook(() => useNoteFile(PATH));
  // Lets the first read settle; until then the hook is still "opening".
  await wait(0);
  const type = (text: string) => act(() => result.current.edit(text));
  const save = () => act(() => result.current.save());
  return { note: () => result.current, type, save, unmount };
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  kvStore.clearAll();
  disk.isBroken = false;
  disk.files.clear();
  // The front matter is there to show that the hook hides it from the text and that saving keeps
  // it.
  disk.files.set(PATH, '---\nqm_format:\n  fontSize: 20\n---\nBy grace.');
});

afterEach(() => {
  // Unmounts while the clock is still faked, so timers set on it are cleared on it too.
  cleanup();
  vi.useRealTimers();
});

test('a note from a verse cites it and quotes it', async () => {
  // Months count from 0 in a Date, so 4 is May.
  expect(verseNoteTitle('John', 3, 16, new Date(2024, 4, 1))).toBe('John 3∶16 — 2024-05-01');
  // Braces and the backtick are dropped, and the line break with its space becomes one space.
  const text = verseNoteBody('John', 3, 16, 'For God {so}\n loved `the', 'kjv');
  expect(text).toBe('[[John 3:16]]\n\n> For God so loved the (KJV)\n\n');
  // Nothing is left of this text after cleaning, so the link stands without a quotation.
  expect(verseNoteBody('John', 3, 16, '{}')).toBe('[[John 3:16]]\n\n');
  const quoted = { book: 'John', chapter: 3, verse: 16, text: 'For God' };
  // The same verse on the same day gives the same title, so the second file must get a number.
  const created = [await createVerseNote(quoted), await createVerseNote(quoted)];
  const paths = created.map((it) => it.ok && it.note.fullPath);
  expect(paths[1]).toBe(String(paths[0]).replace('.md', ' 2.md'));
});

test('it is saved after a pause, with the format that is not shown', async () => {
  const { note, type } = await open();
  expect([note().text, note().message]).toEqual(['By grace.', '']);
  await type('By grace alone.');
  await wait(500);
  // Nothing is written after 500 ms, but it is after 700.
  expect(contents()[PATH]).not.toContain('alone');
  await wait(200);
  expect(contents()[PATH]).toMatch(/fontSize: 20.*---\nBy grace alone\.$/s);
  expect(note().message).toBe('Saved');
  await type('By grace.');
  expect(note().message).toBe('');
});

test('words that can’t be saved stay, are named unsaved, and are there at the next opening', async () => {
  const { note, type, save, unmount } = await open();
  await type('Unsaved words.');
  disk.isBroken = true;
  expect(await save()).toBe(false);
  expect([note().status, note().message]).toEqual(['open', 'Not saved: error']);
  // The disk is mended only after unmounting, so the words can't have reached the file before the
  // next opening.
  unmount();
  await wait(0);
  disk.isBroken = false;
  const again = await open();
  expect(again.note().text).toBe('Unsaved words.');
  expect(await again.save()).toBe(true);
  expect(contents()[PATH]).toContain('Unsaved words.');
});

test('an unreadable note is no empty one', async () => {
  disk.isBroken = true;
  const { note, save } = await open();
  expect(note()).toMatchObject({ status: 'unreadable', message: expect.stringContaining('error') });
  disk.isBroken = false;
  // Nothing was typed, so this save must not put the empty text in the file's place.
  await save();
  expect(contents()[PATH]).toContain('By grace.');
});

test('a version that arrives while one types is kept beside the note', async () => {
  const { note, type, save } = await open();
  await type('Mine.');
  // Changes the map directly, with no event, so the hook isn't told of it before it saves.
  disk.files.set(PATH, 'Theirs.');
  await save();
  // Only last lines are compared, because front matter may stand above them. Overwriting a key
  // keeps its place in a map, so "Mine." coming first shows that it is at the original path.
  expect(Object.values(contents()).map((text) => text.split('\n').at(-1))).toEqual([
    'Mine.',
    'Theirs.',
  ]);
  expect(note().message).toContain('had changed meanwhile');
});

test('it follows a new name, and knows when its note is gone and when it is back', async () => {
  const { note, type, save, unmount } = await open();
  await type('Typed before.');
  await act(() => notesStore.renameNote(PATH, 'Faith'));
  await save();
  // The whole map is compared, so a save that brought the old path back would fail here.
  expect(contents()).toEqual({ '/notes/Faith.md': expect.stringContaining('Typed before.') });
  expect(note()).toMatchObject({ path: '/notes/Faith.md', status: 'open' });

  await act(() => notesStore.deletePermanent('/notes/Faith.md'));
  expect(note().status).toBe('gone');
  await act(() => notesStore.writeNote('/notes/Faith.md', 'Restored.'));
  await wait(0);
  expect(note()).toMatchObject({ status: 'open', text: 'Restored.' });
  unmount();
  // Waits past the autosave pause, to show that no late write replaces the restored text.
  await wait(1000);
  expect(contents()).toEqual({ '/notes/Faith.md': 'Restored.' });
});
