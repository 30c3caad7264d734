/*
 * Tests loading a book whole, as a window around a target, or as its first section only. One small
 * XML book is served through a stubbed `fetch` in tiny chunks, and the worker is replaced by one
 * that works in the page. Window results are compared with the whole book's, because paragraph
 * numbers must agree whichever way a book was opened. The list of requested XML paths shows what
 * was shared, retried or refused.
 */
import { parseSectionsSync } from '@core/books/parse/parseBook';
import { bookFile, paragraphs, times } from '@core/books/parse/testFiles';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { contentHashOf } from '@/store/contentHash';
import { reloadContentManifest } from '@/store/contentManifest';
import { FakeBookWorker } from './fakeBookWorker';
import { loadBookFromXML } from './xmlLoader';
import { loadBookWindow, loadFirstSection } from './xmlWindowLoader';

const PATH = '/xml-v3/some-book.xml';
const numbered = (count: number) => times(count, (i) => `Paragraph ${i} of λόγος.`);
/**
 * The same sentence stands at indexes 3 and 7. One numbered paragraph comes before this section,
 * since the advertisement is hidden, so index i has number i + 2 and the two copies are numbers 5
 * and 9.
 */
const LONG = numbered(1000).with(3, 'The grace of God appears').with(7, 'The grace of God appears');
const BOOK = bookFile([
  ['The Preface', paragraphs(['First', 'An advertisement'])],
  ['Faith &amp; Works', `<h2>Top</h2>${paragraphs(LONG)}`],
  ['The Close', paragraphs(numbered(300))],
]);

let files: Record<string, string>;
let requested: string[];

/** In chunks that cut through tags and characters. */
function respond(text: string): Response {
  const bytes = new TextEncoder().encode(text);
  const body = new ReadableStream({
    start(stream) {
      for (let at = 0; at < bytes.length; at += 37) stream.enqueue(bytes.slice(at, at + 37));
      stream.close();
    },
  });
  return new Response(body);
}

beforeEach(async () => {
  requested = [];
  files = {
    [PATH]: BOOK,
    '/data/content-manifest.json': JSON.stringify({ hashes: { [PATH]: 'v1' } }),
    '/data/ads/index.json': '{"volumes":{"some-book":true}}',
    '/data/ads/some-book.json': '{"hide":[1]}',
  };
  vi.stubGlobal('Worker', FakeBookWorker);
  vi.stubGlobal('fetch', async (path: string) => {
    // Only book files are noted; the manifest and the advertisement lists are fetched too but
    // would blur the counts.
    if (path.endsWith('.xml')) requested.push(path);
    return path in files ? respond(files[path] ?? '') : new Response('', { status: 404 });
  });
  for (const level of ['info', 'error'] as const) vi.spyOn(console, level).mockReturnValue();
  // Reads the stubbed manifest, which gives the book the version 'v1' that the window tests refer
  // to.
  await reloadContentManifest();
});

describe('the whole book', () => {
  test('has its version, and its advertisements only when they are asked for', async () => {
    const hidden = await loadBookFromXML('Some_Book');
    const shown = await loadBookFromXML('Some_Book', null, { showAds: true });
    expect(hidden).toMatchObject({ sourceUrl: PATH, adParagraphs: 1, adsHidden: true });
    expect(hidden?.contentHash).toBe(await contentHashOf(new TextEncoder().encode(BOOK)));
    // The hide list names index 1, the preface's second paragraph, so one is left of two.
    expect([hidden, shown].map((book) => book?.sections[0]?.paragraphs.length)).toEqual([1, 2]);
  });

  test('is numbered through, however many pieces it is decoded in', async () => {
    // Nine chapters of 100 paragraphs with 300 words each, 270,000 words in all, so that the book
    // is long enough to be decoded in several pieces. The synchronous parser gives the expected
    // numbering.
    const section = paragraphs(times(100, () => 'λόγος '.repeat(300)));
    const text = bookFile(times(9, (i) => [`Chapter ${i}`, `<h2>Top</h2>${section}`]));
    vi.stubGlobal('fetch', async () => new Response(text));
    expect((await loadBookFromXML('long'))?.sections).toEqual(parseSectionsSync(text));
  });

  test('is fetched once for callers at the same time, and again later', async () => {
    // The two calls at the same time share a request; the third comes after they have finished and
    // makes the second one.
    await Promise.all([loadBookFromXML(1, PATH), loadBookFromXML(1, PATH)]);
    await loadBookFromXML(1, PATH);
    expect(requested).toEqual([PATH, PATH]);
  });

  test('is looked for under each of its names', async () => {
    expect(await loadBookFromXML('No_Book', '/xml/given.xml')).toBeNull();
    // The given path is tried first, then the hyphenated and the literal name in one folder, then
    // the literal and the hyphenated name in the other.
    expect(requested.join(' ')).toBe(
      '/xml/given.xml /xml-v3/no-book.xml /xml-v3/No_Book.xml /xml/No_Book.xml /xml/no-book.xml',
    );
  });

  test.each(['../secret', 'a/b', 'a?b', 'a\\b', ''])('is not looked for as %j', async (name) => {
    // The path given here climbs out of its folder as well, so neither the name nor the path may
    // lead to a request.
    expect(await loadBookFromXML(name, `/xml-v3/../${name}.xml`)).toBeNull();
    expect(await loadFirstSection(name)).toBeNull();
    expect(requested).toEqual([]);
  });
});

describe('a window', () => {
  test.each([
    [990, 'Earlier', 702, 'Paragraph 999'],
    [10, 'Top', 2, 'Later'],
  ])('around paragraph %i has the whole book’s numbers', async (paraIdx, first, pn, last) => {
    const book = await loadBookWindow(1, PATH, { sectionIdx: 1, paraIdx, bv: 'v1' });
    const { title, paragraphs = [] } = book?.sections[1] ?? {};
    // Paragraph index 990 of the section is number 992, as the heading "Top" isn't counted and the
    // preface holds number 1.
    expect([title, book?.windowTarget]).toEqual(['Faith & Works', { pn: 2 + paraIdx }]);
    expect(paragraphs[0]?.text).toMatch(first);
    expect(paragraphs.at(-1)?.text).toMatch(last);

    const whole = await loadBookFromXML(1, PATH);
    // In the whole section the heading is at index 0 and number 2 at index 1, so number pn is at
    // pn - 1. From 702 the slice takes indexes 701 to 1000, the last 300 paragraphs.
    const expected = whole?.sections[1]?.paragraphs.slice(pn - 1, pn + 299);
    // The heading and the "Earlier" and "Later" blocks have no number and are left out of the
    // comparison.
    expect(paragraphs.filter((block) => block.pn !== undefined)).toEqual(expected);
  });

  // The sentence stands at 5 and 9. From 7 both are two away and the earlier wins; from 8 the
  // nearer is 9. The single word "grace" doesn't move the target. In a search term one matching
  // word is enough, and accents are ignored, so "λογ" finds the first paragraph.
  test.each([
    [{ pn: 7, snippet: 'the Grace of God' }, { pn: 5 }],
    [{ pn: 8, snippet: 'the Grace of God' }, { pn: 9 }],
    [{ pn: 8, snippet: 'grace' }, { pn: 8 }],
    [{ sectionIdx: 1, term: 'God appears' }, { pn: 5 }],
    [{ sectionIdx: 1, term: 'nothing λογ' }, { pn: 2 }],
    [{ sectionIdx: 1 }, null],
  ])('for %j is at %j', async (target, place) => {
    expect((await loadBookWindow(1, PATH, target))?.windowTarget).toEqual(place);
  });

  // In order: another version than the file's, a number past the end, an index past the preface's
  // two paragraphs, and a paragraph without its section.
  test.each([{ pn: 5, bv: 'v0' }, { pn: 9999 }, { sectionIdx: 0, paraIdx: 2 }, { paraIdx: 1 }])(
    'for %j is left to the whole book',
    async (target) => {
      expect(await loadBookWindow(1, PATH, target)).toBeNull();
    },
  );

  test('loads each other section once, and a hit where it stands', async () => {
    const book = await loadBookWindow(1, PATH, { pn: 0 });
    expect(book?.sections[2]).toMatchObject({ stub: true, paragraphs: [{ _raw: 2 }] });
    expect(await book?.loadSection?.(2)).toMatchObject({ rawIdx: 2, windowed: false });
    await book?.loadSection?.(2);
    // One request for the window and one for section 2, although that section was asked for twice.
    expect(requested).toHaveLength(2);
    expect((await book?.loadHitSection?.(1, { paraIdx: 500 }))?.hitPn).toBe(502);
  });

  test('trusts a paragraph number, but no section index, where the contents are wrong', async () => {
    // The contents entry no longer names the second chapter. A section index relies on the
    // contents and is refused, while a paragraph number still finds its place.
    files[PATH] = BOOK.replace('<entry id="ch2"', '<entry id="other"');
    expect(await loadBookWindow(1, PATH, { sectionIdx: 1 })).toBeNull();
    expect((await loadBookWindow(1, PATH, { pn: 5 }))?.sections).toHaveLength(3);
  });

  test('of the first section says that the rest is coming', async () => {
    // The second block is a notice, not text of the book, and `interim` marks the result as
    // provisional.
    expect(await loadFirstSection(1, PATH)).toMatchObject({
      interim: true,
      sections: [{ paragraphs: [{ text: 'First' }, { text: 'Loading the rest of the book…' }] }],
    });
  });
});
