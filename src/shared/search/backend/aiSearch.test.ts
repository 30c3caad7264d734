import { hasContent, hasWholeLibrary } from '@content/checks/hasContent';
import { emit } from '@contract/events';
import type { LibraryAnswer } from '@contract/searchService';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { loadLibraryCatalog } from '@/shared/library/catalog';
import { saveSession } from '@/store/account/session';
import { FakeDebateWorker } from '../warmUp/fakeDebateWorker';
import { AISearch } from './aiSearch';
import type { LibrarySearchResult } from './results';

const SERVICE = 'http://127.0.0.1:8750';
const TOKEN = 'a-secret-token';

/**
 * A function and not a ready response, because the body of a `Response` can be read only once. It
 * may also return a promise, for a reply that is held back.
 */
type Reply = () => Response | Promise<Response>;

/** The service's replies by path; without one it cannot be reached. Content files come from disk. */
let replies: Record<string, Reply>;
/**
 * In the order they were sent, so `at(-1)` is the request being answered or the last one made.
 */
let requests: { path: string; body: Record<string, unknown> }[];
/**
 * Taken before the stub is set; otherwise the stub would call itself for content files.
 */
const readContent = globalThis.fetch;

const json = (body: unknown, status = 200) => new Response(JSON.stringify(body), { status });
/**
 * Successful unless `fields` says otherwise.
 */
const answer = (fields: Partial<LibraryAnswer> = {}) => json({ success: true, ...fields });
const countOf = (path: string) => requests.filter((request) => request.path === path).length;

beforeEach(() => {
  // By default the service is up and each search succeeds with an empty answer.
  replies = { '/': () => json({}), '/search-v2': () => answer() };
  requests = [];
  vi.stubGlobal('Worker', FakeDebateWorker);
  vi.stubGlobal('fetch', async (address: string, request?: RequestInit) => {
    if (!address.startsWith(SERVICE)) return readContent(address, request);
    const path = address.slice(SERVICE.length);
    // A request without a body is noted with an empty object, so tests can read its fields without
    // a check.
    requests.push({ path, body: JSON.parse(String(request?.body ?? '{}')) });
    const reply = replies[path];
    // The error that `fetch` itself gives when there is no connection, unlike a reply with a bad
    // status.
    if (!reply) throw new TypeError('Failed to fetch');
    return reply();
  });
  // Keeps the output quiet and also records the calls, which the test of the token reads.
  for (const method of ['info', 'warn', 'error'] as const)
    vi.spyOn(console, method).mockImplementation(() => {});
  // Many tests ask for "grace"; an answer kept from an earlier one would mean that no request is
  // sent.
  AISearch.clearCache();
});

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

// The two citations show both ends of the clean-up. The first has a chunk id, from which the book
// id "abc" is taken, an underscore in its title and an author "Unknown" that becomes empty. The
// second has no id and keeps "Unknown" as its title, and its text comes from `passage`. Relevance
// falls from 1 to 0.9 with the place in the list.
test('an answer’s citations become numbered passages', async () => {
  replies['/search-v2'] = () =>
    answer({
      query: 'grace',
      answer: 'By grace [1].',
      confidence: 0.8,
      scriptures: ['Ephesians 2:8'],
      topics: ['faith', 'baptism'],
      sources_used: 2,
      citations: [
        { chunk_id: 'abc:12', title: 'On_Grace', author: 'Unknown', text: 'Grace is…', page: '7' },
        { title: 'Unknown', passage: 'Favour' },
      ] as never,
    });
  const result = await AISearch.search('grace', { maxSources: 5, author: 'Hall' });
  expect(requests.at(-1)?.body).toEqual({
    query: 'grace',
    top_k: 5,
    author: 'Hall',
    use_thesaurus: true,
    token: '',
  });
  expect(result).toMatchObject({
    confidence: 'high',
    bibleReferences: [{ ref: 'Ephesians 2:8', context: 'Named in the answer' }],
    followUpQuestions: [
      'What is the mode of baptism taught in Scripture?',
      'What is the relationship between baptism and salvation?',
      'How does faith relate to works?',
    ],
    passages: [
      {
        sourceNumber: 1,
        title: 'On Grace',
        author: '',
        bookId: 'abc',
        jsonPath: '/library-data/abc.json',
        relevance: 1,
      },
      { sourceNumber: 2, title: 'Unknown', passage: 'Favour', bookId: null, relevance: 0.9 },
    ],
    aiContext: [{ index: 1, documentId: 'abc' }, { documentId: 'Unknown' }],
  });
});

// The search asks twice. The request with `answer_later` gets its reply at once, and the one
// without it waits until `write` is called, so the passages can be looked at in between.
test('passages whose answer takes its time are there before it', async () => {
  vi.useFakeTimers();
  // Does nothing until the second request replaces it with the function that releases the answer.
  let write = () => {};
  replies['/search-v2'] = () => {
    if (requests.at(-1)?.body.answer_later) return answer({ answer_follows: true });
    return new Promise((resolve) => {
      write = () => resolve(answer({ answer: 'By grace.' }));
    });
  };
  const onPassages = vi.fn();
  const search = AISearch.search('grace', { onPassages });
  // The async form also lets pending promises run, without which the replies would never arrive
  // under fake timers.
  await vi.advanceTimersByTimeAsync(10_000);
  expect(onPassages.mock.lastCall?.[0]).toMatchObject({ query: 'grace', answer: null });
  write();
  expect(await search).toMatchObject({ answer: 'By grace.' });
  expect(countOf('/search-v2')).toBe(2);
});

const withCatalog = test.runIf(hasWholeLibrary);

withCatalog('a category is asked for by the books that have it', async () => {
  await AISearch.search('grace', { category: 'Teaching' });
  const books = requests.at(-1)?.body.books as string[];
  const catalog = await loadLibraryCatalog();
  const ofCategory = catalog.filter(({ categories }) => categories.includes('Teaching'));
  // Without this, a category that no book has would let the next check pass with two empty lists.
  expect(ofCategory.length).toBeGreaterThan(0);
  expect(books).toHaveLength(ofCategory.length);
});

// The reason comes from the service if it gives one, else from the page. Each failure uses the
// same question, and the last search gets a real answer, which shows that a failed one was not
// kept.
test('a question whose answer failed says why, and is asked again', async () => {
  const failures: [Reply, string][] = [
    [() => answer({ why_no_answer: 'The model is away.' }), 'The model is away.'],
    [() => json({}, 500), 'The search service did not send it.'],
  ];
  for (const [reply, whyNoAnswer] of failures) {
    replies['/search-v2'] = () =>
      requests.at(-1)?.body.answer_later ? answer({ answer_follows: true }) : reply();
    const failed = await AISearch.search('grace', { onPassages: () => {} });
    expect(failed).toMatchObject({ answer: null, whyNoAnswer });
  }
  replies['/search-v2'] = () => answer({ answer: 'By grace.' });
  expect(await AISearch.search('grace')).toMatchObject({ answer: 'By grace.' });
});

test('the last fifty answers are kept', async () => {
  replies['/search-v2'] = () => answer({ answer: 'Yes.' });
  const ask = (query: string) => AISearch.search(query);
  // Questions 0 to 50 are 51 in number, one more than is kept, so the first drops out.
  for (let at = 0; at <= 50; at++) await ask(`question ${at}`);
  await ask('question 1');
  // Question 1 came from the cache and added no request.
  expect(countOf('/search-v2')).toBe(51);
  await ask('question 0');
  // Question 0 had to be sent again, as the 52nd. The root path was asked just once for all of
  // them.
  expect([countOf('/search-v2'), countOf('/')]).toEqual([52, 1]);
  // Matched from the start of the text without regard to case, the later question first.
  expect(AISearch.getSuggestions('QUESTION 5')).toEqual(['question 50', 'question 5']);
});

// Three kinds of refusal: a bad status, an error with a text and one without. The same question is
// then asked again and must come back without an error, so refusals are not kept either.
test.each<[Reply, string]>([
  [() => json({}, 500), 'API error: 500'],
  [() => json({ success: false, error: 'No such book' }), 'No such book'],
  [() => json({ success: false }), 'Search failed'],
])('a refusal is told and asked again: %#', async (reply, message) => {
  replies['/search-v2'] = reply;
  const result = await AISearch.search('grace');
  expect(result).toMatchObject({
    error: message,
    answer: `Search error: ${message}. Make sure the API server is running.`,
    passages: [],
  });
  replies['/search-v2'] = () => answer();
  expect((await AISearch.search('grace')).error).toBeUndefined();
});

test('the session’s token goes to this machine or over https only, and into no log', async () => {
  await saveSession({ email: 'ann@example.org', token: TOKEN, last_checked: '' });
  replies['/search-v2'] = () => json({}, 401);
  await AISearch.search('grace');
  // The token goes out although the reply is a 401: the address is this machine, where plain http
  // is allowed.
  expect(requests.at(-1)?.body.token).toBe(TOKEN);

  const sent: unknown[] = [];
  // Replaces the first stub, which would treat these addresses as content. It notes only requests
  // with a body, and the 500 keeps the answer out of the cache, so the second address is asked as
  // well.
  vi.stubGlobal('fetch', async (address: string, request?: RequestInit) => {
    if (request?.body) sent.push([new URL(address).protocol, JSON.parse(`${request.body}`).token]);
    return address.endsWith('/search-v2') ? json({}, 500) : json({});
  });
  // The address is read anew for each search, so changing the variable is enough.
  for (const address of ['http://library.example', 'https://library.example']) {
    vi.stubEnv('VITE_ACCOUNT_SERVICE', address);
    await AISearch.search('grace');
  }
  // Done here because `afterEach` resets globals and timers but not the environment.
  vi.unstubAllEnvs();
  expect(sent).toEqual([
    ['http:', ''],
    ['https:', TOKEN],
  ]);
  const logged = [console.info, console.warn, console.error].flatMap(
    (log) => vi.mocked(log).mock.calls,
  );
  // Each argument is made a string first, since `JSON.stringify` turns an `Error` into an empty
  // object and would hide its message.
  expect(JSON.stringify(logged.map((it) => it.map(String)))).not.toContain(TOKEN);
});

const withLibrary = test.runIf(
  hasContent('/data/verse-index/', '/data/corpus-term-index.json', '/data/debates/text/'),
);

withLibrary(
  'without the service the page answers, also when it goes after a good search',
  async () => {
    const sourcesOf = ({ passages }: LibrarySearchResult) => passages.map((it) => it.sourceNumber);

    // A good search first, so that the service is known to be up before it goes.
    expect((await AISearch.search('hope')).offline).toBeUndefined();
    replies = {};
    // The range is looked up by its first verse, John 3:16.
    const verse = await AISearch.search('Jn 3 16-18', { maxSources: 8 });
    expect(verse).toMatchObject({
      offline: true,
      offlineScope: 'library-verse-index',
      answer: null,
    });
    // The numbers run on without a gap into the passages from debates, which come last.
    expect(sourcesOf(verse)).toEqual([1, 2, 3, 4, 5, 6, 7, 8]);
    expect(verse.passages.at(-1)).toMatchObject({ category: 'Debates' });
    expect(verse.passages.at(-1)?.passage).toMatch(/Jo[a-z]*\.? (?:3|iii)/i);
    // The count after the failed search. The next two must leave it as it is: once the service is
    // known to be away, it is not tried for each question.
    const asked = requests.length;

    const word = await AISearch.search('baptism', { maxSources: 200 });
    expect(word).toMatchObject({ offline: true, offlineScope: 'corpus-term-index' });
    // A whole book opens at the first place that has the word.
    const [book] = word.passages;
    expect(book).toMatchObject({ booksOnly: true, passage: '', matchedTerms: ['baptism'] });
    expect(word.passages.at(-1)).toMatchObject({ category: 'Debates' });
    const both = await AISearch.search('Hanna Peninnah', { maxSources: 4 });
    // The misspelt name is corrected, and `booksFound` is not held down to the 4 sources asked
    // for.
    expect(both).toMatchObject({
      corrections: [{ typed: 'Hanna', meant: 'hannah' }],
      stats: { booksFound: 8 },
    });
    expect(both.passages[0]).toMatchObject({ booksOnly: true, relevance: 1 });
    expect(requests).toHaveLength(asked);
    // This event lifts the wait, so the next search tries the service once more.
    emit('qm-content-changed');
    await AISearch.search('hope and faith');
    expect(requests).toHaveLength(asked + 1);

    // Only the clock is faked and set 61 seconds ahead, so real timers go on working while files
    // are read. The service is then tried again, and "baptism" gets its answer from there and not
    // the one found offline before.
    vi.useFakeTimers({ now: Date.now() + 61_000, toFake: ['Date'] });
    replies = { '/': () => json({}), '/search-v2': () => answer() };
    expect((await AISearch.search('baptism')).offline).toBeUndefined();
  },
  60_000,
);

test.each([
  ['What did John Wesley say about money?', ['What do the scriptures teach about money?']],
  ['What does Ames write of the cross', ['What do the scriptures teach about the cross?']],
  ['Grace', ['What do the scriptures teach about Grace?']],
  ['Who is he?', []],
])('after "%s" it proposes %j', (query, questions) => {
  // The last proposal is cut off and not checked here. For "Who is he?" it is the only one, so the
  // list is empty.
  expect(AISearch.generateFollowUps(query).slice(0, -1)).toEqual(questions);
});
