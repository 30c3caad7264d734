import { sleep } from '@/utils/sleep';
import { kvStore } from '../kvStore';
import { pendingCount } from '../notes/noteQueue';
import { isMainWindow } from '../platform';

const LONGEST_WAIT_MS = 15_000;
const LOOK_EVERY_MS = 250;

/** How many changes no other device can have yet. */
export function countWaiting(): number {
  return pendingCount() + kvStore.pendingSyncKeys().length;
}

/** Before the program ends or the user signs out. Gives how many changes could not be uploaded. */
export async function uploadAll(longestMs = LONGEST_WAIT_MS): Promise<number> {
  const end = Date.now() + longestMs;
  if (isMainWindow()) await Promise.race([uploadHere(), sleep(longestMs)]);
  else while (countWaiting() > 0 && Date.now() < end) await sleep(LOOK_EVERY_MS);
  return countWaiting();
}

async function uploadHere(): Promise<void> {
  const { syncNow } = await import('./runSync');
  await syncNow();
  const { syncPictures } = await import('./syncPictures');
  await syncPictures(true);
  // Which picture lies where follows the account as a record.
  if (countWaiting() > 0) await syncNow();
}
