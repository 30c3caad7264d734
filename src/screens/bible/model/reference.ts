import type { NavData } from '@contract/navigation';
import { findBook } from '@core/bible/books';
import type { ChapterRef } from '@core/bible/chapters';
import { resolveRefBookName } from '@core/bible/references/bookNames';
import { verseExists } from '@/scripture/verseCounts';

export interface Reference extends ChapterRef {
  /** The selected verse. */
  verse: number | null;
}

export function chapterCount(book: string): number {
  return findBook(book)?.chapters ?? 1;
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
