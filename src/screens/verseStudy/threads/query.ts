import type { CanonResult, LemmaMatch } from './engine/bibleQueries';
import type { ThreadsScope } from './engine/catalogView';
import type { CoOccurrenceResult } from './engine/passageQueries';
import type { TopicResult, TopicWithoutVerses, UnknownTopic } from './engine/topicQueries';
import type { CompareResult, DecadeResult } from './engine/wordQueries';

export const MODES = [
  { id: 'word', label: 'Word' },
  { id: 'topic', label: 'Topic' },
  { id: 'bible', label: 'Across the Bible' },
  { id: 'together', label: 'Together' },
] as const;

export const LANGUAGES = [
  { id: 'G', label: 'Greek NT', name: 'Greek' },
  { id: 'H', label: 'Hebrew OT', name: 'Hebrew' },
  { id: 'E', label: 'English', name: 'English' },
  { id: 'GH', label: 'Greek + Hebrew', name: 'Greek+Hebrew' },
] as const;

export const MEASURES = [
  { id: 'perBook', label: 'Per book' },
  { id: 'density', label: 'Concentration' },
  { id: 'raw', label: 'Raw' },
] as const;

export type Mode = (typeof MODES)[number]['id'];
export type Language = (typeof LANGUAGES)[number]['id'];
export type Measure = (typeof MEASURES)[number]['id'];

/** What a run looks for. Its answer is named by this, whatever the fields hold by then. */
export interface ThreadsQuery {
  mode: Mode;
  term: string;
  second: string;
  lang: Language;
  scope: ThreadsScope;
}

export type WordOrTopicResult = DecadeResult | TopicResult | UnknownTopic | TopicWithoutVerses;

/** What the last run found; a mode fills only its own part. */
export interface Findings {
  query: ThreadsQuery;
  result?: WordOrTopicResult;
  compare?: CompareResult;
  bible?: CanonResult;
  co?: CoOccurrenceResult;
  /** The Greek and Hebrew words that a run across the Bible counted. */
  lemmas?: LemmaMatch[];
}

export function isTopicResult(result: WordOrTopicResult | undefined): result is TopicResult {
  return result !== undefined && 'topic' in result && !('noVerses' in result);
}

/** A word's result, or a topic's with its citations. */
export function isCounted(
  result: WordOrTopicResult | undefined,
): result is DecadeResult | TopicResult {
  return result !== undefined && result.total > 0;
}
