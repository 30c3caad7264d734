import type { BibleSearchOptions, BibleSearchResult } from '@contract/bibleSearch';
import type { TopicsIndex } from '@contract/searchIndexes';
import { listOf } from '@core/search/lists';
import { findTopic, rankTopics, type TopicList, toTopicList } from '@core/search/topics';
import { parseVerseKey, type VersePlace } from '@core/search/verseNumbers';
import { contentFile } from '@/store/contentLoader';
import { failedTo } from '@/utils/errorReports';
import { runGeneratorSliced } from '@/utils/slices';
import { initialize, isReady, verseNumbers } from './bibleIndex';
import { verseHits } from './verseHits';

const MOST_TOPICS = 10;
const LIMIT = 100;

const SLICE_MS = 5;

const file = contentFile('/data/naves-topics-index.json', {
  as: 'lines',
  async read(index: TopicsIndex) {
    await initialize();
    const numberOf = (key: string) => verseNumbers().numberOf(parseVerseKey(key));
    return runGeneratorSliced(toTopicList(index, numberOf), { budget: SLICE_MS });
  },
});

export const loadTopicsIndex = file.load;

/** The verses of the topics that are filed under the query's words. */
export async function topicSearch(
  query: string,
  options: BibleSearchOptions = {},
): Promise<BibleSearchResult[]> {
  await initialize();
  const index = await loadTopicsIndex().catch(failedTo('load the topics', null));
  if (!index) return [];

  const hits = new Map<string, BibleSearchResult>();
  for (const matchedTopic of rankTopics(index, query).slice(0, MOST_TOPICS)) {
    const { named, inChapters } = placesOfTopic(index, matchedTopic);
    for (const [score, places] of [[600, named] as const, [550, inChapters] as const])
      for (const place of places) {
        if (hits.size >= (options.limit ?? LIMIT)) return [...hits.values()];
        const [hit] = verseHits(place, options, { score, matchedTopic });
        if (hit && !hits.has(hit.ref)) hits.set(hit.ref, hit);
      }
  }
  return [...hits.values()];
}

/** The verses that a topic names, and those of the chapters that it names as a whole. */
export function placesOfTopic(
  { names, verses, chapters }: TopicList,
  name: string,
): Record<'named' | 'inChapters', VersePlace[]> {
  const topic = names.get(name);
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

/** The verses of the topic of this very name, once the topics have been loaded. */
export function topicSearchSync(
  query: string,
  options: BibleSearchOptions = {},
): BibleSearchResult[] {
  const index = file.loaded();
  const topic = index && findTopic(index, query);
  if (!topic || !isReady()) return [];
  const kind = { score: 550, matchType: 'topical', topic } as const;
  return placesOfTopic(index, topic)
    .named.flatMap((place) => verseHits(place, options, kind))
    .slice(0, options.limit ?? LIMIT);
}
