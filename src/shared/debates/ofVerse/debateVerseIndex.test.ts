/*
 * Checks how a book's index is narrowed to one chapter, and how often the files of books are
 * fetched. The second test depends on the order of its steps, because the loader keeps books
 * between calls.
 */
import type { DebateVerseCitation } from '@contract/debates';
import { expect, onTestFinished, test, vi } from 'vitest';
import { getDebateRefsForChapter, loadDebateVerseBook } from './debateVerseIndex';

const on = (debateTitle: string): DebateVerseCitation => ({ debateId: 1, debateTitle, sides: [] });

test('passages that begin at one verse are listed together, and no other chapter is mixed in', () => {
  // Near misses: "John 31:2" differs before the colon, "1 John" at the start of the key, and "?"
  // gives no number. "John 3:16-18" is read as 16.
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
  let isThere = false;
  let fetched: string[] = [];
  vi.stubGlobal('fetch', async (path: string) => {
    fetched.push(path);
    return isThere ? Response.json({}) : new Response(null, { status: 404 });
  });
  onTestFinished(() => void vi.unstubAllGlobals());

  expect([await loadDebateVerseBook('Jude'), fetched.length]).toEqual([{}, 1]);
  isThere = true;
  fetched = [];
  const [one, other] = await Promise.all(['Jude', 'Jude'].map(loadDebateVerseBook));
  expect([one, other, fetched.length]).toEqual([{}, {}, 1]);
  // Jude is still kept from the step above. Using it again before Acts arrives makes Song of
  // Solomon the one to go, so the last call fetches nothing.
  for (const book of ['Song of Solomon', 'Jude', 'Acts', 'Jude']) await loadDebateVerseBook(book);
  expect(fetched).toEqual(
    ['Jude', 'Song-of-Solomon', 'Acts'].map((name) => `/data/debates/verse-index/${name}.json`),
  );
});
