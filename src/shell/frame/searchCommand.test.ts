import { on } from '@contract/events';
import { expect, test, vi } from 'vitest';
import { runSearchCommand, type SearchCommand } from './searchCommand';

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
  expect(opened.mock.calls).toEqual([[{ _alwaysNew: true, _ts: expect.any(Number), ...data }]]);
});
