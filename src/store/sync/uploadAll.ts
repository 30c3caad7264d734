import { sleep } from '@/utils/sleep';
import { kvStore } from '../kvStore';
import { pendingCount } from '../notes/noteQueue';
import { isMainWindow } from '../platform';
import { syncNow } from './runSync';

const LONGEST_WAIT_MS = 15_000;
const LOOK_EVERY_MS = 250;

/** How many changes no other device can have yet. */
export function countWaiting(): number {
  return pendingCount() + kvStore.pendingSyncKeys().length;
}

/** For a sign-out, which would leave them behind. Gives how many changes could not be uploaded. */
export async function uploadAll(): Promise<number> {
  const end = Date.now() + LONGEST_WAIT_MS;
  if (isMainWindow()) await Promise.race([uploadHere(), sleep(LONGEST_WAIT_MS)]);
  else while (countWaiting() > 0 && Date.now() < end) await sleep(LOOK_EVERY_MS);
  return countWaiting();
}

async function uploadHere(): Promise<void> {
  await syncNow();
  const { syncPictures } = await import('./syncPictures');
  await syncPictures(true);
}
