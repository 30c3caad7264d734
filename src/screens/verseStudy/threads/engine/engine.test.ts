import type { CatalogBook } from '@contract/libraryCatalog';
import { beforeEach, expect, test, vi } from 'vitest';
import { setLibraryCatalog } from '@/shared/library/catalog';
import { reloadContentManifest } from '@/store/contentManifest';
import { threadsEngine } from '../threadsEngine';
import type { ReaderRequest } from './askReader';
import { createParagraphReader } from './paragraphReader';
import { findTopic } from './topicQueries';

const BOOKS = [
  { id: 1, slug: 'old', title: 'Old', author: 'Ann', year: 1851, categories: ['Theology'] },
  { id: 2, slug: 'new', title: 'New', author: 'Ben', year: 1859, categories: ['History'] },
  { id: 3, slug: 'undated', title: 'Undated', author: 'Ann', year: 0, categories: ['Theology'] },
  { id: 4, slug: 'later', title: 'Later', author: 'Unknown', year: 1860, categories: [] },
];

const shard = (index: object) => ({ books: ['new', 'undated', 'old', 'gone'], index });
const paragraphs = (count: number) => Array.from({ length: count }, (_, at) => at);
const xml = (text: string) => `<section>${`<p>${text}</p>`.repeat(20)}</section>`;

const FILES: Record<string, unknown> = {
  '/data/corpus-term-index.json': {
    index: {
      grace: [
        [0, 6],
        [1, 3],
        [2, 2],
        [3, 9],
      ],
    },
    books: ['old', 'new', 'undated', 'gone'].map((id) => ({ id, title: id })),
    bookTokens: [100, 100, 100, 100],
    totalBooks: 4,
  },
  '/data/paragraph-index/g.json': shard({
    grace: [
      [0, ...paragraphs(15)],
      [1, 0, 1],
      [2, 99, 3],
      [3, 1],
    ],
  }),
  '/data/paragraph-index/f.json': shard({
    faith: [
      [0, ...paragraphs(15)],
      [1, 1],
      [2, 3, 99],
    ],
  }),
  '/xml-v3/new.xml': xml('Grace &amp; <em>faith</em>'),
  '/xml-v3/undated.xml': xml('faith'),
  '/xml-v3/old.xml': xml('Faith first'),
  '/data/greek-strongs-index.json': {
    verses: { G1: ['45:3:24', '43:1:14'], G2: ['45:3:24'], G4: Array(40).fill('43:1:1') },
    glosses: { G1: 'church', G2: 'grace, favour', G3: 'graces', G4: 'the' },
    lemmas: { ἐκκλησία: 'G1', χάρις: 'G2', Χάρις: 'G2' },
    forms: {},
  },
  '/data/kjv-word-to-strongs.json': {
    words: {
      church: [
        ['G1', 114],
        ['H9', 1],
        // "The", where "church" is left out.
        ['G4', 1],
      ],
    },
  },
};

/** The worker's thread is this one. */
class FakeWorker {
  onmessage?: (event: { data: object }) => void;
  #reader = createParagraphReader();

  async postMessage({ id, method, values }: ReaderRequest) {
    const run = this.#reader[method] as (...values: unknown[]) => Promise<unknown>;
    const answer = await run(...values).then(
      (value) => ({ value }),
      (error) => ({ error }),
    );
    this.onmessage?.({ data: { id, ...answer } });
  }
}

let requested: string[];

beforeEach(async () => {
  requested = [];
  vi.stubGlobal('Worker', FakeWorker);
  vi.stubGlobal('fetch', async (address: string) => {
    const path = String(address).replace(/\?.*/, '');
    requested.push(path);
    const file = FILES[path];
    if (file === undefined) return new Response('', { status: 404 });
    return new Response(typeof file === 'string' ? file : JSON.stringify(file));
  });
  await reloadContentManifest();
  const catalog = BOOKS.map(({ slug, ...book }) => ({ ...book, xmlUrl: `/xml-v3/${slug}.xml` }));
  setLibraryCatalog(catalog as unknown as CatalogBook[]);
  threadsEngine.releaseMemory();
});

const scope = { categories: [], authors: [], from: null, to: null };

test('a word is counted by decade, and what falls in none is told apart', async () => {
  const all = await threadsEngine.wordByDecade('Grace ');
  expect(all).toMatchObject({ total: 9, books: 4, undated: 2, outOfScope: 0, tooShort: false });
  const [decade] = all.series;
  expect(decade).toMatchObject({ decade: 1850, count: 9, corpusBooks: 2, perBook: 4.5 });
  expect(decade?.books.map(({ title, count }) => [title, count])).toEqual([
    ['Old', 6],
    ['New', 3],
  ]);

  const late = await threadsEngine.wordByDecade('grace', { ...scope, from: 1855 });
  expect(late).toMatchObject({ total: 3, undated: 0, outOfScope: 8 });
  const ofAnn = await threadsEngine.wordByDecade('grace', { ...scope, authors: ['Ann'] });
  expect(ofAnn.series[0]).toMatchObject({ count: 6, perBook: 3 });
  expect(await threadsEngine.wordByDecade('sin')).toMatchObject({ tooShort: true, series: [] });
  expect(await threadsEngine.wordByDecade('constructor')).toMatchObject({ total: 0, books: 0 });
});

test('two words together: all paragraphs count, and the first of each book are read', async () => {
  const steps: number[] = [];
  const onProgress = ({ passages }: { passages: unknown[] }) => void steps.push(passages.length);
  const co = await threadsEngine.coOccurrenceFast('grace', 'faith', null, { onProgress });
  expect(co).toMatchObject({ total: 17, undated: 1, candidates: 3, scanned: 3, truncated: false });
  expect(co?.series[0]?.books.map(({ count }) => count)).toEqual([15, 2]);
  // Of the older book, one number points past its end.
  expect(co?.passages.map(({ title, paraIdx }) => `${title} ${paraIdx}`)).toEqual([
    'Old 3',
    ...paragraphs(6).map((at) => `New ${at}`),
    'Undated 1',
  ]);
  expect(co?.passages[1]?.text).toBe('Grace faith');
  expect(steps).toEqual([0, 1, 7, 8]);

  requested = [];
  await threadsEngine.coOccurrenceFast('faith', 'grace', null, { maxBooks: 1 });
  expect(requested).toEqual([]);
  threadsEngine.releaseMemory();
  const one = await threadsEngine.coOccurrenceFast('faith', 'grace', null, { maxBooks: 1 });
  expect(one).toMatchObject({ truncated: true, scanned: 1, total: 17 });
  expect(requested.length).toBe(3);
  expect(await threadsEngine.coOccurrenceFast('grace', 'being')).toBeUndefined();
  expect(await threadsEngine.coOccurrenceFast('grace', 'gracious')).toMatchObject({ total: 0 });
});

test('the passages of a word say why there are none', async () => {
  expect(await threadsEngine.passagesForTerm('rational')).toMatchObject({ tooShort: true });
  expect(await threadsEngine.passagesForTerm('gold')).toMatchObject({ notIndexed: true });
  expect(await threadsEngine.passagesForTerm('grace')).toMatchObject({ books: 3, scanned: 3 });
  await expect(threadsEngine.passagesForTerm('zealous')).rejects.toThrow();
});

test('whole books are searched for what the index does not have', async () => {
  const co = await threadsEngine.coOccurrence('grace', 'grace');
  expect(co).toMatchObject({ total: 20, candidates: 3, scanned: 3 });
  expect(co?.passages).toHaveLength(12);
  expect(await threadsEngine.wordPassages('grace')).toMatchObject({ candidates: 3, scanned: 3 });
  expect(await threadsEngine.coOccurrence('grace', ' ')).toBeUndefined();
});

const topic = (name: string) => ({ name, verses: [], related: [], subtopics: [], sources: [] });
const topicsNamed = (...names: string[]) =>
  Object.fromEntries(names.map((name) => [name, topic(name)]));

test.each([
  ['baptisms', ['BAPTISM', 'BAPTISMS OF'], 'BAPTISM', undefined],
  ['angel', ['ANGELS', 'ANGELIC', 'ANGEL OF THE LORD'], 'ANGEL OF THE LORD', 'angel'],
  ['angel', ['ANGELS', 'ANGELIC'], 'ANGELIC', 'angel'],
  ['constructor', ['FAITH'], undefined, undefined],
])('the topic "%s" among %j', (query, names, name, matchedFrom) => {
  const found = findTopic(topicsNamed(...names), query);
  expect(found?.name).toBe(name);
  expect(found?.matchedFrom).toBe(matchedFrom);
});

test('an original word is counted wherever it stands', async () => {
  const both = await threadsEngine.acrossTheBible(['G1', 'G2', 'constructor']);
  expect(both.refs).toEqual(['Romans 3:24', 'John 1:14', 'Romans 3:24']);
  expect(both.series.map(({ name, count, chapters }) => [name, count, chapters])).toEqual([
    ['John', 1, 1],
    ['Romans', 2, 1],
  ]);
  expect(await threadsEngine.lemmasForWord('Churches!')).toEqual([
    { strongs: 'G1', gloss: 'church', lemma: 'ἐκκλησία', kjvCount: 114 },
  ]);
  const glossed = await threadsEngine.lemmasForWord('grace');
  expect(glossed.map(({ strongs, lemma }) => [strongs, lemma])).toEqual([['G2', 'χάρις']]);
});

test('English verses are counted as the search gives them', async () => {
  const search = vi.fn(async () => [
    { reference: 'Tobit 1:2', chapter: 1 },
    { book: 'John', chapter: 3, reference: 'John 3:16' },
  ]);
  const found = await threadsEngine.englishAcrossTheBible(' Grace ', search);
  expect(search).toHaveBeenCalledWith('grace');
  expect(found.series.map(({ book, name }) => [book, name])).toEqual([
    [43, 'John'],
    [null, 'Tobit'],
  ]);
  expect(await threadsEngine.englishAcrossTheBible(' ', search)).toMatchObject({ total: 0 });
  expect(search).toHaveBeenCalledTimes(1);
});

test('authors are offered from so many books on', () => {
  expect(threadsEngine.authors(2)).toEqual([{ author: 'Ann', books: 2 }]);
  expect(threadsEngine.authors().map(({ author }) => author)).toEqual(['Ann', 'Ben']);
});
