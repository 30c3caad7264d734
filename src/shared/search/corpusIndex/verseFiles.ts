/** The files by verse, "John 3:16": one loaded copy for every screen. */
import { VERSE_STRONGS_FILE, type VerseStrongsIndex } from '@contract/corpusIndexes';
import type { Topics } from '@contract/searchIndexes';
import {
  VERSE_DEBATES_FILE,
  VERSE_TOPICS_FILE,
  type VerseDebate,
  type VerseTopic,
} from '@contract/verseStudy';
import { ownValue } from '@core/ownValue';
import { createBookEntries } from '@/scripture/bookEntries';
import { contentFile } from '@/store/contentLoader';

/** The topics, with the verses of each. */
export const topicsFile = contentFile<Topics>('/data/topics.json');

export const verseTopics = contentFile<Record<string, VerseTopic>>(VERSE_TOPICS_FILE);
export const verseDebates = contentFile<Record<string, VerseDebate>>(VERSE_DEBATES_FILE);

const strongsOfBook = createBookEntries<string[]>(VERSE_STRONGS_FILE);

/** Of the words of a verse, in their order. */
export async function strongsOfVerse(ref: string): Promise<string[]> {
  return ownValue(await strongsOfBook(ref.replace(/ \d+:\d+$/, '')), ref) ?? [];
}

const versesOfNumbers = contentFile(VERSE_STRONGS_FILE, { as: 'lines', read: versesByNumber });

export async function versesWithStrongs(number: string): Promise<string[]> {
  return (await versesOfNumbers.find())?.get(number) ?? [];
}

function versesByNumber(numbersOf: VerseStrongsIndex): Map<string, string[]> {
  const verses = new Map<string, string[]>();
  for (const [ref, numbers] of Object.entries(numbersOf))
    for (const number of new Set(numbers)) {
      const refs = verses.get(number);
      if (refs) refs.push(ref);
      else verses.set(number, [ref]);
    }
  return verses;
}
