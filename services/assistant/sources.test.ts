/*
 * Checks that a search with quotation marks which finds nothing is run again without them.
 */
import { expect, test } from 'vitest';
import type { LibrarySearch } from '../search/searchLibrary';
import { searchPassages } from './sources';

test('two terms in quotation marks need not stand in one passage', () => {
  // Finds nothing while a “ remains, so the one passage comes from the second search.
  const search = ({ query }: { query: string }) => (query.includes('“') ? [] : [{ text: query }]);
  const found = searchPassages(
    { search } as unknown as LibrarySearch,
    'What do “hesed” and “agape” mean?',
    true,
    5,
  );
  expect(found).toHaveLength(1);
});
