/*
 * Checks two things: that the catalogue follows the content manifest, and that links to retired
 * books are moved to the books that replaced them. The first test steps through three manifests in
 * order and relies on the module state left by the step before. The others work on a small index
 * of their own.
 */
import { emit, on } from '@contract/events';
import { CATALOG_FILE } from '@contract/libraryCatalog';
import { migrationFilesFor, retargetRetiredBook } from '@core/books/retiredBooks';
import { afterEach, expect, test, vi } from 'vitest';
import { reloadContentManifest } from '@/store/contentManifest';
import {
  bookIdForSlug,
  bookSlugFor,
  findCatalogBook,
  findRemovedBook,
  libraryCatalog,
  pruneCatalogToManifest,
  resolveBook,
} from './catalog';

vi.mock('@/store/platform', () => ({ isPackagedApp: () => true }));

const RECORDS = ['one', 'two'].map((slug, i) => ({
  id: i + 1,
  title: `Book ${slug}`,
  xmlUrl: `/xml-v3/${slug}.xml`,
}));

/**
 * Lists just these paths in the manifest; every other request is answered with both records. The
 * reload makes the content store take up the new manifest.
 */
async function serve(...paths: string[]): Promise<void> {
  const hashes = Object.fromEntries(paths.map((path) => [path, 'v1']));
  vi.stubGlobal('fetch', async (address: string) =>
    Response.json(address.includes('manifest') ? { hashes } : RECORDS),
  );
  await reloadContentManifest();
}

afterEach(() => vi.unstubAllGlobals());

test('the catalogue follows the content, and a missing book can still be named', async () => {
  const changes: unknown[] = [];
  on('qm-catalog-changed', (change) => changes.push(change));
  // The manifest lacks the catalogue file, so the list stays empty and nothing is counted as
  // removed.
  await serve('/data/bibles/KJV.json');
  expect([await pruneCatalogToManifest(), libraryCatalog]).toEqual([0, []]);

  // Book two has a record but no file: it cannot be opened, yet it can still be named.
  await serve(CATALOG_FILE, '/xml-v3/one.xml');
  expect(await pruneCatalogToManifest()).toBe(1);
  expect([findCatalogBook(2), findRemovedBook('2')?.id]).toEqual([undefined, 2]);
  // "constructor" must find nothing, as it would on a plain object used as a table.
  const names = [1, '1', 'one', 'Book one', 'two', 'constructor', null];
  expect(names.map((name) => resolveBook(name)?.id ?? 0)).toEqual([1, 1, 1, 1, 2, 0, 0]);
  expect([bookSlugFor(1), bookSlugFor('one'), bookIdForSlug('one')]).toEqual(['one', 'one', '1']);

  await serve(CATALOG_FILE, '/xml-v3/one.xml', '/xml-v3/two.xml');
  emit('qm-content-changed');
  // The event starts a load that nobody awaits, hence the poll.
  await expect.poll(() => libraryCatalog.length).toBe(2);
  expect(changes).toEqual([{ removed: 1 }, { removed: 0 }]);
});

/**
 * Book "old", id 9, was merged into "one".
 */
const INDEX = {
  books: { one: [{ file: 'own' }], old: [{ file: 'older' }] },
  retired: { old: { id: 9, into: 'one', file: 'merge', from: 'a', to: 'b' } },
};

test('a book’s tables are its own, then those of the books merged into it', () => {
  expect(migrationFilesFor(INDEX, 'one')).toEqual(['own', 'older', 'merge']);
});

// The retired book is named by number, slug or text. A `pn` is kept, with the old version "a"; a
// section that can be located gets its new place and version "b"; one that cannot is dropped,
// while the quote stays. A book outside the index gives null.
test.each([
  [{ openBookId: 9 }, { openBookId: '1' }],
  [
    { openBookId: 'old', pn: 4 },
    { openBookId: '1', pn: 4, bv: 'a' },
  ],
  [
    { openBookId: '9', sectionIdx: 1 },
    { openBookId: '1', sectionIdx: 7, paraIdx: 0, bv: 'b' },
  ],
  [
    { openBookId: '9', sectionIdx: 2, paraIdx: 1, quote: 'q' },
    { openBookId: '1', quote: 'q' },
  ],
  [{ openBookId: 'other' }, null],
])('the link %j to a retired book becomes %j', async (target, moved) => {
  const retargeted = retargetRetiredBook(
    target,
    INDEX,
    () => '1',
    async (file) => ({ file }),
    'hidden',
    ({ sectionIdx, paraIdx }) => (sectionIdx === 1 ? { sectionIdx: 7, paraIdx } : null),
  );
  expect(await retargeted).toEqual(moved);
});
