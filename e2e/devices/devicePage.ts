/*
 * Sets up, inside a worker, the browser globals and the host bridge that the page's code expects,
 * then loads the actions and runs the commands that arrive. Calls to the host carry a number under
 * which their reply is awaited, except blocking calls, which stop the whole thread until a shared
 * flag changes. The globals must be complete before the actions are imported, which is why that
 * import is dynamic and comes last.
 */
import { setMaxListeners } from 'node:events';
import { parentPort, receiveMessageOnPort, workerData } from 'node:worker_threads';
import { pack, unpack } from '@contract/wire';
import { openBrowserStorage } from './browserStorage';
import type { Command, CommandResult } from './device';
import { countCall, faults, withPausePoints } from './faults';

interface Reply {
  id: number;
  body: Uint8Array;
  error?: string;
}

/** What the host says without being asked. */
interface Message {
  channel: string;
  message: unknown;
}

const { profile, notes, storage, clockOffset, calls, blockingReplies } = workerData;
const answered: Int32Array = workerData.answered;
const waiting = new Map<number, (reply: Reply) => void>();
const listeners: ((news: Message) => void)[] = [];
let lastId = 0;

calls.on('message', (news: Reply | Message) => {
  if ('id' in news) waiting.get(news.id)?.(news);
  else for (const listener of listeners) listener(news);
});

async function invoke(channel: string, payload?: unknown): Promise<unknown> {
  lastId += 1;
  const id = lastId;
  // `killAfter` is undefined except in the one call that the fault plan has picked for the kill.
  calls.postMessage({ id, channel, body: pack(payload), killAfter: countCall() });
  // The resolver is registered in the same turn as the post, so no reply can be handled before it
  // is there.
  return unpackReply(await new Promise((resolve) => waiting.set(id, resolve)));
}

function invokeSync(channel: string, payload?: unknown): unknown {
  // Must come before the post: clearing the flag afterwards could wipe out a quick answer and
  // leave the page asleep for good.
  Atomics.store(answered, 0, 0);
  calls.postMessage({ channel, body: pack(payload), killAfter: countCall() });
  // `wait` returns at once if the flag is no longer 0, so an answer between the check and the wait
  // is not missed.
  while (Atomics.load(answered, 0) === 0) Atomics.wait(answered, 0, 0);
  // Reads the port directly, since no message event can be delivered while this thread is blocked.
  return unpackReply(receiveMessageOnPort(blockingReplies)?.message);
}

function unpackReply({ body, error }: Reply): unknown {
  // Checked first, because a failed call's reply has no body to unpack.
  if (error) throw new Error(error);
  return unpack(body);
}

/** This device's clock may be wrong. */
class DeviceDate extends Date {
  constructor(...given: []) {
    // Only a date made without arguments is shifted. With an offset of 3600000, `new Date()` is
    // one hour ahead, while `new Date(0)` is still the start of 1970.
    super(...((given.length > 0 ? given : [DeviceDate.now()]) as []));
  }
  /**
   * The offset is read at each call, so a plan that changes it takes effect at once. Rounding down
   * keeps whole milliseconds, as `Date.now` gives.
   */
  static override now = () =>
    Math.floor(performance.timeOrigin + performance.now()) + faults.clockOffset;
}

Object.defineProperty(globalThis, 'navigator', {
  value: { platform: 'test', locks: { request: (_: string, task: () => unknown) => task() } },
});
// Lifts the listener limit for emitters and event targets created from here on, so it stands
// before `window` and `document`.
setMaxListeners(0);
faults.clockOffset = clockOffset;
Object.assign(globalThis, {
  Date: DeviceDate,
  window: new EventTarget(),
  // The words are plain: nothing reads them by its elements.
  document: Object.assign(new EventTarget(), { createElement: () => ({}) }),
  localStorage: openBrowserStorage(storage),
  sessionStorage: openBrowserStorage(''),
  console: { ...console, warn() {}, error() {} },
  quillmeridianHost: {
    // Only `invoke` has pause points. `send` and `invokeSync` pass without them, yet they count
    // towards the kill like any call.
    invoke: (channel: string, payload?: unknown) => withPausePoints(() => invoke(channel, payload)),
    invokeSync,
    send: invoke,
    on(channel: string, listener: (message: unknown) => void) {
      listeners.push((news) => news.channel === channel && listener(news.message));
    },
    storeAtStart: invoke('store-read'),
    folders: { profile, notes },
    isMainWindow: true,
  },
});

// The page's code looks for all of the above as it loads.
import('./actions').then(({ actions }) => {
  // The port holds messages back until it has a listener, so commands sent while the actions load
  // are not lost.
  parentPort?.on('message', async ({ id, action, args }: Command) => {
    const act = async () => (actions[action] as (...args: unknown[]) => unknown)(...args);
    const result: CommandResult = await act().then(
      (value) => ({ id, value }),
      (error: Error) => ({ id, error: error.stack }),
    );
    parentPort?.postMessage(result);
  });
});
