import { on } from '@contract/events';
import { isSyncedKey } from '@contract/syncedKeys';
import { isSyncing, runSync, timeToNextRun } from './runSync';

const CHANGE_DELAY_MS = 3000;
const SHORTEST_RETRY_MS = 1000;
const POLL_MS = 120_000;

let isInstalled = false;
let isRunScheduled = false;

/** From now on runs start by themselves, the first one at once. Resolves when that has ended. */
export async function installSyncTriggers(): Promise<void> {
  if (isInstalled) return;
  isInstalled = true;

  const onChange = () => isSyncing() || scheduleRun(CHANGE_DELAY_MS);
  on('qm-kv-queued', onChange);
  on('qm-kv-changed', ({ keys }) => keys.some(isSyncedKey) && onChange());
  setInterval(() => document.hidden || runSync('poll'), POLL_MS);
  document.addEventListener('visibilitychange', () => document.hidden || runSync('resume'));
  window.addEventListener('focus', () => runSync('resume'));
  on('qm-signed-in', () => scheduleRun(0));
  await runSync('login');
}

/** A burst of changes gives one run, and one that can't begin yet is not forgotten. */
function scheduleRun(delay: number): void {
  if (isRunScheduled) return;
  isRunScheduled = true;
  setTimeout(async () => {
    isRunScheduled = false;
    const { reason } = await runSync('change');
    if (reason === 'too soon' || reason === 'already running') {
      scheduleRun(Math.max(SHORTEST_RETRY_MS, timeToNextRun()));
    }
  }, delay);
}
