/*
 * Runs the engine from its public calls down to the reading of files, on four made-up books and a
 * few small indexes, with fetch and the worker replaced. Each request is answered from FILES by
 * its path, or with a 404, and noted in `requested`, so a test can tell a file that was read from
 * one still in memory. The catalogue is set anew before each test. The expected figures follow
 * from the entries in FILES, so a change there shifts totals in several tests.
 */
import type { CatalogBook } from '@contract/libraryCatalog';
import { writeWordNumbers } from '@core/search/wordNumbers';
import { beforeEach, expect, test, vi } from 'vitest';
import { setLibraryCatalog } from '@/shared/library/catalog';
import { reloadContentManifest } from '@/store/contentManifest';
import { threadsEngine } from '../threadsEngine';
import { FakeWorker } from './fakeWorker';
import { findTopic } from './topicQueries';

/**
 * Year 0 makes a book undated, and the author "Unknown" is not offered as one. The fourth book
 * stands in none of the indexes.
 */
const BOOKS = [
  { id: 1, slug: 'old', title: 'Old', author: 'Ann', year: 1851, categories: ['Theology'] },
  { id: 2, slug: 'new', title: 'New', author: 'Ben', year: 1859, categories: ['History'] },
  { id: 3, slug: 'undated', title: 'Undated', author: 'Ann', year: 0, categories: ['Theology'] },
  { id: 4, slug: 'later', title: 'Later', author: 'Unknown', year: 1860, categories: [] },
];

/**
 * The first number of an entry points into this list, whose order is not that of the catalogue: 0
 * is "new", 2 is "old". No book of the catalogue is called "gone", so what is counted there must
 * drop out.
 */
const shard = (index: object) => ({
  books: ['new', 'undated', 'old', 'gone'],
  lengths: [100, 100, 100, 100],
  index,
});
const paragraphs = (count: number) => Array.from({ length: count }, (_, at) => at);
const xml = (text: string) =>
  `<section id="ch1" title="Grace &amp; Co">${`<p>${text}</p>`.repeat(20)}</section>`;

/**
 * Numbers point into the word list below: fifteen times "grace faith", then "grace" in a run of
 * its own. "Faith grace" would cross from one run to the next and is not found. The older book has
 * the two words in separate runs, and then "graces faith", which is another form.
 */
const NEW_WORDS = writeWordNumbers(Array(15).fill([[0, 1], [0]]));
const OLD_WORDS = writeWordNumbers([[[0], [1]], [[2, 1]]]);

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
      [0, ...paragraphs(15), 14, 14],
      [1, 0, 1],
      [2, 3, 99],
      [3, 1],
    ],
  }),
  '/data/paragraph-index/f.json': shard({
    faith: [
      [0, ...paragraphs(15)],
      [1, 1],
      [2, 3, 3, 99],
    ],
  }),
  '/data/paragraph-index/words.json': {
    words: ['grace', 'faith', 'graces'],
    books: ['new', 'old'],
    lengths: [45, 4],
    ends: [NEW_WORDS.length, NEW_WORDS.length + OLD_WORDS.length],
  },
  '/data/paragraph-index/words.bin': Uint8Array.from([...NEW_WORDS, ...OLD_WORDS]),
  '/xml-v3/new.xml': xml('Grace &amp; <em>faith</em>'),
  '/xml-v3/undated.xml': xml('faith'),
  '/xml-v3/old.xml': xml('Faith first'),
  '/data/verse-strongs-index.json': {
    'John 1:14': ['G1'],
    'Romans 3:24': ['G1', 'G2', 'G2'],
  },
  '/data/greek-strongs-index.json': {
    verses: { G1: ['45:3:24', '43:1:14'], G2: ['45:3:24'], G4: Array(40).fill('43:1:1') },
    glosses: { G1: 'church', G2: 'grace, favour', G3: 'graces', G4: 'the' },
    lemmas: { ἐκκλησία: 'G1', χάρις: 'G2', Χάρις: 'G2' },
    forms: {},
    surfaceForms: { χαρισ: ['G2'] },
  },
  '/data/hebrew-strongs-index.json': {
    verses: { H1: ['2:16:1'], H2: ['1:4:7', '1:18:20'], H3: ['1:1:1'] },
    glosses: { H1: 'Sin, Pelusium', H2: 'sin', H3: 'father' },
    lemmas: {},
    forms: {},
    surfaceForms: {},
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

let requested: string[];

beforeEach(async () => {
  requested = [];
  vi.stubGlobal('Worker', FakeWorker);
  vi.stubGlobal('fetch', async (address: string) => {
    // The query is cut off, so an address matches its key whatever is appended to it.
    const path = String(address).replace(/\?.*/, '');
    requested.push(path);
    const file = FILES[path];
    if (file === undefined) return new Response('', { status: 404 });
    const isWhole = typeof file === 'string' || file instanceof Uint8Array;
    return new Response(isWhole ? (file as BodyInit) : JSON.stringify(file));
  });
  await reloadContentManifest();
  const catalog = BOOKS.map(({ slug, ...book }) => ({ ...book, xmlUrl: `/xml-v3/${slug}.xml` }));
  setLibraryCatalog(catalog as unknown as CatalogBook[]);
  // Without this, files kept from an earlier test would spare requests that a later one counts.
  threadsEngine.releaseMemory();
});

const scope = { categories: [], authors: [], from: null, to: null };

test('a word is counted by decade, and what falls in none is told apart', async () => {
  const all = await threadsEngine.wordByDecade('“Grace, ');
  // "New" has 15 paragraph numbers and 14 twice more, so 17; "Old" has 2, and the single one of
  // "gone" is dropped. With two books of the 1850s in the catalogue, 19 / 2 = 9.5.
  expect(all).toMatchObject({ total: 19, books: 2, undated: 2, outOfScope: 0, tooShort: false });
  expect(all.undatedBooks.map(({ title, count }) => [title, count])).toEqual([['Undated', 2]]);
  const [decade] = all.series;
  expect(decade).toMatchObject({ decade: 1850, count: 19, corpusBooks: 2, perBook: 9.5 });
  expect(decade?.books.map(({ title, count }) => [title, count])).toEqual([
    ['New', 17],
    ['Old', 2],
  ]);

  const late = await threadsEngine.wordByDecade('grace', { ...scope, from: 1855 });
  // A bound leaves out undated books, so the 2 of "Old" and the 2 of "Undated" are out of scope.
  expect(late).toMatchObject({ total: 17, books: 1, undated: 0, outOfScope: 4 });
  const ofAnn = await threadsEngine.wordByDecade('grace', { ...scope, authors: ['Ann'] });
  // The divisor stays the whole library's 2 books of the decade, not Ann's one: 2 / 2 = 1.
  expect(ofAnn.series[0]).toMatchObject({ count: 2, perBook: 1 });
  expect(await threadsEngine.wordByDecade('sin')).toMatchObject({ tooShort: true, series: [] });
  expect(await threadsEngine.wordByDecade('graces of')).toMatchObject({ total: 0, books: 0 });
});

test('a phrase is counted where it stands as it was typed', async () => {
  const phrase = await threadsEngine.wordByDecade('grace & faith');
  expect(phrase).toMatchObject({ total: 15, books: 1, undated: 0 });
  expect(await threadsEngine.wordByDecade('faith grace')).toMatchObject({ total: 0, series: [] });
});

test('two words together: all paragraphs count, and the first of each book are read', async () => {
  const steps: number[] = [];
  const onProgress = ({ passages }: { passages: unknown[] }) => void steps.push(passages.length);
  const co = await threadsEngine.coOccurrenceFast('grace', 'faith', null, { onProgress });
  // Shared paragraphs are 0 to 14 in "New", 3 and 99 in "Old" (3 once, though faith has it twice),
  // and 1 in "Undated": 15 + 2 dated, 1 undated.
  expect(co).toMatchObject({ total: 17, undated: 1, candidates: 3, scanned: 3, truncated: false });
  expect(co?.series[0]?.books.map(({ count }) => count)).toEqual([15, 2]);
  // Of the older book, one number points past its end.
  expect(co?.passages.map(({ title, paraIdx }) => `${title} ${paraIdx}`)).toEqual([
    'Old 3',
    ...paragraphs(6).map((at) => `New ${at}`),
    'Undated 1',
  ]);
  expect(co?.passages[1]?.text).toBe('Grace & faith');
  // The passages so far, reported at the start and after each book: one more, six more, one more.
  expect(steps).toEqual([0, 1, 7, 8]);
  expect(await threadsEngine.passagesOfBook(['grace', 'faith'], 2)).toHaveLength(15);

  requested = [];
  await threadsEngine.coOccurrenceFast('faith', 'grace', null, { maxBooks: 1 });
  expect(requested).toEqual([]);
  threadsEngine.releaseMemory();
  const one = await threadsEngine.coOccurrenceFast('faith', 'grace', null, { maxBooks: 1 });
  expect(one).toMatchObject({ truncated: true, scanned: 1, total: 17 });
  // Two index files and one book are read. The total stays 17, as it comes from the index and not
  // from the books read.
  expect(requested.length).toBe(3);
  expect(await threadsEngine.coOccurrenceFast('grace', 'sin')).toBeUndefined();
  expect(await threadsEngine.coOccurrenceFast('grace', 'gold')).toMatchObject({ total: 0 });
});

test('the passages of a word say why there are none', async () => {
  expect(await threadsEngine.passagesForTerm('sin')).toMatchObject({ tooShort: true });
  expect(await threadsEngine.passagesForTerm('gold')).toMatchObject({ notIndexed: true });
  expect(await threadsEngine.passagesForTerm('grace')).toMatchObject({ books: 3, scanned: 3 });
  // There is no index file for z, and a failed load must not pass for a word that is not indexed.
  await expect(threadsEngine.passagesForTerm('zealous')).rejects.toThrow();
});

test('an article is found by its title', async () => {
  // Entities are decoded and the last full stop does not matter, but a mere beginning of the title
  // is not enough.
  expect(await threadsEngine.findArticle(2, 'Grace & Co.')).toBe(0);
  expect(await threadsEngine.findArticle(2, 'Grace')).toBe(-1);
});

test('whole books are searched for what the index does not have', async () => {
  const co = await threadsEngine.coOccurrence('grace', 'grace');
  // The term index names four books, and the catalogue knows three of them. The word stands in the
  // paragraphs of "New" alone, 20 in number, of which 12 are given.
  expect(co).toMatchObject({ total: 20, candidates: 3, scanned: 3 });
  expect(co?.passages).toHaveLength(12);
  expect(await threadsEngine.wordPassages('grace')).toMatchObject({ candidates: 3, scanned: 3 });
  expect(await threadsEngine.coOccurrence('grace', ' ')).toBeUndefined();
});

const topic = (name: string) => ({ name, verses: [], related: [], subtopics: [], sources: [] });
const topicsNamed = (...names: string[]) =>
  Object.fromEntries(names.map((name) => [name, topic(name)]));

// Columns are the query, the topics there are, the expected name and matchedFrom. The rows for
// "angel" fix an order of preference: a name with a note in brackets, then one that goes on after
// the word, then the plural. "ANGELUS" merely begins with the same letters. The last two rows are
// names that plain objects inherit.
test.each([
  ['baptisms', ['BAPTISM', 'BAPTISMS OF'], 'BAPTISM', undefined],
  [
    'angel',
    ['ANGELUS', 'ANGEL OF THE LORD', 'ANGELS', 'ANGEL (A SPIRIT)'],
    'ANGEL (A SPIRIT)',
    'angel',
  ],
  ['angel', ['ANGELUS', 'ANGEL OF THE LORD', 'ANGELS'], 'ANGEL OF THE LORD', 'angel'],
  ['angel', ['ANGELUS', 'FALLEN ANGELS', 'ANGELS'], 'ANGELS', 'angel'],
  ['Abstinence, total', ['ABSTINENCE, TOTAL'], 'ABSTINENCE, TOTAL', undefined],
  ['a', ['EASTER (A.V.)'], undefined, undefined],
  ['angel', ['ANGELUS', 'ANGEL OF THE LORD'], 'ANGEL OF THE LORD', 'angel'],
  ['“Faith,”', ['FAITH'], 'FAITH', undefined],
  ['kingdom of god', ['KING', 'KINGDOM OF HEAVEN'], undefined, undefined],
  ['constructor', ['FAITH'], undefined, undefined],
  ['__proto__', ['FAITH'], undefined, undefined],
])('the topic "%s" among %j', (query, names, name, matchedFrom) => {
  const found = findTopic(topicsNamed(...names), query);
  expect(found?.name).toBe(name);
  expect(found?.matchedFrom).toBe(matchedFrom);
});

test('an original word is counted wherever it stands', async () => {
  const both = await threadsEngine.acrossTheBible(['G1', 'G2', 'constructor']);
  // Places come from the verse index, where Romans 3:24 has G2 twice, and both count.
  // "Constructor" is no number and adds nothing.
  expect(both.refs).toEqual(['John 1:14', 'Romans 3:24', 'Romans 3:24', 'Romans 3:24']);
  expect(both.series.map(({ name, count, chapters }) => [name, count, chapters])).toEqual([
    ['John', 1, 1],
    ['Romans', 3, 1],
  ]);
  // Of the three numbers, H9 has no verses in the Greek index, and G4 has one rendering for 40
  // verses, less than the tenth it needs.
  expect(await threadsEngine.lemmasForWord('Churches!')).toEqual([
    { strongs: 'G1', gloss: 'church', lemma: 'ἐκκλησία', kjvCount: 114 },
  ]);
  const glossed = await threadsEngine.lemmasForWord('grace');
  // The word list lacks this word, so the glosses decide: "grace, favour" has it as a part, while
  // "graces" does not match. Of the two lemmas for G2 the first is given.
  expect(glossed.map(({ strongs, lemma }) => [strongs, lemma])).toEqual([['G2', 'χάρις']]);
  expect(await threadsEngine.lemmasForWord('a')).toEqual([]);
  expect(await threadsEngine.meantWords('the chruch')).toBe('the church');
  expect(await threadsEngine.meantWords('church')).toBeNull();
  const typed = await threadsEngine.lemmasForWord('χαρις');
  expect(typed.map(({ strongs }) => strongs)).toEqual(['G2']);
  expect(await threadsEngine.lemmasForWord('χάρις', 'H')).toEqual([]);
  // The desert of Sin is no sin.
  const sins = await threadsEngine.lemmasForWord('Sin', 'H');
  // Both glosses match, but the capital marks H1 as a name, and its one verse is fewer than the
  // two of H2.
  expect(sins.map(({ strongs }) => strongs)).toEqual(['H2']);
});

test('English verses are counted as the search gives them', async () => {
  const search = vi.fn(async () => [
    { reference: 'Tobit 1:2', chapter: 1 },
    { book: 'John', chapter: 3, reference: 'John 3:16' },
  ]);
  const found = await threadsEngine.englishAcrossTheBible(' Grace ', search);
  expect(search).toHaveBeenCalledWith('grace');
  // A given reference is used as it stands. Tobit is not among the books known here, so it has no
  // number and comes last.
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
