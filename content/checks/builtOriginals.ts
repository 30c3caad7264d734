/*
 * Lists the chapters of the Hebrew and Greek texts and loads their words into maps keyed by verse
 * reference. Both loaders share one path: chaptersOf names the files, a reader fetches the verses
 * of each, and byVerse joins them under references like those in built.ts.
 */
import type {
  GreekChapter,
  HebrewChapter,
  HebrewInterlinearWord,
  InterlinearVerse,
  InterlinearWord,
} from '@contract/interlinear';
import { type BookInfo, bookCode, books, greekCode, type Testament } from '@core/bible/books';
import { readBuilt } from './built';

/** Where the Hebrew text has another number of chapters. */
const HEBREW_CHAPTERS: Record<string, number> = { Joel: 4, Mal: 3 };

interface OriginalChapter {
  book: BookInfo;
  chapter: number;
  /** "onesam_21" */
  name: string;
}

/** The chapters of the Greek or Hebrew text, by its own numbers. */
export function chaptersOf(testament: Testament): OriginalChapter[] {
  const codeOf = testament === 'OT' ? bookCode : greekCode;
  // The Hebrew count wins over the book table where there is one: Joel yields chapters 1 to 4,
  // though English Bibles have 3.
  return books
    .filter((book) => book.testament === testament)
    .flatMap((book) =>
      Array.from({ length: HEBREW_CHAPTERS[book.abbrev] ?? book.chapters }, (_, index) => ({
        book,
        chapter: index + 1,
        name: `${codeOf(book)}_${index + 1}`,
      })),
    );
}

/** The words of each verse under "Gen 1:1". */
export function builtHebrew(): Map<string, HebrewInterlinearWord[]> {
  return byVerse('OT', (name) => readBuilt<HebrewChapter>(`/data/hebrewOT/${name}.json`).verses);
}

export function builtGreek(): Map<string, InterlinearWord[]> {
  // A Greek file is itself the list of verses, while a Hebrew one holds it under "verses".
  return byVerse('NT', (name) => readBuilt<GreekChapter>(`/data/greekNT/${name}.json`));
}

function byVerse<Word>(testament: Testament, read: (name: string) => InterlinearVerse<Word>[]) {
  // If a reference came twice, the later words would replace the earlier ones.
  return new Map(
    chaptersOf(testament).flatMap(({ book, chapter, name }) =>
      read(name).map(({ v, words }) => [`${book.abbrev} ${chapter}:${v}`, words] as const),
    ),
  );
}
