/*
 * Runs undoable against the real store in its two cases: either the keys still hold what the act
 * left, and the old values go back as they were, or they were written since, and both versions are
 * joined.
 */
import { beforeEach, expect, test } from 'vitest';
import { kvStore } from './kvStore';
import {
  addMarginNote,
  deleteMarginNote,
  getMarginNotes,
  subscribeMarginNotes,
} from './notes/marginNotes';
import { createSheet, deleteSheet, listSheets, renameSheet } from './study/sheets';
import { undoable } from './undoable';

beforeEach(() => kvStore.clearAll());

const notes = () => getMarginNotes('John', 3, 16).map(({ text }) => text);

test('what was deleted comes back to its place, and who shows it hears of it', () => {
  const [first] = ['first', 'second'].map((text) => addMarginNote('John', 3, 16, text));
  // The raw string is kept because comparing it at the end also covers the order and the stored
  // fields, not just the texts.
  const before = kvStore.getItem('qm_margin_notes');
  const takeBack = undoable(() => void deleteMarginNote('John', 3, first?.id ?? ''));
  expect(notes()).toEqual(['second']);
  const shown: string[][] = [];
  const stop = subscribeMarginNotes(() => shown.push(notes()));
  takeBack();
  stop();
  expect(shown.at(-1)).toEqual(['first', 'second']);
  expect(kvStore.getItem('qm_margin_notes')).toBe(before);
});

test('what was written since stays', () => {
  const { id } = addMarginNote('John', 3, 16, 'deleted');
  const [deleted, other] = [createSheet('Grace'), createSheet('Faith')];
  const takeBack = undoable(() => {
    deleteMarginNote('John', 3, id);
    deleteSheet(deleted.id);
  });
  // These writes make the stored values differ from those noted right after the act, so taking
  // back has to join instead of putting the old values over them.
  addMarginNote('John', 3, 16, 'new');
  renameSheet(other.id, 'Faith and works', 'Faith');
  takeBack();
  expect(notes().sort()).toEqual(['deleted', 'new']);
  expect(
    listSheets()
      .map(({ title }) => title)
      .sort(),
  ).toEqual(['Faith and works', 'Grace']);
});
