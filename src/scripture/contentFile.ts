import { fetchContentJSON, isContentAvailable } from '@/store/content';

/** A reader is waiting: one try, and none for a file that is known to be missing. */
export async function loadContentFile<T>(path: string): Promise<T> {
  if (!isContentAvailable(path)) throw new Error(`not installed: ${path}`);
  return fetchContentJSON<T>(path, { tries: 1 });
}
