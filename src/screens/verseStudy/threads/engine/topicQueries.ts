/*
 * Answers what the library says on a topic, by way of the verses listed under its headword. What
 * was typed is first matched to a headword; the topic's verses are then looked up one by one in
 * the library's verse index. From there the counts per book go into decades, while passages are
 * merged, sorted and given their full text by the paragraph reader. Both paths ask for the index
 * of the Bible books concerned before they go through the verses, and pause regularly to let other
 * work run.
 */
import type { Topic, Topics } from '@contract/searchIndexes';
import { bookPath } from '@core/books/catalog';
import { ownValue } from '@core/ownValue';
import { correctWords } from '@core/search/correctWords';
import { isTermStopWord } from '@core/search/termStem';
import { wordFamily } from '@core/search/wordFamily';
import { oneLine } from '@core/text/oneLine';
import {
  countCitingBooks,
  type LibraryVersePassage,
  libraryVerseIndex,
  passagesForVerse,
} from '@/shared/library/libraryVerseIndex';
import { bibleNames } from '@/shared/search/bibleNames';
import { topicsFile } from '@/shared/search/corpusIndex/verseFiles';
import { failedTo } from '@/utils/errorReports';
import { inBatches } from '@/utils/inBatches';
import { yieldToEventLoop } from '@/utils/slices';
import { askReader } from './askReader';
import { byYear, findBook, isInScope, type Scope, type ThreadsBookInfo } from './catalogView';
import { type BookCount, countByDecade } from './decades';
import type { ThreadsPassage } from './passage';
import { foundIn, passageFields } from './passageQueries';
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

/**
 * The count fields of a real result, all at zero. `notFound` and `noVerses` tell the two empty
 * outcomes apart.
 */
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
/** "A" stands in "EASTER (A.V.)". */
const SHORTEST_NAME = 3;
const BOOKS_AT_ONCE = 4;
/**
 * Asked for per verse: the default 60 verses ask for at most 720, before repeats are merged.
 */
const PASSAGES_OF_A_VERSE = 12;
/** A large topic has thousands. */
const VERSES_AT_ONCE = 32;

export const loadTopics = topicsFile.load;

/** The headword that was typed, in the singular or plural, or else the nearest that has all its words. */
export function findTopic(topics: Topics, query: string): FoundTopic | undefined {
  // "angels!" is tried as "ANGELS!", then "ANGELS", then "ANGEL". Only when none of these is a
  // headword does the nearest name count, and `matchedFrom` then records what was typed.
  const name = headwordOf(query);
  const singular = name.endsWith('S') ? name.slice(0, -1) : name;
  const found = [query.toUpperCase().trim(), name, singular].find((key) => ownValue(topics, key));
  if (found) return topics[found];
  const nearest = name.length >= SHORTEST_NAME && namesLike(topics, name)[0];
  const topic = nearest ? topics[nearest] : undefined;
  return topic ? { ...topic, matchedFrom: query } : undefined;
}

/**
 * Punctuation becomes a space and not nothing, so that "faith,hope" stays two words.
 */
const headwordOf = (query: string) => oneLine(query.toUpperCase().replace(/[“”"„.,;:!?*_]/g, ' '));
const wordsOfName = (name: string) => name.match(/[\p{L}'’-]+/gu) ?? [];
const familiesOf = (name: string) => new Set(wordsOfName(name).map(wordFamily));

/** "ANGEL (A SPIRIT)" before "ANGEL OF THE CHURCHES", and that before "ANGELS". */
function namesLike(topics: Topics, name: string): string[] {
  const wanted = [...familiesOf(name)];
  const rank = (key: string) => {
    if (key.startsWith(`${name} (`)) return 0;
    if (key.startsWith(`${name} OF `) || key.startsWith(`${name},`)) return 1;
    // For "ANGEL", a headword of one word gets 2 and a longer one 3. Within a rank the shorter
    // headword wins.
    return wordsOfName(key).length === wordsOfName(name).length ? 2 : 3;
  };
  return Object.keys(topics)
    .filter((key) => {
      const families = familiesOf(key);
      return wanted.every((family) => families.has(family));
    })
    .sort((a, b) => rank(a) - rank(b) || a.length - b.length);
}

/** Those that share most with what was typed, and then those that begin like it. */
async function suggestionsFor(topics: Topics, query: string): Promise<string[]> {
  // Spelling is corrected towards the words of the headwords: one of these, or a stop word, counts
  // as 1 and any other as 0.
  const known = new Set(Object.keys(topics).flatMap((key) => wordsOfName(key.toLowerCase())));
  const countOf = (word: string) => Number(known.has(word) || isTermStopWord(word));
  const names = await bibleNames.find();
  const name = headwordOf(correctWords(query, { countOf, words: () => known }, names).text);
  const words = wordsOfName(name).filter((word) => !isTermStopWord(word.toLowerCase()));
  const wanted = words.map(wordFamily);
  // Of three words typed, the first weighs 3, the second 2 and the last 1. A headword with only
  // the first therefore equals one with the other two.
  const sharedWith = (key: string) => {
    const families = familiesOf(key);
    // The first words say what it is about.
    const weights = wanted.map((family, at) => (families.has(family) ? wanted.length - at : 0));
    return weights.reduce((sum, weight) => sum + weight, 0);
  };
  // May be empty when nothing is left of the query. The check below is needed then, since every
  // headword starts with an empty string.
  const beginning = name.slice(0, 4);
  return Object.keys(topics)
    .map((key) => ({ key, shared: sharedWith(key) }))
    .filter(({ key, shared }) => shared > 0 || (beginning && key.startsWith(beginning)))
    .sort((a, b) => b.shared - a.shared)
    .slice(0, MOST_SUGGESTIONS)
    .map(({ key }) => key);
}

/** How often the library's books cite the topic's verses. */
export async function topicByDecade(
  word: string,
  scope?: Scope,
): Promise<TopicResult | UnknownTopic | TopicWithoutVerses> {
  const topics = await loadTopics();
  const topic = findTopic(topics, word);
  // `as const` makes the series a readonly tuple, which the result types do not accept, so both
  // returns put a fresh empty array over it.
  const nothing = { total: 0, series: [], books: 0, undated: 0, outOfScope: 0 } as const;
  if (!topic) {
    const suggestions = await suggestionsFor(topics, word);
    return { word, notFound: true, suggestions, ...nothing, series: [] };
  }
  if (!topic.verses?.length) {
    const { related = [], subtopics = [] } = topic;
    return { word, topic, noVerses: true, related, subtopics, ...nothing, series: [] };
  }

  // Counted over the whole library first; the scope is applied when the decades are summed.
  const { counts, isIncomplete } = await countCitations(topic.verses);
  const { series, ...sums } = countByDecade(counts, scope);
  // The density is a decade's citations divided by its books: 12 citations in 4 books give 3.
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
  // The loop below waits for one verse at a time, so the index is asked for beforehand, for all
  // Bible books at once.
  await loadShardsOf(verses);
  const counts = new Map<string, BookCount>();
  let isIncomplete = false;
  for (const [at, verse] of verses.entries()) {
    if (at % VERSES_AT_ONCE === 0) await yieldToEventLoop();
    const books = await countCitingBooks(verse).catch(
      failedTo('count the books that cite a verse', null),
    );
    // One verse that fails does not end the count: the others are still added, and the result is
    // marked as incomplete.
    isIncomplete ||= !books;
    for (const { bookId, bookTitle, count } of books ?? []) {
      const info = findBook(bookId);
      const known = counts.get(bookId);
      // A book that cites one verse twice and another three times ends with 5.
      if (known) known.count += count;
      else if (info) counts.set(bookId, { info, title: bookTitle, count });
    }
  }
  return { counts: [...counts.values()], isIncomplete };
}

async function loadShardsOf(verses: string[]): Promise<void> {
  // "1 Corinthians 13:4" becomes "1 Corinthians": only the chapter and verse at the end are cut
  // off.
  const books = new Set(verses.map((verse) => verse.replace(/ \d+:\d+$/, '')));
  await Promise.all([...books].map(libraryVerseIndex.prefetchBook));
}

/** All of them for an empty prefix and no limit. */
export async function topicNames(prefix = '', limit = 0) {
  // The prefix is put in capitals to match the headwords, and the limit is applied after the
  // filter.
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
  // An unknown topic gives an empty result. `verses` in the answer is the number looked up, which
  // can be lower than the topic's own.
  const topic = findTopic(await loadTopics(), name);
  const verses = topic?.verses?.slice(0, maxVerses || 60) ?? [];
  const isWanted = (info: ThreadsBookInfo) => isInScope(info, scope);
  const passages = await passagesCiting(verses, isWanted, PASSAGES_OF_A_VERSE);
  return { passages, verses: verses.length };
}

/** All that one book cites of the topic. */
export async function citationsOfBook(name: string, bookId: number): Promise<ThreadsPassage[]> {
  // No limit per verse is given: the book is picked out only after a verse's passages have
  // arrived, so a limit could cut off its own.
  const topic = findTopic(await loadTopics(), name);
  return passagesCiting(topic?.verses ?? [], ({ catalogId }) => catalogId === bookId);
}

/** The section of an encyclopedia's article; -1 without one. */
export async function findArticle(bookId: number, title: string): Promise<number> {
  const path = bookPath(findBook(bookId)?.slug ?? '');
  // A failed read also answers -1, so the caller cannot tell it from a missing article.
  return askReader('findSection', path, title).catch(failedTo('find an article', -1));
}

/** The earliest first, and within a book in its order. */
async function passagesCiting(
  verses: string[],
  isWanted: (info: ThreadsBookInfo) => boolean,
  ofEach = 0,
): Promise<ThreadsPassage[]> {
  await loadShardsOf(verses);
  const found = new Map<string, ThreadsPassage>();
  for (const [at, verse] of verses.entries()) {
    if (at % VERSES_AT_ONCE === 0) await yieldToEventLoop();
    const citing = await passagesForVerse(verse, ofEach).catch(
      failedTo('find the passages on a verse', []),
    );
    for (const cited of citing) {
      // The index counts `paraIdx` within the section, so the section has to be part of the key.
      const key = `${cited.bookId}:${cited.sectionIdx}:${cited.paraIdx}`;
      const known = found.get(key);
      const info = findBook(cited.bookId);
      // A paragraph that cites several of the verses stays one passage and collects them in
      // `verses`.
      if (known) known.verses?.push(verse);
      else if (info && isWanted(info)) found.set(key, passageOf(cited, info, verse));
    }
  }
  // Sorted before the texts are read, because withTexts takes the books in the order in which it
  // meets them.
  return withTexts([...found.values()].sort(inOrderOfBooks));
}

function inOrderOfBooks(a: ThreadsPassage, b: ThreadsPassage): number {
  const within = (passage: ThreadsPassage) => [passage.sectionIdx ?? 0, passage.paraInSection ?? 0];
  const [[sectionA = 0, atA = 0], [sectionB = 0, atB = 0]] = [within(a), within(b)];
  // Each comparison decides only when those before it give 0. The book's id keeps two books of the
  // same year from mixing their paragraphs.
  return byYear(a, b) || a.bookId - b.bookId || sectionA - sectionB || atA - atB;
}

function passageOf(
  cited: LibraryVersePassage,
  info: ThreadsBookInfo,
  verse: string,
): ThreadsPassage {
  // Renamed because a passage's own `paraIdx` counts through the whole file; foundIn adds that one
  // later.
  const { sectionIdx, paraIdx: paraInSection, explicit, snippet } = cited;
  return {
    ...passageFields(info),
    title: info.title || cited.bookTitle,
    text: snippet,
    extract: snippet,
    sectionIdx,
    paraInSection,
    verses: [verse],
    explicit,
  };
}

/** The whole paragraphs; the index has a few words of each. */
async function withTexts(passages: ThreadsPassage[]): Promise<ThreadsPassage[]> {
  const slugs = [...new Set(passages.map(({ slug }) => slug ?? ''))];
  const read = await inBatches(slugs, BOOKS_AT_ONCE, async (slug) => {
    // The reader answers one paragraph per place, in the order asked, so `ofBook`, `places` and
    // `found` share their positions.
    const ofBook = passages.filter((passage) => passage.slug === slug);
    const places = ofBook.map(({ sectionIdx = 0, paraInSection = 0 }): [number, number] => {
      return [sectionIdx, paraInSection];
    });
    const found = await askReader('paragraphsInSections', bookPath(slug), places).catch(
      failedTo("read a book's passages", []),
    );
    const info = findBook(slug);
    return ofBook.map((passage, at) => {
      const paragraph = found[at];
      // Without a text, as after a failed read, the passage keeps its snippet. Otherwise the full
      // text replaces it, and `extract` still holds the snippet.
      return info && paragraph?.text ? { ...passage, ...foundIn(info, paragraph) } : passage;
    });
  });
  return read.flat();
}
