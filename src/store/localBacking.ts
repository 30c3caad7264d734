import type { Backing, Change } from './backing';

/** Keeps the store in the page's own storage, where there is no desktop host. */
export function createLocalBacking(storage: Storage, mayWrite = (_key: string) => true): Backing {
  /** Values that the full storage refused; they stay readable while the page lives. */
  const refused = new Map<string, string>();

  function write(changes: Change[]): string[] {
    if (!changes.every(({ key }) => mayWrite(key))) return [];
    for (const { key, text } of changes) {
      refused.delete(key);
      if (text === null) storage.removeItem(key);
      else if (!tryToKeep(storage, key, text)) refused.set(key, text);
    }
    return [];
  }

  return {
    read: (key) => refused.get(key) ?? storage.getItem(key),
    write,
    isKept: (key) => !refused.has(key) && mayWrite(key),
    isOnDisk: () => true,
    keepCopies() {},
    takeCopies: () => [],
    writeInBackground: async (changes) => write(changes),
    keys: () => [...new Set([...Object.keys(storage), ...refused.keys()])],
    fileNames: () => [],
    clear: () => ({ filesDeleted: 0, errors: [] }),
  };
}

function tryToKeep(storage: Storage, key: string, text: string): boolean {
  try {
    storage.setItem(key, text);
    return true;
  } catch (error) {
    console.error(`[store] "${key}" could not be stored`, error);
    return false;
  }
}
