/*
 * Builds the page's key-value store over files when a desktop host is present, and over local
 * storage otherwise. The top-level await holds back importing modules until the store is ready.
 */
import { needsOwner } from '@contract/accountData';
import type { HostBridge } from '@contract/channels';
import { emit } from '@contract/events';
import { alignMirror } from './account/mirrorOwner';
import { isPageOutdated, pageOwner } from './account/pageOwner';
import type { Backing } from './backing';
import { createKvStore } from './createKvStore';
import { createFileBacking } from './fileBacking';
import { createLocalBacking } from './localBacking';

const host = globalThis.quillmeridianHost;

/** The page's one store. Whoever imports it finds every value at hand from the first line on. */
export const kvStore = createKvStore(host ? await inFiles(host) : inPage(), localStorage);

async function inFiles(host: HostBridge): Promise<Backing> {
  await alignMirror(host, localStorage, pageOwner());
  return createFileBacking(host, await host.storeAtStart, localStorage, mayWrite);
}

function inPage(): Backing {
  // Browsers send this event to the other pages of the origin, not to the one that wrote. Its key
  // is null when the whole storage was cleared, and then nothing is emitted.
  window.addEventListener('storage', ({ key }) => key && emit('qm-kv-changed', { keys: [key] }));
  return createLocalBacking(localStorage, mayWrite);
}

/**
 * Asked at the time of writing, since a page can become outdated while open. Keys that need no
 * owner stay writable even then.
 */
function mayWrite(key: string): boolean {
  return !isPageOutdated() || !needsOwner(key);
}
