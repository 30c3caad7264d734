/*
 * Runs the host's side of a device in the main thread and its page in a worker. Commands from the
 * parent process are handed on to the page, whose results go back the same way; only a request to
 * settle the store is answered here. The page's own calls arrive over a message channel and go to
 * the handler of their channel. An ordinary call gets its reply by number, while a call that
 * blocks the page gets it through a second channel and a shared flag.
 */
import { EventEmitter } from 'node:events';
import { dirname, join } from 'node:path';
import { MessageChannel, Worker } from 'node:worker_threads';
import { pack, unpack } from '@contract/wire';
import { serveAccountData } from '@host/account/accountData';
import { serveSignIn } from '@host/account/signIn';
import type { AppWindow } from '@host/desktop/appWindow';
import { handlerOf } from '@host/desktop/channels';
import type { Desktop } from '@host/desktop/desktop';
import { moveToTrash } from '@host/desktop/systemTrash';
import { giveFileAccess } from '@host/fileAccess';
import { setLogFolder } from '@host/log';
import { serveNotes } from '@host/noteFiles';
import { serveStore } from '@host/storeChannels';
import type { Command, DeviceSettings } from './device';
import { kill, killAfterFiles } from './killSwitch';

interface Call {
  /** None for a call that the page waits for. */
  id?: number;
  channel: string;
  body: Uint8Array;
  /** The process is killed when this call has changed so many files, or else at its end. */
  killAfter?: number;
}

const { profile, notes, storage, service, hasTrash, clockOffset }: DeviceSettings = JSON.parse(
  process.argv[2] ?? '',
);
/**
 * Blocking replies have a port of their own, because the page takes them off by hand and must not
 * pick up another message instead.
 */
const [calls, blockingReplies] = [new MessageChannel(), new MessageChannel()];
/**
 * One shared integer: 0 while the page waits for a blocking reply, 1 once that reply is posted.
 */
const answered = new Int32Array(new SharedArrayBuffer(4));

/**
 * Only an emitter with `pictures`. The cast hides this from the type checker, so host code that
 * reads another member of a window finds undefined here.
 */
const window = Object.assign(new EventEmitter(), { pictures: new Map() }) as unknown as AppWindow;
const desktop = {
  windows: new Set([window]),
  // There is one window, so a message that excepts it goes nowhere. What is sent has no `id`, by
  // which the page tells news from a reply.
  send(channel: string, message: unknown, except?: AppWindow) {
    if (except !== window) calls.port1.postMessage({ channel, message });
  },
} as unknown as Desktop;
const storeFolder = join(profile, 'qm-store');

setLogFolder(profile);
const store = serveStore(storeFolder, desktop);
const hasWork = serveAccountData({ store: storeFolder, notes }, store, desktop);
serveNotes(
  giveFileAccess({ folder: profile, documents: dirname(notes) }, () => '', store),
  desktop,
  hasTrash ? moveToTrash : undefined,
);
serveSignIn({ profile, service, hasWork, testMode: true });

/**
 * The ports move to the worker and can't be used here afterwards. `answered` is not in the
 * transfer list, as both threads keep using its memory.
 */
const page = new Worker(new URL('./devicePage.js', import.meta.url), {
  workerData: {
    profile,
    notes,
    storage,
    clockOffset,
    calls: calls.port2,
    blockingReplies: blockingReplies.port2,
    answered,
  },
  transferList: [calls.port2, blockingReplies.port2],
});

calls.port1.on('message', async ({ id, channel, body, killAfter }: Call) => {
  // Set before the handler starts, so that the handler's first file change already counts.
  if (killAfter !== undefined) killAfterFiles(killAfter);
  // The async wrapper turns a handler's synchronous throw into a rejection, which becomes an error
  // reply.
  const handle = async () => handlerOf(channel)?.(unpack(body) as never, window);
  const reply = await handle().then(
    (value) => ({ id, body: pack(value) }),
    (error: Error) => ({ id, error: error.message }),
  );
  // Comes before any reply, so the page never learns how this call ended.
  if (killAfter !== undefined) kill();
  if (id !== undefined) return calls.port1.postMessage(reply);
  // The reply must be posted before the flag is raised, or the page could wake and find its port
  // empty.
  blockingReplies.port1.postMessage(reply);
  Atomics.store(answered, 0, 1);
  Atomics.notify(answered, 0);
});

process.on('message', async (command: Command | { settle: number }) => {
  // The number under `settle` is also the request's id, so the answer finds its caller like any
  // other.
  if (!('settle' in command)) return page.postMessage(command);
  process.send?.({ id: command.settle, value: await store.settle() });
});
// The worker would keep this process alive after its parent has gone.
process.on('disconnect', () => process.exit());
page.on('message', (result) => process.send?.(result));
