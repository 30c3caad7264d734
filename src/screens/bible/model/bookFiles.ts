import { findBook } from '@core/bible/books';
import { loadContentFile } from '@/scripture/contentFile';

const KEPT_BOOKS = 2;

/** The files of the books that were read last, the newest book at the end. */
const kept = new Map<string, Map<string, Promise<unknown>>>();

/**
 * A content file that holds a whole book, by its folder. Such files are large: those of the last two
 * books are kept. After a failure the next call tries again.
 */
export function loadBookFile<File>(folder: string, book: string): Promise<File> {
  const files = kept.get(book) ?? new Map<string, Promise<unknown>>();
  kept.delete(book);
  kept.set(book, files);
  for (const oldest of [...kept.keys()].slice(0, -KEPT_BOOKS)) kept.delete(oldest);

  const number = String(findBook(book)?.id).padStart(2, '0');
  const file = files.get(folder) ?? loadContentFile<File>(`${folder}${number}.json`);
  files.set(folder, file);
  file.catch(() => files.delete(folder));
  return file as Promise<File>;
}
