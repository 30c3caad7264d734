import {
  type Reconciled,
  reconcileAccountData,
  releaseAccountData,
} from '@/store/account/accountData';
import { isOwnerOrUnowned } from '@/store/account/owner';
import { isPageOutdated } from '@/store/account/pageOwner';
import { kvStore } from '@/store/kvStore';
import { isDesktopHost } from '@/store/platform';

/** After "failed" the user may come in all the same; after "refused" not. */
type Switched = Reconciled | { action: 'failed' | 'refused'; changed: false };

export async function switchLocalData(email: string): Promise<Switched> {
  try {
    return await reconcileAccountData(email);
  } catch (error) {
    console.warn('[account] could not switch the local data', (error as Error).message);
    // In an outdated page, nothing that the user wrote would be kept.
    const isSafe = isOwnerOrUnowned(email) && !isPageOutdated();
    return { action: isSafe ? 'failed' : 'refused', changed: false };
  }
}

/** Puts the leaving account's data away, upon which every window loads again. */
export async function releaseAndReload(): Promise<void> {
  await releaseAccountData().catch((error: Error) => {
    console.warn('[account] could not put local data away', error.message);
    // The host gives the next page none of the data; but what the disk refused must stay here.
    if (isDesktopHost() && kvStore.isOnDisk()) location.reload();
  });
}
