/*
 * Checks the reads from memory, the fetched books and the search through what the service exports.
 * The built-in text is the real one, so the expected verses and counts come from it; only the
 * network is replaced. A fetched book stays at hand for later calls, so each test that expects a
 * fetch takes a book and version of its own.
 */
import { books } from '@core/bible/books';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { bibleService, ensureRemoteBook, getChapter, getVerse, searchBible } from './bibleService';
import { verseExists } from './verseCounts';

beforeEach(() => void vi.spyOn(console, 'warn').mockImplementation(() => {}));
// Also brings back the real fetch that `serve` replaces.
afterEach(() => vi.restoreAllMocks());

/**
 * Each call gets a new response, because the body of one can be read only once.
 */
const serve = (body: unknown) =>
  vi.spyOn(globalThis, 'fetch').mockImplementation(async () => Response.json(body));

test('a chapter comes under its full name, a verse and a range as they were asked for', () => {
  expect(getChapter('gen', '1')).toMatchObject({
    book: 'Genesis',
    reference: 'Genesis 1',
    version: 'KJV',
  });
  expect(getVerse('john', 11, 35)).toEqual({
    reference: 'john 11:35',
    version: 'KJV',
    text: 'Jesus wept.',
  });
  const numbers = (first: number, last: number) =>
    bibleService.getVerseRange('John', 3, first, last).verses.map(({ number }) => number);
  // John 3 ends at verse 36, so a range up to 99 is cut to what is there, and one that runs
  // backwards is empty.
  expect([numbers(35, 99), numbers(18, 16)]).toEqual([[35, 36], []]);
  expect(bibleService.getParallelVerses('John', 3, 99).translations).toEqual({
    kjv: null,
    asv: null,
  });
});

// Version ids must match exactly: "KJV" misses where "kjv" would hit, and "constructor" must not
// find what objects inherit.
test.each([
  [() => getChapter('Psalm', 23), 'Book "Psalm" not found'],
  [() => getChapter('1 Sam', 3), 'Book "1 Sam" not found'],
  [() => getChapter('Genesis', 1, 'KJV'), 'Genesis 1 not found in KJV'],
  [() => getChapter('Genesis', 'name', 'constructor'), 'Genesis name not found in CONSTRUCTOR'],
  [() => getChapter('John', 30), 'John 30 not found in KJV'],
  [() => getVerse('John', 3, 37), 'Verse 37 not found in John 3'],
])('what is not there is an error: %#', (read, message) => {
  expect(read).toThrow(message);
});

test('a fetched book is fetched once, and its verses get their headings and inserts', async () => {
  const heading = { before: 1, text: 'Greeting' };
  const insert = { after: 2, verses: [{ text: 'between' }] };
  // Verse 1 comes twice and verse 2 has `number` in place of `num`: the first of a number is kept,
  // and both fields are filled.
  const verses = [
    { num: 1, text: 'a' },
    { num: 1, text: 'again' },
    { number: 2, text: 'b' },
  ];
  const fetched = serve({ 1: { verses, headings: [heading], inserts: [insert] } });

  // The second call spells book and version differently, yet must find what the first one stored.
  expect([await ensureRemoteBook('3 John', 'LO'), await ensureRemoteBook('3john', 'lo')]).toEqual([
    true,
    true,
  ]);
  expect(fetched.mock.calls.map(([path]) => path)).toEqual(['/data/bibles/LO/threejohn.json']);
  expect(getChapter('3 John', 1, 'lo').verses).toEqual([
    { num: 1, number: 1, text: 'a', headingsBefore: [heading] },
    { num: 2, number: 2, text: 'b', insertsAfter: [insert] },
  ]);
});

test('nothing is fetched for a built-in version, or for a book that the version lacks', async () => {
  const fetched = serve({});
  expect(await ensureRemoteBook('Genesis', 'kjv')).toBe(true);
  expect(await ensureRemoteBook('Genesis', 'lo')).toBe(false);
  expect(await ensureRemoteBook('Enoch', 'bsb')).toBe(false);
  expect(fetched).not.toHaveBeenCalled();
});

test('JSON that is no book is not kept, and the next call fetches again', async () => {
  // All of these parse as JSON, so only a check of their shape can refuse them; the last is a
  // proper list with a wrong item.
  for (const body of [
    null,
    {},
    [],
    'text',
    { error: 'gone' },
    { 1: { verses: 'a' } },
    { 1: { verses: [7] } },
  ]) {
    serve(body);
    expect(await ensureRemoteBook('Jude', 'bsb')).toBe(false);
  }
  // The refusals before must leave nothing behind that would keep this good answer from being
  // fetched.
  serve({ 1: { verses: [{ num: 1, text: 'Jude' }] } });
  expect(await ensureRemoteBook('Jude', 'bsb')).toBe(true);
});

test('the scan finds a text in any case, in canonical order, by testament', () => {
  const found = (testament?: string) =>
    searchBible('MELCHI', 'kjv', { testament }).map(({ reference }) => reference);
  // The text is found inside words too: Melchizedek in Genesis, Melchishua in 1 Samuel.
  expect(found(' Old Testament')).toEqual([
    'Genesis 14:18',
    '1 Samuel 14:49',
    'Psalms 110:4',
    'Jeremiah 21:1',
  ]);
  expect(found()).toEqual([...found('ot'), ...found('new')]);
  // An unknown testament finds nothing, rather than searching everything.
  expect(found('apocrypha')).toEqual([]);
});

test('the last verse of every chapter exists, and no verse beyond it', () => {
  // The count of verses serves as the number of the last one, which holds while they run from 1
  // without a gap. Failures are gathered as references, so one run names them all.
  const wrong = books.flatMap(({ name, chapters }) =>
    Array.from({ length: chapters }, (_, index) => getChapter(name, index + 1))
      .filter(
        ({ chapter, verses: { length } }) =>
          !verseExists(name, chapter, length) || verseExists(name, chapter, length + 1),
      )
      .map(({ reference }) => reference),
  );
  expect(wrong).toEqual([]);
  // Without a verse only the chapter is asked about; Jude has just one, and there is no book of
  // Smith.
  expect([verseExists('Jude', '1', null), verseExists('Jude', 5), verseExists('Smith', 1)]).toEqual(
    [true, false, false],
  );
});
