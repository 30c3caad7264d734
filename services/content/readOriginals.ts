/*
 * Gathers the original text of a range of English verses, as one string per Greek edition and a
 * last one for the Hebrew. Greek files are looked up by the given chapter and verse numbers, while
 * Hebrew ones go through hebrewVersesOf first, as a verse may stand in another chapter there. An
 * unknown book gives an empty list, and a file that does not exist adds nothing.
 */
import { join } from 'node:path';
import type { GreekEditionBook, GreekEditionId } from '@contract/editions';
import type { HebrewChapter } from '@contract/interlinear';
import { bookCode, findBook } from '@core/bible/books';
import type { VerseExists } from '@core/bible/verseCounts';
import { hebrewVersesOf } from '@core/bible/versification';
import { followEach, followJson } from './followedFiles';

const GREEK_EDITIONS: GreekEditionId[] = ['KJTR', 'ST', 'WH', 'RP', 'SR', 'LXX'];
/** One of the Greek takes some megabytes of memory. */
const MOST_FILES = 12;

/** Reads verses, by their English numbers, in Hebrew and in each Greek edition that has them. */
export function createOriginals(contentFolder: string, verseExists: VerseExists) {
  const readGreek = followEach(followJson<GreekEditionBook>, MOST_FILES);
  const readHebrew = followEach(followJson<HebrewChapter>, MOST_FILES);
  const inContent = (path: string) => join(contentFolder, '/data', path);

  return (name: string, chapter: number, first: number, last: number): string[] => {
    const book = findBook(name);
    if (!book) return [];
    const greek = GREEK_EDITIONS.map((edition) => {
      // Book ids are padded to two digits: 7 becomes "07.json".
      const file = `greekEditions/${edition}/${String(book.id).padStart(2, '0')}.json`;
      const verses = Object.entries(readGreek(inContent(file))?.[chapter] ?? {});
      const asked = verses.filter(([verse]) => Number(verse) >= first && Number(verse) <= last);
      return asked.flatMap(([, words]) => words.map(([text]) => text));
    });
    /** Two English verses may share a Hebrew one. */
    const verses = new Set<HebrewChapter['verses'][number]>();
    // The range ends at the first verse that does not exist, so `last` may lie past the end of the
    // chapter.
    for (let verse = first; verse <= last && verseExists(book.name, chapter, verse); verse += 1)
      for (const place of hebrewVersesOf(book.name, chapter, verse)) {
        const file = readHebrew(inContent(`hebrewOT/${bookCode(book)}_${place.chapter}.json`));
        const found = file?.verses.find(({ v }) => v === place.verse);
        // The set compares objects, not text. This works because a followed file returns the same
        // parsed object until it is replaced: Psalms 13:5-6 leads to one Hebrew verse twice and
        // adds it once.
        if (found) verses.add(found);
      }
    const hebrew = [...verses].flatMap(({ words }) =>
      words.filter(({ k }) => !k).map(({ t }) => t.replaceAll('/', '')),
    );
    // Empty texts are dropped, so a string's place in the list does not tell its edition.
    return [...greek, hebrew].map((words) => words.join(' ')).filter(Boolean);
  };
}
