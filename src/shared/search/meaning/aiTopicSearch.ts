/*
 * Turns a question into verses by way of topics: a keyword ranking narrows the list, a language
 * model picks from it, and the places of the picked topics become hits. The search service is
 * asked first, the model server of this machine second. If neither gives a usable pick, the best
 * ranked topics stand in and every hit carries the reason, so a failing model costs the choice but
 * not the result.
 */
import type { BibleSearchOptions, BibleSearchResult } from '@contract/bibleSearch';
import { isPlainObject } from '@core/isPlainObject';
import { rankTopics, type TopicList } from '@core/search/topics';
import { failedTo, messageOf } from '@/utils/errorReports';
import { parseJSON } from '@/utils/parseJSON';
import { initialize } from '../bible/bibleIndex';
import { loadTopicsIndex, placesOfTopic } from '../bible/topicSearch';
import { verseHits } from '../bible/verseHits';
import { askModelServer, askServiceModel, CHAT_MODEL } from './models';

const CANDIDATES = 30;
const UNCHOSEN_TOPICS = 5;
const LEAST_PER_TOPIC = 10;
const CHOICE_TOKENS = 120;
const TIMEOUT_MS = 20_000;

const SYSTEM = `You choose Bible topics. You get a user's question and a list of topic names from
Nave's Topical Bible, and pick the 1 to 5 topics that fit the question best.
Answer in JSON only, in exactly this form: {"topics": ["NAME", "NAME"]}
Each name must be one of the given names, character for character, with its capitals, commas and
other signs. Invent no topic, and write nothing outside the JSON.`;

/** The verses of the topics that a language model finds to fit the question. */
export async function aiTopicSearch(
  query: string,
  options: BibleSearchOptions = {},
): Promise<BibleSearchResult[]> {
  await initialize();
  const index = await loadTopicsIndex().catch(failedTo('load the topics', null));
  const candidates = index ? rankTopics(index, query).slice(0, CANDIDATES) : [];
  // Past this point there is at least one candidate, so the chosen list is never empty and the
  // division by its length in versesOfTopics holds.
  if (!index || candidates.length === 0) return [];

  const { topics = [], fallbackReason } = await chooseTopics(query.trim(), candidates);
  const chosen = topics.length > 0 ? topics : candidates.slice(0, UNCHOSEN_TOPICS);
  return versesOfTopics(index, chosen, options, { aiSelected: !fallbackReason, fallbackReason });
}

interface Choice {
  topics?: string[];
  /** Why no model has chosen. */
  fallbackReason?: string;
}

/**
 * Does not throw when a model fails: the failure becomes a fallbackReason, and the caller then
 * takes the first candidates.
 */
async function chooseTopics(question: string, candidates: string[]): Promise<Choice> {
  const prompt = [
    `User question: "${question}"`,
    `Available topics (pick 1-5 most relevant):\n${candidates.join('; ')}`,
    'Respond with JSON only.',
  ].join('\n\n');
  // Compares character for character, so an invented or respelled name drops out. The model's
  // order is kept, and it decides which topic fills its share first.
  const known = (names: unknown[]) =>
    names.filter((name): name is string => candidates.includes(name as string));

  const answer = await askServiceModel(SYSTEM, prompt, CHOICE_TOKENS);
  const named = answer && namedTopics(parseJSON(answer));
  // A service answer with a topics array settles the matter, even if none of its names is known.
  // Only a missing or unreadable answer leads on to the local server.
  if (named) {
    const topics = known(named);
    return topics.length > 0 ? { topics } : { fallbackReason: 'cloud_returned_no_valid_topics' };
  }
  try {
    const topics = known(await askHere(prompt));
    return topics.length > 0 ? { topics } : { fallbackReason: 'llm_returned_no_valid_topics' };
  } catch (error) {
    return { fallbackReason: `ollama_error: ${messageOf(error)}` };
  }
}

async function askHere(prompt: string): Promise<unknown[]> {
  const messages = [
    { role: 'system', content: SYSTEM },
    { role: 'user', content: prompt },
  ];
  const options = { temperature: 0.2 };
  const body = { model: CHAT_MODEL, messages, format: 'json', stream: false, options };
  const reply = await askModelServer<{ message?: { content?: string } }>(
    '/api/chat',
    body,
    TIMEOUT_MS,
  );
  const content = reply.message?.content ?? '';
  const answer = parseJSON(content);
  // The start of the reply is enough here, since this message ends up in the fallbackReason of
  // each hit.
  if (answer === undefined) throw new Error(`LLM returned non-JSON: ${content.slice(0, 120)}`);
  const topics = namedTopics(answer);
  if (!topics) throw new Error('LLM JSON missing topics array');
  return topics;
}

function namedTopics(answer: unknown): unknown[] | null {
  return isPlainObject(answer) && Array.isArray(answer.topics) ? answer.topics : null;
}

/** Each topic gets its share of the hits, so that a long one leaves room for the others. */
function versesOfTopics(
  index: TopicList,
  chosen: string[],
  options: BibleSearchOptions,
  choice: Pick<BibleSearchResult, 'aiSelected' | 'fallbackReason'>,
): BibleSearchResult[] {
  const limit = options.limit || 100;
  // With a limit of 100 and 3 topics the share is 34. With a limit of 20 and 5 topics it would be
  // 4, so the minimum of 10 applies and the first two topics can fill the list.
  const share = Math.max(LEAST_PER_TOPIC, Math.ceil(limit / chosen.length));
  const hits = new Map<string, BibleSearchResult>();
  for (const matchedTopic of chosen) {
    const most = Math.min(limit, hits.size + share);
    const { named, inChapters } = placesOfTopic(index, matchedTopic);
    // Verses that the topic names come before those it has only through a whole chapter, and score
    // higher.
    for (const [score, places] of [[700, named] as const, [650, inChapters] as const])
      for (const place of places) {
        if (hits.size >= most) break;
        const [hit] = verseHits(place, options, { score, matchedTopic, ...choice });
        // A place may yield no hit. A verse found under two topics stays with the first and
        // doesn't use up the second one's share.
        if (hit && !hits.has(hit.ref)) hits.set(hit.ref, hit);
      }
  }
  return [...hits.values()];
}
