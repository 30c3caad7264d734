import type { HostBridge } from '@contract/channels';
import { createKvStore } from '@/store/createKvStore';
import { createFileBacking } from '@/store/fileBacking';

const ROUNDS = 2_000_000;
const KEYS = Array.from({ length: 100 }, (_, i) => `bench:${i}`);

const host = globalThis.quillmeridianHost as HostBridge;
const atStart = { revision: 0, texts: {} };
const store = createKvStore(createFileBacking(host, atStart, localStorage), localStorage);

export function readsAgainstMap(): number {
  store.setItems(KEYS.map((key) => [key, 'value']));
  const map = new Map(KEYS.map((key) => [key, 'value']));
  const time = (read: (key: string) => unknown) => {
    const startedAt = performance.now();
    for (let i = 0; i < ROUNDS; i += 1) read(KEYS[i % KEYS.length] as string);
    return performance.now() - startedAt;
  };
  const readStore = (key: string) => store.getItem(key);
  const readMap = (key: string) => map.get(key);
  time(readStore);
  time(readMap);
  return time(readStore) / time(readMap);
}

export function timesToWrite(count: number): number[] {
  return Array.from({ length: count }, (_, write) => {
    const startedAt = performance.now();
    store.setItem('bench', `{"write":${write}}`);
    return performance.now() - startedAt;
  });
}
