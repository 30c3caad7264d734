/*
 * Finds the topics that fit a query and the domains of meaning that its Greek and Hebrew words
 * belong to. Topics come by two ways: a passage is looked up through a map from verse to topics,
 * and words are compared with the topics' names. The domains depend on the words alone, which the
 * caller must have found first. Both lists come back with the strongest first.
 */
import type { Topic, Topics } from '@contract/searchIndexes';
import { addToGroup } from '@core/groupBy';
import { oncePer } from '@core/oncePer';
import type { Steps } from '@core/steps';
import { findNamed } from '@/shared/search/corpusIndex/findNamed';
import { topicsFile } from '@/shared/search/corpusIndex/verseFiles';
import type { WordDomain } from '@/shared/words/originals/originalWords';
import { runGeneratorSliced } from '@/utils/slices';
import { classifyQuery, queryWords } from './query';
import type { WordHit } from './words';

export interface TopicHits {
  naves: TopicHit[];
  domains: DomainHit[];
}

export interface TopicHit {
  name: string;
  /** How many it has. */
  verses: number;
  /**
   * For a passage, how many of the verses asked for the topic has; for words, how well its name
   * fits, at least 1.
   */
  score: number;
  related?: string[];
}

interface DomainHit extends WordDomain {
  /** How many of the words found belong to it. */
  words: number;
  weight: number;
}

const RELATED = 4;

export async function findTopics(query: string, words: WordHit[]): Promise<TopicHits> {
  const topics = await topicsFile.load();
  return { naves: await findNaves(query, topics), domains: groupDomains(words) };
}

async function findNaves(query: string, topics: Topics): Promise<TopicHit[]> {
  const asked = classifyQuery(query);
  // A number has no words to compare with a topic's name; its domains still come from the words
  // found.
  if (asked.kind === 'strongs') return [];
  const found =
    asked.kind === 'passages'
      ? topicsOfVerses(asked.refs, await topicsByVerse(topics))
      : await topicsNamed(query, topics);
  return found.sort(
    (a, b) => b.score - a.score || b.verses - a.verses || a.name.localeCompare(b.name),
  );
}

/** Those with the most of the verses first. */
function topicsOfVerses(refs: string[], byVerse: Map<string, Topic[]>): TopicHit[] {
  const counts = new Map<Topic, number>();
  // If three verses are asked and a topic has two of them, its score is 2.
  for (const topic of refs.flatMap((ref) => byVerse.get(ref) ?? []))
    counts.set(topic, (counts.get(topic) ?? 0) + 1);
  return [...counts].map(([topic, count]) => toHit(topic, count));
}

function toHit({ name, verses }: Topic, score: number): TopicHit {
  return { name, verses: verses.length, score };
}

/**
 * The whole list has to be turned round for this, so the work is done in slices and does not hold
 * up the page in one stretch.
 */
const topicsByVerse = oncePer((topics: Topics) => runGeneratorSliced(groupByVerse(topics)));

function* groupByVerse(topics: Topics): Steps<Map<string, Topic[]>> {
  const byVerse = new Map<string, Topic[]>();
  for (const topic of Object.values(topics)) {
    // The runner can pause here, between one topic and the next.
    yield;
    // The set keeps a topic that lists a verse twice from being counted twice for it in
    // `topicsOfVerses`.
    for (const ref of new Set(topic.verses)) {
      addToGroup(byVerse, ref, topic);
    }
  }
  return byVerse;
}

async function topicsNamed(query: string, topics: Topics): Promise<TopicHit[]> {
  const find = async (text: string) => {
    const found = await findNamed(Object.values(topics), ({ name }) => name, text);
    return found.filter(({ score }) => score >= 1);
  };
  // The query is tried whole first, so that a topic whose name contains small words can match.
  // Only if that finds nothing is it cut down: "what is the grace of God" is then looked up as
  // "grace".
  const found = await find(query);
  return (found.length > 0 ? found : await find(queryWords(query).join(' '))).map(
    ({ item, score }) => ({ ...toHit(item, score), related: item.related.slice(0, RELATED) }),
  );
}

/** The earlier a word stands, the more its domains weigh. */
function groupDomains(words: WordHit[]): DomainHit[] {
  const domains = new Map<string, DomainHit>();
  for (const [place, word] of words.entries())
    for (const domain of word.domains) {
      // The language is part of the key, so the same code in Greek and in Hebrew stays two
      // domains.
      const key = `${domain.lang} ${domain.code}`;
      const hit = domains.get(key) ?? { ...domain, words: 0, weight: 0 };
      // The first word adds 1, the second 1/2, the third 1/3. A domain shared by the first and
      // third words weighs about 1.33 and stands above one that the first word has alone.
      domains.set(key, { ...hit, words: hit.words + 1, weight: hit.weight + 1 / (place + 1) });
    }
  return [...domains.values()].sort((a, b) => b.weight - a.weight || b.words - a.words);
}
