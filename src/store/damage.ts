/**
 * A damaged value is unknown, not empty. Before anything is written over it, it is copied; a synced key
 * is then queued with an unknown base, and such a key is not pushed until the account's value has been
 * pulled again and merged with it (sync/recovery.ts). An unreadable file counts as an empty one.
 */
import { rowOf } from '@contract/storedKeys';
import { isSyncedKey } from '@contract/syncedKeys';
import { reportRendererMessage } from '@/utils/errorReports';
import { parseJSON } from '@/utils/parseJSON';
import type { Backing } from './backing';
import type { Entry } from './createKvStore';
import {
  baseKey,
  keyOfBase,
  queueChange,
  readQueue,
  removalKey,
  SYNC_QUEUE_KEY,
} from './syncQueue';
import { isDamaged, soundText, syncRuleFor } from './syncRules';

/** Lists, by their labels, the things that were lost and that the user has yet to be told of. */
export const LOSSES_KEY = 'qm_store_losses';

/** Holds the batch of keys whose push has not been answered. */
export const KV_IN_FLIGHT_KEY = 'qm_kv_in_flight';

type Read = (key: string) => string | null;

export function copyOfDamaged(key: string, text: string | null): Entry[] {
  return text ? [[`qm_damaged:${key}:${Date.now().toString(36)}`, text]] : [];
}

export function logDamage(key: string, outcome: string): void {
  reportRendererMessage('store', `"${key}" was damaged: ${outcome}`);
}

export function labelOf(key: string): string[] {
  const label = rowOf(key)?.label;
  return label ? [label] : [];
}

/** What to write so that the user is told of these losses. */
export function lossNotice(read: Read, labels: string[]): Entry[] {
  if (labels.length === 0) return [];
  const untold = parseJSON(read(LOSSES_KEY));
  const all = new Set([...(Array.isArray(untold) ? untold : []), ...labels]);
  return [[LOSSES_KEY, JSON.stringify([...all])]];
}

/** Puts right, before the page reads or pulls anything, what the device can put right by itself. */
export function repairAtStart(backing: Backing): void {
  for (const repair of [rebuildQueue, queueKeysWithBases, restoreFromBases]) {
    for (;;) {
      const changes = repair(backing).map(([key, text]) => ({ key, text, madeFromRead: true }));
      if (changes.length === 0 || backing.write(changes).length === 0) break;
    }
  }
}

/** Without its queue any key may hold unsent work, so all are queued; a base tells of a removed one. */
function rebuildQueue(backing: Backing): Entry[] {
  const text = backing.read(SYNC_QUEUE_KEY);
  if (text === null || readQueue(backing).some(isSyncedKey)) return [];
  logDamage(SYNC_QUEUE_KEY, 'every key is queued again');
  const keys = backing.keys().map((key) => keyOfBase(key) ?? key);
  return [[SYNC_QUEUE_KEY, queueChange([...new Set(keys.filter(isSyncedKey))]).text]];
}

/** A deleted queue looks like an empty one, but for the bases that it has left behind. */
function queueKeysWithBases(backing: Backing): Entry[] {
  if (backing.read(SYNC_QUEUE_KEY) !== null) return [];
  const keys = backing.keys().flatMap((key) => keyOfBase(key) ?? []);
  return keys.length > 0 ? [[SYNC_QUEUE_KEY, queueChange(keys).text]] : [];
}

/**
 * A queued key goes back to its last synced value, with what is sound of the damaged one: only what
 * was changed since then in its odd part is lost.
 */
function restoreFromBases(backing: Backing): Entry[] {
  const keys = readQueue(backing).filter((key) => {
    const base = backing.read(baseKey(key));
    const text = backing.read(key);
    const isLost = text === null ? backing.read(removalKey(key)) === null : isDamaged(key, text);
    return isLost && base !== null && !isDamaged(key, base);
  });
  if (keys.length === 0) return [];
  for (const key of keys) logDamage(key, 'it has its last synced value again');
  return [
    // An unanswered push may have been newer: it must come back by the pull, as a change.
    [KV_IN_FLIGHT_KEY, null],
    ...lossNotice(backing.read, keys.flatMap(labelOf)),
    ...keys.flatMap((key): Entry[] => [
      ...copyOfDamaged(key, backing.read(key)),
      [key, restored(key, backing.read(key), backing.read(baseKey(key)))],
    ]),
  ];
}

function restored(key: string, text: string | null, base: string | null): string | null {
  const left = soundText(key, text);
  return left === null || base === null ? base : (syncRuleFor(key)?.merge(left, base) ?? base);
}
