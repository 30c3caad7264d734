/*
 * Builds caches for content files, keyed by each file's URL. They keep promises instead of values,
 * so callers that ask while a file is loading share one read.
 */
import { contentUrl, fetchJsonOrNull, loadContentManifest } from '@/store/content';

export { fetchJsonOrNull };

/** A loader that reads each file once, and again only after a failure or when it is built anew. */
export function createJsonCache<File, Value>(
  read: (file: File) => Value | null | undefined | Promise<Value>,
  fetchFile: (path: string) => Promise<File | null> = fetchJsonOrNull,
) {
  const loads = new Map<string, Promise<Value | null>>();

  async function readFile(path: string): Promise<Value | null> {
    const file = await fetchFile(path);
    try {
      return (file && (await read(file))) ?? null;
    } catch (error) {
      console.warn(`[content] ${path} is not what it should be:`, error);
      return null;
    }
  }

  return async (path: string | null): Promise<Value | null> => {
    if (!path) return null;
    // The manifest must be there before `contentUrl` is asked for the key.
    await loadContentManifest();
    const key = contentUrl(path);
    const load = loads.get(key) ?? readFile(path);
    loads.set(key, load);
    const value = await load;
    // Null is not kept, so the next call reads the file again, also when `read` itself found
    // nothing in it.
    if (value === null) loads.delete(key);
    return value;
  };
}
