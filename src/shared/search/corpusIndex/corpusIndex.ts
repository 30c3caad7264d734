/** The curated topics and debates of verses, and the Greek and Hebrew words by their numbers. */
import { STRONGS_WORDS_FILES, type StrongsWords } from '@contract/searchIndexes';
import type { VerseDebate, VerseTopic as VerseTopicRecord } from '@contract/verseStudy';
import { oncePer } from '@core/oncePer';
import { fuzzyRanker } from '@core/text/fuzzy/fuzzyRanker';
import { oneLine } from '@core/text/oneLine';
import { contentFile } from '@/store/contentLoader';
import { strongsOfVerse, verseDebates, versesWithStrongs, verseTopics } from './verseFiles';

export interface VerseTopic {
  topic: string;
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

export interface LooseReference {
  /** As it was written. */
  book: string;
  chapter: string;
  verse: string | null;
  ref: string;
}

const LIMIT = 12;
const MIN_COVERAGE = 0.6;
const REFERENCE = /^((?:[123] ?)?[a-z][a-z .]*?) (\d+)(?::(\d+))?$/i;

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

function groupByTopic<Fields extends { topic?: string }>(verses: Records<Fields>) {
  const groups = new Map<string, { topic: string; first: Fields; refs: string[] }>();
  for (const [ref, record] of Object.entries(verses)) {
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
    return await load;
  } catch (error) {
    console.warn('[corpusIndex] slice unavailable:', (error as Error).message);
    return nothing;
  }
}

const topicIndex = () => orNothing<VerseTopic[]>(verseTopics.load().then(topicsOf), []);
const debateTopicIndex = () => orNothing<DebateTheme[]>(verseDebates.load().then(debatesOf), []);

async function searchTopics(query: string, limit?: number): Promise<VerseTopic[]> {
  return rankByTopic(await topicIndex(), query, limit);
}

async function searchDebateTopics(query: string, limit?: number): Promise<DebateTheme[]> {
  return rankByTopic(await debateTopicIndex(), query, limit);
}

function rankByTopic<Group extends { topic: string; refs: string[] }>(
  groups: Group[],
  query: string,
  limit?: number,
): Group[] {
  const ranked = fuzzyRanker.rankItems(groups, query, [({ topic }) => topic], {
    minCoverage: MIN_COVERAGE,
    boost: ({ refs }) => refs.length,
  });
  return ranked.slice(0, limit || LIMIT);
}

const wordFiles = {
  greek: contentFile(STRONGS_WORDS_FILES.greek, {
    read: (words: StrongsWords) => listWords(words, 'greek'),
  }),
  hebrew: contentFile(STRONGS_WORDS_FILES.hebrew, {
    read: (words: StrongsWords) => listWords(words, 'hebrew'),
  }),
};

function listWords(words: StrongsWords, lang: StrongsWord['lang']): StrongsWord[] {
  return Object.entries(words).map(([strongs, [lemma, gloss]]) => {
    return { strongs, lemma, gloss, lang };
  });
}

function loadWords(lang: StrongsWord['lang']): Promise<StrongsWord[]> {
  return orNothing(wordFiles[lang].load(), []);
}

async function wordIndex(): Promise<StrongsWord[]> {
  return (await Promise.all([loadWords('greek'), loadWords('hebrew')])).flat();
}

async function searchWords(query: string, limit?: number): Promise<StrongsWord[]> {
  const asked = query.trim().toLowerCase();
  if (!asked) return [];
  const words = await wordIndex();
  const found = /^[gh]\d+$/.test(asked)
    ? words.filter(({ strongs }) => strongs.toUpperCase() === asked.toUpperCase())
    : fuzzyRanker.rankItems(words, asked, [({ gloss }) => gloss, ({ lemma }) => lemma], {
        minCoverage: MIN_COVERAGE,
      });
  return found.slice(0, limit || LIMIT);
}

/** By a number as the index writes it: "G26". */
const versesForStrongs = versesWithStrongs;

const byNumber = oncePer(
  (words: StrongsWord[]) => new Map(words.map((word) => [word.strongs, word])),
);

/** The words of a verse, in its order. Of one that the index lacks there is the number alone. */
async function wordsOfVerse(ref: string, lang: StrongsWord['lang']): Promise<StrongsWord[]> {
  const [numbers, words] = await Promise.all([strongsOfVerse(ref), loadWords(lang)]);
  return numbers.map(
    (strongs) => byNumber(words).get(strongs) ?? { strongs, lemma: '', gloss: '', lang },
  );
}

/** Whether there is such a book is not asked. */
function looksLikeReference(text: string): LooseReference | null {
  const [, book = '', chapter, verse = null] = REFERENCE.exec(oneLine(text)) ?? [];
  if (!chapter || book.length < 2) return null;
  return { book, chapter, verse, ref: `${book} ${chapter}${verse ? `:${verse}` : ''}` };
}

export const corpusIndex = {
  topicIndex,
  searchTopics,
  debateTopicIndex,
  searchDebateTopics,
  wordIndex,
  searchWords,
  versesForStrongs,
  wordsOfVerse,
  looksLikeReference,
};
