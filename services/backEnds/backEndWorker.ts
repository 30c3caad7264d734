/*
 * Answers requests for the back ends in a thread of its own. Requests overlap and may end in
 * another order, so the reply to each carries its `id`, with either a `body` or a refusal.
 */
import { parentPort, workerData } from 'node:worker_threads';
import { Refused } from '../account/fields';
import { createBackEnds } from './backEnds';
import type { FromThread, ToThread } from './thread';

const send = (message: FromThread) => parentPort?.postMessage(message);
const backEnds = createBackEnds(workerData);
const running = new Map<number, AbortController>();

parentPort?.on('message', async (message: ToThread) => {
  const { id } = message;
  // A request that has ended is no longer in `running`, so a late abort does nothing.
  if ('abort' in message) return running.get(id)?.abort();
  const abort = new AbortController();
  running.set(id, abort);
  try {
    const caller = { ...message.caller, signal: abort.signal };
    send({ id, body: await backEnds.handle(message.name, message.fields, caller) });
  } catch (error) {
    // Refusals and aborted requests are expected, and stay out of the log.
    if (!(error instanceof Refused) && !abort.signal.aborted) console.error('[back-ends]', error);
    const { status, message: detail } =
      error instanceof Refused ? error : new Refused(500, 'The service has failed.');
    send({ id, refused: { status, detail } });
  } finally {
    running.delete(id);
  }
});
