/*
 * Stores and walks values by verse. References count from 1 and the arrays from 0; `mapVerses`,
 * `verseAt` and `putVerse` convert between them, so callers need not. Books are map keys, so a
 * reference must hold the very `BookInfo` object that was stored.
 */
import type { BookInfo, Testament } from '@core/bible/books';

/** Something for each verse: by book, then by chapter and verse, both counted from 0. Verses may be missing. */
export type Bible<Verse> = Map<BookInfo, Verse[][]>;

export interface VerseRef {
  book: BookInfo;
  chapter: number;
  verse: number;
}

export function mapVerses<From, To>(
  bible: Bible<From>,
  change: (verse: From, ref: VerseRef) => To,
): Bible<To> {
  // `map` passes over holes, so `change` is not called for a missing verse and the gap stays.
  const changeBook = (book: BookInfo, chapters: From[][]) =>
    chapters.map((verses, chapter) =>
      verses.map((verse, index) => change(verse, { book, chapter: chapter + 1, verse: index + 1 })),
    );
  return new Map([...bible].map(([book, chapters]) => [book, changeBook(book, chapters)]));
}

export function verseAt<Verse>(bible: Bible<Verse>, ref: VerseRef): Verse | undefined {
  return bible.get(ref.book)?.[ref.chapter - 1]?.[ref.verse - 1];
}

/**
 * A verse already at the place is replaced; one put past the end leaves holes before it.
 */
export function putVerse<Verse>(bible: Bible<Verse>, ref: VerseRef, verse: Verse): void {
  const chapters = bible.get(ref.book) ?? [];
  const verses = chapters[ref.chapter - 1] ?? [];
  verses[ref.verse - 1] = verse;
  chapters[ref.chapter - 1] = verses;
  bible.set(ref.book, chapters);
}

export function allVerses<Verse>(bible: Bible<Verse>): Verse[] {
  // Depth 2 opens books and chapters, but not a verse that is itself an array, and drops the
  // holes.
  return [...bible.values()].flat(2) as Verse[];
}

export function onlyTestament<Verse>(bible: Bible<Verse>, testament: Testament): Bible<Verse> {
  return new Map([...bible].filter(([book]) => book.testament === testament));
}

/** Chapters or verses as the files hold them: under their numbers. */
export function byNumber<Item>(items: Item[]): Record<string, Item> {
  // `flatMap` skips holes, so a list with only its first and third items gets the keys 1 and 3;
  // with `map` a hole would make `fromEntries` throw.
  return Object.fromEntries(items.flatMap((item, index) => [[index + 1, item]]));
}
