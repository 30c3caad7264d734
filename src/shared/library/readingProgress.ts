import type { BookId, ReaderSectionIndex } from '@core/books/types';
import { isPlainObject } from '@core/isPlainObject';
import type { TextLine } from '@/kit/textLine';
import { kvStore } from '@/store/kvStore';
import { type StoredValue, storedValue } from '@/store/storedValue';

/** The line at the top of the view, in a paragraph that begins above it. */
export interface PlacedLine extends TextLine {
  offset: number;
}

/** Where the user stopped in one book. It stays on this device. */
export interface ReadingProgress {
  section: ReaderSectionIndex;
  scrollTop: number;
  /** The paragraph, or else the block, at the top of the view, and how it begins. */
  para?: number;
  block?: number;
  snip?: string;
  /** How far its beginning is below the top. */
  paraOffset?: number;
  line?: PlacedLine;
  totalSections: number;
  percent: number;
  timestamp: number;
  bv?: string;
}

const KEY = 'quillmeridian-reading-progress';

kvStore.migrateKeysFromLocalStorage([KEY]);

/** By book id. One odd record does not condemn the others. */
export const readingProgress: StoredValue<Record<string, ReadingProgress>> = storedValue(KEY, {
  fallback: {},
});

export function getBookProgress(bookId: BookId | null | undefined): ReadingProgress | null {
  const progress = readingProgress.get()[String(bookId)];
  return progress && isPlainObject(progress) ? progress : null;
}

export function setBookProgress(bookId: BookId, progress: ReadingProgress): void {
  readingProgress.update((all) => ({ ...all, [bookId]: progress }));
}

export function isPastStart({ section, scrollTop, para = 0, block = 0 }: ReadingProgress): boolean {
  return section > 0 || scrollTop > 0 || para > 0 || block > 0;
}
