import type { PullPage, Push, Since } from '@contract/account';
import { kvStore } from '../kvStore';
import { deviceName } from './syncMarkers';
import { checkMaySync, save, TransferFailure } from './syncRequest';

/** How often a run pulls again because another device has pushed first. */
const ROUNDS = 10;

/** One kind of the account's data, as this device holds it. */
export interface Shelf<Sent> {
  /** null when nothing is known of what the account holds. */
  getCursor(): string | null;
  setCursor(cursor: string): Promise<void>;
  /** Forgets what the account was known to hold, and queues all there is. */
  seed(): Promise<void>;
  /** Holds the batch that is under way, until its answer has been taken in. */
  inFlightKey: string;
  /** The account has taken this batch. May be told twice. */
  settle(sent: Sent[]): Promise<void>;
}

/**
 * The account takes a push only from a device that has pulled all there is, so every conflict is
 * met, and settled, in a pull. Gives the reasons of those that failed.
 */
export async function pullThenPush(
  pull: () => Promise<void>,
  push: () => Promise<void>,
): Promise<{ pull?: string; push?: string }> {
  for (let round = 0; round < ROUNDS; round += 1) {
    const pullFailure = await failureOf(pull);
    if (pullFailure) return { pull: pullFailure, push: pullFailure };
    const pushFailure = await failureOf(push);
    if (pushFailure !== 'behind') return { push: pushFailure };
  }
  return { push: 'another device keeps syncing' };
}

export function outcome(failure: string | undefined): { ok: boolean; reason?: string } {
  return failure ? { ok: false, reason: failure } : { ok: true };
}

/** The cursor moves only after its page was applied, and applying a page twice does no harm. */
export async function pullPages<Sent, Page extends PullPage>(
  run: AbortSignal,
  shelf: Shelf<Sent>,
  fetchPage: (ask: Since) => Promise<Page>,
  apply: (page: Page) => Promise<void>,
): Promise<void> {
  checkMaySync(run);
  if (shelf.getCursor() === null) {
    await shelf.seed();
    await moveCursor(run, shelf, '');
  }
  for (;;) {
    const since = shelf.getCursor() ?? '';
    const unanswered = kvStore.getJSON<{ id: string; sent: Sent[] } | null>(
      shelf.inFlightKey,
      null,
    );
    const page = await fetchPage({ v: '2', since, ...(unanswered && { push: unanswered.id }) });
    // Otherwise this device's own push would come back as another's change.
    if (unanswered && page.landed) await shelf.settle(unanswered.sent);
    await save(run, () => [[shelf.inFlightKey, null]]);
    if (page.restarted) await shelf.seed();
    await apply(page);
    await moveCursor(run, shelf, page.cursor);
    if (!page.more || page.cursor === since) return;
  }
}

export async function pushBatch<Sent>(
  run: AbortSignal,
  shelf: Shelf<Sent>,
  sent: Sent[],
  send: (push: Push) => Promise<{ cursor?: string }>,
): Promise<void> {
  const id = crypto.randomUUID();
  await save(run, () => [[shelf.inFlightKey, JSON.stringify({ id, sent })]]);
  const { cursor } = await send({ device: deviceName(), since: shelf.getCursor() ?? '', id });
  await shelf.settle(sent);
  await moveCursor(run, shelf, cursor);
  await save(run, () => [[shelf.inFlightKey, null]]);
}

async function moveCursor<Sent>(run: AbortSignal, shelf: Shelf<Sent>, cursor?: string) {
  checkMaySync(run);
  if (cursor !== undefined) await shelf.setCursor(cursor);
}

async function failureOf(transfer: () => Promise<void>): Promise<string | undefined> {
  try {
    await transfer();
  } catch (error) {
    if (error instanceof TransferFailure) return error.message;
    throw error;
  }
}
