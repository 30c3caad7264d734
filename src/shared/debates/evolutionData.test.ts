import { expect, test, vi } from 'vitest';
import { fetchContentJSON } from '@/store/content';
import { evolutionVerseEntries, loadBookTags, loadEvolutionIndex } from './evolutionData';

vi.mock('@/store/content', () => ({
  fetchContentJSON: vi.fn(async (path: string) => {
    if (path.includes('book-tags')) throw new Error('missing');
    return path.endsWith('Acts.json') ? { 'Acts 2:38': ['entry'] } : {};
  }),
}));

test('each file is fetched once, and what is missing is empty', async () => {
  expect(await Promise.all([loadEvolutionIndex(), loadEvolutionIndex()])).toEqual([{}, {}]);
  expect(await loadBookTags()).toBeNull();
  expect(await loadBookTags()).toBeNull();
  expect(await evolutionVerseEntries(['Acts 2:38', 1, 1, 'Acts'])).toEqual(['entry']);
  expect(await evolutionVerseEntries(['Acts 2:39', 1, 1, 'Acts'])).toEqual([]);
  expect(vi.mocked(fetchContentJSON).mock.calls.map(([path]) => path)).toEqual([
    '/data/debates/evolution/index.json',
    '/data/debates/book-tags/index.json',
    '/data/debates/evolution/verse/Acts.json',
  ]);
});
