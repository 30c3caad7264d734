import { createKvStore } from './createKvStore';
import { createFileBacking } from './fileBacking';
import { createLocalBacking } from './localBacking';

const host = globalThis.quillmeridianHost;

/** The page's one store. Whoever imports it finds every value at hand from the first line on. */
export const kvStore = createKvStore(
  host
    ? createFileBacking(host, await host.storeAtStart, localStorage)
    : createLocalBacking(localStorage),
  localStorage,
);
