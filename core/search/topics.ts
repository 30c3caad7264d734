import type { TopicsIndex, VerseKey } from '@contract/searchIndexes';
import type { Steps } from '../steps';
import { buildWordTable, type WordTable } from '../text/wordTable';
import { type Lists, listOf, makeLists } from './lists';

/** What people write around the subject that they ask about. */
const TOPIC_STOP_WORDS = new Set(
  (
    'verse verses about scripture scriptures passage passages bible says say said concerning ' +
    'regarding what does tell show find give need want where when why how who which the and for ' +
    'with from that this these those their they has have had was were are being been'
  ).split(' '),
);
const SHORTEST_WORD = 3;

/** The index as a page keeps it: topics and verses are numbers. */
export interface TopicList {
  names: WordTable;
  /** By topic, the verses that it names. */
  verses: Lists;
  /** By topic, the chapters that it names as a whole, if any. */
  chapters: ReadonlyMap<number, readonly string[]>;
  keywords: WordTable;
  /** By keyword, the topics that are filed under it. */
  filed: Lists;
}

const TOPICS_IN_A_STEP = 20;

export function* toTopicList(
  { topics, keywords }: TopicsIndex,
  numberOf: (key: VerseKey) => number,
): Steps<TopicList> {
  const names = yield* buildWordTable(Object.keys(topics));
  const numbers = new Map<VerseKey, number>();
  const verses = yield* makeLists(names.size, function* (add) {
    for (const [topic, { verses }] of Object.values(topics).entries()) {
      for (const key of verses) {
        const number = numbers.get(key) ?? numberOf(key);
        numbers.set(key, number);
        if (number >= 0) add(topic, number);
      }
      if (topic % TOPICS_IN_A_STEP === 0) yield;
    }
  });
  const filed = yield* makeLists(Object.keys(keywords).length, function* (add) {
    for (const [word, found] of Object.values(keywords).entries()) {
      for (const name of found) {
        const topic = names.get(name);
        if (topic !== undefined) add(word, topic);
      }
      if (word % TOPICS_IN_A_STEP === 0) yield;
    }
  });
  const chapters = [...Object.values(topics).entries()].flatMap(([topic, { chapters }]) =>
    chapters.length > 0 ? [[topic, chapters] as const] : [],
  );
  const words = yield* buildWordTable(Object.keys(keywords));
  return { names, verses, chapters: new Map(chapters), keywords: words, filed };
}

/** The names of the topics that are filed under the query's words, the closest first. */
export function rankTopics({ names, keywords, filed }: TopicList, query: string): string[] {
  const points = new Map<string, number>();
  const words = lettersOnly(query).filter(
    (word) => word.length >= SHORTEST_WORD && !TOPIC_STOP_WORDS.has(word),
  );
  for (const word of words)
    for (const number of listOf(filed, keywords.get(word))) {
      const topic = names.wordAt(number);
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
