/** The curated topics and debates of verses, and the Greek and Hebrew words by their numbers. */
import { STRONGS_WORDS_FILES, type StrongsWords, type Topics } from '@contract/searchIndexes';
import type { VerseDebate, VerseTopic as VerseTopicRecord } from '@contract/verseStudy';
import { oncePer } from '@core/oncePer';
import { fuzzyRanker } from '@core/text/fuzzy/fuzzyRanker';
import { contentFile } from '@/store/contentLoader';
import { findNamed } from './findNamed';
import { topicsFile, verseDebates, versesWithStrongs, verseTopics } from './verseFiles';

export interface VerseTopic {
  topic: string;
  /**
   * Empty for topics that come from the reference works, and for verses whose record has none.
   */
  slug: string;
  /** "John 3:16" */
  refs: string[];
}

export interface DebateTheme {
  topic: string;
  summary: string;
  refs: string[];
}

export interface StrongsWord {
  /** "G26" */
  strongs: string;
  lemma: string;
  gloss: string;
  lang: 'greek' | 'hebrew';
}

/**
 * Used when the limit is left out, and also when it is 0.
 */
const LIMIT = 12;

type Records<Fields> = Record<string, Fields>;

const topicsOf = oncePer((verses: Records<VerseTopicRecord>) =>
  groupByTopic(verses).map(
    ({ topic, first, refs }): VerseTopic => ({ topic, slug: first.topicSlug ?? '', refs }),
  ),
);

const debatesOf = oncePer((verses: Records<VerseDebate>) =>
  groupByTopic(verses).map(
    ({ topic, first, refs }): DebateTheme => ({ topic, summary: first.summary ?? '', refs }),
  ),
);

/**
 * Turns records by verse into groups by topic, in the order in which the topics first appear. Case
 * and outer spaces are ignored: "Love" at one verse and "love " at another make one group named
 * "Love" with two references. Slug and summary also come from the first record, so differing ones
 * later on are not seen.
 */
function groupByTopic<Fields extends { topic?: string }>(verses: Records<Fields>) {
  const groups = new Map<string, { topic: string; first: Fields; refs: string[] }>();
  for (const [ref, record] of Object.entries(verses)) {
    // A verse without a topic belongs to no group.
    if (!record?.topic) continue;
    const key = record.topic.trim().toLowerCase();
    const group = groups.get(key) ?? { topic: record.topic, first: record, refs: [] };
    groups.set(key, group);
    group.refs.push(ref);
  }
  return [...groups.values()];
}

/** Without the file there is nothing to find. The next call tries to load it again. */
async function orNothing<Value>(load: Promise<Value>, nothing: Value): Promise<Value> {
  try {
    // The `await` is needed: a promise returned as it is would fail outside this `try`, and the
    // caller would get the error instead of the empty value.
    return await load;
  } catch (error) {
    console.warn('[corpusIndex] slice unavailable:', (error as Error).message);
    return nothing;
  }
}

/** The topics of the reference works that name verses. */
const listedTopics = oncePer((topics: Topics) =>
  Object.values(topics)
    .filter(({ verses }) => verses?.length > 0)
    .map(({ name, verses }): VerseTopic => ({ topic: name, slug: '', refs: verses })),
);

/**
 * Each source falls back by itself, so one missing file still leaves the topics of the other. The
 * lists are joined without merging, and a topic that is in both appears twice with its own
 * references.
 */
async function topicIndex(): Promise<VerseTopic[]> {
  const [ofVerses, listed] = await Promise.all([
    orNothing<VerseTopic[]>(verseTopics.load().then(topicsOf), []),
    orNothing<VerseTopic[]>(topicsFile.load().then(listedTopics), []),
  ]);
  return [...ofVerses, ...listed];
}

const debateTopicIndex = () => orNothing<DebateTheme[]>(verseDebates.load().then(debatesOf), []);

/**
 * Names are joined with spaces before they are split, so the last word of one does not run into
 * the first of the next.
 */
const wordsOfTopics = oncePer((topics: Topics) =>
  fuzzyRanker.tokenize(
    Object.values(topics)
      .map(({ name }) => name)
      .join(' '),
  ),
);

/** Words that are spelled right, so that a search does not take them for others. */
const vocabulary = () => orNothing(topicsFile.load().then(wordsOfTopics), []);

async function searchTopics(query: string, limit?: number): Promise<VerseTopic[]> {
  return rankByTopic(await topicIndex(), query, limit);
}

async function searchDebateTopics(query: string, limit?: number): Promise<DebateTheme[]> {
  return rankByTopic(await debateTopicIndex(), query, limit);
}

/** Large topics come first among equals. */
async function rankByTopic<Group extends { topic: string; refs: string[] }>(
  groups: Group[],
  query: string,
  limit?: number,
): Promise<Group[]> {
  const found = await findNamed(groups, ({ topic }) => topic, query);
  // With equal scores, a topic with 40 verses comes before one with 3. The cut comes after
  // sorting, so that the best remain.
  return found
    .sort((a, b) => b.score - a.score || b.item.refs.length - a.item.refs.length)
    .slice(0, limit || LIMIT)
    .map(({ item }) => item);
}

/**
 * Each language has its own file and loads when it is first asked for, so a Greek lookup does not
 * need the Hebrew words.
 */
const wordFiles = {
  greek: contentFile(STRONGS_WORDS_FILES.greek, {
    read: (words: StrongsWords) => listWords(words, 'greek'),
  }),
  hebrew: contentFile(STRONGS_WORDS_FILES.hebrew, {
    read: (words: StrongsWords) => listWords(words, 'hebrew'),
  }),
};

/**
 * The file has each number as a key with a pair of lemma and gloss. The number and the language
 * are written into the word, so that the two lists can be joined without losing them.
 */
function listWords(words: StrongsWords, lang: StrongsWord['lang']): StrongsWord[] {
  return Object.entries(words).map(([strongs, [lemma, gloss]]) => {
    return { strongs, lemma, gloss, lang };
  });
}

function loadWords(lang: StrongsWord['lang']): Promise<StrongsWord[]> {
  return orNothing(wordFiles[lang].load(), []);
}

/**
 * Greek comes first, then Hebrew; a language whose file fails adds nothing.
 */
async function wordIndex(): Promise<StrongsWord[]> {
  return (await Promise.all([loadWords('greek'), loadWords('hebrew')])).flat();
}

/** By a number as the index writes it: "G26". */
const versesForStrongs = versesWithStrongs;

const byNumber = oncePer(
  (words: StrongsWord[]): ReadonlyMap<string, StrongsWord> =>
    new Map(words.map((word) => [word.strongs, word])),
);

/**
 * If the file cannot be loaded the map is empty, so callers must be ready for a number that is not
 * there.
 */
const wordsByNumber = async (lang: StrongsWord['lang']) => byNumber(await loadWords(lang));

/**
 * Missing files show here as empty results with a warning in the console, not as errors. A caller
 * cannot tell them from a search without matches.
 */
export const corpusIndex = {
  vocabulary,
  topicIndex,
  searchTopics,
  debateTopicIndex,
  searchDebateTopics,
  wordIndex,
  versesForStrongs,
  wordsByNumber,
};
