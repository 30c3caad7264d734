/*
 * Numbers the verses from 0 by counting through books, chapters and verses, and turns places into
 * numbers and back. `numberVerses` builds its tables once, and the functions it returns share
 * them. The verse keys are read and written without these tables, so a parsed key need not name a
 * verse that exists.
 */
import type { VerseCounts } from '../bible/text';

export interface VersePlace {
  /** From 1 to 66. */
  bookId: number;
  chapter: number;
  verse: number;
}

/** All verses of the Bible in their order, each known by one small number. */
export interface VerseNumbers {
  total: number;
  /** -1 for a verse that does not exist. */
  numberOf(place: VersePlace): number;
  placeOf(number: number): VersePlace;
  /** The numbers from `first` to before `end`; none for a chapter that does not exist. */
  chapterRange(bookId: number, chapter: number): { first: number; end: number };
}

export function numberVerses(counts: VerseCounts): VerseNumbers {
  const chapters: { bookId: number; chapter: number; first: number }[] = [];
  const chapterOf: number[] = [];
  const firstOfBook = [0];
  for (const [index, ofBook] of counts.entries()) {
    for (const [at, count] of ofBook.entries()) {
      chapters.push({ bookId: index + 1, chapter: at + 1, first: chapterOf.length });
      for (let verse = 0; verse < count; verse++) chapterOf.push(chapters.length - 1);
    }
    firstOfBook.push(chapters.length);
  }
  const chapterAt = Uint16Array.from(chapterOf);
  const total = chapterAt.length;

  function chapterRange(bookId: number, chapter: number) {
    const index = (firstOfBook[bookId - 1] ?? 0) + chapter - 1;
    const found = chapters[index];
    // A chapter past the end of its book lands in the next: if book 1 has 50 chapters, 1:51 gives
    // index 50, which is 2:1. So the entry must prove to be the one asked for.
    if (found?.bookId !== bookId || found.chapter !== chapter) return { first: 0, end: 0 };
    return { first: found.first, end: chapters[index + 1]?.first ?? total };
  }

  return {
    total,
    chapterRange,
    numberOf({ bookId, chapter, verse }) {
      const { first, end } = chapterRange(bookId, chapter);
      const number = first + verse - 1;
      // Without the lower bound, verse 0 would give the last verse of the chapter before.
      return verse >= 1 && number < end ? number : -1;
    },
    placeOf(number) {
      const { bookId = 0, chapter = 0, first = 0 } = chapters[chapterAt[number] ?? -1] ?? {};
      return { bookId, chapter, verse: number - first + 1 };
    },
  };
}

/** "43:3:16" */
export function parseVerseKey(key: string): VersePlace {
  // A part that is missing becomes 0, but one that is no number becomes NaN.
  const [bookId = 0, chapter = 0, verse = 0] = key.split(':').map(Number);
  return { bookId, chapter, verse };
}

export function verseKey({ bookId, chapter, verse }: VersePlace): string {
  return `${bookId}:${chapter}:${verse}`;
}
