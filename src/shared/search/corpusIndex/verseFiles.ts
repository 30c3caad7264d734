/** The files by verse, "John 3:16": one loaded copy for every screen. */
import { VERSE_STRONGS_FILE, type VerseStrongsIndex } from '@contract/corpusIndexes';
import {
  VERSE_DEBATES_FILE,
  VERSE_TOPICS_FILE,
  type VerseDebate,
  type VerseTopic,
} from '@contract/verseStudy';
import { indexFile } from '../indexFile';

export const verseTopics = indexFile<Record<string, VerseTopic>>(VERSE_TOPICS_FILE);
export const verseDebates = indexFile<Record<string, VerseDebate>>(VERSE_DEBATES_FILE);
export const verseStrongs = indexFile<VerseStrongsIndex>(VERSE_STRONGS_FILE);
