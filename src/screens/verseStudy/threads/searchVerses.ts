/*
 * Scans the preferred Bible version from the first book to the last and returns one hit per match,
 * in the order of book, chapter and verse.
 */
import { books } from '@core/bible/books';
import { plainVerseText } from '@core/bible/verseMarkup';
import { createTracer } from '@core/search/tracedWords';
import { wordFamily } from '@core/search/wordFamily';
import { findChapter } from '@/scripture/bibleService';
import { getPreferredVersion } from '@/scripture/preferences';
import { bibleSearchEngine } from '@/shared/search/bibleSearchEngine';
import { yieldToEventLoop } from '@/utils/slices';
import type { EnglishHit } from './engine/bibleQueries';

/** The verses of the user's own version, each as often as it has the word or the phrase. */
export async function searchVerses(word: string): Promise<EnglishHit[]> {
  const version = getPreferredVersion().toLowerCase();
  const isThere = await bibleSearchEngine.ensureTranslation(version);
  // An empty list would read as a word without verses, so a text that did not load has to fail
  // instead.
  if (!isThere) throw new Error(`The text of ${version} could not be loaded.`);
  const find = createTracer(word, wordFamily);
  const hits: EnglishHit[] = [];
  for (const { name: book, chapters } of books) {
    // Lets other work run before each book; the chapters within a book are scanned in one go.
    await yieldToEventLoop();
    for (let chapter = 1; chapter <= chapters; chapter++)
      for (const { num: verse, text } of findChapter(book, chapter, version)?.verses ?? [])
        for (const _ of find(plainVerseText(text))) hits.push({ book, chapter, verse });
  }
  return hits;
}
