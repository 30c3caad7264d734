/*
 * Tests the way from a selected text to its gloss, with small lists that a stubbed fetch serves
 * and a fake worker that searches them in the page. The modules are loaded anew for each test, so
 * no list is left over from the one before. That lets the tests count the fetches and tell a text
 * that is turned away early from one that no list explains.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { ListRequest } from './listRequests';

/**
 * The empty gloss of "que" counts as no entry. "angel" and "pain" are missing from the built-in
 * common words, so in an English text it takes the English list to turn them away.
 */
const LISTS: Record<string, Record<string, unknown>> = {
  latin: {
    verbum: 'word',
    principium: 'beginning',
    dominus: 'lord',
    erat: 'was',
    über: 'Latin',
    gratia: 'favour',
    que: '',
  },
  french: { pain: 'bread', gratia: 'a name', 'grand père': 'grandfather', übe: 'French' },
  german: { angel: 'fishing rod', gnade: 'grace', über: 'over', übe: 'practise' },
  greek: { λόγον: 'λόγος: a word', θεός: { def: 'God' }, ὁ: 7, ἦν: 'εἰμί: I am' },
  english: { angel: 'English', pain: 'English' },
  hebrew: { בְּרֵאשִׁית: 'רֵאשִׁית: beginning', בָּרָא: 'to create' },
};

/** Does the worker's work in the page. */
class FakeWorker {
  async postMessage(request: ListRequest, [port]: MessagePort[]) {
    // Imported at each call, since the lists live in this module: an import at the top would keep
    // one copy, with its lists, through all the tests.
    const { handleRequest } = await import('./listRequests');
    port?.postMessage(handleRequest(request));
  }
}

let fetched: ReturnType<typeof vi.fn>;
let lookup: typeof import('./lookupSelection');

beforeEach(async () => {
  vi.resetModules();
  vi.stubGlobal('Worker', FakeWorker);
  fetched = vi.fn(async (path: string) => {
    // A path that names none of the lists above gets a 404.
    const list = LISTS[/lexica\/(\w+)\.json/.exec(path)?.[1] ?? ''];
    return list ? Response.json(list) : new Response(null, { status: 404 });
  });
  vi.stubGlobal('fetch', fetched);
  lookup = await import('./lookupSelection');
});
afterEach(() => vi.unstubAllGlobals());

const listsLoaded = () => fetched.mock.calls.filter(([path]) => path.includes('/lexica/')).length;

// "Über" is in two lists: German scores 6 (2 for an exact hit, 3 for the umlaut, 1 for the
// capital) and Latin only 2. In the last phrase "in" is skipped as English, and "principio" is
// found by its dictionary form.
test.each([
  ['λόγον,', 'greek', 'λόγον', 'λόγος: a word'],
  ['θεός', 'greek', 'θεός', 'God'],
  // With its accents, as the Hebrew text has it.
  ['בְּרֵאשִׁ֖ית', 'hebrew', 'בְּרֵאשִׁית', 'רֵאשִׁית: beginning'],
  ['dominorum', 'latin', 'dominus', 'lord'],
  ['Gnade', 'german', 'gnade', 'grace'],
  ['grand  Père', 'french', 'grand père', 'grandfather'],
  ['Über', 'german', 'über', 'over'],
  ['ὁ λόγον', 'greek', 'ὁ λόγον', 'λόγον — λόγος: a word'],
  ['בְּרֵאשִׁית־בָּרָא', 'hebrew', 'בְּרֵאשִׁית־בָּרָא', 'בְּרֵאשִׁית — רֵאשִׁית: beginning; בָּרָא — to create'],
  [
    'in principio erat Verbum',
    'mixed',
    'in principio erat Verbum',
    'principium — beginning; erat — was; verbum — word',
  ],
])('%s is explained', async (text, lang, head, gloss) => {
  expect(await lookup.lookupSelection(text)).toMatchObject({ lang, head, gloss });
});

// Latin scores 3 here, 2 for the exact hit and 1 for plain letters; French scores 2 and becomes
// the alternative.
test('the same word in other languages follows the likeliest', async () => {
  const found = await lookup.lookupSelection('gratia');
  expect(found).toMatchObject({ lang: 'latin', exact: true });
  expect(found?.alternatives).toEqual([
    { lang: 'french', head: 'gratia', gloss: 'a name', exact: true },
  ]);
  expect(await lookup.lookupSelection('dominorum')).toMatchObject({ exact: false });
});

// All of these stop at mayBeForeign. In the verse "for", "the" and "world" count as English while
// "so" is neutral, and 3 of 6 words is not less than half. "nations" is common by its stem.
test.each([
  '',
  'a',
  'a.',
  'Grace',
  'nations',
  'his',
  'For God so loved the world',
  'x'.repeat(401),
])('no list is loaded for "%.30s"', async (text) => {
  expect(await lookup.lookupSelection(text)).toBeNull();
  expect(listsLoaded()).toBe(0);
});

// "constructor" gets as far as the lists, where only their own keys count, not those that every
// object inherits.
test.each([
  'constructor',
  '__proto__',
  'ὁ',
  'que',
  'baptized in the name of gratia',
  'Angel,',
  'angel pain',
])('%s is no foreign word', async (text) => expect(await lookup.lookupSelection(text)).toBeNull());

// A text that is not English skips the English check. A German one asks the German list alone, so
// "pain" finds nothing there although the French list has it.
test('what looks English is explained in a text that is not', async () => {
  expect(await lookup.lookupSelection('Angel', 'german')).toMatchObject({ gloss: 'fishing rod' });
  expect(await lookup.lookupSelection('pain', 'foreign')).toMatchObject({ lang: 'french' });
  expect(await lookup.lookupSelection('pain', 'german')).toBeNull();
});

test('a list is loaded once, and again after a load that failed', async () => {
  fetched.mockImplementation(async (path) => {
    if (path.includes('/lexica/')) throw new Error('no network');
    return new Response(null, { status: 404 });
  });
  expect(await lookup.lookupSelection('λόγον')).toBeNull();
  fetched.mockImplementation(async () => Response.json(LISTS.greek));
  const found = await Promise.all(['λόγον', 'ἦν'].map((word) => lookup.lookupSelection(word)));
  expect(found.map((it) => it?.head)).toEqual(['λόγον', 'ἦν']);
  // Failed loads are counted too, so the number is compared with itself and not with a fixed one.
  const before = listsLoaded();
  await lookup.lookupSelection('λόγον');
  expect(listsLoaded()).toBe(before);
});
