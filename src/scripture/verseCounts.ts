import { findBook } from '../../contract/bible/books';
import { VERSE_COUNTS_PATH, type VerseCounts } from '../../contract/bible/text';
import { loadContentFile } from './contentFile';

let counts: VerseCounts | undefined;
let loading: Promise<void> | undefined;

/** Called at the page's start; whoever needs verses judged exactly waits for it. Never fails. */
export function loadVerseCounts(): Promise<void> {
  loading ??= loadContentFile<VerseCounts>(VERSE_COUNTS_PATH).then(
    (loaded) => {
      counts = loaded;
    },
    (error) => console.warn('[scripture] verse numbers go unchecked', error),
  );
  return loading;
}

/**
 * Whether the English Bible has this chapter, and this verse when one is given. Without the
 * counts, any verse of a real chapter passes: better a link too many than one refused.
 */
export function verseExists(
  book: string,
  chapter: number | string,
  verse: number | string | null = null,
): boolean {
  const info = findBook(book);
  if (!info || !isWithin(Number(chapter), info.chapters)) return false;
  const verses = counts?.[info.id - 1]?.[Number(chapter) - 1] ?? Number.POSITIVE_INFINITY;
  return verse === null || isWithin(Number(verse), verses);
}

function isWithin(number: number, last: number): boolean {
  return Number.isInteger(number) && number >= 1 && number <= last;
}
