import type { KvItem } from '@contract/account';
import { isSyncedKey } from '@contract/syncedKeys';
import { joinedEntries } from '../conflicts';
import type { Entry } from '../createKvStore';
import { copyOfDamaged, logDamage } from '../damage';
import { canonicalKey } from '../keyNames';
import { kvStore } from '../kvStore';
import { baseKey, SYNC_QUEUE_KEY } from '../syncQueue';
import { soundText } from '../syncRules';
import { slices } from './batches';
import { findDamaged, isBaseUnknown } from './recovery';
import { deviceTitle } from './syncMarkers';
import { checkMaySync, save } from './syncRequest';

/** Whether the value of a queued key differs from the one the account was last known to hold. */
export function differsFromBase({ key, value }: KvItem): boolean {
  return value !== kvStore.getItem(baseKey(key));
}

/** Gives the keys that now hold the account's value, or a merge with it. */
export async function applyItems(run: AbortSignal, items: KvItem[]): Promise<string[]> {
  const applied: string[] = [];
  const ours = items.filter(({ key }) => isSyncedKey(key) && key === canonicalKey(key));
  for (const incoming of slices(ours)) {
    const damaged = await findDamaged(incoming, (item) => item);
    checkMaySync(run);
    const slice = withoutDamage(incoming, damaged);
    const toEntries = () => byQueue(slice).free.map(({ key, value }): Entry => [key, value]);
    await save(run, toEntries, [SYNC_QUEUE_KEY]);
    checkMaySync(run);
    // Sorted again, for the user may have written a key in the meantime.
    const { free, queued } = byQueue(slice);
    const equal = queued.filter(isEqual);
    const merged = resolveConflicts(
      queued.filter((item) => differsFromBase(item) && !isEqual(item)),
    );
    await kvStore.ackPushedKeys(equal);
    applied.push(...[...free, ...equal].map(({ key }) => key), ...merged);
  }
  return applied;
}

/**
 * Gives the sound items, and what is sound of the damaged ones. In place of those, this device's value
 * is sent up again.
 */
function withoutDamage(items: KvItem[], damaged: KvItem[]): KvItem[] {
  kvStore.updateItems(() =>
    damaged.flatMap(({ key, value }): Entry[] => {
      const mine = kvStore.getItem(key);
      const sentAgain: Entry[] =
        mine === null
          ? []
          : [
              [key, mine],
              [baseKey(key), null],
            ];
      return [...copyOfDamaged(key, value), ...sentAgain];
    }),
  );
  for (const { key } of damaged) logDamage(key, "the account's value was not taken");
  return items.flatMap((item) => {
    if (!damaged.includes(item)) return item;
    const value = soundText(item.key, item.value);
    return value === null ? [] : { ...item, value };
  });
}

function byQueue(items: KvItem[]): { free: KvItem[]; queued: KvItem[] } {
  const pending = new Set(kvStore.pendingSyncKeys());
  return {
    free: items.filter(({ key }) => !pending.has(key)),
    queued: items.filter(({ key }) => pending.has(key)),
  };
}

function isEqual({ key, value }: KvItem): boolean {
  return value === kvStore.getItem(key);
}

/**
 * In one blocking step, so that no write of this page comes between the read and the merge. Gives
 * the keys whose value is no longer just this device's.
 */
function resolveConflicts(items: KvItem[]): string[] {
  const changed = new Set<string>();
  const from = { mine: deviceTitle(), theirs: 'another device' };
  kvStore.updateItems(() =>
    items.flatMap(({ key, value: theirs }): Entry[] => {
      const mine = kvStore.getItem(key);
      const base = isBaseUnknown(key) ? null : kvStore.getItem(baseKey(key));
      const entries = joinedEntries(key, { mine, theirs, base }, from);
      for (const [one, text] of entries)
        if (one === key ? text !== mine : isSyncedKey(one)) changed.add(one);
      return [...entries, [baseKey(key), theirs]];
    }),
  );
  return [...changed];
}
