import { parentPort, receiveMessageOnPort, workerData } from 'node:worker_threads';
import { pack, unpack } from '@contract/wire';
import type { Command, CommandResult } from './device';
import { countCall, withPausePoints } from './faults';

interface Reply {
  id: number;
  body: Uint8Array;
  error?: string;
}

const { profile, notes, calls, blockingReplies } = workerData;
const answered: Int32Array = workerData.answered;
const waiting = new Map<number, (reply: Reply) => void>();
let lastId = 0;

calls.on('message', (reply: Reply) => waiting.get(reply.id)?.(reply));

async function invoke(channel: string, payload?: unknown): Promise<unknown> {
  lastId += 1;
  const id = lastId;
  calls.postMessage({ id, channel, body: pack(payload), killAfter: countCall() });
  return unpackReply(await new Promise((resolve) => waiting.set(id, resolve)));
}

function invokeSync(channel: string, payload?: unknown): unknown {
  Atomics.store(answered, 0, 0);
  calls.postMessage({ channel, body: pack(payload), killAfter: countCall() });
  while (Atomics.load(answered, 0) === 0) Atomics.wait(answered, 0, 0);
  return unpackReply(receiveMessageOnPort(blockingReplies)?.message);
}

function unpackReply({ body, error }: Reply): unknown {
  if (error) throw new Error(error);
  return unpack(body);
}

/** Lost with every kill: nothing may depend on it. */
function makeStorage(): Storage {
  const storage = Object.create({
    getItem: (key: string) => (Object.hasOwn(storage, key) ? storage[key] : null),
    setItem: (key: string, text: string) => Object.assign(storage, { [key]: text }),
    removeItem: (key: string) => delete storage[key],
  });
  return storage;
}

Object.defineProperty(globalThis, 'navigator', {
  value: { platform: 'test', locks: { request: (_: string, task: () => unknown) => task() } },
});
Object.assign(globalThis, {
  window: new EventTarget(),
  localStorage: makeStorage(),
  sessionStorage: makeStorage(),
  console: { ...console, warn() {}, error() {} },
  quillmeridianHost: {
    invoke: (channel: string, payload?: unknown) => withPausePoints(() => invoke(channel, payload)),
    invokeSync,
    send: invoke,
    on() {},
    storeAtStart: invoke('store-read'),
    folders: { profile, notes },
    isMainWindow: true,
  },
});

// The page's code looks for all of the above as it loads.
import('./actions').then(({ actions }) => {
  parentPort?.on('message', async ({ id, action, args }: Command) => {
    const act = async () => (actions[action] as (...args: unknown[]) => unknown)(...args);
    const result: CommandResult = await act().then(
      (value) => ({ id, value }),
      (error: Error) => ({ id, error: error.stack }),
    );
    parentPort?.postMessage(result);
  });
});
