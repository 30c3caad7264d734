import { normalEmail } from '@contract/account';
import { type HandedOver, NOBODY, OWNER_KEY, type Owner } from '@contract/accountData';
import { emit } from '@contract/events';
import { oneAtATime } from '@core/oneAtATime';
import { ACCOUNT_DATA_EVENT } from './accountSwitch';
import { AMBIGUOUS, guessOwner, hasVisibleData } from './guessOwner';
import { claimPage, pageOwner } from './pageOwner';

export interface Reconciled {
  action: 'none' | 'claimed' | 'switched' | 'blocked';
  /** Data has moved, and every window is loading again. */
  changed: boolean;
  /** Why it was blocked. */
  reason?: string;
  /** The owner before a switch. */
  from?: string;
}

const SEVERAL_OWNERS =
  'this device holds data from more than one account and cannot tell whose it is';

const enqueue = oneAtATime();

/** Makes the device's data that of the account. */
export function reconcileAccountData(email: string): Promise<Reconciled> {
  return enqueue(() => reconcile(normalEmail(email)));
}

/** Puts the owner's data away and leaves the device without any. */
export function releaseAccountData(): Promise<{ changed: boolean; owner?: string }> {
  return enqueue(async () => {
    const { changed, from } = await handOverTo(NOBODY, null);
    return from ? { changed, owner: from } : { changed };
  });
}

async function reconcile(email: string): Promise<Reconciled> {
  if (!email) return { action: 'blocked', changed: false, reason: 'no account' };
  const owner = pageOwner();
  const holdsUnownedData = owner === null && (await hasVisibleData());
  const guess = holdsUnownedData ? guessOwner() : null;
  if (guess === AMBIGUOUS) return { action: 'blocked', changed: false, reason: SEVERAL_OWNERS };
  // What the page's own storage holds goes with the files.
  if (guess) localStorage.setItem(OWNER_KEY, guess);

  const { changed, from } = await handOverTo(email, guess === email ? null : guess);
  if (changed) return { action: 'switched', changed, ...(from && from !== email ? { from } : {}) };
  if (owner === email) return { action: 'none', changed };
  claimPage(email);
  if (!holdsUnownedData) emit(ACCOUNT_DATA_EVENT, { owner: email, from: null });
  return { action: 'claimed', changed };
}

/** `presumed` counts as the owner where none is on record. */
async function handOverTo(to: string, presumed: Owner): Promise<HandedOver> {
  const host = globalThis.quillmeridianHost;
  if (host) return host.invoke('account-hand-over', { to, presumed });
  return (await import('./browserStash')).handOverInBrowser(to, presumed);
}
