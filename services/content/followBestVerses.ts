/*
 * Turns words into Bible verses, searching the KJV index with the BSB and the subject lines beside
 * it. The readers are set up once and asked again at each search. What is found passes a bar set
 * by the first score, becomes places through the verse counts, and is then narrowed to a few
 * books.
 */
import { join } from 'node:path';
import { books } from '@core/bible/books';
import { VERSE_COUNTS_PATH } from '@core/bible/text';
import { findBestVerses } from '@core/search/bestVerses';
import { readVersion, SUBJECTS_FILE, versionFile } from '@core/search/indexFiles';
import type { QueryReference } from '@core/search/queryReferences';
import { readSubjects } from '@core/search/subjectIndex';
import { numberVerses } from '@core/search/verseNumbers';
import { runGeneratorSync, type Steps } from '@core/steps';
import { followBytes, followFile } from './followedFiles';

type SubjectVerse = Pick<QueryReference, 'bookName' | 'chapter' | 'verses'>;

/** Lower scores are those of verses that only have some of the words. */
const LEAST_SCORE = 0.8;
const LEAST_OF_BEST = 0.7;
const MOST_VERSES = 40;
/** Each has an index of its own to be read. */
const MOST_BOOKS = 4;

/** What the Bible says on a subject; nothing while its search is not built. */
export function followBestVerses(contentFolder: string): (words: string) => SubjectVerse[] {
  const follow = <T>(path: string, read: (bytes: Uint8Array) => Steps<T>) =>
    followBytes(join(contentFolder, path), (bytes) => runGeneratorSync(read(bytes)));
  const readText = follow(versionFile('kjv'), readVersion);
  const readToday = follow(versionFile('bsb'), readVersion);
  const readLines = follow(SUBJECTS_FILE, readSubjects);
  const readNumbers = followFile(join(contentFolder, VERSE_COUNTS_PATH), (json) =>
    numberVerses(JSON.parse(json)),
  );

  return (words) => {
    const text = readText()?.index;
    const numbers = readNumbers();
    if (!text || !numbers || !words) return [];
    // Without the BSB, `flat` leaves an empty list and the search goes on.
    const others = [readToday()?.index ?? []].flat();
    const found = findBestVerses(words, { text, others, subjects: readLines() });
    // A first score of 1.5 sets the bar at 1.05; a first score of 1 would give 0.7, so 0.8 holds.
    const least = Math.max(LEAST_SCORE, LEAST_OF_BEST * (found[0]?.score ?? 0));
    const places = found
      .filter(({ score }) => score >= least)
      .slice(0, MOST_VERSES)
      .map(({ verse }) => numbers.placeOf(verse));
    // Books count in the order they first appear: 19, 45, 19, 1, 40, 23 keeps 19, 45, 1 and 40,
    // and the verses of 23 are dropped.
    const best = [...new Set(places.map(({ bookId }) => bookId))].slice(0, MOST_BOOKS);
    return places
      .filter(({ bookId }) => best.includes(bookId))
      .map(({ bookId, chapter, verse }) => {
        // Book ids start at 1, the array at 0. Neighbouring verses stay separate entries.
        return { bookName: books[bookId - 1]?.name ?? '', chapter, verses: [verse] };
      });
  };
}
