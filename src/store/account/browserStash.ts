/*
 * Moves an account's notes and keys between the page's storage and a stash database, where each
 * item carries its owner. `handOverInBrowser` saves pending work, lets the shared `handOver` run
 * its steps through `browserStore`, and reloads when data has moved. Both directions write the
 * copy before they remove the source, so an interruption can leave an item twice but not lose it.
 */
import {
  type HandedOver,
  isAccountDataKey,
  JOURNAL_KEY,
  OWNER_KEY,
  type Owner,
} from '@contract/accountData';
import { type AccountDataStore, handOver, ownerOf } from '@core/handOver';
import { type IDBPDatabase, openDB } from 'idb';
import { type NoteRecord, type NotesDatabase, openNotesDatabase } from '../notes/dbNoteStore';
import { saveBeforeAccountChange } from '../saveAll';
import { reloadForNewOwner } from './accountSwitch';
import { isPageOutdated } from './pageOwner';

type Content =
  { kind: 'note'; key: string; value: NoteRecord } | { kind: 'kv'; key: string; value: string };
/**
 * The `id` joins owner, kind and key, so accounts can stash equal keys side by side, and a
 * repeated stash overwrites its items instead of doubling them.
 */
type Item = Content & { id: string; owner: string };
type Stash = IDBPDatabase<{ items: { key: string; value: Item } }>;

/** Outside the desktop host the page does the hand-over itself, into a database of its own. */
export async function handOverInBrowser(to: string, presumed: Owner): Promise<HandedOver> {
  const from = ownerOf(browserStore) ?? presumed;
  if (!from && !to) return { changed: false, from };
  // Must come before the hand-over, which reads only what is stored: an edit still waiting would
  // be missing from the stash.
  if (from && from !== to) await saveBeforeAccountChange();
  // An outdated page has to load again even if this call moved nothing.
  const changed = (await handOver(browserStore, from, to)) > 0 || isPageOutdated();
  if (changed) reloadForNewOwner({ owner: to, from });
  return { changed, from };
}

const browserStore: AccountDataStore = {
  getOwner: () => localStorage.getItem(OWNER_KEY),
  setOwner: async (owner) => localStorage.setItem(OWNER_KEY, owner),
  getJournal: () => JSON.parse(localStorage.getItem(JOURNAL_KEY) ?? 'null'),
  async setJournal(journal) {
    if (journal) localStorage.setItem(JOURNAL_KEY, JSON.stringify(journal));
    else localStorage.removeItem(JOURNAL_KEY);
  },
  stash: (owner) => withDatabases((stash, notes) => stashAccount(owner, stash, notes)),
  restore: (owner) => withDatabases((stash, notes) => restoreAccount(owner, stash, notes)),
};

async function stashAccount(owner: string, stash: Stash, notes: NotesDatabase): Promise<void> {
  const records = await notes.getAll('notes');
  const keys = Object.keys(localStorage).filter(isAccountDataKey);
  const items = [
    ...records.map((value): Content => ({ kind: 'note', key: value.fullPath, value })),
    ...keys.map((key): Content => ({ kind: 'kv', key, value: localStorage.getItem(key) ?? '' })),
  ].map((content) => ({ ...content, owner, id: [owner, content.kind, content.key].join('\0') }));

  // Strict durability asks the browser to flush to disk before it reports the transaction as done,
  // since the originals are deleted next.
  const keeping = stash.transaction('items', 'readwrite', { durability: 'strict' });
  await Promise.all([...items.map((item) => keeping.store.put(item)), keeping.done]);
  // Read back in a new transaction; if one id is missing, the error leaves notes and keys
  // untouched.
  const kept = new Set(await stash.getAllKeys('items', itemsOf(owner)));
  if (!items.every(({ id }) => kept.has(id))) throw new Error('stash incomplete; nothing removed');

  const removing = notes.transaction('notes', 'readwrite');
  await Promise.all([
    ...records.map((note) => removing.store.delete(note.fullPath)),
    removing.done,
  ]);
  for (const key of keys) localStorage.removeItem(key);
}

async function restoreAccount(owner: string, stash: Stash, notes: NotesDatabase): Promise<number> {
  const paths = new Set(await notes.getAllKeys('notes'));
  // What the device already holds wins: such an item is neither overwritten nor dropped from the
  // stash. A key with an empty value counts as held, as only null means absent.
  const absent = (await stash.getAll('items', itemsOf(owner))).filter(({ kind, key }) =>
    kind === 'note' ? !paths.has(key) : localStorage.getItem(key) === null,
  );

  const adding = notes.transaction('notes', 'readwrite', { durability: 'strict' });
  const added = absent.map((item) => item.kind === 'note' && adding.store.put(item.value));
  await Promise.all([...added, adding.done]);
  for (const item of absent) if (item.kind === 'kv') localStorage.setItem(item.key, item.value);

  // Last, so that a failure while writing back leaves the stash whole for another attempt.
  const dropping = stash.transaction('items', 'readwrite');
  await Promise.all([...absent.map(({ id }) => dropping.store.delete(id)), dropping.done]);
  return absent.length;
}

/** For an account that was deleted. */
export function removeStash(owner: string): Promise<void> {
  return withDatabases((stash) => stash.delete('items', itemsOf(owner)));
}

function itemsOf(owner: string): IDBKeyRange {
  return IDBKeyRange.bound(`${owner}\0`, `${owner}\u0001`);
}

async function withDatabases<T>(
  use: (stash: Stash, notes: NotesDatabase) => Promise<T>,
): Promise<T> {
  const stash: Stash = await openDB('qm-account-stash', 1, {
    upgrade: (database) => void database.createObjectStore('items', { keyPath: 'id' }),
  });
  const notes = await openNotesDatabase();
  // Closes both databases whether `use` succeeds or fails; its result or error passes through.
  return use(stash, notes).finally(() => {
    stash.close();
    notes.close();
  });
}
