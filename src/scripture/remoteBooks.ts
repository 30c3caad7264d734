/*
 * Loads one book of a remote version on demand and keeps it in the shared book modules under the
 * lower-case version name, so a later call finds it there and fetches nothing.
 */
import { bookCode, findBook } from '@core/bible/books';
import { remoteVersionMap, versionCoversTestament } from '@core/bible/versions';
import { bibleBookModules } from '@/data/bibleBookModules';
import { fetchBook } from '@/data/bibleFiles';
import { messageOf } from '@/utils/errorReports';

const remoteIds = remoteVersionMap();

export function isRemoteVersion(version: string): boolean {
  return remoteIds.has(version.toLowerCase());
}

/** True once the book can be read in this version. After a failure the next call tries again. */
export async function ensureRemoteBook(book: string, version: string): Promise<boolean> {
  const key = version.toLowerCase();
  const id = remoteIds.get(key);
  // A version without a remote id needs no fetch, so the book is not even looked up.
  if (!id) return true;

  const info = findBook(book);
  // Book ids count from 1 and the modules from 0: id 43 is read at index 42.
  const text = info && bibleBookModules[info.id - 1]?.text;
  if (!text || !versionCoversTestament(id, info.testament)) return false;
  try {
    text[key] ??= await fetchBook(id, bookCode(info));
    return true;
  } catch (error) {
    console.warn(`[bibleService] could not load ${id} ${book}:`, messageOf(error));
    return false;
  }
}
