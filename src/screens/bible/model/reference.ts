import type { NavData } from '@contract/navigation';
import { findBook, getBookById } from '@core/bible/books';
import { resolveRefBookName } from '@core/bible/references/bookNames';
import { verseExists } from '@/scripture/verseCounts';

export interface ChapterRef {
  book: string;
  chapter: number;
}

export interface Reference extends ChapterRef {
  /** The selected verse. */
  verse: number | null;
}

export function isSameChapter(one: ChapterRef, other: ChapterRef): boolean {
  return one.book === other.book && one.chapter === other.chapter;
}

export function chapterCount(book: string): number {
  return findBook(book)?.chapters ?? 1;
}

/** Across the ends of books; nothing beyond the ends of the Bible. */
export function stepChapter({ book, chapter }: ChapterRef, delta: 1 | -1): ChapterRef | undefined {
  const info = findBook(book);
  if (!info) return undefined;
  const next = Math.min(chapter, info.chapters + 1) + delta;
  if (next >= 1 && next <= info.chapters) return { book, chapter: next };
  const neighbour = getBookById(info.id + delta);
  return neighbour && { book: neighbour.name, chapter: delta > 0 ? 1 : neighbour.chapters };
}

/** Where a request from outside leads; what it leaves unsaid stays as it is shown. */
export function requestedReference(request: NavData, shown: ChapterRef): Reference {
  const book =
    typeof request.book === 'string' && request.book ? fullName(request.book) : shown.book;
  const chapter = toPositiveInt(request.chapter) ?? (book === shown.book ? shown.chapter : 1);
  return { book, chapter, verse: existingVerse({ book, chapter }, request.verse) };
}

/** Null for a verse that the chapter does not have. */
export function existingVerse({ book, chapter }: ChapterRef, value: unknown): number | null {
  const verse = toPositiveInt(value);
  return verse && verseExists(book, chapter, verse) ? verse : null;
}

/** A whole number from 1, given as a number or in digits. */
export function toPositiveInt(value: unknown): number | null {
  const count = Number.parseInt(String(value), 10);
  return count >= 1 ? count : null;
}

function fullName(book: string): string {
  return findBook(book)?.name ?? resolveRefBookName(book);
}

/** "1 Cor" for "1 Corinthians". */
export function shortBookName(book: string): string {
  return findBook(book)?.abbrev.replace(/^\d/, '$& ') ?? book;
}
