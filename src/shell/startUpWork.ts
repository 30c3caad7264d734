import { printPreviousPerfLog, watchLongTasks } from '../utils/performanceLog';
import { hidePhoneSplash, startLifecycle } from './appLifecycle';
import { startCrashHeartbeat } from './crashGuard';

/** What begins once the signed-in workspace stands, in this order. */
export function startUpWork(screen: string | null): void {
  startCrashHeartbeat();
  printPreviousPerfLog();
  watchLongTasks();
  startLifecycle(screen ?? 'home');
  hidePhoneSplash();
}
