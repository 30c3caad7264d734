/*
 * Pulls the synced keys from the account and pushes the queued ones, both through the helpers it
 * shares in exchange. The two inner functions add to the same `sent`, `received` and `applied`, so
 * the result tells what got through even where one of them failed halfway. Values equal to their
 * base are acknowledged without being sent, and damaged ones stay queued.
 */
import type { KvItem, Since } from '@contract/account';
import { emit } from '@contract/events';
import type { KvSynced } from '@contract/sync';
import { runGeneratorSliced, type Steps, yieldToEventLoop } from '@/utils/slices';
import { entryRecords } from '../entryRecords';
import { kvStore } from '../kvStore';
import { baseKey } from '../syncQueue';
import { isDamaged } from '../syncRules';
import { applyItems, differsFromBase } from './applyItems';
import { batches, bytesOf, LONGEST_TEXT_BYTES } from './batches';
import { outcome, pullPages, pullThenPush, pushBatch, type SyncState } from './exchange';
import { queueAllKeys } from './queueAllKeys';
import { beginRecovery, endRecovery, isBaseUnknown, rememberHeldKeys } from './recovery';
import { getKvCursor, kvSeeded, markKvSeeded } from './syncMarkers';
import { checkMaySync, syncRequest, TransferFailure } from './syncRequest';

const BATCH_KEYS = 500;

interface QueuedItem {
  item: { key: string; value: string | null };
  bytes: number;
}

/** Exchanges the synced keys with the account. */
export async function syncKv(run: AbortSignal): Promise<KvSynced> {
  const sent: string[] = [];
  const received: string[] = [];
  let applied = 0;
  let seeded: number | undefined;

  const state: SyncState<KvItem> = {
    kind: 'kv',
    mostBytes: LONGEST_TEXT_BYTES,
    acknowledge: kvStore.ackPushedKeys,
    async reset() {
      // Stays undefined in a run without a reset, and the result then has no `seeded`.
      seeded = await queueAllKeys(run);
    },
  };

  async function pullKv(): Promise<void> {
    checkMaySync(run);
    const recovering = await beginRecovery(run);
    // Read before the pages come, as it tells where this pull starts.
    const full = !getKvCursor();
    await pullPages(run, state, pullKvPage, async ({ items }) => {
      const keys = await applyItems(run, items);
      // `received` takes all keys of the page, `applied` only those that `applyItems` gives back:
      // of 5 items with 2 given back, they grow by 5 and 2.
      received.push(...items.map(({ key }) => key));
      applied += keys.length;
      if (keys.length > 0) emit('qm-kv-pulled', { keys });
    });
    await endRecovery(run, recovering);
    if (full || received.length > 0) await rememberHeldKeys(run);
    emit('qm-kv-pull-done', { received, full });
  }

  function pullKvPage(query: Since) {
    return syncRequest(run, 'GET /kv/pull', query).catch((error: Error) => {
      // An aborted run keeps its own error, so that its reason is not reported as a network
      // failure.
      if (error instanceof TransferFailure || run.aborted) throw error;
      throw new TransferFailure({ kind: 'network', message: error.message });
    });
  }

  async function pushKv(): Promise<void> {
    await yieldToEventLoop();
    const queued = await runGeneratorSliced(queuedItems());
    // One value that is too large does not hold up the others; it is reported once they are sent.
    const fitting = queued.filter(({ bytes }) => bytes <= state.mostBytes);
    // The key counts towards the limit of a batch, though `bytes` is the value alone.
    const sizeOf = ({ item, bytes }: QueuedItem) => bytesOf(item.key) + bytes;
    for await (const entries of batches(fitting, BATCH_KEYS, sizeOf)) {
      const batch = entries.map(({ item }) => item);
      const size = entries.reduce((sum, { bytes }) => sum + bytes, 0);
      checkMaySync(run);
      // The others wait for the recovery of the next run.
      const sound = batch.filter(({ key, value }) => !isDamaged(key, value) && !isBaseUnknown(key));
      const [items, unchanged] = [
        sound.filter(differsFromBase),
        sound.filter((item) => !differsFromBase(item)),
      ];
      await kvStore.ackPushedKeys(unchanged);
      if (items.length === 0) continue;
      await pushBatch(run, state, items, size, (push) =>
        syncRequest(run, 'POST /kv/push', { ...push, items }),
      );
      // Reached only when the push has not thrown, so keys of a failed batch are not reported as
      // sent.
      sent.push(...items.map(({ key }) => key));
    }
    if (sent.length > 0) await rememberHeldKeys(run);
    // Comes after all batches, but before the errors below: a value that is too large does not
    // keep the mark from being set.
    if (!kvSeeded()) await markKvSeeded();
    const tooLarge = queued
      .filter(({ item, bytes }) => bytes > state.mostBytes && differsFromBase(item))
      .map(({ item }) => item.key);
    // Split maps leave smaller entries to send, so this is no final refusal. Otherwise the first
    // key that is too large is named.
    if (await splitMaps(tooLarge)) throw new TransferFailure({ kind: 'behind' });
    if (tooLarge[0]) throw new TransferFailure({ kind: 'too large', key: tooLarge[0] });
  }

  const failed = await pullThenPush(pullKv, pushKv);
  return {
    push: { ...outcome(failed.push), pushed: sent.length, keys: sent },
    pull: { ...outcome(failed.pull), applied, received },
    ...(seeded === undefined ? {} : { seeded }),
  };
}

/** Tells whether there is now something in their place that can be sent. */
async function splitMaps(keys: string[]): Promise<boolean> {
  // Splitting compares with the base, so a map whose base is unknown is left whole.
  const maps = keys.filter((key) => entryRecords(key) && !isBaseUnknown(key));
  await kvStore.updateItemsLater(() =>
    maps.flatMap((key) => entryRecords(key)?.split(kvStore.getItem(baseKey(key))) ?? []),
  );
  return maps.length > 0;
}

/**
 * Yields after each key, so that measuring a long queue can be spread over several slices.
 */
function* queuedItems(): Steps<QueuedItem[]> {
  const queued: QueuedItem[] = [];
  for (const key of kvStore.pendingSyncKeys()) {
    const value = kvStore.getItem(key);
    queued.push({ item: { key, value }, bytes: bytesOf(value) });
    yield;
  }
  return queued;
}
