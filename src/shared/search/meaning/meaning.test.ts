/*
 * Runs the searches by meaning and by topic against a fake fetch that plays both the models and
 * the data files, with the real Bible index loaded once beforehand. Each test sets its own
 * replies, and a model path without a reply is refused like a server that isn't running. The list
 * that serveModels returns fills as model paths are asked for, which lets tests check who was
 * asked and in what order.
 */
import type { BibleSearchResult } from '@contract/bibleSearch';
import type { TopicsIndex } from '@contract/searchIndexes';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { initialize } from '../bible/bibleIndex';
import { aiTopicSearch } from './aiTopicSearch';
import { expandWithTSK } from './crossReferences';
import { serveModels } from './fakeModels';
import { isQuestion } from './questions';
import { semanticSearch } from './semanticSearch';

/**
 * Verse keys are book, chapter and verse by number: 40 is Matthew, 43 John, 19 Psalms.
 */
const ENEMIES = '40:5:44';
const WORLD = '43:3:16';
const SHEPHERD = '19:23:1';

const TOPICS: TopicsIndex = {
  topics: {
    ENEMY: { verses: [ENEMIES], chapters: [] },
    FORGIVENESS: { verses: [WORLD, '1:1:99'], chapters: ['19:117'] },
  },
  keywords: { enemies: ['ENEMY', 'FORGIVENESS'], forgiveness: ['FORGIVENESS'] },
};

const FILES: Record<string, object> = {
  '/data/naves-topics-index.json': TOPICS,
  '/data/tsk-cross-references.json': {
    [ENEMIES]: [WORLD, '45:12:20', '45:12:14'],
    [WORLD]: ['45:5:8', '45:12:20'],
  },
  '/data/verse-embeddings.bin': Float32Array.of(1, 0, 0, 0, 1, 0, 0, 0, 1),
  '/data/verse-embeddings-index.json': {
    dimensions: 3,
    index: { [ENEMIES]: 0, [WORLD]: 1, [SHEPHERD]: 2 },
  },
};

/** The server's models know three subjects. */
function embed({ prompt = '' }) {
  // "love your enemies" gives 5, 1, 1, whose cosine is about 0.96 with the first row and 0.19 with
  // the other two. A prompt with none of the words is equally near to all three.
  const vector = ['enem', 'world', 'shepherd'].map((word) => (prompt.includes(word) ? 5 : 1));
  return { embedding: vector };
}

beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  await initialize();
});
// The mock is itself a function, and Vitest would call a function returned from beforeEach as a
// cleanup; void keeps it from being returned.
beforeEach(() => void vi.spyOn(console, 'warn').mockImplementation(() => {}));
// Takes back the stubbed fetch and also the host that one test sets.
afterEach(() => vi.unstubAllGlobals());

const places = (hits: BibleSearchResult[]) => hits.map(({ reference }) => reference);

test('without a model server nothing is loaded, and topics are found by their keywords', async () => {
  const asked = serveModels((path) => FILES[path]);
  expect(await semanticSearch('love your enemies')).toEqual([]);
  // Has to come before the topic search, which asks for a model too and would lengthen the same
  // list.
  expect(asked).toEqual(['/api/tags']);
  const hits = await aiTopicSearch('love your enemies');
  expect(places(hits)).toEqual(['Matthew 5:44', 'John 3:16', 'Psalms 117:1', 'Psalms 117:2']);
  expect(hits[0]).toMatchObject({ matchedTopic: 'ENEMY', score: 700, aiSelected: false });
  // There is no host here, so the service is skipped and the refused local request gives the
  // reason.
  expect(hits[0]?.fallbackReason).toBe('ollama_error: fetch failed');
});

test('the verses nearest in meaning come first, and lead to those they refer to', async () => {
  const asked = serveModels((path, body) => {
    if (path === '/api/tags') return {};
    return path === '/api/embeddings' ? embed(body) : FILES[path];
  });
  const hits = await semanticSearch('love your enemies', { limit: 2 });
  expect(asked).toEqual(['/api/tags', '/api/embeddings']);
  expect(places(hits)).toEqual(['Matthew 5:44', 'John 3:16']);
  expect(hits[0]).toMatchObject({ semanticMatch: true, score: 914, matchedVia: 'original' });

  const expanded = await expandWithTSK(hits, { testament: 'NT' });
  expect(expanded.slice(0, 2)).toEqual(hits);
  // The first of two hits weighs 2, the second 1. Romans 12:20 is referred to by both, so 400 + 2
  // + 1 = 403; 12:14 gets 402 and 5:8 gets 401. John 3:16 is also referred to, but is already
  // among the hits.
  expect(expanded.slice(2).map(({ ref, score }) => [ref, score])).toEqual([
    ['Romans 12:20', 403],
    ['Romans 12:14', 402],
    ['Romans 5:8', 401],
  ]);
});

test('a question is also searched for in the words of the Bible, and its answers are checked', async () => {
  serveModels((path, body) => {
    if (path === '/api/tags') return {};
    if (path === '/api/embeddings') return embed(body);
    if (path !== '/api/generate') return FILES[path];
    // Rewriting and checking use the same path; the JSON format marks the check.
    const isCheck = body.format === 'json';
    // Only the words after "Search:" may become the rewritten query, without the label or the line
    // that follows.
    return { response: isCheck ? '{"keep":[1]}' : 'Search: the LORD is my shepherd\nQuestion: x' };
  });
  const hits = await semanticSearch('Who guides me?');
  expect(hits).toMatchObject([
    {
      reference: 'Psalms 23:1',
      matchedVia: 'rewrite',
      rewrittenQuery: 'the LORD is my shepherd',
      aiVerified: true,
    },
  ]);
});

// A check that keeps nothing or can't be read leaves all three hits in place, and a number given
// as a string still counts.
test.each([
  ['{"keep":[]}', 3],
  ['no JSON', 3],
  ['{"keep":["2"]}', 1],
])('a check that says %s leaves %i hits', async (response, count) => {
  serveModels((path, body) => {
    if (path === '/api/tags') return {};
    if (path === '/api/embeddings') return embed(body);
    return path === '/api/generate' ? { response } : FILES[path];
  });
  expect(await semanticSearch('verses about the world')).toHaveLength(count);
});

// An invented name is dropped beside a valid one. Where nothing valid is left, ENEMY comes first
// because the keyword ranking takes over.
test.each([
  [{ message: { content: '{"topics":["FORGIVENESS","INVENTED"]}' } }, 'FORGIVENESS', undefined],
  [{ message: { content: '{"topics":["INVENTED"]}' } }, 'ENEMY', 'llm_returned_no_valid_topics'],
  [{ message: { content: 'FORGIVENESS' } }, 'ENEMY', /^ollama_error: LLM returned non-JSON: FORG/],
  [500, 'ENEMY', 'ollama_error: Ollama HTTP 500'],
])('the model that answers %j chooses %s', async (reply, topic, reason) => {
  serveModels((path) => (path === '/api/chat' ? reply : FILES[path]));
  const [hit] = await aiTopicSearch('forgive enemies');
  expect(hit).toMatchObject({ matchedTopic: topic, aiSelected: !reason });
  // A string needs only to occur in the reason, and the pattern leaves open how the quoted reply
  // goes on.
  if (reason) expect(hit?.fallbackReason).toMatch(reason);
});

test('the search service is asked before the models of this machine', async () => {
  const settings = { searchService: 'https://search.example', contentBase: '' };
  // With a host present, askServiceModel no longer returns null at once but sends its request.
  vi.stubGlobal('quillmeridianHost', { settings });
  // The code fence has to be taken off before the answer can be read as JSON.
  const fenced = '```json\n{"topics":["FORGIVENESS"]}\n```';
  const service: Record<string, object> = {
    '/': {},
    '/bible-llm': { success: true, response: fenced },
  };
  const asked = serveModels((path) => ({ ...service, ...FILES })[path]);
  const [hit] = await aiTopicSearch('forgive enemies');
  expect(hit).toMatchObject({ matchedTopic: 'FORGIVENESS', aiSelected: true });
  // No /api/chat in the list: a valid choice by the service ends the asking.
  expect(asked).toEqual(['/bible-llm']);
});

// "the whole counsel" has the letters of "who" in it and is still no question, while "grace?" is
// one by its mark alone.
test.each([
  ['love your enemies', false],
  ['verses about anger', true],
  ['find passages on fasting', true],
  ['where does the Bible mention dogs', true],
  ['the whole counsel', false],
  ['grace?', true],
])('"%s" is a question: %s', (query, expected) => {
  expect(isQuestion(query)).toBe(expected);
});
