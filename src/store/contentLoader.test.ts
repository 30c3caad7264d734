/*
 * Runs contentLoader on top of the real content module, with only fetch and the host stubbed, to
 * show what callers share, what is logged and when a file is read again.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { contentLoader } from './contentLoader';

const send = vi.fn();
let served: Record<string, string>;
let requested: string[];

beforeEach(() => {
  served = {};
  requested = [];
  vi.spyOn(console, 'warn').mockReturnValue();
  // With the page's own origin as the store no copies are kept, so the host needs no file access,
  // only `send` for the log.
  vi.stubGlobal('quillmeridianHost', { send, settings: { contentBase: location.origin } });
  vi.stubGlobal('fetch', async (address: string) => {
    const path = address.replace(location.origin, '');
    if (!path.endsWith('manifest.json')) requested.push(path);
    return path in served ? new Response(served[path]) : new Response(null, { status: 404 });
  });
});

afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  send.mockReset();
});

test.each([
  ['json', { a: 1 }],
  ['lines', { a: 1 }],
  ['text', '{"a":1}'],
  ['bytes', new TextEncoder().encode('{"a":1}')],
] as const)('a file is read as %s, once for all who ask', async (as, value) => {
  served['/data/a.json'] = '{"a":1}';
  const files = contentLoader({ as });
  expect(files.loaded('/data/a.json')).toBeUndefined();
  const [found, loaded] = await Promise.all([
    files.find('/data/a.json'),
    files.load('/data/a.json'),
  ]);
  expect(found).toEqual(value);
  // The very same object, so the file was parsed once as well as fetched once.
  expect(loaded).toBe(found);
  expect(files.loaded('/data/a.json')).toBe(found);
  expect(requested).toEqual(['/data/a.json']);
});

test.each([
  ['missing', undefined, 'HTTP 404'],
  ['broken', '{"a":}', 'JSON'],
  ['another', '{"b":1}', 'not what it should be'],
])(
  'a file that is %s leaves one line in the log, and is read again',
  async (name, text, reason) => {
    const path = `/data/${name}.json`;
    if (text) served[path] = text;
    // For {"b":1} this gives undefined, which the loader treats as a failure.
    const files = contentLoader({ read: ({ a }: { a?: number }) => a });
    expect(await Promise.all([files.find(path), files.find(path)])).toEqual([null, null]);
    // Both callers share one failed load, and the fetch and `find` each report it, yet a single
    // line is expected.
    expect(send).toHaveBeenCalledOnce();
    const [, { level, where, message }] = send.mock.calls[0] ?? [];
    expect([level, where]).toEqual(['warn', 'page']);
    expect(message).toContain(`could not load content: unavailable: ${path} (`);
    expect(message).toContain(reason);
    await expect(files.load(path)).rejects.toThrow(`unavailable: ${path}`);

    // A failed load is not kept, so the repaired file is found without a new loader.
    served[path] = '{"a":1}';
    expect(await files.load(path)).toBe(1);
  },
);
