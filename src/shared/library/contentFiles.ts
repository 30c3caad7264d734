import { isSafeContentPath } from '@core/books/fileNames';
import {
  contentUrl,
  fetchContentJSON,
  isContentAvailable,
  loadContentManifest,
} from '@/store/content';

/** A side file of the library, which a book can do without: null when it cannot be had. */
export async function fetchJsonOrNull<T>(path: string | null): Promise<T | null> {
  if (!path || !isSafeContentPath(path)) return null;
  await loadContentManifest();
  if (!isContentAvailable(path)) return null;
  return fetchContentJSON<T>(path, { tries: 1 }).catch(() => null);
}

/** A loader that reads each file once, and again only after a failure or when it is built anew. */
export function createJsonCache<File, Value>(read: (file: File) => Value | null | undefined) {
  const loads = new Map<string, Promise<Value | null>>();
  return async (path: string | null): Promise<Value | null> => {
    if (!path) return null;
    await loadContentManifest();
    const key = contentUrl(path);
    const load =
      loads.get(key) ?? fetchJsonOrNull<File>(path).then((file) => (file && read(file)) ?? null);
    loads.set(key, load);
    const value = await load;
    if (value === null) loads.delete(key);
    return value;
  };
}
