import { parseJSON } from '@/utils/parseJSON';
import type { Backing, Change } from './backing';
import { canonicalKey } from './keyNames';

export const SYNC_QUEUE_KEY = 'qm_kv_sync_queue';

/** The keys that wait for the account sync, oldest first, each once. */
export function readQueue(backing: Backing): string[] {
  const stored = parseJSON(backing.read(SYNC_QUEUE_KEY));
  return Array.isArray(stored) ? stored.filter((key) => typeof key === 'string' && key !== '') : [];
}

export function queueChange(queue: string[]): Change {
  const text = queue.length > 0 ? JSON.stringify(queue) : null;
  return { key: SYNC_QUEUE_KEY, text, madeFromRead: true };
}

/** Each key moves to the end, so that what was written last is pushed last. */
export function withQueued(queue: string[], keys: string[]): string[] {
  const queued = new Set(keys);
  return [...queue.filter((key) => !queued.has(key)), ...queued];
}

/** Older queues may hold names read back from files, and doubled names. */
export function tidyQueue(keys: string[]): string[] {
  return [...new Set(keys.map(canonicalKey).reverse())].reverse();
}

/** What the sync notes for itself: made anew as values are written. */
export function isNoteOfSync(key: string): boolean {
  return /^qm_(sync_base:|kv_)/.test(key);
}

/**
 * While a key is queued, this one holds its base: the value that the account is known to have. By
 * it the sync tells what this device changed from what another one did.
 */
export function baseKey(key: string): string {
  return `qm_sync_base:${key}:value`;
}

/** Set while a key's removal waits for the sync: without it, a queued key that is gone was lost. */
export function removalKey(key: string): string {
  return `qm_sync_base:${key}:removed`;
}

export function keyOfBase(base: string): string | undefined {
  return /^qm_sync_base:(.*):value$/s.exec(base)?.[1];
}

/** As a base: nothing is known of what the account holds. Any damaged text says the same. */
export const UNKNOWN_BASE = '';
