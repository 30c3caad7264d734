/*
 * Exercises the verse index against a stubbed `fetch` that serves an in-memory table of files and
 * answers 404 for the rest. Each test may change that table, then checks both the passages found
 * and the exact requests made. The index keeps what it has read in module state, so every test
 * starts by announcing changed content, which drops it. The cases cover reference spelling,
 * ordering, missing and failed shards, and the single-file fallback.
 */
import { emit } from '@contract/events';
import { beforeEach, expect, test, vi } from 'vitest';
import { reloadContentManifest } from '@/store/contentManifest';
import { setLibraryCatalog } from './catalog';
import {
  booksForVerse,
  findVersePassages,
  libraryVerseIndex,
  normalizeRef,
  passagesForVerse,
} from './libraryVerseIndex';

const MANIFEST = '/data/verse-index/manifest.json';
const SHARD = '/data/verse-index/john.json';
const MONOLITH = '/data/library-verse-index.json';

/**
 * Rows come in two forms. A tuple holds book index, section, paragraph, title index, explicit flag
 * and quote; a keyed row names them. "bare" has no title after its slug, and title index 7 points
 * past the only section title, so both fallbacks are met.
 */
const john = {
  books: ['zeal\u0001Zeal', 'bare', 'known\u0001An Old Title'],
  sections: ['One'],
  index: {
    'John 3:16': [
      [2, 0, 1, 0, 0, 'in the text'],
      [0, 4, 2, 0, 1, 'first'],
      [0, 4, 9, 7, true],
      [1, 0, 0, 0, 1, 'bare'],
      { b: 'keyed', t: 'Keyed', s: 1, p: 2, st: 'Two', x: 1 },
    ],
  },
};

let files: Record<string, unknown>;
let requested: string[];

beforeEach(async () => {
  const shards = {
    John: { file: 'john.json', verses: 1, bytes: 9 },
    Jude: { file: '../../x.json' },
  };
  files = { [MANIFEST]: { generated: 'today', shards }, [SHARD]: john };
  requested = [];
  vi.stubGlobal('fetch', async (path: string) => {
    // Only files of the verse index are noted, so reads of the content manifest or catalogue don't
    // disturb the expected lists.
    if (/verse-index|x\.json/.test(path)) requested.push(path);
    return path in files ? Response.json(files[path]) : new Response('', { status: 404 });
  });
  vi.spyOn(console, 'warn').mockReturnValue();
  await reloadContentManifest();
  // Without this, shards read by an earlier test would be answered from memory and the request
  // lists would come out short.
  emit('qm-content-changed');
  const known = { id: 1, title: 'A Known Book', xmlUrl: '/xml-v3/known.xml' };
  setLibraryCatalog([known as never]);
});

test.each([
  [' john  3.16 ', 'John 3:16'],
  ['John 03 : 016-18', 'John 3:16'],
  ['1 john 4:8', '1 john 4:8'],
  ['1John 4:8a', '1John 4:8'],
  ['song of solomon 2:1', 'Song of solomon 2:1'],
  ['Jude   3', 'Jude 3'],
])('%j is normalised to %j', (text, key) => {
  expect(normalizeRef(text)).toBe(key);
});

test('explicit citations come first, by title, and the catalogue names its books', async () => {
  const rows = await passagesForVerse('john 3.16');
  expect(rows.map((row) => [row.bookTitle, row.paraIdx, row.sectionTitle, row.snippet])).toEqual([
    ['bare', 0, 'One', 'bare'],
    ['Keyed', 2, 'Two', ''],
    ['Zeal', 2, 'One', 'first'],
    ['Zeal', 9, '', ''],
    ['A Known Book', 1, 'One', 'in the text'],
  ]);
  // Zeal leads with 2 passages. The other three books have 1 each, and the title "A Known Book"
  // sorts first among them, so it takes the second place.
  expect(await booksForVerse('John 3:16', 2)).toMatchObject([
    { bookId: 'zeal', count: 2 },
    { bookId: 'known', count: 1 },
  ]);
  expect(requested).toEqual([MANIFEST, SHARD]);
  expect(await libraryVerseIndex.stats()).toEqual({
    generated: 'today',
    sharded: true,
    shards: 2,
    refs: 1,
    bytes: 9,
  });
});

test('no shard is asked for without a listed book, or outside the folder', async () => {
  // Mark is not in the manifest, "Jude 3" has no verse, and Jude's listed file name leads out of
  // the folder. Reading the manifest alone doesn't count as loaded.
  for (const text of ['Mark 1:1', 'Jude 3', 'Jude 1:3'])
    expect(await passagesForVerse(text)).toEqual([]);
  expect(await libraryVerseIndex.prefetchBook('')).toBeNull();
  expect([requested, libraryVerseIndex.isLoaded()]).toEqual([[MANIFEST], false]);
});

test('a shard that failed is told from no result, and asked for again', async () => {
  delete files[SHARD];
  // Null means failure; the later empty list for 3:17 means that the shard was read and nobody
  // cites the verse.
  expect(await findVersePassages('John 3:16')).toBeNull();
  expect(await booksForVerse('John 3:16')).toEqual([]);
  files[SHARD] = john;
  expect(await passagesForVerse('John 3:16', 3)).toHaveLength(3);
  expect(await findVersePassages('John 3:17')).toEqual([]);
});

test('without a manifest the single file is tried once, and again when content was built', async () => {
  files = {};
  await Promise.all([passagesForVerse('John 3:16'), passagesForVerse('John 3:17')]);
  expect(await libraryVerseIndex.stats()).toBeNull();
  // Two lookups at the same time and the statistics share one request for each file, and a missing
  // file is not asked for again until content changes.
  expect(requested).toEqual([MANIFEST, MONOLITH]);
  files[MONOLITH] = john;
  emit('qm-content-changed');
  expect(await passagesForVerse('John 3:16')).toHaveLength(5);
});
