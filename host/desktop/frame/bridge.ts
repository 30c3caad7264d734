/*
 * Gives the page a frozen object through which it talks to the host. A call goes through the pipe
 * while the page unloads, through the socket for viewer channels, and otherwise through the plain
 * caller. Messages from the host arrive as window events and go to the channel's listeners, or
 * wait for the first one. Store writes have their pictures named beforehand and are repeated when
 * the host does not know a picture.
 */
import type { HostBridge, HostFolders, HostSettings } from '@contract/channels';
import type { StoreSnapshot, StoreWrite } from '@contract/storeFiles';
import { UNKNOWN_PICTURE } from '@contract/wire';
import { addToGroup } from '@core/groupBy';
import { createCaller, Refusal } from './call';
import { createPictureNames } from './pictureNames';
import { createPipeCaller } from './pipeCall';
import { createSocketCaller } from './socketCall';

/** What the host puts around this script for each window. */
declare const launch: {
  origin: string;
  key: string;
  pipeKey: string;
  isMainWindow: boolean;
  folders: HostFolders;
  settings: HostSettings;
};

/** The browser refuses to carry more than this past the end of a page. */
const KEEPALIVE_LIMIT = 60_000;

/** What these say holds for the moment only, so it is not kept for a later listener. */
const NOT_BUFFERED = ['app-command', 'close-tab', 'main-window'];

/** These carry bytes, which the pipe's JSON cannot. */
const NOT_BY_PIPE = ['file-read', 'file-write'];

// Embedded frames and pages of another origin get no bridge. A property defined this way can be
// neither overwritten nor deleted by the page.
if (window.top === window && location.origin === launch.origin) {
  Object.defineProperty(globalThis, 'quillmeridianHost', { value: Object.freeze(createBridge()) });
}

function createBridge(): HostBridge {
  const { call, callSync } = createCaller(launch.key);
  const { namePicturesNow, namePicturesInSteps, forgetPictures } = createPictureNames(call);
  const listeners = new Map<string, Set<(message: never) => void>>();
  /** Messages that came before anything listened: the page's own code is still loading. */
  const early = new Map<string, unknown[]>();
  let { isMainWindow } = launch;

  window.addEventListener('quillmeridian-host', (event) => {
    const { channel, message } = (event as CustomEvent).detail;
    // Set before the listeners run, so one that reads isMainWindow already sees the new value.
    if (channel === 'main-window') isMainWindow = true;
    const listening = listeners.get(channel);
    // Once a channel has had a listener its set stays, even when empty, so only messages from
    // before the first listener are kept.
    if (listening) for (const listener of listening) listener(message as never);
    else if (!NOT_BUFFERED.includes(channel)) {
      addToGroup(early, channel, message);
    }
  });

  const callByPipe = createPipeCaller(launch.pipeKey);
  const callBySocket = createSocketCaller(launch.key);
  let isUnloading = false;
  for (const type of ['beforeunload', 'pagehide']) {
    window.addEventListener(type, () => {
      // Holds while the event's remaining handlers run, so that what they send goes by the pipe.
      isUnloading = true;
      // The page may stay after all.
      setTimeout(() => {
        isUnloading = false;
      });
    });
  }

  function invoke(channel: string, payload: unknown, keepalive = false): Promise<unknown> {
    // When the pipe gives no promise, the call goes on by the ways below.
    const byPipe = isUnloading && !NOT_BY_PIPE.includes(channel) && callByPipe(channel, payload);
    if (byPipe) return byPipe;
    // Many a second, and in their order.
    if (channel.startsWith('viewer-')) return callBySocket(channel, payload);
    return channel === 'store-write'
      ? write(payload as StoreWrite)
      : call(channel, payload, keepalive);
  }

  async function write(request: StoreWrite): Promise<unknown> {
    try {
      return await call('store-write', await namePicturesInSteps(request));
    } catch (error) {
      // Only this refusal is worth another try: the names are forgotten first, so the same request
      // is named afresh. Other errors go to the caller.
      if (!isPictureMissing(error)) throw error;
      forgetPictures();
      return write(request);
    }
  }

  function writeSync(request: StoreWrite): unknown {
    try {
      // The twin of write for callers that cannot wait, with the pictures named in one go.
      return callSync('store-write', namePicturesNow(request));
    } catch (error) {
      if (!isPictureMissing(error)) throw error;
      forgetPictures();
      return writeSync(request);
    }
  }

  return {
    invoke: (channel, ...[payload]) => invoke(channel, payload) as Promise<never>,
    invokeSync(channel, ...[payload]) {
      const isWrite = channel === 'store-write';
      return (isWrite ? writeSync(payload as StoreWrite) : callSync(channel, payload)) as never;
    },
    send(channel, ...[payload]) {
      // A quarter of the limit is 15,000 characters, at most 45,000 bytes in UTF-8, so text of any
      // script stays below it. JSON.stringify(undefined) has no length, hence the null.
      const isSmall = JSON.stringify(payload ?? null).length < KEEPALIVE_LIMIT / 4;
      // The sender does not wait for an answer, so a failure is dropped here instead of surfacing
      // as an unhandled rejection.
      invoke(channel, payload, isSmall).catch(() => {});
    },
    on(channel, listener) {
      const listening = listeners.get(channel) ?? new Set();
      listeners.set(channel, listening.add(listener));
      // The first listener gets the early messages at once, in their order and before `on`
      // returns. Later listeners get none of them.
      for (const message of early.get(channel) ?? []) listener(message as never);
      early.delete(channel);
      return () => listening.delete(listener);
    },
    storeAtStart: call('store-read') as Promise<StoreSnapshot>,
    // Getters, because both values change after the object is frozen; plain properties would keep
    // what they held at the start.
    get isUnloading() {
      return isUnloading;
    },
    get isMainWindow() {
      return isMainWindow;
    },
    folders: launch.folders,
    settings: launch.settings,
  };
}

function isPictureMissing(error: unknown): boolean {
  return error instanceof Refusal && error.status === UNKNOWN_PICTURE;
}
