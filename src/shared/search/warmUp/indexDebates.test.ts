/*
 * Calls `indexDebates` again and again while the content revision and `fetch` change, to show when
 * a call does new work and that no debate is added twice.
 */
import { hasContent } from '@content/checks/hasContent';
import { expect, test, vi } from 'vitest';
import { SearchIndex } from '../paragraphs/searchIndex';
import { FakeDebateWorker } from './fakeDebateWorker';
import { indexDebates } from './indexDebates';

/**
 * `vi.mock` is moved above the imports, so the function its factory returns has to be hoisted too.
 */
const contentRevision = vi.hoisted(() => vi.fn(() => 1));
vi.mock('@/store/contentStatus', () => ({ contentRevision }));

const readContent = globalThis.fetch;

test.runIf(hasContent('/data/debates/text/'))(
  'debates that are still being built join the index when they are there, each once',
  async () => {
    vi.spyOn(console, 'info').mockImplementation(() => {});
    vi.spyOn(console, 'warn').mockImplementation(() => {});
    vi.stubGlobal('Worker', FakeDebateWorker);
    const fetched = vi.fn(async (_: string) => new Response(null, { status: 404 }));
    vi.stubGlobal('fetch', fetched);
    await indexDebates();
    const asked = fetched.mock.calls.length;
    // The revision is still 1, so this call gets the first promise back and fetches nothing.
    await indexDebates();
    expect(fetched).toHaveBeenCalledTimes(asked);
    expect(SearchIndex.getStats().totalDocuments).toBe(0);

    vi.stubGlobal('fetch', readContent);
    contentRevision.mockReturnValue(2);
    await indexDebates();
    const { totalDocuments } = SearchIndex.getStats();
    expect(totalDocuments).toBeGreaterThan(20);
    // Another revision may start another run, but what is already indexed must not be counted
    // again.
    contentRevision.mockReturnValue(3);
    await indexDebates();
    expect(SearchIndex.getStats().totalDocuments).toBe(totalDocuments);
  },
  60_000,
);
