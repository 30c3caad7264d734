/*
 * Makes the start-up calls of a window in turn; the main window then also begins two jobs that
 * wait for idle time before importing their modules.
 */
import { isMainWindow } from '@/store/platform';
import { printPreviousPerfLog, watchLongTasks } from '@/utils/performanceLog';
import { idleTime } from '@/utils/slices';
import { hidePhoneSplash, startLifecycle } from './appLifecycle';
import { startCrashHeartbeat } from './crashGuard';

/** What begins once the signed-in workspace stands, in this order. */
export function startUpWork(screen: string | null): void {
  startCrashHeartbeat();
  printPreviousPerfLog();
  watchLongTasks();
  startLifecycle(screen ?? 'home');
  hidePhoneSplash();
  if (!isMainWindow()) return;
  // Neither job is awaited: both reach their idle wait before this function returns, and the
  // import of one does not hold up the other.
  startSync();
  keepBacklinks();
}

async function keepBacklinks(): Promise<void> {
  await idleTime();
  const { installBacklinkListeners } = await import('@/store/noteText/backlinkUpkeep');
  installBacklinkListeners();
}

async function startSync(): Promise<void> {
  await idleTime();
  (await import('./accountSync')).installSyncTriggers();
}
