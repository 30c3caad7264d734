/*
 * Searches twice with a note added in between, to show that the kept index is made anew from the
 * notes alone.
 */
import { expect, test, vi } from 'vitest';
import { searchWriting } from './writing';

const noteFiles = vi.hoisted(() => [] as { fullPath: string; title: string; content: string }[]);
// A copy for each load, so that a list kept from the first search does not grow with the push.
vi.mock('@/store/notes/noteTexts', () => ({ loadNoteTexts: async () => [...noteFiles] }));
vi.mock('@/shared/library/catalog', () => ({ loadLibraryCatalog: async () => [] }));
vi.mock('@/shared/search/corpusIndex/corpusIndex', () => ({
  corpusIndex: { vocabulary: async () => [] },
}));

test('a note of another program is found, though nobody tells of it', async () => {
  const found = async () => [...(await searchWriting('Spurgeon')).values()].flat();
  expect(await found()).toEqual([]);
  noteFiles.push({ fullPath: 'grace.md', title: 'Grace', content: 'Spurgeon on free grace' });
  expect(await found()).toMatchObject([{ source: 'note', text: 'Spurgeon on free grace' }]);
});
