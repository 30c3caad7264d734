/*
 * Each loose request is resolved for one pane and its result flattened to a single string, status
 * first, so that a row of the table shows all of it.
 */
import { expect, test } from 'vitest';
import { shortBookName } from './books';
import { resolvePaneTarget, testamentOf } from './paneTarget';

// Chapters are held within the book, so John 30 becomes min(30, 21) = 21, and 3.7 is cut to 3.
// "Jud" begins both Judges and Jude, so it names neither.
test.each([
  [{ book: 'Jn', chapter: 30 }, 'nt', 'ok John 21'],
  [{ book: 'Jn', chapter: 3, verse: 16 }, 'ot', 'other John 3:16'],
  [{ book: 'Genesis', chapter: 1 }, 'nt', 'other Genesis 1'],
  [{ book: 19, chapter: 200 }, 'ot', 'ok Psalms 150'],
  [{ book: 'Joel', chapter: 4 }, 'ot', 'ok Joel 3'],
  [{ book: 'Malachi', chapter: '4', verse: '6' }, 'ot', 'ok Malachi 4:6'],
  [{ book: 'Two Kings', chapter: 3.7, verse: 0 }, 'ot', 'ok 2 Kings 3'],
  [{ book: ' song  of songs ', verse: 'x' }, 'ot', 'ok Song of Solomon 1'],
  [{ book: 'Rev.', chapter: -2 }, 'nt', 'ok Revelation 1'],
  [{ book: '1John', chapter: 2 }, 'nt', 'ok 1 John 2'],
  [{ book: 'Jud' }, 'ot', 'invalid Jud'],
  [{ book: 'Jo' }, 'nt', 'invalid Jo'],
  [{ book: 0 }, 'ot', 'invalid 0'],
  [{ book: '67' }, 'ot', 'invalid 67'],
  [{ book: 'x'.repeat(80) }, 'ot', `invalid ${'x'.repeat(60)}`],
  [{ book: '  ' }, 'ot', 'none'],
  [{ chapter: 3 }, 'nt', 'none'],
  ['John', 'nt', 'none'],
] as const)('%o is read by the reader of the %s as "%s"', (request, pane, expected) => {
  const target = resolvePaneTarget(request, pane);
  const place =
    'book' in target &&
    `${target.book} ${target.chapter}${target.verse === null ? '' : `:${target.verse}`}`;
  // Only an invalid result carries text; for "none" both place and text are false, and the filter
  // leaves the status alone.
  const text = 'text' in target && target.text;
  expect([target.status, place || text].filter(Boolean).join(' ')).toBe(expected);
});

test('a name belongs to a testament or to none', () => {
  expect(['2 John', 'Exod', 'Tobit', undefined].map(testamentOf)).toEqual(['nt', 'ot', null, null]);
});

// A name that is no book's is cut to four letters only from six on: Wisdom is cut, Tobit stays.
test.each([
  ['Song of Songs', 'Song'],
  ['2 Thessalonians', '2 Thess'],
  ['Wisdom', 'Wisd'],
  ['Tobit', 'Tobit'],
])('%s is short for %s', (name, short) => {
  expect(shortBookName(name)).toBe(short);
});
