/*
 * Builds a store in the page on the real host bridge and offers timings of it to the benchmarks,
 * which call them by script. The store is made when the script loads and is shared by the reads
 * and the writes.
 */
import type { HostBridge } from '@contract/channels';
import { createKvStore } from '@/store/createKvStore';
import { createFileBacking } from '@/store/fileBacking';

const ROUNDS = 2_000_000;
const KEYS = Array.from({ length: 100 }, (_, i) => `bench:${i}`);

const host = globalThis.quillmeridianHost as HostBridge;
const atStart = { revision: 0, texts: {} };
const store = createKvStore(createFileBacking(host, atStart, localStorage), localStorage);

export function readsAgainstMap(): number {
  // Store and Map get the same 100 keys, so every read finds a value.
  store.setItems(KEYS.map((key) => [key, 'value']));
  const map = new Map(KEYS.map((key) => [key, 'value']));
  const time = (read: (key: string) => unknown) => {
    const startedAt = performance.now();
    for (let i = 0; i < ROUNDS; i += 1) read(KEYS[i % KEYS.length] as string);
    return performance.now() - startedAt;
  };
  const readStore = (key: string) => store.getItem(key);
  const readMap = (key: string) => map.get(key);
  // One unmeasured pass of both lets the engine optimise the code before the passes that count.
  time(readStore);
  time(readMap);
  return time(readStore) / time(readMap);
}

export function timesToWrite(count: number): number[] {
  // The number changes from write to write, so none repeats the text already stored.
  return timesOf(count, (write) => store.setItem('bench', `{"write":${write}}`));
}

/** The host answers this one from memory. */
export function timesToCall(count: number): number[] {
  return timesOf(count, () => host.invokeSync('renderer-gone'));
}

function timesOf(count: number, run: (round: number) => unknown): number[] {
  return Array.from({ length: count }, (_, round) => {
    const startedAt = performance.now();
    run(round);
    return performance.now() - startedAt;
  });
}
