import type { KvItem } from '@contract/account';
import { isSyncedKey } from '@contract/syncedKeys';
import { runGeneratorSliced, type Steps } from '@/utils/slices';
import type { Entry } from '../createKvStore';
import { labelOf, logDamage, lossNotice } from '../damage';
import { kvStore } from '../kvStore';
import { baseKey } from '../syncQueue';
import { isDamaged, isDamagedInSteps, soundText } from '../syncRules';
import { markerKeys } from './syncMarkers';
import { checkMaySync, save } from './syncRequest';

/** A checksum of which keys the account held at the last sync: by it a deleted file is noticed. */
const HELD_KEYS = 'qm_kv_held_keys';

/** Files are read from the disk when the page starts, so one look at all of them is enough. */
let isStoreChecked = false;

/** Whether the device no longer knows what the account holds for this queued key. */
export function isBaseUnknown(key: string): boolean {
  return isDamaged(key, kvStore.getItem(baseKey(key)));
}

/**
 * Takes damaged values out of the store, and has the next pull begin at the start when a key must be
 * fetched again. Gives those keys.
 */
export async function beginRecovery(run: AbortSignal): Promise<string[]> {
  const { files, keys } = isStoreChecked
    ? { files: [], keys: kvStore.pendingSyncKeys() }
    : kvStore.listKeys();
  const damaged = await findDamaged(keys.filter(isSyncedKey), (key) => ({
    key,
    value: kvStore.getItem(key),
  }));
  checkMaySync(run);
  kvStore.updateItems(() =>
    damaged.filter(holdsDamage).map((key) => [key, soundText(key, kvStore.getItem(key))]),
  );

  const unknown = await findDamaged(kvStore.pendingSyncKeys(), (key) => ({
    key,
    value: kvStore.getItem(baseKey(key)),
  }));
  // The file of a very long key names it in its first line, and may have lost that too.
  const hasNamelessFile = files.length > keys.length;
  const mayLackFile = !isStoreChecked && (await heldKeysChecksum()) !== kvStore.getItem(HELD_KEYS);
  if (unknown.length > 0 || hasNamelessFile || mayLackFile) {
    await save(run, () => [[markerKeys('kv').cursor, '']]);
  }
  isStoreChecked = true;
  return unknown;
}

/** Afterwards `isDamaged` knows the others without parsing them. */
export function findDamaged<T>(all: T[], toItem: (one: T) => KvItem): Promise<T[]> {
  return runGeneratorSliced(damagedInSteps(all, toItem));
}

function* damagedInSteps<T>(all: T[], toItem: (one: T) => KvItem): Steps<T[]> {
  const damaged: T[] = [];
  for (const one of all) {
    const { key, value } = toItem(one);
    if (yield* isDamagedInSteps(key, value)) damaged.push(one);
    yield;
  }
  return damaged;
}

/** After the pull: a key that it did not bring is one that the account does not have either. */
export async function endRecovery(run: AbortSignal, keys: string[]): Promise<void> {
  const lost = keys.filter(isBaseUnknown);
  await save(run, () => [
    ...lossNotice(kvStore.getItem, lost.flatMap(labelOf)),
    ...lost.map((key): Entry => [baseKey(key), null]),
  ]);
  for (const key of keys) {
    logDamage(key, lost.includes(key) ? 'the account has no copy' : 'it is back from the account');
  }
}

/** After a pull or a push that moved something. One that is cut short costs a whole pull. */
export async function rememberHeldKeys(run: AbortSignal): Promise<void> {
  const checksum = await heldKeysChecksum();
  await save(run, () => [[HELD_KEYS, checksum]]);
}

/** The user's own writes leave it as it is, since a queued key counts by its base. */
async function heldKeysChecksum(): Promise<string> {
  const queued = new Set(kvStore.pendingSyncKeys());
  const isUnchanged = (key: string) => !queued.has(key) && isSyncedKey(key);
  const hasBase = (key: string) => kvStore.getItem(baseKey(key)) !== null;
  const held = [
    ...(await runGeneratorSliced(filterInSteps(kvStore.keys(), isUnchanged))),
    ...(await runGeneratorSliced(filterInSteps([...queued], hasBase))),
  ];
  const names = new TextEncoder().encode(held.sort().join('\n'));
  return new Uint32Array(await crypto.subtle.digest('SHA-256', names)).join('-');
}

function holdsDamage(key: string): boolean {
  return isDamaged(key, kvStore.getItem(key));
}

function* filterInSteps(keys: string[], isWanted: (key: string) => boolean): Steps<string[]> {
  const wanted: string[] = [];
  for (const key of keys) {
    if (isWanted(key)) wanted.push(key);
    yield;
  }
  return wanted;
}
