import { findBook } from './books';
import type { VerseCounts } from './text';

/** Whether the English Bible has this chapter, and this verse when one is given. */
export type VerseExists = (
  book: string,
  chapter: number | string,
  verse?: number | string | null,
) => boolean;

/** The counts are built content; they are asked for only when a verse is checked. */
export function createVerseExists(getCounts: () => VerseCounts | undefined): VerseExists {
  return (book, chapter, verse = null) => {
    const info = findBook(book);
    if (!info || !isWithin(Number(chapter), info.chapters)) return false;
    if (verse === null) return true;
    // Without the counts any verse passes: better a link too many than a true one refused.
    return isWithin(Number(verse), getCounts()?.[info.id - 1]?.[Number(chapter) - 1] ?? Infinity);
  };
}

function isWithin(number: number, last: number): boolean {
  return Number.isInteger(number) && number >= 1 && number <= last;
}
