import type { AccountRequest, RequestOf, ResponseOf } from '@contract/account';
import type { TransferProblem } from '@contract/sync';
import { requestAsUser } from '../account/backEnd';
import { ownedBySignedIn } from '../account/owner';
import { readSession } from '../account/session';
import type { Entry } from '../createKvStore';
import { kvStore } from '../kvStore';
import { reasonOf } from './syncStatus';

/** Ends one transfer; the run goes on with the next. */
export class TransferFailure extends Error {
  constructor(readonly problem: TransferProblem) {
    super(reasonOf(problem));
  }
}

/** Asked before every step: one account's data must never reach another. */
export function checkMaySync(run: AbortSignal): void {
  if (!readSession()) throw new TransferFailure({ kind: 'no session' });
  if (!ownedBySignedIn()) throw new TransferFailure({ kind: 'other account' });
  run.throwIfAborted();
}

/** The sync's own writes: never queued, and the page goes on meanwhile. */
export function save(run: AbortSignal, make: () => Entry[], dependsOn?: string[]): Promise<void> {
  return kvStore.updateInBackground(() => {
    checkMaySync(run);
    return make();
  }, dependsOn);
}

/** A request that has lasted so long hangs, unless its texts take longer on a slow line. */
export const HUNG_MS = 90_000;
const SLOWEST_BYTES_PER_MS = 10;
export const timeToSend = (bytes: number): number => bytes / SLOWEST_BYTES_PER_MS;

let busyUntil = 0;

/** Until when the last request is not taken to hang. */
export const requestMayLastUntil = (): number => busyUntil;

/** Gives the reply when it is `ok`. A network failure rejects with Chromium's own error. */
export async function syncRequest<R extends AccountRequest>(
  run: AbortSignal,
  request: R,
  fields: RequestOf<R>,
): Promise<ResponseOf<R> & { ok: true }> {
  checkMaySync(run);
  busyUntil = Date.now() + HUNG_MS + timeToSend(JSON.stringify(fields).length);
  const reply = await requestAsUser(request, fields, run);
  if (!reply) throw new TransferFailure({ kind: 'no session' });
  if (reply.status === 401) throw new TransferFailure({ kind: 'signed out' });
  if (!reply.ok) throw new TransferFailure({ kind: 'http', status: reply.status });
  const body = await watched(reply).json();
  if (!body?.ok) throw new TransferFailure(refusalOf(request, body?.reason));
  checkMaySync(run);
  return body;
}

/** As long as a reply comes in, it doesn't hang. */
function watched(reply: Response): Response {
  const watch = new TransformStream({
    transform(bytes, passed) {
      busyUntil = Date.now() + HUNG_MS;
      passed.enqueue(bytes);
    },
  });
  return new Response(reply.body?.pipeThrough(watch));
}

function refusalOf(request: AccountRequest, reason?: string): TransferProblem {
  if (reason === 'behind') return { kind: 'behind' };
  const message = reason || (request.endsWith('/push') ? 'push failed' : 'pull failed');
  return { kind: 'refused', message };
}
