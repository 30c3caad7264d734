/*
 * Checks that assistant paths count on whatever host they stand, and search paths only on a host
 * that matches the pattern.
 */
import { expect, test } from 'vitest';
import { isAssistantRequest } from './testMode';

const backEndHosts = '^(accounts|search)\\.example$';

// The first path segment is compared whole, so "/aid" is no "/ai"; the port 8443 is no part of the
// host name that the anchored pattern sees.
test.each([
  ['/ai/ask/start', true],
  ['/AI', true],
  ['/aid', false],
  ['/sermonary', false],
  ['https://anywhere.example/Sermons/12', true],
  ['https://anywhere.example/books/ai', false],
  ['https://anywhere.example/bible-llm', true],
  ['https://search.example/search-v2?q=grace', true],
  ['https://SEARCH.example:8443/Search', true],
  ['https://accounts.example/searching', false],
  ['https://other.example/search-v2?q=grace', false],
  ['/search-v2?q=grace', false],
  ['http://[broken/ai', false],
])('%s is an assistant or search request: %s', (address, expected) => {
  expect(isAssistantRequest(address, backEndHosts)).toBe(expected);
});

test('without a host pattern no search is refused', () => {
  // An empty regular expression would match every host, so the function must return before it
  // builds one.
  expect(isAssistantRequest('https://search.example/search', '')).toBe(false);
});
