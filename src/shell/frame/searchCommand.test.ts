/*
 * Follows a typed text from the parser through the offered options to the event that running a
 * command sends. Listeners on the event bus take the place of the screens, and each is removed
 * before its calls are checked. The tables pin both what counts as a command and what is left to
 * the library search.
 */
import { on } from '@contract/events';
import { expect, test, vi } from 'vitest';
import {
  parseSearchCommand,
  runSearchCommand,
  type SearchCommand,
  searchOptions,
} from './searchCommand';

test.each<[SearchCommand, object]>([
  [{ kind: 'open-viewer' }, {}],
  [{ kind: 'web-search', query: '' }, {}],
  [{ kind: 'web-search', query: 'grace' }, { search: 'grace' }],
  [{ kind: 'open-url', url: 'https://example.org' }, { url: 'https://example.org' }],
])('%j opens a new tab of the Web Viewer', (command, data) => {
  const opened = vi.fn();
  const stop = on('qm-open-web-viewer', opened);
  expect(runSearchCommand(command)).toBe(true);
  expect(runSearchCommand(null)).toBe(false);
  stop();
  // Comparing the whole list of calls also proves that the null command sent nothing. An empty
  // query must add no search text.
  expect(opened.mock.calls).toEqual([[{ _alwaysNew: true, _ts: expect.any(Number), ...data }]]);
});

const url = (address: string) => ({ kind: 'open-url', url: address });
const search = (query: string) => ({ kind: 'web-search', query });

test('a whole reference opens the Bible there, before anything else is offered', () => {
  const opened = vi.fn();
  const stop = on('openScripture', opened);
  // Unlike the other commands, a passage does not stand alone in the list: it comes first, with
  // the library and web searches after it.
  const [first] = searchOptions('rom. viii. 28');
  expect(first?.label).toBe('Open Romans 8:28 in the Bible');
  expect(runSearchCommand(first?.command)).toBe(true);
  stop();
  expect(opened.mock.lastCall).toMatchObject([{ book: 'Romans', chapter: 8, verse: 28 }]);
});

test.each([
  ['John 3:99', null],
  ['Matthew 5-7', { kind: 'open-passage', passage: { book: 'Matthew', chapter: 5 } }],
  ['love in John 3', null],
  [' Open the WebViewer ', { kind: 'open-viewer' }],
  ['open  web viewer', null],
  ['search the web for: grace', search('grace')],
  ['Search the web', search('')],
  ['search the web fortune telling', search('fortune telling')],
  ['search the website', null],
  ['https://a.org/with a space', url('https://a.org/with a space')],
  ['www.a.org', url('https://www.a.org')],
  ['www.a.org or b', null],
  ['open bible maps', { kind: 'open-screen', key: 'BIBLE MAPS' }],
  ['a.org', null],
  [' ', null],
])('"%s" is the command %j', (text, command) => {
  expect(parseSearchCommand(text)).toEqual(command);
});

// “op” begins the viewer's label but is under three letters, so it names no screen. “maps” lacks
// “open” and is only a suggestion after the searches, whereas “open maps” fits a single screen,
// becomes the command and is offered alone.
test.each([
  ['op', 'Search the library for “op”|Search the web for “op”|Open web viewer'],
  ['grace ', 'Search the library for “grace”|Search the web for “grace”'],
  ['maps', 'Search the library for “maps”|Search the web for “maps”|Open Bible Maps'],
  ['open maps', 'Open Bible Maps'],
  ['Open bible maps', 'Open Bible Maps'],
  [
    'settings',
    'Search the library for “settings”|Search the web for “settings”|Open account settings and preferences',
  ],
  ['search the web', 'Search the web'],
  ['www.a.org', 'Open https://www.a.org in the Web Viewer'],
  [' ', ''],
])('for "%s" the box offers: %s', (text, labels) => {
  // Joining the labels checks their order and number along with their wording.
  expect(
    searchOptions(text)
      .map(({ label }) => label)
      .join('|'),
  ).toBe(labels);
});
