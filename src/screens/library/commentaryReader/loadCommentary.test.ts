/*
 * Checks which source a commentary is read from. The worker and fetch are replaced, so books come
 * from a small table of files, and the title of the first page tells which source won.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { setLibraryCatalog } from '@/shared/library/catalog';
import { FakeBookWorker } from '@/shared/library/fakeBookWorker';
import { reloadContentManifest } from '@/store/contentManifest';
import { loadCommentary, pagesOf } from './loadCommentary';

const FILES: Record<string, string> = {
  '/xml-v3/notes.xml':
    '<author>A. Writer</author><section title="From the file"><p>Text</p></section>',
  '/library-enhanced/old-notes.json': '{"pages":[{"title":"From the old form"}]}',
  '/data/book.json': '{"sections":[{"title":"From its path"}]}',
};

beforeEach(async () => {
  vi.stubGlobal('Worker', FakeBookWorker);
  vi.stubGlobal('fetch', async (path: string) => {
    // The path is resolved as a browser would do it, so "/xml-v3/../data/book.json" finds the
    // entry "/data/book.json".
    const file = FILES[new URL(path, location.href).pathname];
    return new Response(file ?? '', { status: file ? 200 : 404 });
  });
  for (const level of ['info', 'warn', 'error'] as const)
    vi.spyOn(console, level).mockReturnValue();
  // Comes after the stubs, so that a request made here meets them.
  await reloadContentManifest();
  setLibraryCatalog([{ id: 1, title: 'Short Notes', xmlUrl: '/xml-v3/notes.xml' } as never]);
});

// The last three point at files that exist once ".." is resolved. Showing the document's own page
// therefore proves that such paths were refused.
test.each([
  [{ id: 1, title: 'short notes' }, 'From the file'],
  [{ id: 2, xmlUrl: '/xml-v3/gone.xml', jsonPath: '/data/book.json' }, 'From its path'],
  [{ title: 'Old Notes' }, 'From the old form'],
  [{ title: '../data/book' }, 'Its own'],
  [{ jsonPath: '/xml-v3/../data/book.json' }, 'Its own'],
  [{ id: 2, xmlUrl: '/data/../xml-v3/notes.xml' }, 'Its own'],
])('%j shows the page "%s"', async (doc, title) => {
  const book = await loadCommentary({ ...doc, pages: [{ title: 'Its own' }] });
  expect(pagesOf(book)[0]?.title).toBe(title);
});
