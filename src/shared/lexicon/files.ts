import { fetchContentJSON, fetchContentText } from '@/store/content';

const loads = new Map<string, Promise<unknown>>();

export function loadLexiconFile<T>(path: string): Promise<T> {
  return loadOnce(path, () => fetchContentJSON<T>(path, { tries: 1 }));
}

/** For a long file, of which only some entries are parsed. */
export function loadLexiconText(path: string): Promise<string> {
  return loadOnce(path, () => fetchContentText(path, { tries: 1 }));
}

/** Every caller shares one load of a file. A failed one is forgotten, so the next call tries again. */
function loadOnce<T>(path: string, start: () => Promise<T>): Promise<T> {
  let load = loads.get(path);
  if (!load) {
    load = start().catch((error) => {
      loads.delete(path);
      throw error;
    });
    loads.set(path, load);
  }
  return load as Promise<T>;
}
