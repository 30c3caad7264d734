/*
 * Checks where the Bible screen starts, where a request or a chapter step leads, and which stored
 * settings count. The tests of stored state write to kvStore, by storePosition or by raw key, then
 * read it back through startPosition, storedTextSize or takeHandoff. That store is shared, so it
 * is emptied before each case; otherwise a place left by one would become the start of the next.
 */
import { shortBookName } from '@core/bible/books';
import { stepChapter } from '@core/bible/chapters';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { applyRequest, startPosition } from './position';
import { storedTextSize, storePosition, takeHandoff } from './settings';

const JOHN_3 = { book: 'John', chapter: 3 };

beforeEach(() => void kvStore.clearAll());

test.each([
  ['Malachi', 4, 1, { book: 'Matthew', chapter: 1 }],
  ['Matthew', 1, -1, { book: 'Malachi', chapter: 4 }],
  ['Psalms', 118, 1, { book: 'Psalms', chapter: 119 }],
  ['John', 30, -1, { book: 'John', chapter: 21 }],
  ['Genesis', 1, -1, undefined],
  ['Revelation', 22, 1, undefined],
] as const)('a step from %s %i by %i', (book, chapter, delta, expected) => {
  expect(stepChapter({ book, chapter }, delta)).toEqual(expected);
});

test('a narrow header shortens the book', () => {
  expect(['1 Corinthians', 'Song of Solomon', 'Tobit'].map(shortBookName)).toEqual([
    '1 Cor',
    'Song',
    'Tobit',
  ]);
});

test('the start is John 1 in the preferred version, and later the stored place', () => {
  expect(startPosition(null, 'BSB')).toMatchObject({
    reference: { book: 'John', chapter: 1 },
    version: 'BSB',
  });
  storePosition({ ...JOHN_3, verse: 12 }, 'YLT');
  const resumed = {
    reference: { ...JOHN_3, verse: null },
    version: 'YLT',
    target: { verse: 12, flash: false },
  };
  expect(startPosition(null, 'BSB')).toMatchObject(resumed);
  // A request without a verse for the stored chapter keeps the stored top verse, 12; verse 16
  // replaces it and flashes. John 4 gets no target, because the stored verse belongs to John 3.
  expect(startPosition({ ...JOHN_3, _ts: 5 }, 'BSB')).toMatchObject(resumed);
  expect(startPosition({ ...JOHN_3, verse: 16 }, 'BSB').target).toEqual({ verse: 16, flash: true });
  expect(startPosition({ book: 'John', chapter: 4 }, 'BSB').target).toBeUndefined();
});

test('a tab comes back where it was itself, though another Bible was read last', () => {
  storePosition({ book: 'Luke', chapter: 6, verse: 20 }, 'YLT');
  const saved = { book: 'Matthew', chapter: 5, verse: 13, version: 'ASV' };
  // Once the saved place names a book, only the time of the request counts, not its passage.
  expect(startPosition({ ...JOHN_3, _ts: 5 }, 'BSB', saved)).toMatchObject({
    reference: { book: 'Matthew', chapter: 5, verse: null },
    version: 'ASV',
    target: { verse: 13, flash: false },
  });
});

test.each([
  [{ book: 'john', chapter: '4', verse: '16' }, 'John 4:16 KJV'],
  [{ book: 'I Cor.', chapter: 13 }, '1 Corinthians 13:null KJV'],
  [{ book: 'John', chapter: 4, verse: 99 }, 'John 4:null KJV'],
  [{ book: 'Jude' }, 'Jude 1:null KJV'],
  [{ book: 'Acts', chapter: 2, _ts: 1000 }, 'John 3:5 KJV'],
  [{ book: 'Acts', chapter: 2, _ts: 2000 }, 'Acts 2:null KJV'],
  [{ translation: 'ASV' }, 'John 3:5 ASV'],
  [{ translation: 'asv' }, 'John 3:5 KJV'],
])('from John 3:5, asked for at 2000, the request %j leads to %s', (request, expected) => {
  // Sets requestedAt to 2000, so a request stamped 1000 is dropped, while an equal stamp or none
  // at all is applied.
  const before = startPosition({ ...JOHN_3, verse: 5, _ts: 2000 }, 'KJV');
  const { reference, version } = applyRequest(before, request);
  expect(`${reference.book} ${reference.chapter}:${reference.verse} ${version}`).toBe(expected);
});

test.each([
  ['17', '0', 16],
  ['17', '1', 17],
  ['20', '0', 20],
  ['40', '1', 16],
  ['large', '1', 16],
])('the stored size %s, chosen: %s, is %i', (size, chosen, expected) => {
  // Only 17 needs the chosen flag: 20 counts without it. 40 exceeds the maximum of 28 and "large"
  // has no digits, so both fall back to 16.
  kvStore.setItem('qm_bible_font_size', size);
  kvStore.setItem('qm_bible_font_size_set', chosen);
  expect(storedTextSize()).toBe(expected);
});

test.each([
  ['null', '7', 5, 'John 1'],
  ['Tobit', '3', 5, 'John 1'],
  ['romans', '8', 5, 'Romans 8'],
  ['Jude', '2', 5, 'Jude 1'],
  ['Ruth', 'NaN', 5, 'Ruth 1'],
  ['Ruth', '2', 99, 'Ruth 2'],
])(
  'the stored %s %s:%i in an unknown version starts at the top of %s',
  (book, chapter, verse, expected) => {
    // No verse survives: the stored top verse must match the resolved book and chapter exactly, so
    // "romans" fails against "Romans", and Ruth 2 has no verse 99.
    storePosition({ book, chapter: Number(chapter), verse }, 'XYZ');
    const { reference, version, target } = startPosition(null, 'BSB');
    expect(`${reference.book} ${reference.chapter}`).toBe(expected);
    expect([version, target]).toEqual(['BSB', undefined]);
  },
);

test('a hand-off is taken once, and only while it is fresh', () => {
  vi.setSystemTime(10_000);
  onTestFinished(() => void vi.useRealTimers());
  const key = 'quillMeridianBibleTarget';
  kvStore.setJSON(key, { ...JOHN_3, timestamp: Date.now() - 6000 });
  // The order in the array matters: the key is read after the refused take, to show that a stale
  // hand-off stays stored.
  expect([takeHandoff(), kvStore.getItem(key)]).toEqual([undefined, expect.any(String)]);
  kvStore.setJSON(key, { ...JOHN_3, timestamp: Date.now() });
  // The first take removes the key; the second finds no timestamp, and NaN is never below the age
  // limit.
  expect([takeHandoff(), takeHandoff()]).toMatchObject([JOHN_3, undefined]);
});
