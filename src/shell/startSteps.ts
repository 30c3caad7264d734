/**
 * Everything that starts with the page. A step goes into an idle list, with a dynamic import,
 * unless the first screen needs it or an event could come before it listens.
 */
import { on } from '@contract/events';
import { hidePhoneSplash, startLifecycle } from '@/kit/appLifecycle';
import { installTextUndo } from '@/kit/textUndo';
import { followAccountData } from '@/store/account/accountSwitch';
import { protectStoredSession } from '@/store/account/session';
import { followContentBuild } from '@/store/contentStatus';
import { isMainWindow, watchMainWindow } from '@/store/platform';
import { installSaveRequests } from '@/store/saveRequests';
import { installErrorReporters, reportRendererError } from '@/utils/errorReports';
import { printPreviousPerfLog, watchLongTasks } from '@/utils/performanceLog';
import { sleep } from '@/utils/sleep';
import { idleTime } from '@/utils/slices';
import { installAiGuard } from './aiGuard';
import { startCrashHeartbeat } from './crashGuard';
import { installHeaderAutoHide } from './headerAutoHide';
import { installPhoneSelection } from './phoneSelection';

type Step = () => unknown;

const LONGEST_WAIT_FOR_SYNC_MS = 20_000;

/** In every window, before the first render. */
export function startPage(): void {
  installPhoneSelection();
  installTextUndo();
  installAiGuard();
  installErrorReporters();
  installSaveRequests();
  followAccountData();
  installHeaderAutoHide();
  on('qm-start-sermon', async (request) => {
    const { startSermon } = await import('@/screens/sermon/startSermon');
    await startSermon(request);
  });
  on('qm-add-to-sermon', ({ id, text, heading, waitFor }) =>
    waitFor(
      import('@/screens/sermon/document/savedSermons').then((it) =>
        it.addToSermon(id, text, heading),
      ),
    ),
  );
  runStepsWhenIdle([
    followContentBuild,
    async () => (await import('./printKey')).installPrintKey(),
    async () =>
      (await import('@/shared/assistant/copying/copyWithSources')).installCopyWithSources(),
    // Not awaited: a locked keyring would hold up the steps after it.
    () => void protectStoredSession(),
    async () => (await import('@/store/syncedCollection')).followAllCollections(),
    async () => void (await import('@/shared/web/webViewerService')).installWebViewerService(),
    async () => void (await import('@/shared/library/catalog')).pruneCatalogToManifest(),
    async () => (await import('@/shared/library/migrateUserData')).installLibraryMigration(),
    async () => (await import('@/shared/editor/pictures')).installPictureRefusal(),
  ]);
}

/** Once the signed-in workspace is on the screen. */
export function startWorkspace(screen: string | null): void {
  printPreviousPerfLog();
  watchLongTasks();
  hidePhoneSplash();
  // The first screen that is opened finds the head and the controls of all screens there.
  runStepsWhenIdle([() => import('@/kit/ScreenHead')]);
  if (isMainWindow()) startMainWindow(screen);
  else watchMainWindow(() => startMainWindow(screen));
}

/** What one window does for all. */
function startMainWindow(screen: string | null): void {
  startCrashHeartbeat();
  startLifecycle(screen ?? 'home');
  runStepsWhenIdle([
    async () => (await import('@/store/oldItems')).takeOldItems(),
    async () => (await import('@/shared/documents/writing/tourDocument')).returnFromBrokenTour(),
    async () => (await import('@/shared/documents/versions')).dropVersionsOfDeleted(),
    startSync,
    async () => (await import('@/store/noteText/backlinkUpdates')).installBacklinkListeners(),
    async () => (await import('@/store/noteText/libraryBacklinks')).rebuildLibraryBacklinks(),
    () => import('@/shared/search/providers/searchProviders'),
    async () => (await import('@/shared/search/warmUp/searchBoot')).initializeSearchIndex(),
  ]);
}

/** A first sync takes long, and longer beside the indexes; but on a slow line these go ahead. */
async function startSync(): Promise<void> {
  const { installSyncTriggers } = await import('@/store/sync/syncTriggers');
  await Promise.race([installSyncTriggers(), sleep(LONGEST_WAIT_FOR_SYNC_MS)]);
}

let idleQueue: Promise<unknown> = Promise.resolve();

/** One after the other, so that every store listens before the sync's first pull. */
function runStepsWhenIdle(steps: Step[]): void {
  for (const step of steps) {
    idleQueue = idleQueue
      .then(idleTime)
      .then(step)
      .catch((error) => reportRendererError('start', error));
  }
}
