/*
 * Exports and imports backups through the real store and reads the outcome from the message and
 * from the list of documents. The cases cover what is gone, what was changed since, records of odd
 * shapes, and files that must be refused. Repeated imports show that the same file adds nothing
 * the second time.
 */
import { beforeEach, expect, test } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { getMyStudyItem, listMyStudy, putMyStudyItem } from '@/store/study/myStudy';
import { backupFile, importBackup } from './backup';
import { newDocument } from './openDocument';

/**
 * Written out again and not imported, so that a change of the wording shows up here.
 */
const INVALID = 'Invalid file format. Expected a JSON backup file.';

// The void keeps the result of clearAll from Vitest, which would take a returned function for a
// cleanup.
beforeEach(() => void kvStore.clearAll());

const fileOf = (text: string) => new File([text], 'backup.json');

test('a backup brings back what is gone, and doubles nothing', async () => {
  const [first, second] = [newDocument('sermon'), newDocument('notes')];
  putMyStudyItem({ ...first, sermonData: { theme: 'Grace' } });
  const file = fileOf(backupFile().content);
  kvStore.clearAll();
  // The second document is not in the file. It makes the list one long before the import, so the
  // message has to count the growth from 1 to 2 and not the length.
  putMyStudyItem(second);
  expect(await importBackup(file)).toBe('Imported 1 new document(s). 0 duplicates skipped.');
  expect(getMyStudyItem(first.id)).toMatchObject({ sermonData: { theme: 'Grace' } });
  expect(await importBackup(file)).toBe('Imported 0 new document(s). 1 duplicates skipped.');
});

test('a document that was changed since the backup keeps both texts', async () => {
  const document = newDocument('notes');
  putMyStudyItem({ ...document, body: 'As it was.' });
  const file = fileOf(backupFile().content);
  // The date far ahead makes the stored text newer than the one in the backup. The stored one
  // therefore keeps the id, and the older text comes in as a further document.
  putMyStudyItem({ ...document, body: 'Written since.', updatedAt: '2999-01-01T00:00:00.000Z' });
  expect(await importBackup(file)).toBe('Imported 1 new document(s). 0 duplicates skipped.');
  expect(getMyStudyItem(document.id)?.body).toBe('Written since.');
  expect(listMyStudy().map(({ body }) => body)).toContain('As it was.');
  // The copy made by the first import has to be recognised, or each further import would add
  // another.
  expect(await importBackup(file)).toBe('Imported 0 new document(s). 1 duplicates skipped.');
});

test('odd records are made sound, and can be searched', async () => {
  // The first record has an id, a number, and is taken in with its unknown field. The other two
  // have none and are left out, so of three records one is added and the message counts two as
  // skipped.
  const records = [{ id: 7, title: null, body: 5, tags: null, extra: 1 }, { title: 'no id' }, 'x'];
  const message = await importBackup(fileOf(JSON.stringify(records)));
  expect(message).toBe('Imported 1 new document(s). 2 duplicates skipped.');
  expect(listMyStudy()).toEqual([{ id: '7', title: '', body: '5', tags: [], extra: 1 }]);
});

test.each([
  ['cut off', '[{"id":"a","title":"Gra'],
  ['no list', '{"workflows":[]}'],
  ['a list of other things', '[1,2,"<script>alert(1)</script>"]'],
  ['empty', ''],
])('a file that is %s changes nothing', async (_, text) => {
  expect(await importBackup(fileOf(text))).toBe(INVALID);
  expect(listMyStudy()).toEqual([]);
});

test('a backup of all the user’s work is named as one', async () => {
  const file = fileOf(JSON.stringify({ version: 2, app: 'Quillmeridian', notes: [] }));
  expect(await importBackup(file)).toMatch(/^This is a backup of all your work/);
});

test('a file of 50 MB is not read as a whole', async () => {
  // A call of text would end in the catch of importBackup and give the message for invalid files,
  // so the match below also proves that text was not called.
  const text = () => Promise.reject(new Error('read'));
  // Exactly the limit, which is itself refused already.
  const file = { size: 50_000_000, text, slice: () => new Blob(['[']) };
  expect(await importBackup(file)).toMatch('too large');
});
