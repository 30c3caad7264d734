import type { Owner } from '@contract/accountData';

/** Written before anything moves, so that a hand-over that was cut off can be finished. */
export interface Journal {
  from: Owner;
  to: string;
  step: 'stash' | 'restore';
}

/** Where a device keeps the data of the accounts that are not signed in. */
export interface AccountDataStore {
  getOwner(): Owner;
  setOwner(owner: string): Promise<void>;
  getJournal(): Journal | null;
  setJournal(journal: Journal | null): Promise<void>;
  /** Puts the device's account data away for an address. Doing it twice does no harm. */
  stash(email: string): Promise<void>;
  /** Brings back what is put away and not present; gives the number of things that came back. */
  restore(email: string): Promise<number>;
}

/** Whose the data in place is, also in the middle of a hand-over. */
export function ownerOf(store: AccountDataStore): Owner {
  const journal = store.getJournal();
  if (!journal) return store.getOwner();
  return journal.step === 'stash' ? journal.from : journal.to;
}

/**
 * Puts one account's data away and brings another's back; gives the number of things that came
 * back. When the first cannot be put away, it stays the owner and gets back what had moved.
 */
export async function handOver(store: AccountDataStore, from: Owner, to: string): Promise<number> {
  if (from === to && !store.getJournal()) return restore(store, to);
  if (from && from !== to) {
    await store.setJournal({ from, to, step: 'stash' });
    await store.stash(from).catch(async (error) => {
      await activate(store, from, from);
      throw error;
    });
  }
  return activate(store, from, to);
}

/** For the start: ends what the last run left undone. */
export async function finishHandOver(store: AccountDataStore): Promise<number> {
  const owner = ownerOf(store);
  const to = store.getJournal()?.to ?? owner;
  return to === null ? 0 : handOver(store, owner, to);
}

async function activate(store: AccountDataStore, from: Owner, to: string): Promise<number> {
  await store.setJournal({ from, to, step: 'restore' });
  await store.setOwner(to);
  const restored = await restore(store, to);
  await store.setJournal(null);
  return restored;
}

async function restore(store: AccountDataStore, owner: string): Promise<number> {
  return owner ? store.restore(owner) : 0;
}
