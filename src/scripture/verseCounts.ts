import { findBook } from '@core/bible/books';
import { VERSE_COUNTS_PATH, type VerseCounts } from '@core/bible/text';
import { createVerseExists } from '@core/bible/verseCounts';
import { builtInFile } from '@/data/bibleFiles';
import { ignoreErrors } from '@/utils/ignoreErrors';

const readCounts = () =>
  // Ignored: the log has the reason.
  ignoreErrors(() => builtInFile<VerseCounts>(VERSE_COUNTS_PATH));

export const verseExists = createVerseExists(readCounts);

/** How many verses the English Bible has there; 0 when the counts are not installed. */
export function countVerses(book: string, chapter: number): number {
  const { id = 0 } = findBook(book) ?? {};
  return readCounts()?.[id - 1]?.[chapter - 1] ?? 0;
}
