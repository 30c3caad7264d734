import type { HostBridge, HostFolders, HostSettings } from '@contract/channels';
import type { StoreSnapshot } from '@contract/storeFiles';
import { createCaller } from './call';

/** What the host puts around this script for each window. */
declare const launch: {
  origin: string;
  key: string;
  isMainWindow: boolean;
  folders: HostFolders;
  settings: HostSettings;
};

/** The browser refuses to carry more than this past the end of a page. */
const KEEPALIVE_LIMIT = 60_000;

if (window.top === window && location.origin === launch.origin) {
  Object.defineProperty(globalThis, 'quillmeridianHost', { value: Object.freeze(createBridge()) });
}

function createBridge(): HostBridge {
  const { call, callNow } = createCaller(launch.key);
  const listeners = new Map<string, Set<(message: never) => void>>();
  /** Messages that came before anything listened: the page's own code is still loading. */
  const early = new Map<string, unknown[]>();

  window.addEventListener('quillmeridian-host', (event) => {
    const { channel, message } = (event as CustomEvent).detail;
    const listening = listeners.get(channel);
    if (listening) for (const listener of listening) listener(message as never);
    else early.set(channel, [...(early.get(channel) ?? []), message]);
  });

  return {
    invoke: (channel, ...[payload]) => call(channel, payload) as Promise<never>,
    invokeSync: (channel, ...[payload]) => callNow(channel, payload) as never,
    send(channel, ...[payload]) {
      const isSmall = JSON.stringify(payload ?? null).length < KEEPALIVE_LIMIT / 4;
      call(channel, payload, isSmall).catch(() => {});
    },
    on(channel, listener) {
      const listening = listeners.get(channel) ?? new Set();
      listeners.set(channel, listening.add(listener));
      for (const message of early.get(channel) ?? []) listener(message as never);
      early.delete(channel);
      return () => listening.delete(listener);
    },
    storeAtStart: call('store-read') as Promise<StoreSnapshot>,
    isMainWindow: launch.isMainWindow,
    folders: launch.folders,
    settings: launch.settings,
  };
}
