import type { Topic, Topics } from '@contract/searchIndexes';
import { oncePer } from '@core/oncePer';
import { wordFamily } from '@core/search/wordFamily';
import type { Steps } from '@core/steps';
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
  score: number;
  related?: string[];
}

export interface DomainHit extends WordDomain {
  /** How many of the words found belong to it. */
  words: number;
  weight: number;
}

const RELATED = 4;
/** From this length on, a word also finds those that differ in its last letter and after it. */
const SHORTEST_BEGINNING = 5;

export async function findTopics(query: string, words: WordHit[]): Promise<TopicHits> {
  const topics = await topicsFile.load();
  return { naves: await findNaves(query, topics), domains: groupDomains(words) };
}

async function findNaves(query: string, topics: Topics): Promise<TopicHit[]> {
  const asked = classifyQuery(query);
  if (asked.kind === 'strongs') return [];
  const found =
    asked.kind === 'passages'
      ? topicsOfVerses(asked.refs, await topicsByVerse(topics))
      : topicsNamed(query, topics);
  return found.sort(
    (a, b) => b.score - a.score || b.verses - a.verses || a.name.localeCompare(b.name),
  );
}

/** Those with the most of the verses first. */
function topicsOfVerses(refs: string[], byVerse: Map<string, Topic[]>): TopicHit[] {
  const counts = new Map<Topic, number>();
  for (const topic of refs.flatMap((ref) => byVerse.get(ref) ?? []))
    counts.set(topic, (counts.get(topic) ?? 0) + 1);
  return [...counts].map(([topic, count]) => toHit(topic, count));
}

function toHit({ name, verses }: Topic, score: number): TopicHit {
  return { name, verses: verses.length, score };
}

const topicsByVerse = oncePer((topics: Topics) => runGeneratorSliced(groupByVerse(topics)));

function* groupByVerse(topics: Topics): Steps<Map<string, Topic[]>> {
  const byVerse = new Map<string, Topic[]>();
  for (const topic of Object.values(topics)) {
    yield;
    for (const ref of new Set(topic.verses)) {
      const ofVerse = byVerse.get(ref);
      if (ofVerse) ofVerse.push(topic);
      else byVerse.set(ref, [topic]);
    }
  }
  return byVerse;
}

function topicsNamed(query: string, topics: Topics): TopicHit[] {
  const words = queryWords(query);
  if (words.length === 0) return [];
  const text = query.trim().toLowerCase();
  return Object.values(topics).flatMap((topic) => {
    const score = nameScore(topic.name.toLowerCase(), text, words);
    return score > 0 ? { ...toHit(topic, score), related: topic.related.slice(0, RELATED) } : [];
  });
}

function nameScore(name: string, text: string, words: string[]): number {
  if (name === text) return 3;
  if (name.includes(text)) return 2;
  const ofName = name.split(/[^a-z']+/);
  const isNamed = (word: string) =>
    ofName.some((other) => isSameWord(other, word)) ||
    (word.length >= SHORTEST_BEGINNING &&
      ofName.some((other) => other.startsWith(word.slice(0, -1))));
  return words.every(isNamed) ? 1 : 0;
}

/** "Armor" and "armour". Most words already differ in their first letter. */
const isSameWord = (a: string, b: string) =>
  a === b || (a[0] === b[0] && wordFamily(a) === wordFamily(b));

/** The earlier a word stands, the more its domains weigh. */
function groupDomains(words: WordHit[]): DomainHit[] {
  const domains = new Map<string, DomainHit>();
  for (const [place, word] of words.entries())
    for (const domain of word.domains) {
      const key = `${domain.lang} ${domain.code}`;
      const hit = domains.get(key) ?? { ...domain, words: 0, weight: 0 };
      domains.set(key, { ...hit, words: hit.words + 1, weight: hit.weight + 1 / (place + 1) });
    }
  return [...domains.values()].sort((a, b) => b.weight - a.weight || b.words - a.words);
}
