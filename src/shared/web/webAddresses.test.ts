/*
 * Checks the rules for web addresses as tables of input and expected result. They follow an
 * address in the order of use: typed text becomes a URL or a search, the search is forced to its
 * strict form, and the host is compared with lists of domains before a page may open. The
 * functions are called directly, without a page or a host, so each row stands alone and adding a
 * case means adding a row.
 */
import { blockMessage, checkUrl, hostMatches, withSafeSearch } from '@contract/sitePolicy';
import { addressToUrl } from '@core/text/addressToUrl';
import { expect, test } from 'vitest';
import { webSearchUrl } from './searchEngines';

// Null means that the text is no address, so a caller can treat it as words to search. Outer
// blanks are cut and a missing scheme becomes https, but a scheme that was typed keeps its
// capitals. A dot inside is enough for a host, as "3.16" shows, while an empty label as in
// "example..org" is not.
test.each([
  ['example.org', 'https://example.org'],
  [' example.org:8080/a?b=1 ', 'https://example.org:8080/a?b=1'],
  ['HTTP://Example.org', 'HTTP://Example.org'],
  ['3.16', 'https://3.16'],
  ['localhost', null],
  ['example..org', null],
  ['grace and peace.', null],
  ['javascript:alert(1)', null],
  ['', null],
])('"%s" is the address %s', (typed, url) => {
  expect(addressToUrl(typed)).toBe(url);
});

test('a search is always a safe one, and among trusted sites if the user likes', () => {
  // Trusted sites come as plain strings or as objects with a domain; both forms must end up in the
  // search.
  const trustedList = [{ domain: 'a.org', label: 'A' }, 'b.org'];
  expect(webSearchUrl(' grace ', { trustedList })).toBe('https://duckduckgo.com/?q=grace&kp=1');
  // The piece between "q=" and "&adlt=strict" is the encoded query. If the strict parameter were
  // missing or stood before the query, the comparison below would fail.
  const [, words = ''] = webSearchUrl('grace', {
    engine: 'bing',
    trusted: true,
    trustedList,
  }).split(/q=|&adlt=strict/);
  expect(decodeURIComponent(words)).toBe('grace (site:a.org OR site:b.org)');
  // Two fallbacks at once: an unknown engine gives DuckDuckGo, and an empty trusted list still
  // limits the search, here to sites that include archive.org.
  expect(webSearchUrl('grace', { engine: 'none', trusted: true, trustedList: [] })).toMatch(
    /^https:\/\/duckduckgo.*site%3Aarchive\.org.*&kp=1$/,
  );
});

// A looser setting is replaced in any spelling of its name, so "ADLT=off" goes and one
// "adlt=strict" stays. The other parameters keep their order and encoding: "a%20b" must not turn
// into "a+b". A host that is no search page, such as consent.google.com, is left as it is.
test.each([
  ['http://www.google.com/search?q=x&tbm=isch&safe=off', '?q=x&tbm=isch&safe=active'],
  ['https://www.bing.com/videos/search?ADLT=off&q=x&adlt=strict', '?q=x&adlt=strict'],
  ['https://search.brave.com./images', '?safesearch=strict'],
  ['https://duckduckgo.com/?q=a%20b&kp=1&ia=web', '?q=a%20b&kp=1&ia=web'],
  ['https://consent.google.com/m?safe=off', '?safe=off'],
  ['https://example.org/?safe=off', '?safe=off'],
])('%s is opened with %s', (url, search) => {
  expect(new URL(withSafeSearch(url)).search).toBe(search);
});

// Capitals do not count, and "*.example.org" also covers deeper subdomains. The match has to begin
// at a dot, so "notexample.org" is no part of "example.org", and an empty domain matches nothing.
test.each([
  ['example.org', 'example.org', true],
  ['A.b.Example.org', '*.example.org', true],
  ['www.example.org', 'www.example.org', true],
  ['notexample.org', 'example.org', false],
  ['example.org.example.net', 'example.org', false],
  ['example.org', '', false],
])('%s is a host of "%s": %s', (host, domain, expected) => {
  expect(hostMatches(host, domain)).toBe(expected);
});

/**
 * One entry of each form that a blocklist may hold. Bing is here to show that a block wins over
 * the leave that search engines otherwise have.
 */
const BLOCKED = ['bad.org', { domain: 'bing.com' }];

test.each([
  ['https://good.org/', null, ''],
  ['https://sub.bad.org/', null, 'sub.bad.org is not available in the Web Viewer.'],
  ['https://bad.org./', null, 'bad.org is not available in the Web Viewer.'],
  ['https://www.bing.com/', [], 'www.bing.com is not available in the Web Viewer.'],
  ['https://www.google.com/', [], ''],
  [
    'https://sites.google.com/view/x',
    [],
    'sites.google.com is not on your congregation’s list of approved sites.',
  ],
  ['http://x.org', ['y.org'], 'x.org is not on your congregation’s list of approved sites.'],
  ['about:blank', null, 'Only web pages (http and https) open in the Web Viewer.'],
  ['file:///etc/passwd', null, 'Only web pages (http and https) open in the Web Viewer.'],
  ['nothing', ['nothing'], 'Only web pages (http and https) open in the Web Viewer.'],
])('%s with %j approved: "%s"', (url, allowlist, message) => {
  // An empty message means that the page may open.
  expect(blockMessage(checkUrl(url, { blocklist: BLOCKED, allowlist }))).toBe(message);
});
