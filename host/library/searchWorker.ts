/*
 * Runs the library searches inside a worker thread. A message names a channel, the search method
 * of that name is awaited, and its response or error text goes back under the same id; log lines
 * share the port.
 */
import { parentPort, workerData } from 'node:worker_threads';
import { createLibrarySearch } from './librarySearch';
import type { SearchCall, WorkerMessage } from './serveLibrarySearch';

const send = (message: WorkerMessage) => parentPort?.postMessage(message);
const search = createLibrarySearch(workerData, (level, line) => send({ level, line }));

parentPort?.on('message', async ({ id, channel, request }: SearchCall) => {
  try {
    send({ id, response: await search[channel](request as never) });
  } catch (error) {
    send({ id, error: (error as Error).message });
  }
});
