import type { AccountRequest, RequestOf, ResponseOf } from '@contract/account';
import { requestAsUser } from '../account/backEnd';
import { ownedBySignedIn } from '../account/owner';
import { readSession } from '../account/session';
import type { Entry } from '../createKvStore';
import { kvStore } from '../kvStore';

/** Ends one transfer, with its reason as the message; the run goes on with the next. */
export class TransferFailure extends Error {}

/** Asked before every step: one account's data must never reach another. */
export function checkMaySync(run: AbortSignal): void {
  if (!readSession()) throw new TransferFailure('no session');
  if (!ownedBySignedIn()) throw new TransferFailure('local data belongs to another account');
  run.throwIfAborted();
}

/** The sync's own writes: never queued, and the page goes on meanwhile. */
export function save(run: AbortSignal, make: () => Entry[], dependsOn?: string[]): Promise<void> {
  return kvStore.updateInBackground(() => {
    checkMaySync(run);
    return make();
  }, dependsOn);
}

/** Gives the reply when it is `ok`. A network failure rejects with Chromium's own error. */
export async function syncRequest<R extends AccountRequest>(
  run: AbortSignal,
  request: R,
  fields: RequestOf<R>,
): Promise<ResponseOf<R> & { ok: true }> {
  checkMaySync(run);
  const reply = await requestAsUser(request, fields, run);
  if (!reply) throw new TransferFailure('no session');
  if (reply.status === 401) throw new TransferFailure('signed out');
  if (!reply.ok) throw new TransferFailure(`http ${reply.status}`);
  const body = await reply.json();
  const failure = request.endsWith('/push') ? 'push failed' : 'pull failed';
  if (!body?.ok) throw new TransferFailure(body?.reason || failure);
  checkMaySync(run);
  return body;
}
