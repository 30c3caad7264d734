import { isSyncedKey } from '@contract/syncedKeys';
import { runGeneratorSliced, type Steps } from '@/utils/slices';
import { canonicalKey } from '../keyNames';
import { kvStore } from '../kvStore';
import { baseKey, queueChange, SYNC_QUEUE_KEY, withQueued } from '../syncQueue';
import { settledPictures } from './pictureRecords';
import { isBaseUnknown } from './recovery';
import { save } from './syncRequest';

/** For a first sync. Gives the number of synced keys that the store holds. */
export async function queueAllKeys(run: AbortSignal): Promise<number> {
  const held = await runGeneratorSliced(heldKeys());
  await save(run, () => [
    [SYNC_QUEUE_KEY, queueChange(withQueued(held, kvStore.pendingSyncKeys())).text],
  ]);
  // A base tells what an account holds, and of this one nothing is known.
  const bases = await runGeneratorSliced(storedBases());
  await save(run, () => [...bases, settledPictures.key].map((key) => [key, null]));
  return held.length;
}

function* heldKeys(): Steps<string[]> {
  const held: string[] = [];
  for (const key of kvStore.keys()) {
    if (isSyncedKey(key) && key === canonicalKey(key) && kvStore.getItem(key)) held.push(key);
    yield;
  }
  return held;
}

function* storedBases(): Steps<string[]> {
  const bases: string[] = [];
  for (const key of kvStore.pendingSyncKeys()) {
    if (kvStore.getItem(baseKey(key)) !== null && !isBaseUnknown(key)) bases.push(baseKey(key));
    yield;
  }
  return bases;
}
