import type { TopicsIndex } from '@contract/searchIndexes';

/** What people write around the subject that they ask about. */
const TOPIC_STOP_WORDS = new Set(
  (
    'verse verses about scripture scriptures passage passages bible says say said concerning ' +
    'regarding what does tell show find give need want where when why how who which the and for ' +
    'with from that this these those their they has have had was were are being been'
  ).split(' '),
);
const SHORTEST_WORD = 3;

/** The names of the topics that are filed under the query's words, the closest first. */
export function rankTopics({ keywords }: TopicsIndex, query: string): string[] {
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
export function findTopic({ topics }: TopicsIndex, query: string): string | undefined {
  const name = query.trim().toUpperCase();
  if (Object.hasOwn(topics, name)) return name;
  return Object.keys(topics).find((topic) => topic.toUpperCase() === name);
}
