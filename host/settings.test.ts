/*
 * Expects bare origins: two addresses on one host give a single entry, a port stays, and a path, a
 * plain http address or a malformed one does not come through.
 */
import { expect, test } from 'vitest';
import { outsideServices, readSettings } from './settings';

test('pages may ask outside services over https only', () => {
  expect(outsideServices(readSettings({}))).toEqual([
    'https://en.wikipedia.org',
    'https://www.wikidata.org',
  ]);
  const settings = readSettings({
    QM_ACCOUNT_SERVICE: 'https://church.example/accounts/',
    QM_SEARCH_SERVICE: 'https://church.example/search',
    QM_VERSE_SERVICE: 'no address',
    QM_ENCYCLOPEDIA: 'http://wiki.example',
    QM_KNOWLEDGE_BASE: 'https://items.example:8443/',
  });
  expect(outsideServices(settings)).toEqual([
    'https://church.example',
    'https://items.example:8443',
  ]);
});
