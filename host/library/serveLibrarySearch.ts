/*
 * Answers the library search channels by passing each request to one worker thread and keeping its
 * promise in a map until a reply with the same id comes back. Messages that carry a `line` go to
 * the log instead. When the thread exits, the calls still waiting are rejected, and the next
 * request starts a new thread.
 */
import { Worker } from 'node:worker_threads';
import type { LibrarySearchRequests } from '@contract/librarySearch';
import { handle } from '../desktop/channels';
import { log } from '../log';
import type { LibraryPlaces } from './librarySearch';

type Channel = keyof LibrarySearchRequests;

export interface SearchCall {
  id: number;
  channel: Channel;
  request: unknown;
}

interface SearchReply {
  id: number;
  response?: unknown;
  error?: string;
}

export type WorkerMessage = SearchReply | { level: 'info' | 'warn'; line: string };

const TAG = '[librarySearchDB]';
const CHANNELS: Channel[] = [
  'library-search-available',
  'library-search-chapters',
  'library-search-snippets',
  'library-search-shards',
  'library-search-facets',
];

/** Searches run in a thread of their own, started by the first, so that none holds up a write. */
export function serveLibrarySearch(workerScript: URL, places: LibraryPlaces): void {
  const waiting = new Map<number, { resolve(response: never): void; reject(e: Error): void }>();
  let worker: Worker | undefined;
  let lastId = 0;

  function settle({ id, response, error }: SearchReply): void {
    const call = waiting.get(id);
    waiting.delete(id);
    // Only an undefined error means success, so a failure with an empty message still rejects.
    if (error === undefined) call?.resolve(response as never);
    else {
      log.warn(TAG, error);
      call?.reject(new Error(error));
    }
  }

  function startWorker(): Worker {
    const started = new Worker(workerScript, { workerData: places });
    started.on('message', (message: WorkerMessage) =>
      'line' in message ? log[message.level](TAG, message.line) : settle(message),
    );
    started.on('error', (error) => log.error(TAG, error.message));
    started.on('exit', () => {
      worker = undefined;
      // Settling deletes the entry during the walk, which a Map allows, so no waiting call is
      // skipped.
      for (const id of waiting.keys()) settle({ id, error: 'the search thread has ended' });
    });
    // The thread alone does not keep the process alive.
    started.unref();
    return started;
  }

  for (const channel of CHANNELS) {
    handle(channel, (request) => {
      const id = ++lastId;
      worker ??= startWorker();
      worker.postMessage({ id, channel, request } satisfies SearchCall);
      // Registering after the post is early enough: a reply arrives as an event, after this
      // function has returned.
      return new Promise<never>((resolve, reject) => waiting.set(id, { resolve, reject }));
    });
  }
}
