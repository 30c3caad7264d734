/*
 * Compares chapters and steps to the one before or after, going by the book's id where a step
 * leaves the book.
 */
import { findBook, getBookById } from './books';

export interface ChapterRef {
  book: string;
  chapter: number;
}

export function isSameChapter(one: ChapterRef, other: ChapterRef): boolean {
  return one.book === other.book && one.chapter === other.chapter;
}

/** Across the ends of books; nothing beyond the ends of the Bible. */
export function stepChapter({ book, chapter }: ChapterRef, delta: 1 | -1): ChapterRef | undefined {
  const info = findBook(book);
  if (!info) return undefined;
  // A chapter past the end counts as one past it: back from Psalms 200 is min(200, 151) - 1 = 150.
  const next = Math.min(chapter, info.chapters + 1) + delta;
  if (next >= 1 && next <= info.chapters) return { book, chapter: next };
  const neighbour = getBookById(info.id + delta);
  return neighbour && { book: neighbour.name, chapter: delta > 0 ? 1 : neighbour.chapters };
}
