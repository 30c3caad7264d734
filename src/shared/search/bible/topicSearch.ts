/*
 * Loads the index of topics and lists the places of one topic. Verse keys become running numbers
 * while the file is read, and `placesOfTopic` turns them back into places, adding the verses of
 * whole chapters.
 */
import type { TopicsIndex } from '@contract/searchIndexes';
import { listOf } from '@core/search/lists';
import { type TopicList, toTopicList } from '@core/search/topics';
import { parseVerseKey, type VersePlace } from '@core/search/verseNumbers';
import { contentFile } from '@/store/contentLoader';
import { runGeneratorSliced } from '@/utils/slices';
import { initialize, verseNumbers } from './bibleIndex';

const SLICE_MS = 5;

const file = contentFile('/data/naves-topics-index.json', {
  as: 'lines',
  async read(index: TopicsIndex) {
    // `numberOf` needs the verse numbers, so the Bible's index has to be ready before the
    // conversion starts.
    await initialize();
    const numberOf = (key: string) => verseNumbers().numberOf(parseVerseKey(key));
    return runGeneratorSliced(toTopicList(index, numberOf), { budget: SLICE_MS });
  },
});

export const loadTopicsIndex = file.load;

/** The verses that a topic names, and those of the chapters that it names as a whole. */
export function placesOfTopic(
  { names, verses, chapters }: TopicList,
  name: string,
): Record<'named' | 'inChapters', VersePlace[]> {
  const topic = names.get(name);
  // Compared with `undefined` because a topic's number may be 0, which a plain truth test would
  // drop.
  const wholeChapters = (topic !== undefined && chapters.get(topic)) || [];
  const inChapters = wholeChapters.flatMap((key) => {
    const { bookId, chapter } = parseVerseKey(key);
    const range = verseNumbers().chapterRange(bookId, chapter);
    return Array.from({ length: range.end - range.first }, (_, at) => {
      return { bookId, chapter, verse: at + 1 };
    });
  });
  return { named: Array.from(listOf(verses, topic), verseNumbers().placeOf), inChapters };
}
