import { normalizeBookName } from '@core/search/bookAliases';
import { libraryVerseIndex } from '@/shared/library/libraryVerseIndex';

const VERSE = /^((?:[123] *)?[a-z][a-z ]*) (\d+:\d+)$/i;

/** "jn 3:16-18" as the library's verse index knows it, "John 3:16"; null for any other text. */
export function asVerseReference(text: string): string | null {
  const [, book = '', place] = VERSE.exec(libraryVerseIndex.normalizeRef(text)) ?? [];
  return place ? `${normalizeBookName(book) ?? book} ${place}` : null;
}
