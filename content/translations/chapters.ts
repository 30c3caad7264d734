/*
 * Reads the Greek New Testament and the King James Version into the same shape, a map from book to
 * chapters to verses, so that the two can be compared by position. Chapters and verses count from
 * 0 in it, and bookFiles adds the 1 again for output.
 */
import type { GreekChapter, InterlinearWord } from '@contract/interlinear';
import { type BookInfo, bookCode, books, greekCode } from '@core/bible/books';
import type { ChapterMap } from '@core/bible/text';
import { allVerses, type Bible } from '../formats/bible';
import type { Folder } from '../step';

const newTestament = books.filter(({ testament }) => testament === 'NT');

export function readGreek(originals: Folder): Bible<InterlinearWord[]> {
  const readChapter = (book: BookInfo, chapter: number) => {
    // Filled by verse number, not by order: verse 4 goes to index 3 even if verse 3 is absent, so
    // later verses keep their places.
    const verses: InterlinearWord[][] = [];
    const name = `/data/greekNT/${greekCode(book)}_${chapter}.json`;
    for (const { v, words } of JSON.parse(originals.text(name)) as GreekChapter)
      verses[v - 1] = words;
    return verses;
  };
  return new Map(newTestament.map((book) => [book, chaptersOf(book, readChapter)]));
}

/** The King James Version. */
export function readEnglish(bibles: Folder): Bible<string> {
  return new Map(
    newTestament.map((book) => {
      // One file holds the whole book here, while the Greek has one for each chapter. A chapter
      // that the file lacks becomes an empty list.
      const text: ChapterMap = JSON.parse(bibles.text(`/data/bibles/KJV/${bookCode(book)}.json`));
      return [
        book,
        chaptersOf(book, (_, chapter) => text[chapter]?.verses.map((verse) => verse.text) ?? []),
      ];
    }),
  );
}

function chaptersOf<Verse>(book: BookInfo, read: (book: BookInfo, chapter: number) => Verse[]) {
  return Array.from({ length: book.chapters }, (_, index) => read(book, index + 1));
}

/** Each book under the name of its file. */
export function bookFiles<Word>(bible: Bible<Word[]>) {
  return [...bible].map(([book, chapters]) => {
    const numbered = chapters.map((verses, chapter) => ({
      chapter: chapter + 1,
      verses: verses.map((words, verse) => ({ verse: verse + 1, words })),
    }));
    return [greekCode(book), numbered] as const;
  });
}

/**
 * Three words of four with a gloss give "4 words, 75.0 % with a gloss"; an empty gloss counts as
 * none.
 */
export function shareGlossed(bible: Bible<{ g?: string }[]>): string {
  const words = allVerses(bible).flat();
  const share = (100 * words.filter(({ g }) => g).length) / words.length;
  return `${words.length} words, ${share.toFixed(1)} % with a gloss`;
}
