import { kvStore } from '../../../store/kvStore';
import { isMainWindow } from '../../../store/platform';
import { quietly } from '../../../utils/quietly';

/**
 * Where the workspace's records stand. A study window starts from the main window's and keeps its
 * own for as long as it is open, reloads included.
 */
export const workspaceStorage = {
  read(key: string): string | null {
    return (isMainWindow() ? null : sessionStorage.getItem(key)) ?? kvStore.getItem(key);
  },
  write(key: string, text: string): void {
    if (!isMainWindow()) quietly(() => sessionStorage.setItem(key, text));
    else if (kvStore.getItem(key) !== text) kvStore.setItem(key, text);
  },
  /** What could not be restored is put aside before it is written over. */
  keepAside: (key: string) => kvStore.markDamaged(key),
};
