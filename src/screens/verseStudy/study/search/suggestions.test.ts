/*
 * Runs gatherSuggestions with one source held open by hand, and reads the lists of headings it
 * yields as the others arrive.
 */
import { expect, test, vi } from 'vitest';
import { bibleSearchEngine } from '@/shared/search/bibleSearchEngine';
import { corpusIndex } from '@/shared/search/corpusIndex/corpusIndex';
import type { StudyActions } from '../actions';
import { gatherSuggestions } from './suggestions';

// These sources find nothing, so their groups are left out of the lists compared below.
vi.mock('./writing', () => ({ searchWriting: async () => new Map() }));
vi.mock('./originalWords', () => ({ findOriginalWords: async () => [] }));
vi.mock('@/shared/search/corpusIndex/corpusTermIndex', () => ({ booksForQuery: async () => [] }));
vi.mock('@/shared/search/tags/tagIndex', () => ({ tagCounts: async () => [] }));

test('a source that is slow holds up none of the others, and comes in its own place', async () => {
  const topic = { topic: 'Baptism', refs: ['Acts 2:38'] };
  vi.spyOn(corpusIndex, 'searchTopics').mockResolvedValue([topic] as never);
  const verse = { book: 'Acts', chapter: 2, verse: 38, text: 'Repent, and be baptized' };
  vi.spyOn(bibleSearchEngine, 'smartSearchAsync').mockResolvedValue([verse] as never);
  // A promise runs its function at once, so findThemes is the real resolver before the search
  // starts.
  let findThemes = (_: unknown) => {};
  const themes = new Promise((resolve) => {
    findThemes = resolve;
  });
  vi.spyOn(corpusIndex, 'searchDebateTopics').mockReturnValue(themes as never);
  const found = gatherSuggestions({
    query: 'baptism',
    chips: [],
    actions: {} as StudyActions,
    setChips() {},
    study() {},
  });
  const seen: string[][] = [];
  for await (const groups of found) {
    seen.push(groups.map(({ heading }) => heading));
    // Lists may come again after this one; to resolve a second time does nothing.
    if (seen.at(-1)?.includes('Verses')) findThemes([topic]);
  }
  expect(seen[0]).not.toContain('Themes');
  // Themes arrived last and yet stands second: place follows the order of the sources, not of
  // arrival.
  expect(seen.at(-1)?.slice(0, 3)).toEqual(['Topics', 'Themes', 'Verses']);
});
