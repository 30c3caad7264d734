import type { BookInfo, Testament } from '@core/bible/books';

/** Something for each verse: by book, then by chapter and verse, both counted from 0. Verses may be missing. */
export type Bible<Verse> = Map<BookInfo, Verse[][]>;

export interface Place {
  book: BookInfo;
  chapter: number;
  verse: number;
}

export function mapVerses<From, To>(
  bible: Bible<From>,
  change: (verse: From, place: Place) => To,
): Bible<To> {
  const changeBook = (book: BookInfo, chapters: From[][]) =>
    chapters.map((verses, chapter) =>
      verses.map((verse, index) => change(verse, { book, chapter: chapter + 1, verse: index + 1 })),
    );
  return new Map([...bible].map(([book, chapters]) => [book, changeBook(book, chapters)]));
}

export function verseAt<Verse>(bible: Bible<Verse>, place: Place): Verse | undefined {
  return bible.get(place.book)?.[place.chapter - 1]?.[place.verse - 1];
}

export function putVerse<Verse>(bible: Bible<Verse>, place: Place, verse: Verse): void {
  const chapters = bible.get(place.book) ?? [];
  const verses = chapters[place.chapter - 1] ?? [];
  verses[place.verse - 1] = verse;
  chapters[place.chapter - 1] = verses;
  bible.set(place.book, chapters);
}

export function allVerses<Verse>(bible: Bible<Verse>): Verse[] {
  return [...bible.values()].flat(2) as Verse[];
}

export function onlyTestament<Verse>(bible: Bible<Verse>, testament: Testament): Bible<Verse> {
  return new Map([...bible].filter(([book]) => book.testament === testament));
}

/** Chapters or verses as the files hold them: under their numbers. */
export function byNumber<Item>(items: Item[]): Record<string, Item> {
  return Object.fromEntries(items.flatMap((item, index) => [[index + 1, item]]));
}
