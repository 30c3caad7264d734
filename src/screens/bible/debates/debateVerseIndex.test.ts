/*
 * Checks how citations are grouped by verse for one chapter, and how often a book's index is
 * fetched. The content store is mocked, so each fetch can be counted and its path read.
 */
import type { DebateVerseCitation } from '@contract/debates';
import { beforeEach, expect, test, vi } from 'vitest';
import { fetchJsonOrNull } from '@/store/content';
import { getDebateRefsForChapter, loadDebateVerseBook } from './debateVerseIndex';

vi.mock('@/store/content', () => ({
  contentUrl: (path: string) => path,
  loadContentManifest: async () => {},
  fetchJsonOrNull: vi.fn(async () => ({})),
}));

beforeEach(() => vi.mocked(fetchJsonOrNull).mockClear());

const on = (debateTitle: string): DebateVerseCitation => ({ debateId: 1, debateTitle, sides: [] });

test('passages that begin at one verse are listed together, and no other chapter is mixed in', () => {
  // The range 16-18 goes under 16, its first verse. "John 31:2" and "1 John 3:16" both contain
  // "John 3", which a loose match would let in, and a key without a verse number is left out.
  const index = {
    'John 3:16': [on('A'), on('B')],
    'John 3:16-18': [on('C')],
    'John 31:2': [on('D')],
    '1 John 3:16': [on('E')],
    'John 3:?': [on('F')],
  };
  expect(getDebateRefsForChapter(index, { book: 'John', chapter: 3 })).toEqual({
    16: [on('A'), on('B'), on('C')],
  });
});

test('a book is fetched once, but again after a failure, and two books are kept', async () => {
  const fetched = () => vi.mocked(fetchJsonOrNull).mock.calls.map(([path]) => path);
  // The null stands for a failed fetch: the caller gets an empty index, but that is not
  // remembered, so the next load fetches again.
  vi.mocked(fetchJsonOrNull).mockResolvedValueOnce(null);
  expect([await loadDebateVerseBook('Jude'), fetched().length]).toEqual([{}, 1]);
  vi.mocked(fetchJsonOrNull).mockClear();
  const [one, other] = await Promise.all(['Jude', 'Jude'].map(loadDebateVerseBook));
  expect([one, other, fetched().length]).toEqual([{}, {}, 1]);
  // Jude was loaded first, yet it is not fetched again after Song of Solomon or after Acts. The
  // loads run one at a time because their order matters here.
  for (const book of ['Song of Solomon', 'Jude', 'Acts', 'Jude']) await loadDebateVerseBook(book);
  expect(fetched()).toEqual(
    ['Jude', 'Song-of-Solomon', 'Acts'].map((name) => `/data/debates/verse-index/${name}.json`),
  );
});
