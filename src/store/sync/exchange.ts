import type { PullPage, Push, Since } from '@contract/account';
import type { TransferProblem, Transferred } from '@contract/sync';
import { requestAsUser } from '../account/backEnd';
import { kvStore } from '../kvStore';
import { BATCH_BYTES } from './batches';
import { deviceName, markerKeys, type SyncKind } from './syncMarkers';
import { checkMaySync, save, TransferFailure } from './syncRequest';
import { reasonOf } from './syncStatus';

/** How often a run pulls again because another device has pushed first. */
const ROUNDS = 10;

/** What this device knows of one kind of the account's data. */
export interface SyncState<Sent> {
  kind: SyncKind;
  /** Forgets every base, and queues all there is. */
  reset(): Promise<void>;
  /** The account has taken this batch. May be called twice for one batch. */
  acknowledge(sent: Sent[]): Promise<void>;
  /** A longer text is held back in this run. */
  mostBytes: number;
}

/**
 * The account takes a push only from a device that has pulled all there is, so every conflict is
 * met, and settled, in a pull. Gives the problems of those that failed.
 */
export async function pullThenPush(
  pull: () => Promise<void>,
  push: () => Promise<void>,
): Promise<{ pull?: TransferProblem; push?: TransferProblem }> {
  for (let round = 0; round < ROUNDS; round += 1) {
    const pullProblem = await problemOf(pull);
    if (pullProblem) return { pull: pullProblem, push: pullProblem };
    const pushProblem = await problemOf(push);
    if (pushProblem?.kind !== 'behind') return { push: pushProblem };
  }
  return { push: { kind: 'overtaken' } };
}

export function outcome(problem: TransferProblem | undefined): Transferred<object> {
  return problem ? { ok: false, problem, reason: reasonOf(problem) } : { ok: true };
}

/**
 * The cursor moves only after its page was applied, and applying a page twice does no harm. The head
 * moves before: all that the bases say lies behind it, so they hold while the account knows the head.
 */
export async function pullPages<Sent, Page extends PullPage>(
  run: AbortSignal,
  state: SyncState<Sent>,
  fetchPage: (query: Since) => Promise<Page>,
  apply: (page: Page) => Promise<void>,
): Promise<void> {
  const keys = markerKeys(state.kind);
  checkMaySync(run);
  if (!kvStore.getItem(keys.head)) await startOver(run, state);
  for (;;) {
    const since = kvStore.getItem(keys.cursor) ?? '';
    const head = kvStore.getItem(keys.head) ?? '';
    const inFlight = readInFlight<Sent>(keys.inFlight);
    const page = await fetchPage({ v: '2', since, head, ...(inFlight && { push: inFlight.id }) });
    if (page.restarted) await startOver(run, state);
    await save(run, () => [[keys.head, page.head]]);
    // Otherwise this device's own push would come back as another's change.
    if (inFlight && page.landed && !page.restarted) await state.acknowledge(inFlight.sent);
    await save(run, () => [[keys.inFlight, null]]);
    await apply(page);
    await save(run, () => [[keys.cursor, page.cursor]]);
    if (!page.more || page.cursor === since) return;
  }
}

/** For a first sync, and for another history. One that is cut short leaves no head, and is repeated. */
export async function startOver<Sent>(run: AbortSignal, state: SyncState<Sent>): Promise<void> {
  const keys = markerKeys(state.kind);
  await save(run, () => [[keys.head, null]]);
  await save(run, () => [
    [keys.cursor, ''],
    [keys.inFlight, null],
  ]);
  await state.reset();
}

export async function pushBatch<Sent>(
  run: AbortSignal,
  state: Omit<SyncState<Sent>, 'reset'>,
  sent: Sent[],
  bytes: number,
  send: (push: Push) => Promise<{ cursor?: string }>,
): Promise<void> {
  const keys = markerKeys(state.kind);
  const id = crypto.randomUUID();
  await save(run, () => [[keys.inFlight, JSON.stringify({ id, sent })]]);
  const since = kvStore.getItem(keys.cursor) ?? '';
  const { cursor = since } = await send({ device: deviceName(), since, id }).catch(
    async (error) => {
      if (bytes <= BATCH_BYTES || !(await isRefusedForSize(run, error))) throw error;
      state.mostBytes = bytes - 1;
      // The pull before the next push also tells whether this one has landed after all.
      throw new TransferFailure({ kind: 'behind' });
    },
  );
  await save(run, () => [[keys.head, cursor]]);
  await state.acknowledge(sent);
  await save(run, () => [
    [keys.cursor, cursor],
    [keys.inFlight, null],
  ]);
}

/** A web server's own refusal looks like a broken network to the page, which may not read it. */
export async function isRefusedForSize(run: AbortSignal, error: unknown): Promise<boolean> {
  if (error instanceof TransferFailure) {
    return error.problem.kind === 'http' && error.problem.status === 413;
  }
  if (!(error instanceof TypeError)) return false;
  return requestAsUser('GET /account', {}, run).then(Boolean, () => false);
}

/** The batch whose answer never came. */
function readInFlight<Sent>(key: string): { id: string; sent: Sent[] } | null {
  const stored = kvStore.getJSON<{ id: string; sent: Sent[] } | null>(key, null);
  return Array.isArray(stored?.sent) ? stored : null;
}

async function problemOf(transfer: () => Promise<void>): Promise<TransferProblem | undefined> {
  try {
    await transfer();
  } catch (error) {
    if (error instanceof TransferFailure) return error.problem;
    throw error;
  }
}
