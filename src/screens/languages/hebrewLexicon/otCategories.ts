import { findBook, findBookByShortName } from '@core/bible/books';

export type OtCategory = 'Torah' | 'History' | 'Wisdom' | 'Prophets';

export const OT_CATEGORIES: { name: OtCategory; color: string; lastBook: string }[] = [
  { name: 'Torah', color: '#c2410c', lastBook: 'Deuteronomy' },
  { name: 'History', color: '#1d4ed8', lastBook: 'Esther' },
  { name: 'Wisdom', color: '#15803d', lastBook: 'Song of Solomon' },
  { name: 'Prophets', color: '#7e22ce', lastBook: 'Malachi' },
];

/** Of a reference such as "Gen 1:1"; undefined when it names no book of the Old Testament. */
export function otCategoryOf(ref: string): OtCategory | undefined {
  const book = findBookByShortName(/^(.+) \d+:\d+/.exec(ref)?.[1]);
  if (!book) return undefined;
  return OT_CATEGORIES.find(({ lastBook }) => book.id <= (findBook(lastBook)?.id ?? 0))?.name;
}
