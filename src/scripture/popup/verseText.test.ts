/*
 * Runs the verse loader against the installed texts and against a stubbed verse service. Loaded
 * passages stay in the module's cache from one test to the next, so a test that must reach the
 * service needs a passage that no earlier test has loaded in the same version.
 */
import { hasContent } from '@content/checks/hasContent';
import type { VerseRef } from '@core/bible/references/scriptureRef';
import { afterEach, expect, test, vi } from 'vitest';
import { fullRangeEnd } from './popupState';
import { loadPopupVerseText } from './verseText';

// Takes away the service setting and the fetch spy, so that the next test starts with the
// installed text alone.
afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

/**
 * Both halves are needed: without the host setting the loader never calls fetch, and without the
 * spy it would go out to the network.
 */
function setUpService(answer: typeof fetch) {
  vi.stubGlobal('quillmeridianHost', { settings: { verseService: 'https://verses.example' } });
  return vi.spyOn(globalThis, 'fetch').mockImplementation(answer);
}

// Psalm 23 has six verses, so a range to 9 ends at 6. A `laterEnd` runs on into the next chapter,
// where the numbers begin again at 1.
test.each<[Omit<VerseRef, 'book'>, number[]]>([
  [{ chapter: 23 }, [1, 2, 3, 4, 5, 6]],
  [{ chapter: '23', verse: '2', rangeEnd: '3' }, [2, 3]],
  [{ chapter: 23, verse: 1, commaVerse: 3 }, [1, 3]],
  [{ chapter: 23, verse: 1, commaVerse: 4, rangeEnd: 9 }, [1, 4, 5, 6]],
  [{ chapter: 22, verse: 30, laterEnd: '23:2' }, [30, 31, 1, 2]],
  [{ chapter: 133, laterEnd: '134' }, [1, 2, 3, 1, 2, 3]],
])('%j gives the verses %j', async (ref, numbers) => {
  // The spaces, the small letter and the singular are deliberate: the name must be trimmed and
  // found among the aliases.
  const { verses } = await loadPopupVerseText({ book: ' psalm ', ...ref });
  expect(verses.map(({ verse }) => verse)).toEqual(numbers);
  expect(verses.map(({ text }) => text).join()).not.toContain('{');
});

// 16 to 8 becomes 16 - 6 + 8 = 18. An end that is not below its start, has two digits or is null
// comes back untouched, so the number 8 stays a number while a completed end is a string.
test.each([
  [16, 8, '18'],
  ['23', '5', '25'],
  [3, 8, 8],
  [16, 12, 12],
  [16, null, null],
])('verse %j to %j ends at %j', (verse, rangeEnd, end) => {
  expect(fullRangeEnd({ verse, rangeEnd })).toBe(end);
});

test.runIf(hasContent('/data/bibles/ASV'))(
  'the ASV comes without its marks for supplied words',
  async () => {
    const { text } = await loadPopupVerseText(
      { book: 'Lamentations', chapter: 3, verse: 22 },
      'ASV',
    );
    expect(text).toMatch(/^It is of Jehovah's lovingkindnesses/);
  },
);

// The version asked for is named even in a failure, and a reason is added where the version does
// not cover the book.
test('a passage that is not there is an error, never the text of another version', async () => {
  const failure = { text: null, error: 'Could not load verse text.' };
  expect(await loadPopupVerseText({ book: 'John', chapter: 3, verse: 99 })).toMatchObject(failure);
  expect(await loadPopupVerseText({ book: 'John', chapter: 3 }, 'web')).toMatchObject(failure);
  expect(await loadPopupVerseText({ book: 'Isaiah', chapter: 53 }, 'anderson')).toMatchObject({
    ...failure,
    translation: 'ANDERSON',
    reason: expect.stringContaining('Isaiah is not in it'),
  });
});

// ASV and asv share one cache key, so the second call is answered without a request. Only the
// whole text is trimmed; the verses are kept as they were sent.
test('the verse service is asked once for a passage, when it is set up', async () => {
  const verses = [{ verse: 16, text: 'For\nGod ' }];
  const asked = setUpService(async () => Response.json({ text: ' For God\n', verses }));
  const ref = { book: 'John', chapter: 3, verse: 16, commaVerse: 18, rangeEnd: 20 };
  await loadPopupVerseText(ref, 'ASV');
  const passage = await loadPopupVerseText(ref, 'asv');

  expect(passage).toEqual({ text: 'For God', translation: 'ASV', verses });
  expect(asked.mock.calls.map(([address]) => address)).toEqual([
    'https://verses.example/John%203%3A16%2C18-20?translation=asv',
  ]);
});

// Each row asks for a verse of its own, because the text cached by one row would otherwise answer
// the next before the service is asked. The silent service never answers by itself: its promise
// fails only when the loader's time limit aborts the request.
test.each<[string, number, typeof fetch]>([
  ['cannot be reached', 1, () => Promise.reject(new TypeError('offline'))],
  ['refuses', 2, async () => Response.json({ text: 'Too many' }, { status: 429 })],
  ['sends no text', 3, async () => Response.json({ error: 'not found' })],
  [
    'sends odd verses',
    4,
    async () => Response.json({ text: 'x', verses: [{ verse: 4, text: {} }] }),
  ],
  [
    'keeps silent',
    5,
    (_address, request) =>
      new Promise((_, fail) => request?.signal?.addEventListener('abort', fail)),
  ],
])('when the service %s, the installed text answers', async (_how, verse, answer) => {
  setUpService(answer);
  const { verses } = await loadPopupVerseText({ book: 'Genesis', chapter: 1, verse });
  expect(verses).toEqual([
    { book_name: 'Genesis', chapter: 1, verse, text: expect.stringContaining('God') },
  ]);
});
