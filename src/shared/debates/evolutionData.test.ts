import { expect, test, vi } from 'vitest';
import { fetchJsonOrNull } from '@/store/content';
import { evolutionVerseEntries, loadBookTags, loadEvolutionIndex } from './evolutionData';

let hasTags = false;

vi.mock('@/store/content', () => ({
  contentUrl: (path: string) => path,
  loadContentManifest: async () => {},
  fetchJsonOrNull: vi.fn(async (path: string) => {
    if (path.includes('book-tags') && !hasTags) return null;
    return path.endsWith('Acts.json') ? { 'Acts 2:38': ['entry'] } : {};
  }),
}));

test('each file is fetched once, and one that could not be had is asked for again', async () => {
  expect(await Promise.all([loadEvolutionIndex(), loadEvolutionIndex()])).toEqual([{}, {}]);
  expect(await loadBookTags()).toBeNull();
  hasTags = true;
  expect(await loadBookTags()).toEqual({});
  expect(await evolutionVerseEntries(['Acts 2:38', 1, 1, 'Acts'])).toEqual(['entry']);
  expect(await evolutionVerseEntries(['Acts 2:39', 1, 1, 'Acts'])).toEqual([]);
  expect(vi.mocked(fetchJsonOrNull).mock.calls.map(([path]) => path)).toEqual([
    '/data/debates/evolution/index.json',
    '/data/debates/book-tags/index.json',
    '/data/debates/book-tags/index.json',
    '/data/debates/evolution/verse/Acts.json',
  ]);
});
