/*
 * Runs the whole warm-up once with one damaged debate and a Bible engine that refuses to start,
 * and checks that the run still ends with an index that can be searched. The indexing happens in
 * the page through `FakeDebateWorker`, and the other debates come from the `fetch` that was there
 * before the test.
 */
import { hasContent } from '@content/checks/hasContent';
import { expect, test, vi } from 'vitest';
import { bibleSearchEngine } from '../bibleSearchEngine';
import { SearchIndex } from '../paragraphs/searchIndex';
import { FakeDebateWorker } from './fakeDebateWorker';
import {
  getIndexStatus,
  initializeSearchIndex,
  isSearchIndexReady,
  searchBootState,
} from './searchBoot';

const readContent = globalThis.fetch;

test.runIf(hasContent('/data/debates/text/'))(
  'one run fills the indexes; a damaged debate or a missing Bible doesn’t end it',
  async () => {
    vi.spyOn(console, 'info').mockImplementation(() => {});
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
    const error = vi.spyOn(console, 'error').mockImplementation(() => {});
    vi.spyOn(bibleSearchEngine, 'initialize').mockRejectedValue(new Error('no Bible'));
    vi.stubGlobal('Worker', FakeDebateWorker);
    // With an object for `sessions`, `debateDocument` throws; the indexer returns that as an
    // error, and the loop warns and goes on to the next debate.
    vi.stubGlobal('fetch', async (address: string, request?: RequestInit) =>
      address.includes('deb-pratt-newman')
        ? new Response('{"sessions":{"not":"a list"}}')
        : readContent(address, request),
    );
    expect(getIndexStatus()).toEqual({ ready: false, message: 'Building search index...' });

    const run = initializeSearchIndex();
    // A call during the run gets the very same promise.
    expect(initializeSearchIndex()).toBe(run);
    await run;
    vi.unstubAllGlobals();
    expect([isSearchIndexReady(), searchBootState.done]).toEqual([true, true]);
    // Exactly one warning: the damage stays with its own debate.
    expect(warn.mock.calls.filter(([text]) => /could not index/.test(text))).toHaveLength(1);
    // `indexBible` catches this itself, which is why the debates are indexed after it.
    expect(error).toHaveBeenCalledWith('[SearchBoot] Bible index failed:', new Error('no Bible'));

    const { totalDocuments, totalParagraphs, authors } = SearchIndex.getStats();
    expect(totalDocuments).toBeGreaterThan(20);
    expect(getIndexStatus()).toMatchObject({
      message: `${totalDocuments} documents, ${totalParagraphs.toLocaleString()} passages indexed`,
    });
    expect(authors).toContain('Henry M. Field vs Robert G. Ingersoll');
    const [hit] = SearchIndex.search('infant baptism', { maxResults: 5 });
    expect(hit?.passage).toMatch(/infant/i);
  },
  60_000,
);
