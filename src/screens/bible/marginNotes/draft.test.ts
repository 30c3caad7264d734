/*
 * Runs margin drafts against the real note store, emptied before each test. The cases follow one
 * draft through typing, saving, cancelling and deleting, some with a change to the stored note
 * made behind the draft's back. They hold because the draft looks up its note by id at each store
 * and remembers the text it last wrote.
 */
import { beforeEach, expect, test } from 'vitest';
import { doneSteps } from '@/kit/offerUndo';
import { kvStore } from '@/store/kvStore';
import {
  addMarginNote,
  deleteMarginNote,
  getAllMarginNotes,
  getMarginNotes,
  updateMarginNote,
} from '@/store/notes/marginNotes';
import { createMarginDraft } from './draft';

const JOHN_3 = { book: 'John', chapter: 3 };
const notes = () => getMarginNotes('John', 3, 5);
const texts = () => notes().map(({ text }) => text);

beforeEach(() => void kvStore.clearAll());

test('a new note is stored as it is typed, once, and goes with "Cancel", which can be taken back', () => {
  const draft = createMarginDraft(JOHN_3, 5);
  // Markup without words counts as empty, and an empty new note is never put into the store.
  draft.store('<div><br></div>');
  expect(getAllMarginNotes()).toEqual({});
  draft.store('Born of water');
  // The second call finds the note by its id and changes it in place, so one note remains; the
  // space at the end is trimmed.
  draft.store('Born of water and the Spirit ');
  expect(texts()).toEqual(['Born of water and the Spirit']);
  draft.cancel();
  expect(getAllMarginNotes()).toEqual({});
  // Cancelling registers an undo step, and the newest one brings the words back.
  doneSteps.get().steps.at(-1)?.bringBack();
  expect(texts()).toEqual(['Born of water and the Spirit']);
});

test('"Cancel" gives an edited or emptied note back as it was, under its id', () => {
  const note = addMarginNote('John', 3, 5, 'As it was');
  const draft = createMarginDraft(JOHN_3, 5, note);
  draft.store('Changed');
  // This removes the note altogether. Cancelling then rebuilds it from the original, which is why
  // the id and the creation time survive.
  draft.store('<br>');
  expect(notes()).toEqual([]);
  draft.cancel();
  expect(notes()).toMatchObject([{ id: note.id, text: 'As it was', createdAt: note.createdAt }]);
});

test('a note that is emptied while it is typed keeps its last words until "Save"', () => {
  const note = addMarginNote('John', 3, 5, 'As it was');
  const draft = createMarginDraft(JOHN_3, 5, note);
  draft.keep('As it is now');
  // For an existing note, keep passes over a text without words; store, below, acts on it.
  draft.keep('<br>');
  expect(texts()).toEqual(['As it is now']);
  draft.store('<br>');
  expect(texts()).toEqual([]);
});

test('"Cancel" leaves what another device has written meanwhile', () => {
  const note = addMarginNote('John', 3, 5, 'As it was');
  const draft = createMarginDraft(JOHN_3, 5, note);
  // This bypasses the draft, whose last written text still equals the original, so the first
  // cancel has nothing to take back.
  updateMarginNote('John', 3, note.id, 'As it was<br>From the phone');
  draft.cancel();
  expect(texts()).toEqual(['As it was<br>From the phone']);
  draft.store('As it was, and mine');
  // Now the draft has written something, so cancelling takes out its own words and leaves the
  // phone's line.
  draft.cancel();
  expect(texts()).toEqual(['As it was<br>From the phone']);
});

test('a note with a picture lives without a text, until it is deleted', () => {
  const note = addMarginNote('John', 3, 5, 'Read wrongly', '/scans/1.png');
  const draft = createMarginDraft(JOHN_3, 5, note);
  draft.store('');
  expect(notes()).toMatchObject([{ text: '', image: '/scans/1.png' }]);
  // Unlike storing an emptied text, remove deletes the note despite its picture.
  draft.remove();
  expect(notes()).toEqual([]);
});

test('words for a note that is gone by now are kept', () => {
  const note = addMarginNote('John', 3, 5, 'Old');
  const draft = createMarginDraft(JOHN_3, 5, note);
  deleteMarginNote('John', 3, note.id);
  draft.store('New');
  expect(texts()).toEqual(['New']);
  // The same text is stored again although the draft wrote it last: unchanged words are skipped
  // only while the note still exists.
  deleteMarginNote('John', 3, note.id);
  draft.store('New');
  expect(texts()).toEqual(['New']);
});

test('words that came from elsewhere meanwhile stand in the note with those typed here', () => {
  const note = addMarginNote('John', 3, 5, 'Old');
  const draft = createMarginDraft(JOHN_3, 5, note);
  updateMarginNote('John', 3, note.id, 'From the phone');
  draft.store('Mine');
  // Replaces "Mine", the draft's last written text, rather than adding to it, so the phone's words
  // and the newest typed ones each stand once.
  draft.store('Mine too');
  expect(texts()).toEqual(['From the phone<br>Mine too']);
});
