/*
 * Checks the notes of one verse through their public functions, with the store underneath: what a
 * call gives back is compared with what can be read afterwards. The tests share one key, so the
 * store is emptied before each of them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import {
  addDialecticalNote,
  allDialecticalNotes,
  deleteDialecticalNote,
  editDialecticalNote,
  getDialecticalNotes,
} from './dialecticalNotes';
import { kvStore } from './kvStore';

const KEY = 'qm_dialectical_notes';
const ACTS = 'Acts 2:38';

beforeEach(() => void kvStore.clearAll());

test('notes stand in the order in which they were added, and a verse without any has no entry', () => {
  const [first, second] = [addDialecticalNote(ACTS, 'same'), addDialecticalNote(ACTS, 'same')];
  expect(first?.id).toMatch(/^dn_\d+_[\da-z]{5}$/);
  expect(getDialecticalNotes(ACTS)).toEqual([first, second]);
  // Both notes read 'same', so the id alone tells which one is edited. The last argument is what
  // the note still holds, so there is nothing to join with the new text.
  expect(editDialecticalNote(ACTS, second?.id ?? '', '<b>new</b>', 'same')).toBe(true);
  expect(editDialecticalNote(ACTS, 'gone', 'x', '')).toBe(false);
  deleteDialecticalNote(ACTS, first?.id ?? '');
  expect(getDialecticalNotes(ACTS)).toEqual([{ ...second, text: '<b>new</b>' }]);
  deleteDialecticalNote(ACTS, second?.id ?? '');
  expect(allDialecticalNotes()).toEqual({});
});

test.each(['null', '[]', '{"Acts 2:38":', '{"Acts 2:38":"text"}'])(
  'what can not be read (%s) is set aside before the next note is written',
  (text) => {
    kvStore.setItemRaw(KEY, text);
    expect(getDialecticalNotes(ACTS)).toEqual([]);
    const note = addDialecticalNote(ACTS, 'new');
    expect(allDialecticalNotes()).toEqual({ [ACTS]: [note] });
    const { keys } = kvStore.listKeys();
    const copy = keys.find((key) => key.startsWith(`qm_damaged:${KEY}`)) ?? '';
    expect(kvStore.getItem(copy)).toBe(text);
  },
);

test('a note that the store did not take is not given back', () => {
  // The update is swallowed once: the note is made, but the look-up by its id finds nothing.
  vi.spyOn(kvStore, 'updateItems').mockImplementationOnce(() => {});
  expect(addDialecticalNote(ACTS, 'lost')).toBeUndefined();
});
