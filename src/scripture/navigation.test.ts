/*
 * Checks how requests for a passage are read, refused or passed on. Two listeners on the events
 * stand for the screen and the toast, so a test sees which place was sent out and what the user
 * was told. The first tables try the check of a reference by itself, the later tests the functions
 * that open something, and the last one the errors that follow a tap. The clock is a fake one set
 * to 1000, which is where each `_ts` of 1000 comes from.
 */
import { on } from '@contract/events';
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { markTappedLink } from '@/utils/navigationLog';
import { watchLinkErrors } from './linkFailures';
import {
  buildScriptureNav,
  openAtVerse,
  openBibleRefText,
  openSentenceBreakdown,
} from './navigation';
import { checkVerseRef, parseVerseLabel, refLabel } from './verseRef';

const opened = vi.fn();
const told = vi.fn();
// Registered once for the whole run; between tests only their recorded calls are cleared.
on('openScripture', opened);
on('qm-link-toast', ({ message }) => told(message));

beforeEach(() => {
  vi.clearAllMocks();
  vi.useFakeTimers({ now: 1000 });
  vi.spyOn(console, 'log').mockImplementation(() => {});
});
afterEach(() => vi.useRealTimers());

// Text is trimmed and digits become numbers. Verse 0, an empty verse and a missing one all come
// out as null, the whole chapter. Tobit 99 passes too: the range check does not refuse it.
test.each([
  [
    { book: ' John ', chapter: '3', verse: '16' },
    { book: 'John', chapter: 3, verse: 16 },
  ],
  [
    { book: 'John', chapter: 3, verse: 0 },
    { book: 'John', chapter: 3, verse: null },
  ],
  [
    { book: 'John', chapter: 3, verse: '' },
    { book: 'John', chapter: 3, verse: null },
  ],
  [
    { book: 'Tobit', chapter: 99 },
    { book: 'Tobit', chapter: 99, verse: null },
  ],
])('%j passes', (ref, place) => {
  expect(checkVerseRef(ref)).toEqual({ ok: true, ...place });
});

// A missing chapter is shown as "?", and other unreadable parts are repeated as they were given.
// Verse 2.5 fails as unreadable, before any question of range; John 3 ends at verse 36, so 37 is
// readable but out of range.
test.each([
  [null, 'no-book', 'That reference could not be read.'],
  [{ book: 43, chapter: 3 }, 'no-book', 'That reference could not be read.'],
  [{ book: 'John' }, 'bad-chapter', 'That reference could not be read: John ?.'],
  [
    { book: 'John', chapter: 'three' },
    'bad-chapter',
    'That reference could not be read: John three.',
  ],
  [
    { book: 'John', chapter: 3, verse: 2.5 },
    'bad-verse',
    'That reference could not be read: John 3:2.5.',
  ],
  [
    { book: 'John', chapter: 3, verse: 'x' },
    'bad-verse',
    'That reference could not be read: John 3:x.',
  ],
  [
    { book: 'John ', chapter: '3', verse: 37 },
    'out-of-range',
    'John 3:37 does not exist in this text.',
  ],
])('%j fails', (ref, reason, message) => {
  expect(checkVerseRef(ref)).toEqual({ ok: false, reason, message });
});

// A missing book is written as "?", and no reference at all as empty text. Reading back needs a
// verse, so "John 3" gives null.
test('a label is written and read back', () => {
  expect([{ book: 'John', chapter: 3 }, { chapter: 3 }, null].map(refLabel)).toEqual([
    'John 3',
    '? 3',
    '',
  ]);
  expect(parseVerseLabel(' 1 John 3:16 ')).toEqual({ book: '1 John', chapter: 3, verse: 16 });
  expect(parseVerseLabel('John 3')).toBeNull();
});

// John has 21 chapters, so 30 is told to the user and no event goes out. Joel has a fourth chapter
// in Hebrew numbering but only three in English, so the Hebrew reader has to let 4:1 through.
test('a chapter beyond the book opens nothing, except in the Hebrew reader', () => {
  expect(openAtVerse('bible', { book: 'John', chapter: 30 })).toBe(false);
  expect(told).toHaveBeenCalledExactlyOnceWith('John 30 does not exist in this text.');
  expect(opened).not.toHaveBeenCalled();

  expect(openSentenceBreakdown('hebrew', { book: 'Joel', chapter: '4', verse: '1' })).toBe(true);
  expect(opened).toHaveBeenCalledExactlyOnceWith({
    module: 'HEBREW OT',
    book: 'Joel',
    chapter: 4,
    verse: 1,
    _ts: 1000,
    action: 'sentenceBreakdown',
    view: 'breakdown',
  });
});

// Of a range only the start is opened: "Genesis 1-3" gives chapter 1. A book without a chapter
// opens nothing.
test.each([
  ['1 John 3:16–18', { book: '1 John', chapter: 3, verse: 16 }],
  ['Song of Solomon 2', { book: 'Song of Solomon', chapter: 2 }],
  ['Genesis 1-3', { book: 'Genesis', chapter: 1 }],
  ['Genesis', null],
])('the text %s opens %j', (text, place) => {
  expect(openBibleRefText(text)).toBe(place !== null);
  // Without any call `lastCall` is undefined, so the row with null also proves that no event went
  // out.
  expect(opened.mock.lastCall?.[0]).toEqual(
    place ? { module: 'BIBLE TEXTS', _ts: 1000, ...place } : undefined,
  );
});

test('a request becomes the data of a screen that can be opened, and nothing else passes', () => {
  const canOpen = (key: string) => key === 'BIBLE TEXTS';
  const highlight = { strong: 'G26' };
  const request = { book: 'John', chapter: '3', highlight, translation: 'ASV', action: '' };
  // The strict comparison fails even on a key set to undefined, so `translation` and the empty
  // `action` must be absent from the data. The request names no module and gets "BIBLE TEXTS".
  expect(buildScriptureNav(request, canOpen)).toStrictEqual({
    module: 'BIBLE TEXTS',
    data: { book: 'John', chapter: 3, verse: null, _ts: 1000, highlight },
  });
  expect(buildScriptureNav({ ...request, module: 'LATIN NT' }, canOpen)).toEqual({
    error: 'unknown-module LATIN NT',
    message: 'That reader is not available.',
  });
  expect(buildScriptureNav(null, canOpen)).toMatchObject({ error: 'no-book' });
});

test('only an error just after a tap is told as the failure of the link, and once', () => {
  onTestFinished(watchLinkErrors());
  // A second watcher is started and stopped at once; the first must go on telling failures, and
  // tell each only once.
  watchLinkErrors()();
  // `dispatchEvent` returns false when a listener has prevented the default, so false means that
  // the watcher took the error as its own.
  const isUnhandled = () =>
    dispatchEvent(new ErrorEvent('error', { message: 'boom', cancelable: true }));

  markTappedLink('John 3:16');
  // This notice must neither be told nor use up the tap: the error right after it still counts as
  // the link's.
  dispatchEvent(new ErrorEvent('error', { message: 'ResizeObserver loop completed' }));
  expect(isUnhandled()).toBe(false);
  // Five seconds later the same error is left alone, and the count of toasts stays at one.
  vi.advanceTimersByTime(5000);
  expect(isUnhandled()).toBe(true);
  expect(told).toHaveBeenCalledExactlyOnceWith('That link could not be opened.');
});
