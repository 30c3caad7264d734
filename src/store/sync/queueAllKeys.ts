import { fileNameForKey } from '@contract/storeFiles';
import { isSyncedKey } from '@contract/syncedKeys';
import { runGeneratorSliced, type Steps } from '@/utils/slices';
import { canonicalKey, keyFromFileName } from '../keyNames';
import { kvStore } from '../kvStore';
import { baseKey, queueChange, SYNC_QUEUE_KEY, withQueued } from '../syncQueue';
import { save } from './syncRequest';

/** For a first sync. Gives the number of synced keys that the store holds. */
export async function queueAllKeys(run: AbortSignal): Promise<number> {
  const held = await runGeneratorSliced(heldKeys());
  await save(run, () => [
    [SYNC_QUEUE_KEY, queueChange(withQueued(held, kvStore.pendingSyncKeys())).text],
  ]);
  // A base tells what an account holds, and of this one nothing is known.
  const bases = await runGeneratorSliced(storedBases());
  await save(run, () => bases.map((key) => [key, null]));
  return held.length;
}

/** A file's name may have lost a ":" of its key: where the key itself is known, it is preferred. */
function* heldKeys(): Steps<string[]> {
  const { files, localKeys } = kvStore.listKeys();
  const byFile = new Map<string, string>();
  for (const name of [...files, ...localKeys, ...kvStore.pendingSyncKeys()]) {
    const key = name.endsWith('.json') ? keyFromFileName(name) : canonicalKey(name);
    if (isSyncedKey(key) && kvStore.getItem(key)) byFile.set(fileNameForKey(key), key);
    yield;
  }
  return [...byFile.values()];
}

function* storedBases(): Steps<string[]> {
  const bases: string[] = [];
  for (const key of kvStore.pendingSyncKeys().map(baseKey)) {
    if (kvStore.getItem(key) !== null) bases.push(key);
    yield;
  }
  return bases;
}
