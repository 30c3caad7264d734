/*
 * Runs applyItems against a fake host that holds the files of two connected windows. The module
 * under test and the store it uses are imported only after the host and the data owner are in
 * place, because they are stubbed globally. The tests share this host, so each works on keys of
 * its own.
 */
import { expect, test, vi } from 'vitest';
import { createKvStore } from '../createKvStore';
import { createFakeHost } from '../fakeHost';
import { createFileBacking } from '../fileBacking';

const owner = 'anna@example.org';
const host = createFakeHost({
  'qm_auth_session.json': JSON.stringify({ email: owner }),
  'qm_device_name.json': 'Linux x86_64-em8y',
  'qm_prefs.json': 'old',
  'qm_margin_notes.json': '{"John:3":[{"id":"mine"}],"John:5":[{"id":"also mine"}]}',
});
const [main, study] = [host.connect(), host.connect()];
localStorage.setItem('qm_data_owner', owner);
vi.stubGlobal('quillmeridianHost', { ...main.bridge, storeAtStart: { ...main.atStart, owner } });
const { applyItems } = await import('./applyItems');

test('a pull does not write over what another window has just written, and not yet told', async () => {
  const studyStore = createKvStore(
    createFileBacking(study.bridge, study.atStart, localStorage),
    localStorage,
  );
  // Written through the second window's own store, so the first window's store still holds "old"
  // when the pull starts.
  studyStore.setItem('qm_prefs', 'from the study window');
  await applyItems(new AbortController().signal, [{ key: 'qm_prefs', value: 'pulled' }]);

  const aside = Object.entries(host.texts()).filter(([file]) => file.startsWith('qm_set_aside'));
  expect(host.texts()['qm_prefs.json']).toBe('from the study window');
  expect(aside.map(([, text]) => text)).toEqual(['pulled']);
});

test('of a damaged value of the account the sound part joins what is here', async () => {
  // The 5 under John:3 is no list of notes, so it is dropped and this device's note stays; John:4
  // is sound and is added.
  const value = '{"John:3":5,"John:4":[{"id":"theirs"}]}';
  await applyItems(new AbortController().signal, [{ key: 'qm_margin_notes', value }]);
  expect(JSON.parse(host.texts()['qm_margin_notes.json'] ?? '')).toEqual({
    'John:3': [{ id: 'mine' }],
    'John:4': [{ id: 'theirs' }],
    'John:5': [{ id: 'also mine' }],
  });
});

test('a copy is named by its device as a person would, and a copy of a copy by the latest', async () => {
  const key = 'quillmeridian_my_study:a';
  const document = (title: string, body: string) =>
    JSON.stringify({ id: 'a', category: 'notes', title, body, tags: [] });
  const titles = () =>
    Object.entries(host.texts())
      .filter(([file]) => file.startsWith('quillmeridian_my_study'))
      .map(([, text]) => JSON.parse(text ?? '{}').title);
  const { kvStore } = await import('../kvStore');
  for (const title of ['Easter', 'Easter (from a Mac)']) {
    kvStore.setItem(key, document(title, `Mine, ${title}`));
    const value = document(title, `Theirs, ${title}`);
    await applyItems(new AbortController().signal, [{ key, value }]);
  }
  // The account's document keeps the key in both rounds, and this device's goes into a copy. The
  // second round starts from "Easter (from a Mac)", whose ending is replaced, not extended, which
  // gives the same copy title twice. Its write also replaced the first round's "Easter", so three
  // documents remain.
  expect(titles().sort()).toEqual([
    'Easter (from a Linux computer)',
    'Easter (from a Linux computer)',
    'Easter (from a Mac)',
  ]);
});
