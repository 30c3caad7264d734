/*
 * Counts the requests behind the evolution loaders to show what is kept and what is fetched again.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { evolutionVerseEntries, loadBookTags, loadEvolutionIndex } from './evolutionData';

test('each file is fetched once, and one that could not be had is asked for again', async () => {
  let hasTags = false;
  const requested: string[] = [];
  vi.stubGlobal('fetch', async (path: string) => {
    requested.push(path);
    if (path.includes('book-tags') && !hasTags) return new Response(null, { status: 404 });
    return Response.json(path.endsWith('Acts.json') ? { 'Acts 2:38': ['entry'] } : {});
  });
  onTestFinished(() => void vi.unstubAllGlobals());

  // Two calls at the same moment share one request.
  expect(await Promise.all([loadEvolutionIndex(), loadEvolutionIndex()])).toEqual([{}, {}]);
  expect(await loadBookTags()).toBeNull();
  hasTags = true;
  expect(await loadBookTags()).toEqual({});
  expect(await evolutionVerseEntries(['Acts 2:38', 1, 1, 'Acts'])).toEqual(['entry']);
  // A verse that its file lacks gives an empty list, with no further request.
  expect(await evolutionVerseEntries(['Acts 2:39', 1, 1, 'Acts'])).toEqual([]);
  // The book tags appear twice because their first request got a 404.
  expect(requested).toEqual([
    '/data/debates/evolution/index.json',
    '/data/debates/book-tags/index.json',
    '/data/debates/book-tags/index.json',
    '/data/debates/evolution/verse/Acts.json',
  ]);
});
