import { fetchContentJSON } from '@/store/content';

const loads = new Map<string, Promise<unknown>>();

/** Every caller shares one load of a file. A failed one is forgotten, so the next call tries again. */
export function loadLexiconFile<T>(path: string): Promise<T> {
  let load = loads.get(path);
  if (!load) {
    load = fetchContentJSON(path, { tries: 1 }).catch((error) => {
      loads.delete(path);
      throw error;
    });
    loads.set(path, load);
  }
  return load as Promise<T>;
}
