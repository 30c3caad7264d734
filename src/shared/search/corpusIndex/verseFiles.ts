/** The files by verse, "John 3:16": one loaded copy for every screen. */

import { VERSE_STRONGS_FILE, type VerseStrongsIndex } from '@contract/corpusIndexes';
import type { Topics } from '@contract/searchIndexes';
import {
  VERSE_DEBATES_FILE,
  VERSE_TOPICS_FILE,
  type VerseDebate,
  type VerseTopic,
} from '@contract/verseStudy';
import { addToGroup } from '@core/groupBy';
import { contentFile } from '@/store/contentLoader';

/** The topics, with the verses of each. */
export const topicsFile = contentFile<Topics>('/data/topics.json');

export const verseTopics = contentFile<Record<string, VerseTopic>>(VERSE_TOPICS_FILE);
export const verseDebates = contentFile<Record<string, VerseDebate>>(VERSE_DEBATES_FILE);

const placesOfNumbers = contentFile(VERSE_STRONGS_FILE, { as: 'lines', read: placesByNumber });

/** The verses of a Greek or Hebrew word, each as often as it has it. */
export async function placesOfStrongs(number: string): Promise<string[]> {
  return (await placesOfNumbers.load()).get(number) ?? [];
}

export async function versesWithStrongs(number: string): Promise<string[]> {
  return [...new Set((await placesOfNumbers.find())?.get(number))];
}

function placesByNumber(numbersOf: VerseStrongsIndex): Map<string, string[]> {
  const places = new Map<string, string[]>();
  for (const [ref, numbers] of Object.entries(numbersOf))
    for (const number of numbers) {
      addToGroup(places, number, ref);
    }
  return places;
}
