import type { KvItem, Since } from '../../../contract/account';
import { raise } from '../../../contract/events';
import { fileNameForKey } from '../../../contract/storeFiles';
import type { KvSynced } from '../../../contract/sync';
import { isSyncedKey } from '../../../contract/syncedKeys';
import type { Entry } from '../createKvStore';
import { canonicalKey, keyFromFileName } from '../keyNames';
import { kvStore } from '../kvStore';
import { baseKey, queueChange, SYNC_QUEUE_KEY } from '../syncQueue';
import { batches, isTooLarge, slices } from './batches';
import { outcome, pullPages, pullThenPush, pushBatch, type Shelf } from './exchange';
import { settleConflict } from './kvConflict';
import { getKvCursor, kvSeeded, markKvSeeded, setKvCursor } from './syncMarkers';
import { checkMaySync, save, syncRequest, TransferFailure } from './syncRequest';

const BATCH_KEYS = 300;

/** Exchanges the synced keys with the account. */
export async function syncKv(run: AbortSignal): Promise<KvSynced> {
  const sent: string[] = [];
  const received: string[] = [];
  let applied = 0;
  let seeded: number | undefined;

  const shelf: Shelf<KvItem> = {
    getCursor: getKvCursor,
    setCursor: setKvCursor,
    inFlightKey: 'qm_kv_in_flight',
    settle: kvStore.ackPushedKeys,
    async seed() {
      seeded = await queueAllKeys(run);
    },
  };

  async function pullKv(): Promise<void> {
    const full = !getKvCursor();
    await pullPages(run, shelf, pullKvPage, async ({ items }) => {
      const keys = await applyItems(run, items);
      received.push(...items.map(({ key }) => key));
      applied += keys.length;
      if (keys.length > 0) raise('qm-kv-pulled', { keys });
    });
    raise('qm-kv-pull-done', { received, full });
  }

  function pullKvPage(ask: Since) {
    return syncRequest(run, 'GET /kv/pull', ask).catch((error: Error) => {
      if (error instanceof TransferFailure || run.aborted) throw error;
      throw new TransferFailure(`network: ${error.message || 'error'}`);
    });
  }

  async function pushKv(): Promise<void> {
    const queued = kvStore.pendingSyncKeys().map((key) => ({ key, value: kvStore.getItem(key) }));
    const fitting = queued.filter(({ value }) => !isTooLarge(value));
    for await (const batch of batches(fitting, BATCH_KEYS, ({ value }) => value?.length ?? 0)) {
      checkMaySync(run);
      const [items, unchanged] = [batch.filter(isNews), batch.filter((item) => !isNews(item))];
      await kvStore.ackPushedKeys(unchanged);
      if (items.length === 0) continue;
      await pushBatch(run, shelf, items, (push) =>
        syncRequest(run, 'POST /kv/push', { ...push, items }),
      );
      sent.push(...items.map(({ key }) => key));
    }
    if (!kvSeeded()) await markKvSeeded();
    const tooLarge = queued.find(({ value }) => isTooLarge(value));
    if (tooLarge) throw new TransferFailure(`"${tooLarge.key}" is too large`);
  }

  const failed = await pullThenPush(pullKv, pushKv);
  return {
    push: { ...outcome(failed.push), pushed: sent.length, keys: sent },
    pull: { ...outcome(failed.pull), applied, received },
    ...(seeded === undefined ? {} : { seeded }),
  };
}

/** Whether the value of a queued key differs from the one the account was last known to hold. */
function isNews({ key, value }: KvItem): boolean {
  return value !== kvStore.getItem(baseKey(key));
}

async function queueAllKeys(run: AbortSignal): Promise<number> {
  const { files, localKeys } = kvStore.listKeys();
  // A file's name may have lost a ":" of its key: where the key itself is known, it is preferred.
  const names = [...files.map(keyFromFileName), ...localKeys.map(canonicalKey)];
  const held = names.filter((key) => isSyncedKey(key) && kvStore.getItem(key));
  let queue: string[] = [];
  await save(run, () => {
    const keys = [...held, ...kvStore.pendingSyncKeys()];
    queue = [...new Map(keys.reverse().map((key) => [fileNameForKey(key), key])).values()];
    const bases = queue.map((key): Entry => [baseKey(key), null]);
    return [...bases, [SYNC_QUEUE_KEY, queueChange(queue).text]];
  });
  return queue.length;
}

/** Gives the keys that now hold the account's value, or a merge with it. */
async function applyItems(run: AbortSignal, items: KvItem[]): Promise<string[]> {
  const applied: string[] = [];
  const ours = items.filter(({ key }) => isSyncedKey(key) && key === canonicalKey(key));
  for (const slice of slices(ours)) {
    await save(run, () => {
      const pending = new Set(kvStore.pendingSyncKeys());
      return slice.filter(({ key }) => !pending.has(key)).map(({ key, value }) => [key, value]);
    });
    // Asked again, for the user may have written a key in the meantime.
    const pending = new Set(kvStore.pendingSyncKeys());
    const isEqual = ({ key, value }: KvItem) => value === kvStore.getItem(key);
    const met = slice.filter(({ key }) => pending.has(key));
    applied.push(
      ...slice.filter((item) => !pending.has(item.key) || isEqual(item)).map(({ key }) => key),
    );
    checkMaySync(run);
    const equal = met.filter(isEqual);
    applied.push(...settleConflicts(met.filter((item) => isNews(item) && !isEqual(item))));
    await kvStore.ackPushedKeys(equal);
  }
  return applied;
}

/**
 * In one blocking step, so that no write of this page comes between the read and the merge. Gives
 * the keys whose value is no longer just this device's.
 */
function settleConflicts(items: KvItem[]): string[] {
  const changed = new Set<string>();
  const time = Date.now().toString(36);
  kvStore.updateItems(() =>
    items.flatMap(({ key, value: theirs }): Entry[] => {
      const mine = kvStore.getItem(key);
      const { value, aside } = settleConflict(key, mine, theirs, kvStore.getItem(baseKey(key)));
      if (value !== mine) changed.add(key);
      const copies = aside.map((text, n): Entry => [`qm_set_aside:${key}:${time}-${n}`, text]);
      return [...copies, [key, value], [baseKey(key), theirs]];
    }),
  );
  return [...changed];
}
