/*
 * Runs the store against real files in a fresh temporary folder for each test. What a write
 * replies, what memory holds and what lies on disk are checked apart, since the store accepts a
 * text before the disk has taken it. A folder made under a file's name plays the disk that refuses
 * that file, or the file that cannot be read, depending on whether it is there before the store
 * opens.
 */
import { mkdirSync, mkdtempSync, readdirSync, rmdirSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileNameForKey } from '@contract/storeFileNames';
import { contentText, type StoreChange } from '@contract/storeFiles';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openStoreFiles, type StoreFiles } from './storeFiles';

const announce = vi.fn();
const onFailing = vi.fn();
let folder: string;
let store: StoreFiles;

beforeEach(() => {
  vi.clearAllMocks();
  folder = mkdtempSync(join(tmpdir(), 'quillmeridian-'));
  store = openStoreFiles(folder, onFailing);
});

afterEach(() => rmSync(folder, { recursive: true }));

function write(...changes: StoreChange[]) {
  return store.write({ changes }, announce);
}

/**
 * Opens a second store on the same folder, so that the answer comes from the files and not from
 * the memory of `store`.
 */
function textsOnDisk(): Record<string, string> {
  const { texts } = openStoreFiles(folder, onFailing).read();
  return Object.fromEntries(
    Object.entries(texts).map(([file, content]) => [file, contentText(content)]),
  );
}

test('what was written is there when the folder is opened again', async () => {
  await write({ file: 'qm_a.json', text: 'one' }, { file: 'qm_b.json', text: 'two' });
  const reply = await write(
    { file: 'qm_a.json', text: 'χάρις' },
    { file: 'qm_b.json', text: null },
  );
  expect(reply).toMatchObject({ conflicts: [], saved: true });
  expect(textsOnDisk()).toEqual({ 'qm_a.json': 'χάρις' });
  expect(store.read()).toEqual({ revision: reply.revision, texts: { 'qm_a.json': 'χάρις' } });
});

test('many writes at the same moment leave the last one on disk', async () => {
  // All 50 calls put their text into memory before the first save starts. The file waits once, and
  // that save writes the newest text.
  await Promise.all(
    Array.from({ length: 50 }, (_, i) => write({ file: 'qm_a.json', text: `${i}` })),
  );
  expect(textsOnDisk()).toEqual({ 'qm_a.json': '49' });
});

test('the unfinished file of a write that was cut short is ignored', async () => {
  await write({ file: 'qm_a.json', text: 'whole' });
  // Opening reads names that end in `.json`, so neither of these is taken for a text, with or
  // without a finished file beside it.
  writeFileSync(join(folder, 'qm_a.json.tmp'), 'ha');
  writeFileSync(join(folder, 'qm_new.json.tmp'), 'ha');
  expect(textsOnDisk()).toEqual({ 'qm_a.json': 'whole' });
});

test('a change made from an older text is refused with the newer one, and nothing is written', async () => {
  // This write makes revision 1 and the next one revision 2. A change that has seen 1 is then
  // older than the file.
  const { revision: seen } = await write({ file: 'qm_list.json', text: '[1]' });
  await write({ file: 'qm_list.json', text: '[1,2]' });
  announce.mockClear();

  // The first change names no `seen` and would pass alone. It is held back because one conflict
  // refuses the whole request.
  const changes = [
    { file: 'qm_other.json', text: 'x' },
    { file: 'qm_list.json', text: '[1,3]', seen },
  ];
  const refused = await write(...changes);
  expect(refused.conflicts).toEqual([{ file: 'qm_list.json', text: '[1,2]' }]);
  expect(announce).not.toHaveBeenCalled();
  expect(textsOnDisk()).toEqual({ 'qm_list.json': '[1,2]' });

  // A refusal does not raise the revision, so this is still 2, and a file last changed at 2 is no
  // conflict.
  const again = changes.map((change) => ({ ...change, seen: refused.revision }));
  expect(await write(...again)).toMatchObject({ conflicts: [], saved: true });
});

test.each(['../secret.json', 'a/b.json', 'C:\\a.json', 'notes.txt', '.json'])(
  'the file name %s is refused',
  async (file) => {
    await expect(write({ file, text: 'x' })).rejects.toThrow('not a store file');
  },
);

test('what the disk refuses stays in memory, holds nothing up and is saved later', async () => {
  const inTheWay = join(folder, 'qm_a.json');
  // Made after the store was opened, so the store does not know it as unreadable and will not move
  // it aside.
  mkdirSync(inTheWay);
  const reply = await write({ file: 'qm_a.json', text: 'a' }, { file: 'qm_b.json', text: 'b' });
  expect(reply).toMatchObject({ conflicts: [], saved: false });
  expect(store.read().texts).toEqual({ 'qm_a.json': 'a', 'qm_b.json': 'b' });
  expect(onFailing).not.toHaveBeenCalled();
  expect(await write({ file: 'qm_c.json', text: 'c' })).toMatchObject({ saved: true });
  // The third failure, at which the user is warned. The first was the write itself, the second the
  // new try that the success of `qm_c.json` set off. That success does not reset the count while a
  // text is still refused.
  await store.settle();
  expect(onFailing.mock.calls).toEqual([[true, expect.any(Error)]]);

  rmdirSync(inTheWay);
  await store.settle();
  expect(onFailing).toHaveBeenLastCalledWith(false);
  expect(textsOnDisk()).toEqual({ 'qm_a.json': 'a', 'qm_b.json': 'b', 'qm_c.json': 'c' });
});

test('as soon as the disk takes one text, it is given all that it had refused', async () => {
  const inTheWay = join(folder, 'qm_a.json');
  mkdirSync(inTheWay);
  await write({ file: 'qm_a.json', text: 'a' });
  rmdirSync(inTheWay);
  await write({ file: 'qm_b.json', text: 'b' });
  // The write before this one sets off the new try for `qm_a.json` but does not wait for it. This
  // one is saved with that try or after it, so once it is done the file is there.
  await write({ file: 'qm_c.json', text: 'c' });
  expect(textsOnDisk()).toMatchObject({ 'qm_a.json': 'a' });
});

test('one file that cannot be read does not keep the others from opening', async () => {
  await write({ file: 'qm_a.json', text: 'a' });
  // Reading a folder as a file fails with another code than ENOENT, which marks the name as
  // unreadable instead of absent.
  mkdirSync(join(folder, 'qm_unreadable.json'));
  expect(textsOnDisk()).toEqual({ 'qm_a.json': 'a' });
});

test('an unreadable file is not absent, and is moved aside before it is written over', async () => {
  mkdirSync(join(folder, 'qm_a.json'));
  // Shows afterwards that the old entry was moved with what it held, not deleted.
  writeFileSync(join(folder, 'qm_a.json', 'inside'), 'kept');
  store = openStoreFiles(folder, onFailing);
  expect(store.read().unreadable).toEqual(['qm_a.json']);

  expect(await write({ file: 'qm_a.json', text: 'new' })).toMatchObject({ saved: true });
  // The name of the copy ends in the time of the move, so it is found by its beginning.
  const [copy = ''] = readdirSync(folder).filter((name) => name.startsWith('qm_damaged_qm_a_'));
  expect(readdirSync(join(folder, copy))).toEqual(['inside']);
  expect(textsOnDisk()).toEqual({ 'qm_a.json': 'new' });
});

test('a file that can be read after all refuses the change that was made without it', async () => {
  const path = join(folder, 'qm_a.json');
  mkdirSync(path);
  store = openStoreFiles(folder, onFailing);
  const { revision: seen } = store.read();
  rmdirSync(path);
  writeFileSync(path, '[1]');
  // `read` tried the file once more and raised the revision to 1. This write tries again, now
  // reads `[1]` at revision 2, and 2 is newer than the 1 that was seen.
  const { conflicts } = await write({ file: 'qm_a.json', text: '[2]', seen });
  expect(conflicts).toEqual([{ file: 'qm_a.json', text: '[1]' }]);
});

test('a key with capitals finds the file that it had under its plain name', () => {
  writeFileSync(join(folder, 'qm_study_sheet_Acts.json'), 'kept');
  expect(textsOnDisk()).toEqual({ [fileNameForKey('qm_study_sheet:Acts')]: 'kept' });
});

test('clearing leaves nothing, not even what was just being written', async () => {
  await write({ file: 'qm_a.json', text: 'a' });
  writeFileSync(join(folder, 'qm_old.json.tmp'), 'ha');
  // These texts are in memory, but their save has not begun when `clear` sets them to null. The
  // save then finds nothing to write for them.
  const underWay = [1, 2, 3].map((i) => write({ file: `qm_${i}.json`, text: 'x'.repeat(100_000) }));
  const cleared = await store.clear(announce);
  await Promise.all(underWay);
  expect(cleared.errors).toEqual([]);
  expect(store.read().texts).toEqual({});
  expect(readdirSync(folder)).toEqual([]);
});
