/*
 * Checks the library's search from the query to the excerpts that come back, mostly on real files
 * and a real SQLite database. `setUp` makes a temporary content folder and a search over it;
 * `install` then fills that folder with books, and may be called again to replace them while the
 * same search goes on. Most tests send requests to the handlers and compare the hits, snippets or
 * shards. A few call the steps beneath directly: `buildFtsQuery`, `snippetsOf`, `findTogether` and
 * `quoteShards`. A search before the first `install` fails, which one test relies on.
 */
import { once } from 'node:events';
import { mkdirSync, mkdtempSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { findSections } from '@content/library/search/findSections';
import { chaptersOf, createSearchDatabase } from '@content/library/search/searchDatabase';
import { CATALOG_FILE } from '@contract/libraryCatalog';
import {
  LIBRARY_SEARCH_FILE,
  LIBRARY_SECTIONS_FILE,
  type LibrarySearchOptions,
} from '@contract/librarySearch';
import { VERSE_INDEX_FOLDER, VERSE_MANIFEST_FILE } from '@contract/verseIndex';
import { searchTextOf } from '@core/books/searchText';
import { textOf } from '@core/text/spans';
import { openSqlite } from '@services/sqlite';
import { expect, onTestFinished, test } from 'vitest';
import { buildFtsQuery } from './ftsQuery';
import { createLibrarySearch } from './librarySearch';
import { quoteShards } from './quoteShards';
import { findTogether, shardTerms } from './shards';
import { snippetsOf, snippetTerms } from './snippets';

/**
 * The text at index 1 becomes the section titled T1, so titles and chapter indexes agree. Texts go
 * in as raw XML: the caller escapes them, and an empty one still takes up its index.
 */
const xmlOf = (...texts: string[]) =>
  `<book>${texts.map((text, i) => `<section title="T${i}"><p>${text}</p></section>`).join('')}</book>`;

/**
 * `&amp;lt;` is escaped twice, so one decoding leaves `&lt;` in the text, as a later test expects.
 * The "1" after "faith" is the mark of the footnote and must not show up in a snippet.
 */
const HISTORY = xmlOf(
  'Ελλάς — they of Cæsar&apos;s household salute you.',
  'Saved by grace through faith1<note n="1">See <scripture ref="x">Romans 6:4</scripture>.</note> &amp;lt; alone.',
  'Buy our grace pills.',
);
/**
 * Has the words of "grace through faith" in another order, so the phrase finds only the other book
 * and the mode "all" finds both.
 */
const SERMONS = xmlOf('Through faith we have grace, and a household.');
const BOOKS = [
  { id: 1, title: 'A History', author: 'Ann Lee', year: 1850, categories: ['History'] },
  { id: 2, title: 'Sermons', author: 'Bo Ray', year: 1900, categories: [] },
].map((book) => ({ ...book, xmlUrl: `/xml-v3/book-${book.id}.xml` }));

/**
 * The search is created while the folders are still empty, so creating it must not depend on any
 * content file.
 */
function setUp(contentStore?: string) {
  const contentFolder = mkdtempSync(join(tmpdir(), 'qm-search-'));
  onTestFinished(() => rmSync(contentFolder, { recursive: true }));
  const at = (path: string) => join(contentFolder, path);
  for (const folder of ['data', 'xml-v3']) mkdirSync(at(folder));

  // Books and texts are paired by position; a book without a text gets an empty one.
  function install(texts = [HISTORY, SERMONS], books = BOOKS): void {
    const database = createSearchDatabase(at('next'));
    books.forEach((book, i) => {
      // Chapter 2 is kept out of the index. That is why "pills" finds nothing, and why some tests
      // put a filler at that index.
      database.addBook(book, chaptersOf(texts[i] ?? '', new Set([2])));
      writeFileSync(at(book.xmlUrl), texts[i] ?? '');
    });
    database.finish();
    // Sections are looked for in the bytes of the file, not in the string: a letter like "æ" takes
    // two bytes in UTF-8.
    const sections = books.map(({ xmlUrl }, i) => [
      xmlUrl,
      findSections(Buffer.from(texts[i] ?? '')),
    ]);
    writeFileSync(at(LIBRARY_SECTIONS_FILE), JSON.stringify(Object.fromEntries(sections)));
    writeFileSync(at(CATALOG_FILE), JSON.stringify(books));
    // Renamed last, so that the sections and the catalog are in place when the new database
    // appears.
    renameSync(at('next'), at(LIBRARY_SEARCH_FILE));
  }
  const search = createLibrarySearch({ contentFolder, contentStore }, () => {});
  // The handler for snippets throws at once instead of rejecting. This wrapper is async and turns
  // that into a rejection, which `rejects.toThrow` needs.
  const snippets = async (query: string, options: LibrarySearchOptions = {}) =>
    search['library-search-snippets']({ query, options });
  return { at, install, search, snippets };
}

// "a" and "I" are dropped, and a query of nothing else gives null. A capital AND between small
// words is an operator and passes through, while the NOT of "FEAR NOT" is a word like its
// neighbour. "lords" gets an apostrophe form before another word, but not at the end of a phrase.
test.each([
  ['God’s law', 'all', '"God’s" AND "law"'],
  ["Caesar's household", 'phrase', `"Caesar's household" OR "Cæsar's household"`],
  ['Caesar, a king', 'near', 'NEAR("Caesar" "king", 25) OR NEAR("Cæsar" "king", 25)'],
  ['Cæsar and', 'all', '("Cæsar" OR "Caesar") AND "and"'],
  ['faith hope', 'other', '"faith" OR "hope"'],
  ['faith AND works', 'any', 'faith AND works'],
  ['FEAR NOT', 'all', '"FEAR" AND "NOT"'],
  ['a I', 'phrase', null],
  ['lords supper', 'phrase', `"lords supper" OR "lord's supper"`],
  ['“lords supper”', 'all', `"lords supper" OR "lord's supper"`],
  ['supper of lords', 'phrase', '"supper of lords"'],
])('%s in the mode %s', (query, mode, expected) => {
  expect(buildFtsQuery(query, mode)).toBe(expected);
});

test('a long chapter is read only in part, and its snippets are the same', async () => {
  const { install, snippets } = setUp();
  // What is read first ends before, in and behind the third "grace" and the words around it.
  const chapters = Array.from({ length: 60 }, (_, i) => {
    // The filling grows from 7,600 to 8,190 letters in steps of 10, so the words behind it move
    // across the 8,000 bytes that are read first.
    const filling = 'x'.repeat(7_600 + 10 * i);
    return `By grace, <em>grace</em> ${filling} and <em>more grace</em> for all. ${'And so on. '.repeat(20)}`;
  });
  // The three empty sections take up the indexes 0 to 2, of which the last is not indexed. The
  // long chapters therefore start at 3, which the comparison below subtracts again.
  install([xmlOf('', '', '', ...chapters)], BOOKS.slice(0, 1));
  const hits = await snippets('grace', { limit: 60 });
  expect(hits).toHaveLength(60);
  for (const { chapterIndex, snippets } of hits) {
    const text = searchTextOf(chapters[chapterIndex - 3] ?? '');
    expect(snippets).toEqual(snippetsOf(text, ['grace'], 3, 80));
  }
});

// Without a mode, the strictest one that finds something wins and is named in the hit: "household
// grace" is no phrase but stands near in book 2. A lone quotation mark finds nothing instead of
// throwing, and SQL in a filter is compared as plain text. Years are inclusive: 1900 passes
// `yearTo: 1900`.
test.each<[string, LibrarySearchOptions, string[]]>([
  ['grace through faith', {}, ['1/1 phrase']],
  ['grace through faith', { mode: 'all' }, ['1/1 all', '2/0 all']],
  ['household grace', {}, ['2/0 near']],
  ['Caesar', {}, ['1/0 phrase']],
  ['pills', {}, []],
  ['"faith', {}, []],
  ['faith', { author: 'LEE' }, ['1/1 phrase']],
  ['faith', { author: "' OR 1=1 --" }, []],
  ['faith', { excludeCategories: ['History'] }, ['2/0 phrase']],
  ['faith', { yearFrom: 1851, yearTo: 1900, bookId: 2 }, ['2/0 phrase']],
])('%s with %j', async (query, options, expected) => {
  const { install, snippets } = setUp();
  install();
  const hits = await snippets(query, options);
  const found = hits.map((hit) => `${hit.bookId}/${hit.chapterIndex} ${hit.matchMode}`);
  // Sorted, so these cases say which chapters are found, not in which order they are ranked.
  expect(found.sort()).toEqual(expected);
});

test('what only a footnote has is shown behind the words that call for it', async () => {
  const { install, search, snippets } = setUp();
  install();
  // The words are nowhere in the running text of the chapter, so the excerpt is cut from the note,
  // set in brackets behind the sentence up to its mark.
  expect((await snippets('See Romans'))[0]?.snippets).toMatchObject([
    { text: 'Saved by grace through faith [See Romans 6:4.]', match: 'See Romans' },
  ]);
  const [book] = await search['library-search-shards']({ query: 'Romans 6:4', options: {} });
  expect(book?.articles[0]?.shards).toMatchObject([
    { text: 'Saved by grace through faith [See Romans 6:4.]' },
  ]);
});

test('a mistyped word is searched as the books have it, and the match says so', async () => {
  const { install, snippets } = setUp();
  install();
  expect(await snippets('houshold')).toMatchObject([
    { meant: 'household', snippets: [{ match: 'household' }] },
    { meant: 'household' },
  ]);
  // The property is absent, not merely empty, when nothing was corrected.
  expect((await snippets('household'))[0]).not.toHaveProperty('meant');
});

test.each([
  ['armor of God', ['armor of God', 'armour of God']],
  ['honours', ['honors', 'honours']],
  ['John 3 v 16', ['John 3:16', 'John iii. 16']],
  ['"John 3:16"', ['John 3:16', 'John iii. 16']],
  ['Song of Songs 2:1', ['Song of Solomon 2:1']],
])('%s is found however the books print it', async (query, printed) => {
  const { at, install, snippets, search } = setUp();
  const texts = [
    'Put on the armour of God, and have honours; John iii. 16, Song of Solomon 2:1.',
    'Put on the armor of God, and have honors; John 3:16.',
    'Not 1 John 3:16, nor John 3:17.',
  ];
  // The advertisement fills the index that is left out, so that the last text is searched too. It
  // has only near misses, "1 John 3:16" and "John 3:17", which no query may bring up.
  install([xmlOf(...texts.slice(0, 2), 'An advertisement.', ...texts.slice(2))], BOOKS.slice(0, 1));
  mkdirSync(at(VERSE_INDEX_FOLDER), { recursive: true });
  // Without their braces the parts are 18 and 28 characters long. Joined they are no valid JSON;
  // the manifest has to say where each part begins and ends.
  const [books = '', verses = ''] = [
    { books: ['book-1'] },
    { 'John 3:16': [[0, 0, 0, 0, 1, '']] },
  ].map((part) => JSON.stringify(part).slice(1, -1));
  // Here `names` is [0, 18] and chapter 3 is [18, 46]. The ranges must follow the order in which
  // the parts are written to the file.
  const places = {
    names: [0, books.length],
    chapters: { 3: [books.length, books.length + verses.length] },
  };
  const shards = { John: { file: 'john.json', ...places } };
  writeFileSync(at(VERSE_MANIFEST_FILE), JSON.stringify({ shards }));
  writeFileSync(at(`${VERSE_INDEX_FOLDER}john.json`), books + verses);

  const hits = await snippets(query);
  expect(hits.map((hit) => hit.snippets[0]?.match).sort()).toEqual(printed);
  const [book] = await search['library-search-shards']({ query, options: {} });
  // Each matching chapter gives one shard, so the total equals the number of printed forms.
  expect(book?.totalShards).toBe(printed.length);
});

test.each(['Lee on Genesis 22', 'Ann Lee’s notes on Genesis 22', 'Genesis 22'])(
  '%s finds the chapter on it, whose title names no book',
  async (query) => {
    const { install, snippets } = setUp();
    // The book's title names Genesis and the section's title names only a chapter, in Roman
    // numerals. Neither is enough alone.
    const notes = xmlOf('The flood.', 'The ram.').replace('T1', 'Chapter XXII');
    const others = xmlOf('See Genesis 22 and Genesis 22.');
    const titles = ['Notes on the Book of Genesis', 'Sermons'];
    install(
      [notes, others],
      BOOKS.map((book, i) => ({ ...book, title: titles[i] ?? '' })),
    );
    // The sermon cites the chapter twice, but a chapter that explains the passage weighs 1000 and
    // so comes first, even when no author is asked for.
    expect((await snippets(query))[0]).toMatchObject({ bookId: '1', chapterTitle: 'Chapter XXII' });
  },
);

test('a database that is built, replaced, outdated or damaged is noticed', async () => {
  const { at, install, search, snippets } = setUp();
  expect(await search['library-search-available'](undefined)).toBe(false);
  await expect(snippets('faith')).rejects.toThrow('not found');

  install();
  expect((await snippets('alone'))[0]?.snippets[0]?.text).toBe(
    'Saved by grace through faith &lt; alone.',
  );
  // The same `search` object has to notice the new file: an old connection would still give the
  // sentence about grace.
  install([xmlOf('First.', 'Never alone.')]);
  expect((await snippets('alone'))[0]?.snippets[0]?.text).toBe('Never alone.');

  install();
  const outdated = openSqlite(at(LIBRARY_SEARCH_FILE));
  // The check on connecting prepares a query that names `c.year`, so it fails before any search
  // runs. `library-search-available` turns that into false, while a search passes the error on.
  outdated.exec('ALTER TABLE chapters DROP COLUMN year');
  outdated.close();
  expect(await search['library-search-available'](undefined)).toBe(false);
  await expect(snippets('faith')).rejects.toThrow('no such column');

  writeFileSync(at(LIBRARY_SEARCH_FILE), 'This is no database, but a page of other words.');
  await expect(snippets('faith')).rejects.toThrow('Failed to open');
});

test('a book id cannot lead out of the book folder', async () => {
  const { install, snippets } = setUp();
  // `install` writes the text to the root of the content folder, just where `../secret` would lead
  // from `xml-v3`. The empty snippets thus show that it was not read, though the hit stays listed.
  install([SERMONS], [{ ...BOOKS[0], id: '../secret', xmlUrl: '/secret.xml' } as never]);
  expect(await snippets('faith')).toMatchObject([{ bookId: '../secret', snippets: [] }]);
});

test('shards come from the disk or the content store; a book without a file stays listed', async () => {
  let isUp = false;
  // Answers whatever path is asked for with the sermons, and with status 503 until `isUp` is set.
  // Port 0 lets the system choose a free one.
  const store = createServer((_, response) => response.writeHead(isUp ? 200 : 503).end(SERMONS));
  await once(store.listen(0, '127.0.0.1'), 'listening');
  onTestFinished(() => void store.close());
  const { at, install, search } = setUp(
    `http://127.0.0.1:${(store.address() as AddressInfo).port}`,
  );
  install();
  rmSync(at('/xml-v3/book-2.xml'));
  const shards = () =>
    search['library-search-shards']({ query: 'faith', options: { collectRefs: true } });

  expect(await shards()).toMatchObject([
    { bookId: '1', totalShards: 1, articles: [{ chapterTitle: 'T1', refs: ['Romans 6:4'] }] },
    { bookId: '2', totalShards: 0, articles: [{ shards: [] }] },
  ]);
  // The second request must ask the store again: a failure that was remembered would keep book 2
  // at 0 shards.
  isUp = true;
  expect((await shards()).map(({ totalShards }) => totalShards)).toEqual([1, 1]);
});

// At most 3 snippets with 10 letters of context, cut to whole words: before "faith" stand "w
// abideth ", and the broken word gives way to "…". A word already visible in the context of
// another gets no snippet of its own, and "grace" is shown where it is closest to "works".
test.each([
  ['Caesar', 'Cæsar came to Caesarea', ['[Cæsar] came to…', '…came to [Caesar]ea']],
  ["Caesar's house", 'of Cæsar’s house', ['of [Cæsar’s house]']],
  ['hope faith', 'now abideth faith, hope, charity', ['…abideth [faith], hope,…']],
  ['faith hope', 'hope is not faith; faith, hope, charity', ['…faith; [faith, hope], charity']],
  ['grace works', 'grace and grace alone, by grace, so works', ['…by [grace], so works']],
  ['"a (b" OR c', 'so a (b', ['so [a (b]']],
])('snippets for %s', (query, text, expected) => {
  const snippets = snippetsOf(text, snippetTerms(query), 3, 10);
  expect(snippets.map((s) => `${s.beforeContext}[${s.match}]${s.afterContext}`)).toEqual(expected);
});

// In "wrote" the quotation has 21 of the 31 letters, more than half, so nobody is named.
// "Objection sixteenth." stays because the sentence found starts at 21, within the 25 allowed for
// a label. The lamp is quoted from inside a speech of three sentences, without its quotation
// marks.
test.each([
  ['grace', 'Grace is free to all who ask.', 'Ann Lee'],
  ['wrote', 'He wrote: “Mercy is free, too.”', ''],
  ['lasts', 'Love lasts when all is gone.', 'Bo & Ray'],
  ['sings', 'Hope sings on in the night.', ''],
  ['oil lamp', 'The lamp burns. The oil is low.', ''],
  ['swords', 'Objection sixteenth. Swords repel all who take the land.', ''],
])('of %s whole sentences are quoted, by who wrote them', (query, text, author) => {
  const section = [
    '<section title="I" author="Ann Lee"><p>Grace is free to all who ask. He wrote: “Mercy is free, too.”</p>',
    '<p page="2" author="Bo &amp; Ray">Love lasts when all is gone.</p>',
    '<p author="">Hope<note n="1">So.</note> sings on in the night.</p>',
    '<p>Amos said: “The lamp burns. The oil is low. Light is near.” He was right.</p>',
    '<p author="">Objection sixteenth. Swords repel all who take the land. So it is.</p></section>',
  ].join('');
  // The places must come from the text of this same section; `quoteShards` compares the two and
  // takes any other text for a footnote.
  const found = findTogether(
    searchTextOf(section),
    shardTerms(query, (word) => [word]),
    30,
    1,
  );
  expect(quoteShards(found, section, 'Ann Lee', 34)).toMatchObject([{ text, author }]);
});

test('a place with more of the terms comes before a denser one, and places keep apart', () => {
  // The x's take 40 letters, more than the room of 30, so the two groups cannot fall into one
  // place. Three places are asked for, and only two exist.
  const text = `belie believe believers ${'x '.repeat(20)}believe grace x x x`;
  const found = findTogether(text, ['believe', 'grace'], 30, 3);
  expect(found.map((place) => [textOf(text, place), place.terms])).toEqual([
    ['believe grace', 2],
    ['belie believe believers', 1],
  ]);
});

test('the excerpts of a chapter stand in the order of the print', async () => {
  const { install, search } = setUp();
  // 80 times 14 letters, far more than the room of 5 × 6 = 30. The last sentence has both terms
  // and ranks first, but it has to be returned second.
  const filling = 'He walked on. '.repeat(80);
  install([xmlOf(`Oil is dear. ${filling} The oil of the lamp.`)]);
  const request = { query: 'oil lamp', options: { wordsPerShard: 5 } };
  const [book] = await search['library-search-shards'](request);
  const texts = book?.articles[0]?.shards.map(({ text }) => text);
  expect(texts).toEqual(['Oil is dear. He walked on.', 'The oil of the lamp.']);
});

test('a commentary on a chapter is found by the title of its section, though it cites no verse', async () => {
  const { install, search } = setUp();
  install([HISTORY, '<book><section title="Colossians 2"><p>Beware.</p></section></book>']);
  const request = { query: 'Ray on Colossians 2', options: {} };
  const hits = await search['library-search-chapters'](request);
  expect(hits.map(({ chapterTitle }) => chapterTitle)).toEqual(['Colossians 2']);
});

// The scattered words have 9 + 1 + 9 = 19 words between the first and the last, still within the
// 25 of the mode "near". Both chapters match there, and only the narrower step tried before it
// puts T1 first.
test('words that stand close together come before the same words scattered in a shorter chapter', async () => {
  const { install, snippets } = setUp();
  const filling = 'and so on '.repeat(3);
  const scattered = `Oil ${filling} night ${filling} lamp. `.repeat(5);
  install([xmlOf(scattered, `${'He walked on. '.repeat(300)} At night the lamp has oil.`)]);
  const hits = await snippets('oil lamp night');
  expect(hits.map(({ chapterTitle }) => chapterTitle)).toEqual(['T1', 'T0']);
});

test('an author with a topic is asked for his own words on it', async () => {
  const { install, snippets } = setUp();
  // The first book has "Ray on oil" word for word and must still lose to Ray's own chapter. Lee's
  // chapter has oil but no lamp, and it is preferred to Ray's, which have both.
  install([xmlOf('Ray on oil: he has none.'), xmlOf('The oil burns.', 'The lamp.')]);
  expect(await snippets('Ray on oil')).toMatchObject([
    { bookId: '2', snippets: [{ match: 'oil' }] },
  ]);
  expect(await snippets('Lee on lamps and oil')).toMatchObject([{ bookId: '1' }]);
});
