import type { TopicsIndex, VerseKey } from '@contract/searchIndexes';
import type { Steps } from '../steps';

/** What people write around the subject that they ask about. */
const TOPIC_STOP_WORDS = new Set(
  (
    'verse verses about scripture scriptures passage passages bible says say said concerning ' +
    'regarding what does tell show find give need want where when why how who which the and for ' +
    'with from that this these those their they has have had was were are being been'
  ).split(' '),
);
const SHORTEST_WORD = 3;

/** The index as a page keeps it: the verses of all topics are numbers in one array. */
export interface TopicList {
  topics: Record<string, { first: number; end: number; chapters: readonly string[] }>;
  verses: Uint16Array;
  keywords: TopicsIndex['keywords'];
}

const TOPICS_IN_A_STEP = 20;

export function* toTopicList(
  { topics, keywords }: TopicsIndex,
  numberOf: (key: VerseKey) => number,
): Steps<TopicList> {
  const entries = Object.entries(topics);
  const verses = new Uint16Array(entries.reduce((sum, [, topic]) => sum + topic.verses.length, 0));
  const numbers = new Map<VerseKey, number>();
  const list: TopicList = { topics: {}, verses, keywords: {} };
  let end = 0;
  for (const [at, [name, topic]] of entries.entries()) {
    const first = end;
    for (const key of topic.verses) {
      const number = numbers.get(key) ?? numberOf(key);
      numbers.set(key, number);
      if (number >= 0) verses[end++] = number;
    }
    list.topics[name] = { first, end, chapters: topic.chapters };
    if (at % TOPICS_IN_A_STEP === 0) yield;
  }
  // The file repeats a name under each of its words; here they share one text.
  const names = new Map(entries.map(([name]) => [name, name]));
  for (const [at, [word, found]] of Object.entries(keywords).entries()) {
    list.keywords[word] = found.map((name) => names.get(name) ?? name);
    if (at % TOPICS_IN_A_STEP === 0) yield;
  }
  return list;
}

/** The names of the topics that are filed under the query's words, the closest first. */
export function rankTopics({ keywords }: Pick<TopicsIndex, 'keywords'>, query: string): string[] {
  const points = new Map<string, number>();
  const words = lettersOnly(query).filter(
    (word) => word.length >= SHORTEST_WORD && !TOPIC_STOP_WORDS.has(word),
  );
  for (const word of words)
    for (const topic of Object.hasOwn(keywords, word) ? (keywords[word] ?? []) : []) {
      const gain = lettersOnly(topic).includes(word) ? 10 : 1;
      points.set(topic, (points.get(topic) ?? 0) + gain);
    }
  return [...points].sort(([, a], [, b]) => b - a).map(([topic]) => topic);
}

function lettersOnly(text: string): string[] {
  return text
    .toLowerCase()
    .split(/[^a-z]+/)
    .filter(Boolean);
}

/** The topic of this very name, in any letter case. */
export function findTopic(
  { topics }: Pick<TopicList, 'topics'>,
  query: string,
): string | undefined {
  const name = query.trim().toUpperCase();
  if (Object.hasOwn(topics, name)) return name;
  return Object.keys(topics).find((topic) => topic.toUpperCase() === name);
}
