/*
 * Times the first getChapter of each book against the mean of 500 later ones, in the order of the
 * list of books, by which the caller looks them up.
 */
import { books } from '@core/bible/books';
import { getChapter } from '@/scripture/bibleService';

const ROUNDS = 500;

export interface ChapterTimes {
  first: number;
  later: number;
}

export function timesToRead(): ChapterTimes[] {
  return books.map(({ name, chapters }) => {
    const startedAt = performance.now();
    getChapter(name, 1);
    const readAt = performance.now();
    // Goes round the chapters: a book of three is asked for 1, 2, 3, 1 and so on, and a book of
    // one always for 1.
    for (let round = 0; round < ROUNDS; round += 1) getChapter(name, (round % chapters) + 1);
    return { first: readAt - startedAt, later: (performance.now() - readAt) / ROUNDS };
  });
}
