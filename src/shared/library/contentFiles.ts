import { isSafeContentPath } from '@core/books/fileNames';
import { fetchContentJSON, isContentAvailable, loadContentManifest } from '@/store/content';

/** A side file of the library, which a book can do without: null when it cannot be had. */
export async function fetchJsonOrNull<T>(path: string | null): Promise<T | null> {
  if (!path || !isSafeContentPath(path)) return null;
  await loadContentManifest();
  if (!isContentAvailable(path)) return null;
  return fetchContentJSON<T>(path, { tries: 1 }).catch(() => null);
}
