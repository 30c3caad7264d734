/*
 * Tries the back ends over HTTP, as a page would ask them. A small library and one verse of a
 * Bible are written to a temporary folder, and a fake server plays the language model; the tests
 * share both. Each call of `start` opens a service of its own, which is stopped after the test.
 * What the model shall write is put in `model.answer` before the question is asked. The searches
 * hang on the exact words of `BOOKS`, so a word changed there can change what several tests find.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createPassageDatabase } from '@content/library/passages/passageDatabase';
import { passagesOf } from '@content/library/passages/passagesOf';
import { type AssistantProgress, BY_MODEL, NOT_WHOLE } from '@contract/assistantService';
import type { CatalogBook } from '@contract/libraryCatalog';
import { LIBRARY_PASSAGES_FILE } from '@contract/libraryPassages';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { startTestService, type TestService } from '../account/testService';
import { type FakeModelServer, startFakeModelServer } from '../assistant/fakeModelServer';
import type { ModelSettings } from '../assistant/modelSettings';
import { createBackEnds } from './backEnds';

const folder = mkdtempSync(join(tmpdir(), 'quillmeridian-library-'));
/**
 * Filled by `start` and emptied after each test. A test may open more than one service, as those
 * do that compare two settings.
 */
const services: TestService[] = [];
let model: FakeModelServer;

/**
 * The repeated clause brings this to 150 characters. None of the words "morning", "sons" and
 * "built" stands here, so that a search for them meets only the paragraph after it.
 */
const STORY = `A man gave all his corn to the one who had burned his barn, ${'and sat down to eat with him; '.repeat(3)}`;
const STORY_ENDS =
  'Next morning he came again with two of his sons, and they built up the barn between them.';
const COMMON = { modules: [], description: '', featured: false };
/**
 * The categories matter to the scope of a question, and the `author` of a paragraph in the third
 * book to whom its words are given to. An empty `author` is a case of its own, tried with the
 * search for hail.
 */
const BOOKS: [Partial<CatalogBook>, paragraphs: string[]][] = [
  [
    { id: 1, title: 'On Mercy', author: 'Ann Ames', categories: ['Restoration Movement'] },
    [
      'Mercy is shown to those who show mercy to their neighbors in need.',
      'Too short.',
      STORY,
      STORY_ENDS,
    ],
  ],
  [
    { id: 2, title: 'On Judgment', author: 'Ben Best', categories: ['Theology'] },
    [
      'James says, “Mercy triumphs over judgment,” and so it does <em>always</em> & everywhere.',
      'Can a lantern see in the dark, or can a candle hear the thunder that rolls above it?',
    ],
  ],
  [
    { id: 3, title: 'Sayings', author: 'Cal Cole (editor)', categories: ['Theology'] },
    [
      '<p author="Ann Ames">Of snow. It falls so softly that no sleeper in the house awakes.</p>',
      `<p author="Ben Best">Of hail. It falls so loudly that all awake, ${'and run to the door; '.repeat(5)}</p>`,
      '<p author="">“Let it fall,” he says, “for the harvest was brought into the barn long ago.”</p>',
    ],
  ],
];

beforeAll(async () => {
  mkdirSync(join(folder, 'data/bibles/KJV'), { recursive: true });
  // The braces within the verse must not reach a reader: the tests expect “For God so loved the
  // world”. This is the only verse written here, so a test that needs the words of another must
  // add it first.
  const john = { 3: { verses: [{ num: 16, text: 'For God {so} loved the world' }] } };
  writeFileSync(join(folder, 'data/bibles/KJV/john.json'), JSON.stringify(john));
  const database = createPassageDatabase(join(folder, LIBRARY_PASSAGES_FILE));
  for (const [fields, paragraphs] of BOOKS) {
    const xmlUrl = `/xml-v3/book-${fields.id}.xml`;
    const book = { ...COMMON, year: 1850, ...fields, xmlUrl } as CatalogBook;
    // Paragraphs that bring their own tag go in as they are; the others are wrapped. Only the
    // first "&" of a text is escaped, which is enough for the one in "always & everywhere". The
    // `<em>` stays markup on purpose, and the first search expects the sentence without it.
    const body = paragraphs
      .map((text) => (text.startsWith('<p') ? text : `<p>${text.replace('&', '&amp;')}</p>`))
      .join('');
    // Every book gets this second chapter too, so it counts wherever passages are counted.
    const xml = `<book><section id="1" title="Chapter I" type="chapter" level="2">${body}</section>
      <section id="2" title="Chapter II" type="chapter" level="2"><p>Of other things that nobody asks for here.</p></section></book>`;
    database.addBook(book, passagesOf(book, xml, new Set()));
  }
  database.finish();
  model = await startFakeModelServer();
});
beforeEach(() => {
  // The server runs on through all the tests, and its address with it. What one test told it to
  // write, and the requests that it took down, would otherwise be met by the next.
  Object.assign(model, { answer: [], requests: [], failWith: undefined, breaksOff: false });
});
afterEach(async () => {
  // `splice(0)` hands over all the services and leaves the list empty, so none is stopped twice.
  await Promise.all(services.splice(0).map((service) => service.stop()));
});
afterAll(async () => {
  await model.stop();
  rmSync(folder, { recursive: true, force: true });
});

/**
 * A function, as is the one below, because the address is known only once `beforeAll` has started
 * the server. For the same reason `test.each` is given the functions themselves and not what they
 * return.
 */
const local = (): ModelSettings => ({ protocol: 'local', address: model.address });
const chat = (): ModelSettings => ({
  protocol: 'chat-completions',
  address: model.address,
  key: 'the-key',
  model: 'a-model',
});

interface StartOptions {
  silentForMs?: number;
  pageOrigin?: string;
}

/**
 * Without settings there is no language model at all, which is another case than a model that
 * doesn't answer.
 */
async function start(settings?: ModelSettings, options: StartOptions = {}) {
  const { silentForMs, pageOrigin } = options;
  const backEnds = createBackEnds({ contentFolder: folder, model: settings, silentForMs });
  const service = await startTestService({ backEnds, pageOrigin });
  services.push(service);
  // The request is written as "POST /path", with the query of a GET in its path, for the fields of
  // a GET are not sent. A `token` given here goes into the header; one among the fields goes into
  // the body. Both ways are used, since the service takes either. The status comes back as `code`,
  // beside the fields of the reply.
  const ask = async (request: string, fields: Record<string, unknown> = {}, token?: string) => {
    const [method, path] = request.split(' ');
    const headers: HeadersInit = token ? { Authorization: `Bearer ${token}` } : {};
    const reply = await fetch(service.address + path, {
      method,
      headers,
      ...(method === 'POST' && { body: JSON.stringify(fields) }),
    });
    return { code: reply.status, ...(await reply.json()) };
  };
  const question = (content: string, more = {}) => ({
    messages: [{ role: 'user', content }],
    verse: '',
    mode: '',
    scope: 'library',
    ...more,
  });
  /** Polls as the page does, and gives the whole answer. */
  async function answerTo(content: string, more = {}) {
    // The token goes in the body of the start, and the polls are sent without one: the `id` alone
    // opens the answer.
    const token = await service.signIn('anna@example.org');
    const { id } = await ask('POST /ai/ask/start', { token, ...question(content, more) });
    // Stands outside the callback, so that it grows from one poll to the next. With "Mercy "
    // received, the next poll asks from character 6, and the sources are asked for until they have
    // come.
    const whole: Partial<AssistantProgress> & { text: string } = { text: '' };
    await vi.waitFor(async () => {
      const has = whole.sources ? 1 : 0;
      const poll = `/ai/ask/poll?id=${id}&since=${whole.text.length}&have_sources=${has}`;
      const progress = await ask(`GET ${poll}`);
      whole.text += progress.text;
      // The reply gives the length of the whole text so far. A piece sent twice or left out would
      // make the two differ.
      expect(progress.length).toBe(whole.text.length);
      whole.sources ??= progress.sources;
      whole.error = progress.error;
      // This drives the loop: while the status is another one, the expectation throws and
      // `vi.waitFor` polls again, until its time is up.
      expect(progress.status).toBe('done');
    });
    return whole;
  }
  return { service, ask, question, answerTo };
}

// The passage is placed by its book, its chapter and its number there, both counted from 0:
// "book-2:0:0". The word "and" of the query is no topic.
test('a search gives the passages with the place of each in its book', async () => {
  const { ask } = await start();
  const found = await ask('POST /search-v2', { query: 'mercy and judgment', token: '' });
  expect(found).toMatchObject({ success: true, answer: null, topics: ['mercy', 'judgment'] });
  expect(found.citations[0]).toMatchObject({
    book_id: 'book-2',
    chunk_id: 'book-2:0:0',
    section: 'Chapter I',
    chapter_index: 0,
    pn: 0,
    text: 'James says, “Mercy triumphs over judgment,” and so it does always & everywhere.',
  });
  // `top_k` limits what is given, while `passages_found` still counts the rest.
  const best = await ask('POST /search-v2', { query: 'mercy', top_k: 1 });
  expect([best.citations.length, best.passages_found > 1]).toEqual([1, true]);
  const { citations } = await ask('POST /search-v2', { query: 'mercy', author: 'ames' });
  expect(citations.map(({ author }: { author: string }) => author)).toEqual(['Ann Ames']);
  // The books have 5, 3 and 4 paragraphs with those of Chapter II, 12 in all, of which one is just
  // "Too short."; 11 are expected.
  expect(await ask('GET /stats')).toMatchObject({ stats: { books: 3, total_chunks: 11 } });
});

test('a heading that is found brings what stands under it, and that only once', async () => {
  const { ask } = await start();
  // The words of this query stand in two paragraphs: "mercy" and "neighbors" in the first, "corn"
  // and "barn" in the story. The story is thus found by itself and also brought by the first, and
  // must still come once.
  const { results } = await ask('POST /quick-search', { query: 'mercy neighbors corn barn' });
  const contents = results.map(({ content }: { content: string }) => content);
  expect(contents.filter((content: string) => content.includes('his corn'))).toHaveLength(1);
  // None of these words is in the story, so it can only have come along with the paragraph before
  // it.
  const { results: named } = await ask('POST /quick-search', { query: 'neighbors in need' });
  expect(named[0]).toMatchObject({
    book_id: 'book-1',
    content: expect.stringMatching(/^Mercy is shown .*\n\nA man gave all his corn/s),
  });
});

test('the end of a story that is found brings its beginning', async () => {
  const { ask } = await start();
  const { results } = await ask('POST /quick-search', { query: 'morning sons built' });
  expect(results[0].content).toMatch(/A man gave all his corn.*\n\nNext morning he came again/s);
});

// The paragraphs on snow and hail follow each other but have different authors, so the first must
// not run on into the second. The one on hail does run on into the paragraph with the empty
// `author`, and then the source is the book without any name.
test('a story ends where another man’s words begin, and names nobody for those of several', async () => {
  const { ask } = await start();
  const { results: snow } = await ask('POST /quick-search', { query: 'snow sleeper' });
  expect(snow[0]).toMatchObject({
    author: 'Ann Ames',
    content: expect.not.stringContaining('hail'),
  });
  const { results: hail } = await ask('POST /quick-search', { query: 'hail awake' });
  expect(hail[0]).toMatchObject({
    source: 'Sayings (1850)',
    content: expect.stringMatching(/^Of hail.*\n\n“Let it fall/s),
  });
});

test.each(['"', 'NEAR(', 'text: OR AND *', "'; DROP TABLE books; --", '', '^', 'x'.repeat(90_000)])(
  'the query %.20j does no harm',
  async (query) => {
    // The plain search afterwards shows that the index still stands and answers. The longest
    // query, of 90,000 letters, is accepted, while the 2,000,000 of the next test are refused.
    const { ask } = await start();
    expect(await ask('POST /search-v2', { query })).toMatchObject({ code: 200, success: true });
    expect(await ask('POST /quick-search', { query: 'mercy' })).toMatchObject({ code: 200 });
  },
);

test('too much text, a foreign token and another user’s question are refused', async () => {
  const { service, ask, question } = await start();
  const anna = await service.signIn('anna@example.org');
  const ben = await service.signIn('ben@example.org');
  // This makes 120,000 characters, too much for a question.
  const long = question('mercy '.repeat(20_000));
  expect((await ask('POST /ai/ask/start', { token: anna, ...long })).code).toBe(413);
  expect((await ask('POST /search-v2', { query: 'x'.repeat(2_000_000) })).code).toBe(413);
  // A token that is wrong is refused even by the search that is open to anybody, and one that
  // isn't text is refused in the same way, without a failure of the service. An empty token counts
  // as none: the search lets it pass, but the assistant, which takes members, does not.
  for (const token of ['foreign', 7, {}]) {
    expect((await ask('POST /search-v2', { query: 'mercy', token })).code).toBe(401);
    expect((await ask('POST /ai/ask/start', { token, ...question('mercy') })).code).toBe(401);
  }
  expect((await ask('POST /ai/ask/start', { token: '', ...question('mercy') })).code).toBe(401);
  expect((await ask('GET /search?q=mercy&mode=word&limit=60')).code).toBe(401);

  // A poll by another member gets 404, as does an `id` that doesn't exist, so the reply doesn't
  // tell that there is such a question.
  const { id } = await ask('POST /ai/ask/start', { token: anna, ...question('mercy') });
  const poll = `GET /ai/ask/poll?id=${id}&since=0&have_sources=0`;
  expect((await ask(poll, {}, ben)).code).toBe(404);
  expect((await ask(poll, {}, anna)).code).toBe(200);
  expect((await ask('GET /ai/ask/poll?id=1&since=0&have_sources=0')).code).toBe(404);
});

test('without a model the assistant quotes, and what needs a model says so', async () => {
  const { service, ask, answerTo } = await start();
  // The verse that the question names comes first among the sources, before the passages. The
  // quotation marks inside a quoted passage turn into single ones, since the passage is itself put
  // in double ones.
  const { text, sources, error } = await answerTo('What does John 3:16 say of mercy?');
  expect(error).toBeUndefined();
  expect(text).toMatch(/^No language model is set up, so these are passages/);
  expect(text).toContain('> “For God so loved the world” [1]');
  expect(text).toContain('‘Mercy triumphs over judgment,’');
  expect(sources?.map(({ n, kind }) => [n, kind])).toEqual([
    [1, 'verse'],
    [2, 'passage'],
    [3, 'passage'],
  ]);
  expect((await answerTo('mercy', { mode: 'sermon' })).text).toMatch(/^Note: No language model/);
  // Only the first book is of the "Restoration Movement", so the narrower scope leaves out "On
  // Judgment", which also speaks of mercy.
  const narrow = await answerTo('mercy', { scope: 'restoration' });
  expect(narrow.sources?.map(({ title }) => title)).toEqual(['On Mercy']);
  expect((await answerTo('photosynthesis')).text).toMatch(/^The library has no passage/);
  // A question may be an opponent's, and is not quoted.
  expect((await answerTo('lantern')).text).toMatch(/^The library has passages/);

  // The member is signed in, so that the refusal is 503 for want of a model and not 401 for want
  // of a token.
  const token = await service.signIn('anna@example.org');
  const passage = { token, text: 'λόγος', lang: 'greek', word: '' };
  const refusal = { code: 503, detail: expect.stringContaining('No language model') };
  expect(await ask('POST /ai/translate', passage)).toMatchObject(refusal);
  expect(await ask('POST /ai/margin-scan', { image_base64: 'AA' }, token)).toMatchObject(refusal);
  expect(await ask('POST /sermon/develop', { input: 'x' }, token)).toMatchObject(refusal);
});

test.each([
  ['local', local],
  ['chat-completions', chat],
])('the %s model writes from the passages, and only their marks stay', async (_, settings) => {
  const { ask, service, answerTo } = await start(settings());
  // The pieces are cut in the middle of a mark and of a word within a tag, so neither can be
  // judged piece by piece. There are two sources: [1] and [2] stay, while [8] points to nothing
  // and goes, as do the tags.
  model.answer = ['Mercy ', 'wins [', '1][8', '], <b>al', 'ways</b> [2].'];
  const { text, sources } = await answerTo('mercy');
  expect(text).toBe(`Mercy wins [1], always [2].\n\n${BY_MODEL}`);
  expect(sources).toHaveLength(2);
  const [request] = model.requests;
  expect(request?.body).toContain('Mercy is shown to those who show mercy');
  expect(JSON.parse(request?.body ?? '')).not.toHaveProperty('tools');
  // The local settings have no key, and then no such header is expected.
  expect(request?.key).toBe(settings().key && `Bearer ${settings().key}`);

  const token = await service.signIn('anna@example.org');
  const found = await ask('POST /search-v2', { query: 'mercy', token });
  expect(found.answer).toBe(text);
  // With `answer_later` the same passages come at once, without the text. The two times are left
  // open, for they differ from run to run.
  const passages = await ask('POST /search-v2', { query: 'mercy', token, answer_later: true });
  expect(passages).toEqual({
    ...found,
    answer: null,
    answer_follows: true,
    search_time_ms: expect.any(Number),
    synthesis_time_ms: expect.any(Number),
  });
  // Here the page gets what the model wrote unchanged, with the tags and even the mark [8], and
  // without the note at the end.
  expect(await ask('POST /bible-llm', { system: 's', prompt: 'p' }, token)).toMatchObject({
    success: true,
    response: 'Mercy wins [1][8], <b>always</b> [2].',
  });
});

test('what no screen draws as Markdown comes without it, and a lesson names its sources', async () => {
  const { ask, service } = await start(local());
  const token = await service.signIn('anna@example.org');
  model.answer = ['# Mercy\n- **It** wins [1].'];
  const plain = `Mercy\n• It wins [1].\n\n${BY_MODEL}`;
  expect((await ask('POST /search-v2', { query: 'mercy', token })).answer).toBe(plain);
  const { content } = await ask('POST /sermon/develop', { input: 'On mercy' }, token);
  expect(content).toBe(`${plain}\n\nSources:\n[1] Ann Ames, On Mercy, 1850: Chapter I`);
  // These are words of John 3:16 under the name of another verse. The text must say where they
  // stand, while `scriptures` keeps to the reference that was written.
  model.answer = ['Jonah prayed, “God so loved the world” (Jonah 2:9).'];
  const misquoted = await ask('POST /sermon/develop', { input: 'On mercy' }, token);
  expect(misquoted.content).toContain('but in John 3:16 KJV');
  expect(misquoted.scriptures).toEqual(['Jonah 2:9']);
});

test('a model that fails or breaks off is reported, and its passages are shown', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { ask, service, answerTo } = await start(chat());
  const token = await service.signIn('anna@example.org');
  // Three of these leave no text, for "<b>" is nothing once the tag is gone; the passages are then
  // quoted with the reason before them, and `error` stays empty. The model that breaks off has
  // written something, which is kept, with the failure in `error`.
  const failures: [Partial<FakeModelServer>, string][] = [
    [{ failWith: 500 }, 'The language model has failed (500)'],
    [{ failWith: 401 }, 'The language model’s service refuses the key'],
    [{ answer: ['Mercy'], breaksOff: true }, 'The language model broke off its answer.'],
    [{ answer: ['<b>'] }, 'The language model has written nothing'],
  ];
  for (const [behavior, message] of failures) {
    // `beforeEach` doesn't run between the rounds of this loop, so the defaults are set again
    // first; otherwise the 401 of one case would last into the next.
    Object.assign(model, { answer: [], failWith: undefined, breaksOff: false }, behavior);
    const { text, sources, error } = await answerTo('mercy');
    if (behavior.breaksOff) expect([text, error]).toEqual([`Mercy\n\n${BY_MODEL}`, message]);
    else {
      expect([text, error]).toEqual([
        expect.stringContaining(`${message}, so these are`),
        undefined,
      ]);
      // The number is looked up, so that the test doesn't hang on the order in which the passages
      // are found.
      const n = sources?.find(({ title }) => title === 'On Judgment')?.n;
      expect(text).toContain(
        `triumphs over judgment,’ and so it does always & everywhere.” [${n}]`,
      );
    }
    const found = await ask('POST /search-v2', { query: 'mercy', token });
    // A search keeps the unfinished text too, but says within it that it isn't whole.
    const partial = behavior.breaksOff ? `Mercy\n\n${NOT_WHOLE}\n\n${BY_MODEL}` : null;
    expect([found.answer, found.citations.length]).toEqual([partial, 2]);
    if (!partial) expect(found.why_no_answer).toContain(message);
  }
});

test('a model that is set up but isn’t there is not called missing', async () => {
  // An address other than that of the fake server, which keeps running but must not be reached.
  const away = { ...local(), address: 'http://127.0.0.1:9' };
  const { ask, service, answerTo } = await start(away);
  expect((await answerTo('mercy')).text).toMatch(
    /^The language model that is set up does not answer, so these are passages/,
  );
  const token = await service.signIn('anna@example.org');
  const question = { query: 'mercy', token, answer_later: true };
  expect(await ask('POST /search-v2', question)).toMatchObject({
    answer_follows: false,
    why_no_answer: 'The language model that is set up does not answer.',
  });
  // With `isUsual` a model that doesn't answer is passed over in silence: the search gives no
  // reason for the lack of an answer.
  const usual = await start({ ...away, isUsual: true });
  const member = await usual.service.signIn('anna@example.org');
  const found = await usual.ask('POST /search-v2', { ...question, token: member });
  expect(found).not.toHaveProperty('why_no_answer');
});

test('the verses and books that a search’s answer cites are its own, not those of what was read', async () => {
  const { ask, service } = await start(local());
  const token = await service.signIn('anna@example.org');
  // The question finds a passage on James, but the answer cites John and quotes the third book. So
  // John alone may be listed, and the book quoted gets the next number after the passages that
  // were found.
  model.answer = [
    'As in John 3:16, mercy is needed. Ames says, “It falls so softly that no sleeper in the house awakes.”',
  ];
  const found = await ask('POST /search-v2', { query: 'James on judgment', token });
  expect(found.scriptures).toEqual(['John 3:16']);
  expect(found.quoted).toMatchObject([{ n: found.citations.length + 1, title: 'Sayings' }]);
  expect(found.answer).toContain(`[${found.quoted[0].n}]`);
});

test('a model that falls silent is given up', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // The wait is cut to 100 ms, because `answerTo` must see the end before `vi.waitFor` gives up,
  // by default after one second.
  const { ask, service, answerTo } = await start(chat(), { silentForMs: 100 });
  const token = await service.signIn('anna@example.org');
  model.answer = ['Mercy', null];
  expect((await answerTo('mercy')).error).toBe('The language model does not answer.');
  const found = await ask('POST /search-v2', { query: 'mercy', token });
  expect(found.answer).toBe(`Mercy\n\n${NOT_WHOLE}\n\n${BY_MODEL}`);
});

test('what a model invents reaches no reader as the library’s words', async () => {
  const { ask, service, answerTo } = await start(local());
  const token = await service.signIn('anna@example.org');
  // Three inventions and half-truths are tried at once: a saying that stands in no text, a chapter
  // that Romans doesn't have, and true words that belong to another author than the one named
  // before them.
  model.answer = [
    'Ames says, “Mercy ',
    'is a silver ladder” [1], ',
    'as in Romans 60:4 [2].\n\n',
    '“Mercy triumphs” [2].',
  ];
  // The invented saying loses its double quotation marks and its [1], and the false verse its [2],
  // so that neither looks like a quotation with a source. The true words keep theirs, with the
  // whole sentence of the book below.
  const honest = `Ames says, ‘Mercy is a silver ladder’ ‹in no text here›, as in Romans 60:4 ‹not a verse of the KJV›.\n\n“Mercy triumphs …” ‹quoted in Ben Best [2], without Ames’s name›.\n‹Ben Best, *On Judgment*: Chapter I: “James says, ‘Mercy triumphs over judgment,’ and so it does always & everywhere.”›\n\n${BY_MODEL}`;
  // The search and the sermon show no Markdown, so the asterisks around the title are gone there.
  const plain = honest.replaceAll('*', '');
  expect((await answerTo('mercy')).text).toBe(honest);
  expect((await ask('POST /search-v2', { query: 'mercy', token })).answer).toBe(plain);
  const { content } = await ask('POST /sermon/develop', { input: 'On mercy' }, token);
  expect(content).toContain(plain);
});

test('a question with a subject of its own is not answered from the one before', async () => {
  const { answerTo } = await start();
  const earlier = { role: 'user', content: 'What of neighbors in need?' };
  const titlesFor = async (content: string) => {
    // These `messages` replace the one that `question` makes from its content, which is why
    // `answerTo` is given an empty text.
    const messages = [earlier, { role: 'user', content }];
    return (await answerTo('', { messages })).sources?.map(({ title }) => title);
  };
  expect(await titlesFor('What is judgment?')).toEqual(['On Judgment']);
  expect(await titlesFor('Tell me more')).toEqual(['On Mercy']);
});

test('a change is written from the whole answer and its passages', async () => {
  const { answerTo } = await start(local());
  model.answer = ['Mercy wins.'];
  // 700 times ten characters and "Amen." make 7,005. That is long enough to show a cut, and
  // without quotation marks or line breaks it stands in the JSON of the request just as it is
  // here.
  const sermon = `${'So be it. '.repeat(700)}Amen.`;
  const messages = [
    { role: 'user', content: 'What of neighbors in need?' },
    { role: 'assistant', content: sermon },
    { role: 'user', content: 'Make the judgment in the conclusion milder' },
  ];
  // The last message names judgment, but it asks for a change. The passages must be those of the
  // first question, so "On Judgment" doesn't come in.
  const { sources } = await answerTo('', { messages, mode: 'sermon' });
  expect(sources?.map(({ title }) => title)).toEqual(['On Mercy']);
  expect(model.requests[0]?.body).toContain(sermon);
});

test('strangers who search without end do not take the search from members', async () => {
  const { ask, service } = await start();
  const token = await service.signIn('anna@example.org');
  // All are sent at once and without a token. Some must be served and some refused, so the limit
  // for strangers has to lie below 150; the member who asks right after them must not be counted
  // with them.
  const searches = Array.from({ length: 150 }, () => ask('POST /quick-search', { query: 'mercy' }));
  const codes = (await Promise.all(searches)).map(({ code }) => code);
  expect(new Set(codes)).toEqual(new Set([200, 429]));
  expect((await ask('POST /quick-search', { query: 'mercy' }, token)).code).toBe(200);
});

test('the model writes for a congregation’s members only, and for the pages of its own machine', async () => {
  model.answer = ['Yes'];
  const prompt = { system: '', prompt: 'Is it so?' };
  const congregation = await start(local());
  expect((await congregation.ask('POST /bible-llm', prompt)).code).toBe(401);
  // The search itself stays open to strangers, who get the passages but no text from the model.
  expect((await congregation.ask('POST /search-v2', { query: 'mercy' })).answer).toBeNull();
  // The same request without a token is answered once the service is told of a page on its own
  // machine.
  const own = await start(local(), { pageOrigin: 'http://page.localhost' });
  expect(await own.ask('POST /bible-llm', prompt)).toMatchObject({ response: 'Yes' });
});
