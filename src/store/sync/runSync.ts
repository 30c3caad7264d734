import { NO_ANSWER } from '@contract/account';
import { emit, on } from '@contract/events';
import type { SyncReason, SyncResult } from '@contract/sync';
import { failedTo } from '@/utils/errorReports';
import { sleep } from '@/utils/sleep';
import { reconcileAccountData } from '../account/accountData';
import { readSession } from '../account/session';
import { isNotesFolderSynced } from '../notes/notesStore';
import { isMainWindow } from '../platform';
import { syncKv } from './syncKv';
import { syncNotes } from './syncNotes';
import { HUNG_MS, requestMayLastUntil } from './syncRequest';
import { syncProblems } from './syncStatus';

let current: { email: string; stopper: AbortController; ended: Promise<SyncResult> } | undefined;
let lastEnd = 0;
let lastResult: SyncResult | undefined;
let failures = 0;

// Where only the token is gone, the run says so itself.
on('qm-session-changed', () => {
  // Who signs in again has not to wait for what failed before.
  failures = 0;
  if (readSession()?.email !== current?.email)
    current?.stopper.abort(new Error('the account has changed'));
});

export function syncBackoffMs(failuresInARow: number): number {
  return Math.min(300_000, 10_000 * 2 ** Math.max(0, failuresInARow));
}

export function lastSyncResult(): SyncResult | undefined {
  return lastResult;
}

export function isSyncing(): boolean {
  return current !== undefined;
}

/** How long an automatic run must still wait. A clock that was set back holds up nothing. */
export function timeToNextRun(): number {
  const passed = Date.now() - lastEnd;
  return passed < 0 ? 0 : syncBackoffMs(failures) - passed;
}

/** Exchanges notes and keys with the account. Never rejects. */
export async function runSync(reason: SyncReason): Promise<SyncResult> {
  if (!isMainWindow()) return refusal('only the main window syncs');
  // Two runs never work side by side: each relies on the cursor and the bases being its own.
  if (current) return refusal('already running');
  const session = readSession();
  if (!session) return refusal('not signed in');
  if (reason !== 'manual' && timeToNextRun() > 0) return refusal('too soon');

  const stopper = new AbortController();
  const ended = Promise.resolve().then(() => exchange(reason, session.email, stopper.signal));
  current = { email: session.email, stopper, ended };
  void stopWhenHung(stopper, ended);
  const result = await ended;
  current = undefined;
  if (result.notes) emit('qm-sync-done', result);
  if (result.kv?.pull.ok) exchangePictures(reason === 'manual');
  return result;
}

/** At the user's own wish. A run under way may miss what was changed since it began: another follows. */
export async function syncNow(): Promise<SyncResult> {
  while (current) await current.ended;
  return runSync('manual');
}

/** A service that has gone silent would leave its request open for good. */
async function stopWhenHung(stopper: AbortController, ended: Promise<SyncResult>): Promise<void> {
  const startedAt = Date.now();
  const timeLeft = () => Math.max(startedAt + HUNG_MS, requestMayLastUntil()) - Date.now();
  while (current?.ended === ended && timeLeft() > 0) await Promise.race([ended, sleep(timeLeft())]);
  stopper.abort(new Error(NO_ANSWER));
}

async function exchange(reason: SyncReason, email: string, run: AbortSignal): Promise<SyncResult> {
  try {
    const check = await reconcileAccountData(email);
    if (check.action === 'blocked') return refusal(check.reason);
    // Every window loads again then, and the new page's first run follows.
    if (check.changed) return refusal('account data switched');
    const done: SyncResult = {
      ok: true,
      reason,
      notes: await syncNotes(run),
      kv: await syncKv(run),
    };
    if (!isNotesFolderSynced()) done.folderNotSynced = true;
    const problems = syncProblems(done);
    return counted(problems.length === 0 ? done : { ...done, ok: false, problems });
  } catch (error) {
    const { message } = error as Error;
    console.warn('[sync] run failed', message);
    return counted(refusal(message));
  }
}

function exchangePictures(isManual: boolean): void {
  import('./syncPictures')
    .then(({ syncPictures }) => syncPictures(isManual))
    .catch(failedTo('sync the pictures', undefined));
}

function counted(result: SyncResult): SyncResult {
  lastEnd = Date.now();
  lastResult = result;
  failures = result.ok ? 0 : failures + 1;
  return result;
}

function refusal(reason = ''): SyncResult {
  return { ok: false, reason: reason || 'failed' };
}
