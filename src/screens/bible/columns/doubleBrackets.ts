import type { ChapterRef } from '@core/bible/chapters';

/** Whole verses that Westcott and Hort doubted and still printed; our copy of their text lacks them. */
const PASSAGES: [book: string, chapter: number, first: number, last: number][] = [
  ['Matthew', 16, 3, 3],
  ['Mark', 16, 9, 20],
  ['Luke', 22, 20, 20],
  ['Luke', 22, 43, 44],
  ['Luke', 24, 12, 12],
  ['Luke', 24, 40, 40],
  ['John', 7, 53, 53],
  ['John', 8, 1, 11],
];

export function isInDoubleBrackets({ book, chapter }: ChapterRef, verse: number): boolean {
  return PASSAGES.some(
    ([name, number, first, last]) =>
      name === book && number === chapter && first <= verse && verse <= last,
  );
}
