/*
 * Moves the device's data between account owners, deletes accounts, and answers the page requests
 * that depend on who the owner is. A hand-over has the open pages save, moves the files, rereads
 * the store and then tells outdated pages that their data has moved. Page starts, hand-overs and
 * deletions share one queue, headed by whatever the last run left unfinished. Between them, the
 * outdated mark and the `starting` set tell which windows still hold account data that needs
 * saving.
 */
import { dirname } from 'node:path';
import { type HandedOver, NOBODY, type Owner } from '@contract/accountData';
import { keyFromFileName } from '@contract/storeFileNames';
import type { StoreSnapshot } from '@contract/storeFiles';
import { diskFault } from '@core/diskFaults';
import { finishHandOver, handOver, ownerOf } from '@core/handOver';
import { oneAtATime } from '@core/oneAtATime';
import type { AppWindow } from '../desktop/appWindow';
import { handle } from '../desktop/channels';
import type { Desktop } from '../desktop/desktop';
import { showMessage } from '../desktop/dialogs';
import { cancelSaveRequests, requestSave } from '../desktop/saveRequests';
import { saveOrConfirm } from '../desktop/unload';
import { log } from '../log';
import type { StoreFiles } from '../storeFiles';
import { NOT_ON_DISK, tellUnsaved } from '../unsavedWork';
import { type AccountFolders, isAccountDataFile, openAccountFiles } from './accountFiles';
import { openDeletedAccounts } from './deletedAccounts';
import { isOutdated, setOutdated, waitForWrites, waitUntilNoWrites } from './writeGuard';

/** How long a window that keeps writing can hold up a hand-over. */
const QUIET_TIMEOUT_MS = 10_000;

/**
 * Passes the device's data from account to account, and gives each new page its owner's. The returned function
 * tells whether an address has work here.
 */
export function serveAccountData(
  folders: AccountFolders,
  store: StoreFiles,
  desktop: Pick<Desktop, 'windows' | 'send'>,
  onAccountLeft = async () => {},
): (email: string) => boolean {
  const files = openAccountFiles(folders);
  const { deleted, unfinished } = openDeletedAccounts(dirname(folders.store));
  const enqueue = oneAtATime();
  // Windows that have asked for their data and wait in the queue. They have nothing to save and
  // need no reload, since their turn gives them the data of whoever is owner by then.
  const starting = new Set<AppWindow>();

  /** Lets every window save what it holds, then takes no more account data from any. */
  async function closePages(): Promise<void> {
    const holdsData = (window: AppWindow) => !isOutdated(window) && !starting.has(window);
    const windows = [...desktop.windows].filter(holdsData);
    if (windows.length === 0) return;
    const results = await Promise.all(windows.map((it) => requestSave(it, 'account-change')));
    if (results.some(({ outcome }) => outcome === 'failed'))
      log.warn('[account] a window could not save its last changes');
    // The order matters: first a quiet moment, then the marks that shut out new account data, then
    // the writes that had begun before the marks.
    await waitUntilNoWrites(AbortSignal.timeout(QUIET_TIMEOUT_MS));
    for (const window of desktop.windows) setOutdated(window, true);
    await waitForWrites();
  }

  async function move(from: Owner, to: string): Promise<number> {
    if (from && from !== to) {
      await closePages();
      await onAccountLeft();
      // Only files are moved, so a record that is not on disk yet would miss the hand-over.
      // Throwing here leaves the owner as it was.
      if (!(await store.settle())) throw new Error('some records are not on disk yet');
    }
    return withStoreReread(handOver(files, from, to));
  }

  /** No hand-over can begin before: the user is told what to do. */
  async function isAllOnDisk(window: AppWindow): Promise<boolean> {
    if (await store.settle()) return true;
    const unsaved = store.unsaved();
    if (unsaved) {
      const text = `${tellUnsaved(unsaved, folders.store)} You can sign out as soon as it is there.`;
      await showMessage(window, { title: NOT_ON_DISK, text, buttons: ['OK'] }).catch(() => {});
    }
    return false;
  }

  /** A page only learns that the hand-over failed. */
  async function tellDiskFault(error: NodeJS.ErrnoException, window: AppWindow): Promise<never> {
    const fault = diskFault(error);
    if (fault) {
      const text = `${error.path}: ${fault}. Until that is mended, only the account whose work it is can sign in here.`;
      const message = { title: 'The work here can’t be put away', text, buttons: ['OK'] };
      await showMessage(window, message).catch(() => {});
    }
    throw error;
  }

  async function withStoreReread(moving: Promise<number>): Promise<number> {
    const before = ownerOf(files);
    // A failed move may have shifted some files already, so the store is reread then too. The
    // count alone is not enough on success: if Anna leaves and Ben has nothing put away, 0 files
    // come back, yet Anna's are gone.
    const restored = await moving.catch((error) => {
      store.reread(isAccountDataFile);
      throw error;
    });
    if (restored > 0 || ownerOf(files) !== before) store.reread(isAccountDataFile);
    return restored;
  }

  async function switchOwner(
    to: string,
    presumed: Owner,
    requester: AppWindow,
  ): Promise<HandedOver> {
    // The page's guess counts only while no owner is recorded; a recorded `NOBODY` stands.
    const from = ownerOf(files) ?? presumed;
    if (!from && !to) return { changed: false, from };
    const changesOwner = from !== null && from !== to;
    const restored = await move(from, to).catch((error: Error) => {
      log.error('[account] the data could not be moved', error.stack);
      // The owner's pages must load; what is still put away comes at a later try.
      if (ownerOf(files) === to && (changesOwner || isOutdated(requester))) return 0;
      throw error;
    });
    // From Anna to Ben, `move` has closed the pages already and this returns at once. It does its
    // work where no account left but the data still changed, as when a signed-out device gets
    // Anna's files back. If unclaimed data is merely claimed and nothing is restored, the
    // requester stays open and `changed` is false.
    if (changesOwner || restored > 0) await closePages();
    const changed = isOutdated(requester);
    if (changed) reloadPages(to, from);
    return { changed, from };
  }

  function reloadPages(owner: string, from: Owner): void {
    for (const window of desktop.windows) {
      if (isOutdated(window) && !starting.has(window))
        window.send('account-data-moved', { owner, from });
    }
  }

  /** Puts a deleted account's data away, as at a sign-out, and then removes what was put away. */
  async function removeAccount(email: string): Promise<string[]> {
    if (ownerOf(files) === email) await move(email, NOBODY);
    // The sync's markers of all accounts lie in the store.
    const markers = Object.keys(store.read().texts).filter((file) =>
      keyFromFileName(file).endsWith(`:${email}`),
    );
    const changes = markers.map((file) => ({ file, text: null }));
    await store.write({ changes }, (news) => desktop.send('store-changed', news));
    // While files remain, the address stays in `unfinished`, so the next start tries again.
    const left = await files.remove(email);
    if (left.length > 0) log.error('[account] files of a deleted account remain', left.join('\n'));
    else await unfinished.remove(email);
    return left;
  }

  async function deleteAccount(email: string, requester: AppWindow): Promise<string[]> {
    const wasOwner = ownerOf(files) === email;
    const left = await enqueue(async () => {
      // Both notes are made before anything is removed, so a deletion that is cut off is resumed
      // by `finishLastRun`. The one in `deleted` outlasts the removal and makes
      // `account-local-keep` ignore late values.
      await Promise.all([deleted.add(email), unfinished.add(email)]);
      return removeAccount(email);
    });
    if (left.length > 0) {
      const text = `These files could not be removed:\n${left.join('\n')}`;
      const message = { title: 'Some files remain', text, buttons: ['OK'] };
      await showMessage(requester, message).catch(() => {});
    }
    if (wasOwner) reloadPages(NOBODY, email);
    return left;
  }

  async function finishLastRun(): Promise<void> {
    await withStoreReread(finishHandOver(files));
    for (const email of unfinished.read()) await removeAccount(email);
  }

  /** A page starts with the data of one owner, never in the middle of a hand-over. */
  function startPage(window: AppWindow): Promise<StoreSnapshot> {
    // Marked at once, not in the queue, so that a hand-over already under way passes over this
    // window.
    starting.add(window);
    cancelSaveRequests(window);
    window.pictures.clear();
    return enqueue(async () => {
      const owner = ownerOf(files);
      starting.delete(window);
      setOutdated(window, owner === NOBODY);
      return { ...store.read(), owner };
    });
  }

  // Queued before the handlers exist, so the first page waits for it. A failure is only logged,
  // and pages can still start.
  enqueue(finishLastRun).catch((error: Error) => {
    log.error('[account] the last hand-over could not be finished', error.stack);
  });

  handle('store-read', (_, window) => startPage(window));
  handle('save-all-windows', async (_, window) => {
    return (await saveOrConfirm([...desktop.windows])) && isAllOnDisk(window);
  });
  handle('account-hand-over', ({ to, presumed }, window) =>
    enqueue(async () => {
      // The address may have a new account.
      await Promise.all([deleted.remove(to), unfinished.remove(to)]);
      // By now the address is off both lists; left in `unfinished`, it would have its new data
      // removed at the next start.
      return switchOwner(to, presumed, window);
    }).catch((error) => tellDiskFault(error, window)),
  );
  const hasWork = (email: string) => ownerOf(files) === email || files.holds(email);
  handle('refused-work', ({ email }) => hasWork(email));
  handle('account-delete', ({ email }, window) => deleteAccount(email, window));
  handle('account-local-keep', async ({ email, values }) => {
    if (!deleted.read().includes(email)) await files.keepLocal(email, values);
  });
  handle('account-local-take', ({ email, keysInUse }) => files.takeLocal(email, keysInUse));
  return hasWork;
}
