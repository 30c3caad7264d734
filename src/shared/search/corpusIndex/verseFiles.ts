/** The files by verse, "John 3:16": one loaded copy for every screen. */
import { VERSE_STRONGS_FILE, type VerseStrongsIndex } from '@contract/corpusIndexes';
import {
  VERSE_DEBATES_FILE,
  VERSE_TOPICS_FILE,
  type VerseDebate,
  type VerseTopic,
} from '@contract/verseStudy';
import { readJsonEntry } from '@core/text/jsonLines';
import { createJsonCache } from '@/shared/library/contentFiles';
import { fetchTextOrNull } from '@/store/content';
import { indexFile } from '../indexFile';

export const verseTopics = indexFile<Record<string, VerseTopic>>(VERSE_TOPICS_FILE);
export const verseDebates = indexFile<Record<string, VerseDebate>>(VERSE_DEBATES_FILE);

export interface VerseStrongs {
  /** Of the words of a verse, in their order. */
  numbersOf(ref: string): string[];
  versesWith(number: string): string[];
}

const loadStrongs = createJsonCache((text: string): VerseStrongs => {
  let verses: Map<string, string[]> | undefined;
  return {
    numbersOf: (ref) => readJsonEntry(text, ref) ?? [],
    versesWith(number) {
      verses ??= versesByNumber(JSON.parse(text));
      return verses.get(number) ?? [];
    },
  };
}, fetchTextOrNull);

/** Null when the file cannot be had; the next call tries again. */
export const loadVerseStrongs = () => loadStrongs(VERSE_STRONGS_FILE);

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
