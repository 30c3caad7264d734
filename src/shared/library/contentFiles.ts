import { contentUrl, fetchJsonOrNull, loadContentManifest } from '@/store/content';

export { fetchJsonOrNull };

/** A loader that reads each file once, and again only after a failure or when it is built anew. */
export function createJsonCache<File, Value>(
  read: (file: File) => Value | null | undefined | Promise<Value>,
  fetchFile: (path: string) => Promise<File | null> = fetchJsonOrNull,
) {
  const loads = new Map<string, Promise<Value | null>>();
  return async (path: string | null): Promise<Value | null> => {
    if (!path) return null;
    await loadContentManifest();
    const key = contentUrl(path);
    const load = loads.get(key) ?? fetchFile(path).then((file) => (file && read(file)) ?? null);
    loads.set(key, load);
    const value = await load;
    if (value === null) loads.delete(key);
    return value;
  };
}
