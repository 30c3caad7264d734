import { JOURNAL_KEY, OWNER_KEY, type Owner } from '@contract/accountData';
import { emit } from '@contract/events';
import { logHomeNav } from '@/utils/navigationLog';
import { outdatePage, pageOwner } from './pageOwner';

export const ACCOUNT_DATA_EVENT = 'qm-account-data-switched';

/** Has the page follow when the device's data changes hands, whichever window caused it. */
export function followAccountData(): void {
  const host = globalThis.quillmeridianHost;
  host?.on('account-data-moved', reloadForNewOwner);
  if (!host) window.addEventListener('storage', followOtherTabs);
}

/** Every store of the page has read its records once; only a new page is sure to hold none of them. */
export function reloadForNewOwner({ owner, from }: { owner: Owner; from: Owner }): void {
  outdatePage();
  emit(ACCOUNT_DATA_EVENT, { owner: owner || null, from: from || null });
  logHomeNav('reload:account-switch', 'app', 'local data switched to another account');
  location.reload();
}

function followOtherTabs({ key, newValue }: StorageEvent): void {
  if (key !== JOURNAL_KEY) return;
  if (newValue) outdatePage();
  else reloadForNewOwner({ owner: localStorage.getItem(OWNER_KEY), from: pageOwner() });
}
