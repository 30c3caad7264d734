/*
 * Runs the index updates against the note store on an in-memory IndexedDB, imported first so that
 * its globals exist before the store modules load. The listeners are installed once; each test
 * starts from the notes Love and Hope and an index rebuilt from them. Changes arrive either by a
 * rebuild, which compares stamps, or by note events, which are gathered for 250 ms into one
 * update.
 */
import 'fake-indexeddb/auto';
import { emit, on, type PageEvents } from '@contract/events';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { claimPage } from '../account/pageOwner';
import { kvStore } from '../kvStore';
import { noteStorage, notesStore } from '../notes/notesStore';
import { installBacklinkListeners, rebuildBibleBacklinks } from './backlinkUpdates';
import { BIBLE_BACKLINKS_KEY, readBibleBacklinks } from './bibleBacklinks';

const path = (title: string) => `idb://${title}.md`;

/** As another program would: nobody is told. */
const place = (title: string, text: string | null) =>
  noteStorage.edit([
    { path: path(title), text: null },
    { path: path(title), text, expected: null },
  ]);

const citing = (chapter: string) => readBibleBacklinks()[chapter]?.map((it) => it.noteTitle);

/**
 * Resolves with the next change only, so it has to be called before that change can be sent.
 */
function nextChange(): Promise<PageEvents['qm-bible-backlinks-changed']> {
  return new Promise((resolve) => {
    const stop = on('qm-bible-backlinks-changed', (change) => {
      stop();
      resolve(change);
    });
  });
}

beforeAll(installBacklinkListeners);

beforeEach(async () => {
  await noteStorage.clear();
  await place('Love', '[[John 3:16]]');
  await place('Hope', '[[Rom 8:28]]');
  await rebuildBibleBacklinks();
});

afterEach(() => void vi.restoreAllMocks());

test('a start reads only the notes that have changed', async () => {
  const read = vi.spyOn(noteStorage, 'read');
  await rebuildBibleBacklinks();
  expect(read).not.toHaveBeenCalled();

  // The new text is longer, 14 characters against 12, so the stamp differs even if the time of
  // change does not.
  await place('Hope', '[[Romans 5:5]]');
  await place('Faith', '[[John 3]]');
  await rebuildBibleBacklinks();
  expect(read.mock.calls).toEqual([[[path('Hope'), path('Faith')]]]);
  // Kept entries come first and newly read ones are appended, hence Love before Faith.
  expect(['John 3', 'Romans 5', 'Romans 8'].map(citing)).toEqual([
    ['Love', 'Faith'],
    ['Hope'],
    undefined,
  ]);

  await place('Love', null);
  await rebuildBibleBacklinks();
  expect(citing('John 3')).toEqual(['Faith']);
});

test('a damaged index and a note that could not be read are made good at the next start', async () => {
  kvStore.setItemRaw(BIBLE_BACKLINKS_KEY, '{"John 3": [');
  // Fails for one call only. A note that fails gets no stamp, so the second rebuild takes it for
  // changed and reads it again.
  vi.spyOn(noteStorage, 'read').mockImplementationOnce(async (paths) =>
    paths.map(() => ({ failure: 'error', message: 'busy' })),
  );
  expect(await rebuildBibleBacklinks()).toEqual({});
  await rebuildBibleBacklinks();
  expect(citing('John 3')).toEqual(['Love']);
});

test('a burst of writing, renaming and deleting reaches the index in one step', async () => {
  const changed = nextChange();
  await notesStore.writeNote(path('Love'), '[[1 Cor 13]]');
  await notesStore.renameNote(path('Love'), 'Charity');
  await notesStore.deletePermanent(path('Hope'));
  const entry = { verse: null, verseEnd: null, noteTitle: 'Charity', notePath: path('Charity') };
  // Love was first written, then gone by the rename; its last state counts. Paths that are gone
  // precede those written, so Charity comes last.
  expect(await changed).toEqual({
    index: { '1 Corinthians 13': [entry] },
    paths: [path('Love'), path('Hope'), path('Charity')],
  });
  expect(kvStore.getJSON(BIBLE_BACKLINKS_KEY, null)).toEqual({ '1 Corinthians 13': [entry] });
});

test('a change to a note that leaves its references alone leaves the index alone', async () => {
  const write = vi.spyOn(kvStore, 'updateInBackground');
  const read = vi.spyOn(noteStorage, 'read');
  await notesStore.writeNote(path('Love'), 'See [[John 3:16]] again');
  // Waits until the first update is reading, or the second write would join it in one burst.
  await vi.waitFor(() => expect(read).toHaveBeenCalled());
  await notesStore.writeNote(path('Hope'), '[[Romans 5:5]]');
  await nextChange();
  expect(write).toHaveBeenCalledOnce();
  expect(['John 3', 'Romans 5'].map(citing)).toEqual([['Love'], ['Hope']]);
});

test("another account's index is never shown, and is built anew", async () => {
  await place('Love', '[[Acts 2]]');
  claimPage('second@example.com');
  const changed = nextChange();
  expect(readBibleBacklinks()).toEqual({});
  await changed;
  expect(['John 3', 'Acts 2'].map(citing)).toEqual([undefined, ['Love']]);
});

test('what was read for one account is not stored for the next', async () => {
  const list = noteStorage.list;
  vi.spyOn(noteStorage, 'list').mockImplementationOnce(async (folder) => {
    const notes = await list(folder);
    // The list is already taken, so the running rebuild goes on with the old account's notes and
    // must be dropped when it compares owners.
    await noteStorage.clear();
    claimPage('third@example.com');
    emit('qm-account-data-switched', { owner: 'third@example.com', from: null });
    return notes;
  });
  const changed = nextChange();
  rebuildBibleBacklinks();
  expect((await changed).index).toEqual({});
});
