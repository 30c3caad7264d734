/*
 * Checks, against a mocked fetch, which chapter files the loaders ask for, when they ask again and
 * when they answer with what they already have.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { loadGreekChapter, loadHebrewChapter } from './originalChapters';

afterEach(() => vi.restoreAllMocks());

test('a chapter is fetched until it has come once; a book of no such name never is', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // The one-time 503 goes to the first call. Later fetches build a new array each, so the toBe
  // below shows that the text '13' and the number 13 share one result.
  const fetched = vi
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async () => Response.json([{ v: 1, words: [] }]))
    .mockResolvedValueOnce(new Response(null, { status: 503 }));

  expect(await loadGreekChapter('1 Corinthians', 13)).toBeNull();
  const chapter = await loadGreekChapter('1 Corinthians', 13);
  expect(chapter).toHaveLength(1);
  expect(await loadGreekChapter('1 Corinthians', '13')).toBe(chapter);
  expect(await loadGreekChapter('Genesis', 1)).toBeNull();
  expect(await loadGreekChapter('1 corinthians', 1)).toBeNull();
  await loadHebrewChapter('1 Samuel', 4);

  expect(fetched.mock.calls.map(([path]) => path)).toEqual([
    '/data/greekNT/1cor_13.json',
    '/data/greekNT/1cor_13.json',
    '/data/hebrewOT/onesam_4.json',
  ]);
});
