import { isPageOutdated, pageOwner } from '@/store/account/pageOwner';
import { kvStore } from '@/store/kvStore';
import { isMainWindow } from '@/store/platform';
import { tryTo } from '@/utils/errorReports';

/**
 * Where the workspace's records stand. A study window starts from the main window's and keeps its
 * own for as long as it is open, reloads included. One that has become the main window leaves the
 * closed window's in place until it has changes of its own to save.
 */
export const workspaceStorage = {
  read(key: string): string | null {
    return sessionStorage.getItem(ownKey(key)) ?? kvStore.getItem(key);
  },
  write(key: string, text: string): void {
    if (isPageOutdated()) return;
    if (!isMainWindow())
      tryTo("save the window's tabs", () => sessionStorage.setItem(ownKey(key), text));
    else {
      sessionStorage.removeItem(ownKey(key));
      if (kvStore.getItem(key) !== text) kvStore.setItem(key, text);
    }
  },
  /** What could not be restored is put aside before it is written over. */
  markDamaged: (key: string) => kvStore.markDamaged(key),
};

/** A study window outlives a change of account, and must not show the next one these tabs. */
function ownKey(key: string): string {
  return `${key}:${pageOwner()}`;
}
