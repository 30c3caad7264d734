import type { Topic, Topics } from '@contract/searchIndexes';
import { ownValue } from '@core/ownValue';
import {
  countCitingBooks,
  type LibraryVersePassage,
  libraryVerseIndex,
  passagesForVerse,
} from '@/shared/library/libraryVerseIndex';
import { topicsFile } from '@/shared/search/corpusIndex/verseFiles';
import { failedTo } from '@/utils/errorReports';
import { yieldToEventLoop } from '@/utils/slices';
import { byYear, findBook, isInScope, type Scope } from './catalogView';
import { type BookCount, countByDecade } from './decades';
import type { ThreadsPassage } from './passage';
import { passageFields } from './passageQueries';
import { type DecadeResult, withDensity } from './wordQueries';

export interface TopicResult extends DecadeResult {
  topic: FoundTopic;
  /** How many verses the topic has. */
  verses: number;
}

export interface FoundTopic extends Topic {
  /** What was typed, when only a topic of nearly that name was found. */
  matchedFrom?: string;
}

interface NothingCounted {
  word: string;
  total: 0;
  series: [];
  books: 0;
  undated: 0;
  outOfScope: 0;
}

export type UnknownTopic = NothingCounted & { notFound: true; suggestions: string[] };
export type TopicWithoutVerses = NothingCounted & {
  topic: FoundTopic;
  noVerses: true;
  related: string[];
  subtopics: string[];
};

export interface TopicPassageResult {
  passages: ThreadsPassage[];
  verses: number;
}

const MOST_SUGGESTIONS = 8;
const PASSAGES_OF_A_VERSE = 12;
/** A large topic has thousands. */
const VERSES_AT_ONCE = 32;

export const loadTopics = topicsFile.load;

/** The headword that was typed, or else its singular, or else the nearest that begins alike. */
export function findTopic(topics: Topics, query: string): FoundTopic | undefined {
  const name = query.toUpperCase().trim();
  const exact = ownValue(topics, query) ?? ownValue(topics, name);
  const found = exact ?? (name.endsWith('S') ? ownValue(topics, name.slice(0, -1)) : undefined);
  if (found) return found;

  const rank = (key: string) => {
    if (key.startsWith(`${name} OF `)) return 0;
    return key === `${name}S` || key === `${name}ES` ? 2 : 1;
  };
  const [nearest] = Object.keys(topics)
    .filter((key) => key.startsWith(name) || name.startsWith(key))
    .sort((a, b) => rank(a) - rank(b) || a.length - b.length);
  const topic = nearest && topics[nearest];
  return topic ? { ...topic, matchedFrom: query } : undefined;
}

/** How often the library's books cite the topic's verses. */
export async function topicByDecade(
  word: string,
  scope?: Scope,
): Promise<TopicResult | UnknownTopic | TopicWithoutVerses> {
  const topics = await loadTopics();
  const topic = findTopic(topics, word);
  const nothing = { total: 0, series: [], books: 0, undated: 0, outOfScope: 0 } as const;
  if (!topic) {
    const beginning = word.toUpperCase().trim().slice(0, 4);
    const alike = Object.keys(topics).filter((key) => key.startsWith(beginning));
    const suggestions = alike.slice(0, MOST_SUGGESTIONS);
    return { word, notFound: true, suggestions, ...nothing, series: [] };
  }
  if (!topic.verses?.length) {
    const { related = [], subtopics = [] } = topic;
    return { word, topic, noVerses: true, related, subtopics, ...nothing, series: [] };
  }

  const { counts, isIncomplete } = await countCitations(topic.verses);
  const { series, ...sums } = countByDecade(counts, scope);
  return {
    word,
    scope: scope ?? null,
    ...sums,
    books: series.flatMap(({ books }) => books).length,
    tooShort: false,
    series: series.map((entry) => withDensity(entry, entry.count / entry.books.length)),
    topic,
    verses: topic.verses.length,
    ...(isIncomplete && { isIncomplete }),
  };
}

/** Books come in the order in which the topic's verses meet them, which decides between equals. */
async function countCitations(verses: string[]) {
  await loadShardsOf(verses);
  const counts = new Map<string, BookCount>();
  let isIncomplete = false;
  for (const [at, verse] of verses.entries()) {
    if (at % VERSES_AT_ONCE === 0) await yieldToEventLoop();
    const books = await countCitingBooks(verse).catch(
      failedTo('count the books that cite a verse', null),
    );
    isIncomplete ||= !books;
    for (const { bookId, bookTitle, count } of books ?? []) {
      const info = findBook(bookId);
      const known = counts.get(bookId);
      if (known) known.count += count;
      else if (info) counts.set(bookId, { info, title: bookTitle, count });
    }
  }
  return { counts: [...counts.values()], isIncomplete };
}

async function loadShardsOf(verses: string[]): Promise<void> {
  const books = new Set(verses.map((verse) => verse.replace(/ \d+:\d+$/, '')));
  await Promise.all([...books].map(libraryVerseIndex.prefetchBook));
}

/** All of them for an empty prefix and no limit. */
export async function topicNames(prefix = '', limit = 0) {
  const topics = await loadTopics();
  const names = Object.entries(topics)
    .filter(([name]) => name.startsWith(prefix.toUpperCase()))
    .map(([name, { sources, verses }]) => ({ name, sources, verses: verses?.length ?? 0 }));
  return limit > 0 ? names.slice(0, limit) : names;
}

/** The paragraphs that cite the topic's verses, each once. */
export async function topicPassages(
  name: string,
  scope?: Scope,
  { maxVerses = 60 }: { maxVerses?: number } = {},
): Promise<TopicPassageResult> {
  const topic = findTopic(await loadTopics(), name);
  const verses = topic?.verses?.slice(0, maxVerses || 60) ?? [];
  await loadShardsOf(verses);
  const found = new Map<string, ThreadsPassage>();
  for (const verse of verses) {
    await yieldToEventLoop();
    const passages = await passagesForVerse(verse, PASSAGES_OF_A_VERSE).catch(
      failedTo('find the passages on a verse', []),
    );
    for (const passage of passages) {
      const key = `${passage.bookId}:${passage.sectionIdx}:${passage.paraIdx}`;
      const shown = !found.has(key) && passageOf(passage, verse, scope);
      if (shown) found.set(key, shown);
    }
  }
  return { passages: [...found.values()].sort(byYear), verses: verses.length };
}

function passageOf(
  cited: LibraryVersePassage,
  verse: string,
  scope: Scope,
): ThreadsPassage | undefined {
  const info = findBook(cited.bookId);
  if (!info || !isInScope(info, scope)) return undefined;
  const { sectionIdx, paraIdx: paraInSection, sectionTitle, explicit } = cited;
  return {
    ...passageFields(info),
    title: info.title || cited.bookTitle,
    text: cited.snippet,
    sectionIdx,
    paraInSection,
    sectionTitle,
    verse,
    explicit,
  };
}
