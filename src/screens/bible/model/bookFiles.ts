import { findBook } from '@core/bible/books';
import { contentLoader } from '@/store/contentLoader';

/** They are large: those of an open book and of the one before it stay. */
const files = contentLoader<unknown>({ keep: 6 });

/** A content file that holds a whole book, by its folder. Null when it cannot be had. */
export function loadBookFile<File>(folder: string, book: string): Promise<File | null> {
  const number = String(findBook(book)?.id).padStart(2, '0');
  return files.find(`${folder}${number}.json`) as Promise<File | null>;
}
