import { bookCode, findBook } from '@core/bible/books';
import type { ChapterMap } from '@core/bible/text';
import { remoteVersionMap, versionCoversTestament } from '@core/bible/versions';
import { bibleBookModules } from '@/data/bibleBookModules';
import { messageOf } from '@/utils/errorReports';
import { loadContentFile } from './contentFile';

const remoteIds = remoteVersionMap();

export function isRemoteVersion(version: string): boolean {
  return remoteIds.has(version.toLowerCase());
}

/** True once the book can be read in this version. After a failure the next call tries again. */
export async function ensureRemoteBook(book: string, version: string): Promise<boolean> {
  const key = version.toLowerCase();
  const id = remoteIds.get(key);
  if (!id) return true;

  const info = findBook(book);
  const text = info && bibleBookModules[info.id - 1]?.text;
  if (!text || !versionCoversTestament(id, info.testament)) return false;
  try {
    text[key] ??= await fetchBook(`/data/bibles/${id}/${bookCode(info)}.json`);
    return true;
  } catch (error) {
    console.warn(`[bibleService] could not load ${id} ${book}:`, messageOf(error));
    return false;
  }
}

/** A book is never fetched twice, so an error page in JSON must not pass for one. */
async function fetchBook(path: string): Promise<ChapterMap> {
  const file = await loadContentFile<ChapterMap | null>(path);
  const chapters = Object.entries(file ?? {});
  if (file && chapters.length > 0 && chapters.every(isChapter)) return file;
  throw new Error(`not a book: ${path}`);
}

function isChapter([number, chapter]: [string, ChapterMap[string] | null]): boolean {
  const verses = chapter?.verses;
  const holdsVerses = Array.isArray(verses) && verses.every((it) => typeof it?.text === 'string');
  return Number(number) >= 1 && holdsVerses;
}
