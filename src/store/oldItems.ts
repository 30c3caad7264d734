import { kvStore } from './kvStore';

/** Takes over what an earlier version kept, where this one has nothing yet. */
export async function takeOldItems(): Promise<void> {
  const host = globalThis.quillmeridianHost;
  const items = await host?.invoke('old-items');
  if (!items) return;
  kvStore.setItems(Object.entries(items).filter(([key]) => kvStore.getItem(key) === null));
  await host?.invoke('old-items-taken');
}
