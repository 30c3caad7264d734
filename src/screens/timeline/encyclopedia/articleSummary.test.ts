/*
 * Checks the lookup of article summaries against a fake `fetch`, with no real network. Each test
 * queues the replies in `answers`, and the fake takes one per request and notes the address in
 * `asked`. The tests can thus tell a cached answer from a fresh one by counting addresses. Both
 * lists and the store are emptied before each test, as a remembered answer would spare the next
 * test its request.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { articleUrl, fetchSummary, findArticleSummary } from './articleSummary';

/**
 * Must match the key the cache is stored under, because two tests write the stored form directly.
 */
const CACHE_KEY = 'qm_wikipedia_summary_cache';
/**
 * It has no address of its own, so the `url` expected below is one that the lookup adds.
 */
const page = { title: 'Battle of Hastings', extract: 'Norman victory.' };

/** What the services answer next: a status, or a page with status 200. */
let answers: unknown[];
/**
 * The https addresses requested, in order.
 */
let asked: string[];

beforeEach(() => {
  kvStore.clearAll();
  answers = [];
  asked = [];
  vi.stubGlobal('fetch', async (address: string) => {
    // Other addresses get a 404 without using up an answer or being counted.
    if (!/^https:/.test(address)) return new Response(null, { status: 404 });
    asked.push(address);
    const answer = answers.shift();
    // Both a queued `undefined` and an empty queue act as a lost connection, so one request too
    // many shows up as a failure.
    if (answer === undefined) throw new TypeError('no network');
    if (typeof answer === 'number') return new Response('', { status: answer });
    return Response.json(answer);
  });
});

test('a summary is asked for once, and then comes from the cache', async () => {
  answers = [page];
  // Both calls start before either is answered, and only one answer is queued: a second request
  // would fail, so they have to share the first.
  const both = [fetchSummary('Battle of Hastings'), fetchSummary('Battle of Hastings')];
  expect(await Promise.all(both)).toMatchObject([{ state: 'ok' }, { state: 'ok' }]);
  expect(await fetchSummary('Battle of Hastings')).toMatchObject({
    cached: true,
    data: { ...page, url: 'https://en.wikipedia.org/wiki/Battle_of_Hastings' },
  });
  expect(asked).toEqual(['https://en.wikipedia.org/api/rest_v1/page/summary/Battle_of_Hastings']);
});

// The number in each row tells whether the outcome is remembered. A missing, ambiguous or empty
// article is asked for once; a busy service or a lost connection is tried again by the next call.
test.each([
  [404, 'nomatch', 1],
  [{ ...page, type: 'disambiguation' }, 'nomatch', 1],
  [{ ...page, extract: '' }, 'nomatch', 1],
  [429, 'limited', 2],
  [503, 'offline', 2],
  [undefined, 'offline', 2],
])('after %j it is %s, and two calls ask %i times', async (answer, state, times) => {
  // Queued twice, so that a second request, if there is one, meets the same outcome.
  answers = [answer, answer];
  expect([await fetchSummary('A'), await fetchSummary('A')]).toEqual([{ state }, { state }]);
  expect(asked).toHaveLength(times);
});

test('an article that was missing is asked for again another day', async () => {
  // In the stored form `t` is the time of the answer and `none` marks a missing article. An age of
  // 25 hours, or 90,000,000 ms, is enough for it to be asked again.
  kvStore.setJSON(CACHE_KEY, { [page.title]: { t: Date.now() - 25 * 60 * 60 * 1000, none: 1 } });
  answers = [page];
  expect(await fetchSummary(page.title)).toMatchObject({ state: 'ok' });
});

test('an item without a title is looked up in the knowledge base', async () => {
  const entity = (id: string, sitelinks: object) => ({ entities: { [id]: { sitelinks } } });
  // Used up in this order: Q1 takes two, its entity and then the page; Q2 has no English article
  // and takes one; Q3 meets the lost connection. The empty item comes last, when a request could
  // only end as `offline`, so `nomatch` shows that it needs none.
  answers = [entity('Q1', { enwiki: { title: page.title } }), page, entity('Q2', {}), undefined];
  expect(await findArticleSummary({ wikipedia: { qid: 'Q1' } })).toMatchObject({ data: page });
  expect(await findArticleSummary({ qid: 'Q2' })).toEqual({ state: 'nomatch' });
  expect(await findArticleSummary({ qid: 'Q3' })).toEqual({ state: 'offline' });
  expect(await findArticleSummary({})).toEqual({ state: 'nomatch' });
  expect(asked[0]).toMatch(/^https:\/\/www\.wikidata\.org\/w\/api\.php\?.*&ids=Q1$/);
});

test('slashes and colons stay in the address of an article only', async () => {
  answers = [404];
  await fetchSummary('AC/DC: live');
  // The slash is encoded here because the title must remain a single part of the path. Spaces
  // become underscores in both addresses.
  expect(asked[0]).toMatch(/\/AC%2FDC%3A_live$/);
  expect(articleUrl('AC/DC: live')).toBe('https://en.wikipedia.org/wiki/AC/DC:_live');
});

test('the cache keeps the 300 newest answers', async () => {
  // The times run from 1 to 300, which makes `old 0` the oldest. One more answer gives 301, and
  // that one has to go.
  const old = Array.from({ length: 300 }, (_, n) => [`old ${n}`, { t: n + 1, none: 1 }]);
  kvStore.setJSON(CACHE_KEY, Object.fromEntries(old));
  answers = [page];
  await fetchSummary('new');
  const kept = Object.keys(kvStore.getJSON(CACHE_KEY, {}));
  expect(kept).toHaveLength(300);
  expect(kept).toContain('new');
  expect(kept).not.toContain('old 0');
});
