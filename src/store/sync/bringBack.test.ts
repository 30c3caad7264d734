/*
 * Plants entries under qm_set_aside: keys and checks how they are listed and where their words go
 * when they are brought back. After the first test, each one sets words aside, some beside a
 * current record, restores them all, and reads the notes, drafts or My Study. The store and
 * localStorage outlive a test, so both are emptied before each.
 */
import { beforeEach, expect, test } from 'vitest';
import { kvStore } from '../kvStore';
import { readDrafts } from '../notes/drafts';
import { getAllMarginNotes } from '../notes/marginNotes';
import { notesFolderPath } from '../notes/notesStore';
import { listMyStudy } from '../study/myStudy';
import { bringBack, listSetAside } from './bringBack';

const NOON = Date.UTC(2026, 3, 5, 12);
const note = (id: string, text: string) => ({ id, verse: 16, text, createdAt: '', updatedAt: '' });

beforeEach(() => {
  kvStore.clearAll();
  localStorage.clear();
});

/**
 * The default stamp is NOON in base 36, eight digits, and "-0". Stamps of another shape, such as
 * "m1-0" or a UUID, give an entry without a time, which sorts last.
 */
function setAside(key: string, value: unknown, stamp = `${NOON.toString(36)}-0`): void {
  kvStore.setItem(`qm_set_aside:${key}:${stamp}`, JSON.stringify(value));
}

function restoreAll(): void {
  // A failure gives null instead of a sentence, and so fails here.
  for (const entry of listSetAside()) expect(bringBack(entry)).toMatch(/^The words are /);
  expect(listSetAside()).toEqual([]);
}

test('says what the words belong to, and when they were set aside', () => {
  setAside('qm_margin_notes', { 'John:3': [note('a', '<p>Grace &amp; truth</p><p>Hope</p>')] });
  setAside('qm_note_drafts', { '/home/me/Notes/Easter.md': { content: 'Risen' } }, 'm1-0');
  setAside('unsaved', [{ id: 'sermon', value: 'Half a sentence' }], crypto.randomUUID());
  setAside('qm_study_sheets', ['sh_1']);
  expect(listSetAside()).toMatchObject([
    { about: 'Margin notes, John 3', time: NOON, text: 'Grace & truth\n\nHope' },
    { about: 'Unsaved notes, Easter', text: 'Risen' },
    { about: 'Unsaved text', text: 'Half a sentence' },
  ]);
});

test('a note comes back into its place, and none that was deleted since', () => {
  kvStore.setJSON('qm_margin_notes', { 'John:3': [note('a', 'Theirs'), note('kept', 'Kept')] });
  // As an older version did, with all notes of that time.
  setAside('qm_margin_notes', {
    'John:3': [note('a', 'Mine'), note('kept', 'Kept')],
    'John:4': [note('b', 'Also mine')],
  });
  restoreAll();
  const texts = Object.values(getAllMarginNotes()).map((notes) => notes.map(({ text }) => text));
  // In the base of this merge the lost words are blank: both sides have changed note "a", so its
  // texts are joined, while "Kept" is no lost text and stays single.
  expect(texts).toEqual([['Mine<br>Theirs', 'Kept'], ['Also mine']]);
});

test('a document comes back beside the one that has taken its place', () => {
  const item = { id: 'a', category: 'notes', title: 'Easter', tags: [] };
  kvStore.setJSON('quillmeridian_my_study:a', { ...item, body: 'Theirs' });
  setAside('quillmeridian_my_study:a', { ...item, body: 'Mine' });
  restoreAll();
  expect(
    listMyStudy()
      .map(({ body }) => body)
      .sort(),
  ).toEqual(['Mine', 'Theirs']);
});

test.each([
  ['an unsaved text', 'unsaved', [{ id: 'sermon', value: 'Half a sentence' }]],
  ['a setting in words', 'qm_prefs', 'Half a sentence'],
])('%s becomes a document of My Study', (_, key, value) => {
  // The setting must differ now: with the same words in place nothing would be lost, and the entry
  // would not be listed.
  kvStore.setItem('qm_prefs', 'other');
  setAside(key, value);
  restoreAll();
  expect(listMyStudy()).toMatchObject([{ category: 'notes', body: 'Half a sentence' }]);
});

test('an unsaved note waits in its note again, and one of another folder comes to My Study', () => {
  const draft = { content: 'Risen', at: NOON };
  const path = `${notesFolderPath()}/Easter.md`;
  setAside('qm_note_drafts', { [path]: draft });
  // Both entries have the same key, so without a stamp of its own this one would overwrite the
  // first.
  setAside('qm_note_drafts', { 'D:\\Notes\\Hope.md': { ...draft, content: 'Hope' } }, 'm1-0');
  restoreAll();
  expect(readDrafts(path)).toEqual([draft]);
  expect(listMyStudy().map(({ body }) => body)).toEqual(['Hope']);
});
