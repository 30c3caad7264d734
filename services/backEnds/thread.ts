/*
 * Carries requests to a worker thread and settles each promise when the answer with its number
 * comes back. `waiting` holds the open requests, so answers may arrive in any order. A refusal
 * crosses as plain status and detail and becomes a `Refused` again here. When the thread ends,
 * whatever is still open is rejected.
 */
import { Worker } from 'node:worker_threads';
import { type Fields, Refused } from '../account/fields';
import type { BackEndOptions, BackEnds, Caller } from './backEnds';

export type ToThread =
  | { id: number; name: string; fields: Fields; caller: Omit<Caller, 'signal'> }
  | { id: number; abort: true };

export interface FromThread {
  id: number;
  body?: object;
  refused?: { status: number; detail: string };
}

interface Waiting {
  resolve(body: object): void;
  reject(error: Error): void;
}

/** Starts the thread at the first request, and again after it has ended. */
export function backEndsInThread(script: URL, options: BackEndOptions): BackEnds {
  const waiting = new Map<number, Waiting>();
  let worker: Worker | undefined;
  let lastId = 0;

  function start(): Worker {
    const started = new Worker(script, { workerData: options });
    started.on('message', ({ id, body, refused }: FromThread) => {
      if (body) waiting.get(id)?.resolve(body);
      else waiting.get(id)?.reject(new Refused(refused?.status ?? 500, refused?.detail ?? ''));
      waiting.delete(id);
    });
    started.on('error', (error) => console.error('[back-ends]', error));
    started.on('exit', () => {
      if (worker === started) worker = undefined;
      for (const { reject } of waiting.values()) reject(new Error('the thread has ended'));
      waiting.clear();
    });
    // The running thread alone doesn't keep the process alive.
    started.unref();
    return started;
  }

  return {
    // The signal stays behind, since it can't be cloned into a message; an abort follows as a
    // message under the same id.
    handle(name, fields, { signal, ...caller }) {
      worker ??= start();
      const thread = worker;
      const id = ++lastId;
      thread.postMessage({ id, name, fields, caller } satisfies ToThread);
      signal.addEventListener('abort', () => {
        // An answered request has left `waiting`, so a later abort sends nothing.
        if (waiting.has(id)) thread.postMessage({ id, abort: true } satisfies ToThread);
      });
      return new Promise((resolve, reject) => waiting.set(id, { resolve, reject }));
    },
    stop: () => void worker?.terminate(),
  };
}
