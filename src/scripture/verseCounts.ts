import { findBook } from '@core/bible/books';
import { VERSE_COUNTS_PATH, type VerseCounts } from '@core/bible/text';
import { builtInFile } from '@/data/builtInBook';
import { ignoreErrors } from '@/utils/ignoreErrors';

/** Whether the English Bible has this chapter, and this verse when one is given. */
export function verseExists(
  book: string,
  chapter: number | string,
  verse: number | string | null = null,
): boolean {
  const info = findBook(book);
  if (!info || !isWithin(Number(chapter), info.chapters)) return false;
  if (verse === null) return true;
  // Without the counts any verse passes: better a link too many than a true one refused.
  const counts = ignoreErrors(() => builtInFile<VerseCounts>(VERSE_COUNTS_PATH));
  return isWithin(Number(verse), counts?.[info.id - 1]?.[Number(chapter) - 1] ?? Infinity);
}

function isWithin(number: number, last: number): boolean {
  return Number.isInteger(number) && number >= 1 && number <= last;
}
