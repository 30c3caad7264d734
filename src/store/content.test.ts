/*
 * Runs the content module against a stubbed fetch, which answers from `served`, and a stubbed
 * desktop host, which keeps its files in `files`. A test first chooses the desktop or stays a
 * plain browser, then publishes files or lays out copies, and then fetches. The results, the order
 * and number of `requests` and what is left in `files` show which way to the file was taken:
 * current copy, content store, older copy or the build.
 */
import type { HostBridge } from '@contract/channels';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

const STORE = 'https://content.example/content';
/**
 * Where fileOf in the content cache puts /data/a.json; its version lies beside it, under the same
 * name with .hash added.
 */
const COPY = '/profile/content-cache/data/a.json';
const OLD = '{"text":"old"}';
const NEW = '{"text":"new"}';
/** The first ten digits of their SHA-1. */
const hashes: Record<string, string> = { [OLD]: '5ba437beba', [NEW]: '5525d3bd07' };

/** The response of each address; any other one gives 404. */
let served: Record<string, string | (() => Promise<Response>)>;
/** The files of the profile folder. */
let files: Map<string, string>;
/**
 * The addresses asked for, in order. Manifest requests are left out, so the counts are of content
 * files alone.
 */
let requests: string[];
/** The manifest lives as long as the page does, so each test gets a page of its own. */
let content: typeof import('./content');

beforeEach(async () => {
  served = {};
  files = new Map();
  requests = [];
  vi.stubGlobal('fetch', async (address: string, request: RequestInit) => {
    if (!address.endsWith('manifest.json')) requests.push(address);
    const reply = served[address];
    if (typeof reply !== 'function') return new Response(reply, { status: reply ? 200 : 404 });
    // Rejects with the signal's reason on abort, as a real fetch does. Without it a reply that
    // never settles could not be given up.
    const cancelled = new Promise<never>((_, reject) => {
      request.signal?.addEventListener('abort', () => reject(request.signal?.reason));
    });
    return Promise.race([reply(), cancelled]);
  });
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.resetModules();
  content = await import('./content');
});

afterEach(() => {
  // Tests that fake the clock leave it so, and the next test needs real waits.
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

/**
 * Makes the page an installed application. The host is looked up at each fetch, so stubbing it
 * after the module was imported is early enough.
 */
function runOnDesktop(contentBase = STORE): void {
  const invoke = async (channel: string, { path, bytes }: { path: string; bytes?: Uint8Array }) => {
    // A write goes on to the lookup below and answers with the bytes just written. A file that is
    // not there gives null, which the cache reads as no copy.
    if (channel === 'file-write') files.set(path, new TextDecoder().decode(bytes));
    const text = files.get(path);
    return text === undefined ? null : { bytes: new TextEncoder().encode(text) };
  };
  const host = { invoke, folders: { profile: '/profile' }, settings: { contentBase } };
  vi.stubGlobal('quillmeridianHost', host as unknown as HostBridge);
}

/**
 * Serves a text under its versioned address, with a manifest that names it. Only texts listed in
 * `hashes` will do. Each call replaces the manifest of that base, while versions served earlier
 * stay.
 */
function publish(path: string, text: string, base = STORE): string {
  const hash = hashes[text] as string;
  served[`${base}/data/content-manifest.json`] = JSON.stringify({ hashes: { [path]: hash } });
  served[`${base}${path}?v=${hash}`] = text;
  return hash;
}

test('a plain browser reads the files beside the page', async () => {
  served['/data/a.json'] = NEW;
  expect(content.contentUrl('/data/a.json')).toBe('/data/a.json');
  expect(await content.fetchContentJSON('/data/a.json')).toEqual({ text: 'new' });
  expect(requests).toEqual(['/data/a.json']);
});

test('an installed application reads versioned files of the content store', async () => {
  runOnDesktop();
  expect(content.contentUrl('/data/a.json')).toBe(`${STORE}/data/a.json`);
  // Until a manifest is read, nothing is known to be missing; afterwards b.json is, for the
  // manifest does not list it.
  expect(content.isContentAvailable('/data/b.json')).toBe(true);

  const hash = publish('/data/a.json', NEW);
  await content.loadContentManifest();
  expect(content.contentUrl('/data/a.json')).toBe(`${STORE}/data/a.json?v=${hash}`);
  expect(content.contentUrl('/static/x.png')).toBe('/static/x.png');
  // Every plain object inherits this name, so a lookup that did not ask for own entries would give
  // a function here.
  expect(content.manifestHash('constructor')).toBeNull();
  expect(content.isContentAvailable('/data/a.json')).toBe(true);
  expect(content.isContentAvailable('/data/b.json')).toBe(false);
});

test('a file is copied once and then read from its copy', async () => {
  runOnDesktop();
  const hash = publish('/data/a.json', NEW);
  expect(await content.fetchContentJSON('/data/a.json')).toEqual({ text: 'new' });
  expect(files).toEqual(
    new Map([
      [`${COPY}.hash`, hash],
      [COPY, NEW],
    ]),
  );
  // The version beside the copy equals the manifest's, so the copy answers and the count of
  // requests stays at one.
  expect(await content.fetchContentText('/data/a.json')).toBe(NEW);
  expect(requests).toHaveLength(1);
});

test('what this machine serves itself is not copied', async () => {
  // The store has the origin of the page here, so copiesOf gives no cache at all.
  runOnDesktop(`${location.origin}/content`);
  publish('/data/a.json', NEW, `${location.origin}/content`);
  expect(await content.fetchContentJSON('/data/a.json')).toEqual({ text: 'new' });
  expect(files.size).toBe(0);
});

test('a copy stays inside its folder', async () => {
  runOnDesktop();
  // Split at both kinds of slash, the path gives data, three times two dots, and x.json. The dots
  // are dropped, which leaves data/x.json.
  served[`${STORE}/data/../..\\../x.json`] = NEW;
  await content.fetchContentJSON('/data/../..\\../x.json');
  expect(files.get('/profile/content-cache/data/x.json')).toBe(NEW);
});

test('callers at the same moment share one request, but not the result', async () => {
  served['/data/a.bin'] = 'abc';
  const [one, other] = await Promise.all([
    content.fetchContentBytes('/data/a.bin'),
    content.fetchContentBytes('/data/a.bin'),
  ]);
  // Both callers wait for the same download, but each gets its own slice of the bytes, so clearing
  // one must not show in the other.
  one.fill(0);
  expect(new TextDecoder().decode(other)).toBe('abc');
  expect(requests).toHaveLength(1);
});

test('an older copy stands in only after three failed tries, 1 s and 3 s apart', async () => {
  vi.useFakeTimers();
  runOnDesktop();
  const hash = publish('/data/a.json', NEW);
  served[`${STORE}/data/a.json?v=${hash}`] = '';
  // This version differs from the manifest's, so the copy is passed over at first and is left for
  // after the store has failed.
  files.set(COPY, OLD).set(`${COPY}.hash`, 'older');

  const result = content.fetchContentJSON('/data/a.json');
  // The tries go out at 0, 1000 and 4000 ms. The clock stops one millisecond short of each wait
  // and then takes the last one, so a wait that is too short or too long fails.
  await vi.advanceTimersByTimeAsync(999);
  expect(requests).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(1);
  expect(requests).toHaveLength(2);
  await vi.advanceTimersByTimeAsync(2999);
  expect(requests).toHaveLength(2);
  await vi.advanceTimersByTimeAsync(1);
  expect(await result).toEqual({ text: 'old' });
  expect(requests).toHaveLength(3);
});

test('without a manifest any copy will do', async () => {
  runOnDesktop();
  files.set(COPY, OLD).set(`${COPY}.hash`, 'older');
  // No manifest is served, so there is no version to compare and the copy is given before the
  // store is asked.
  expect(await content.fetchContentJSON('/data/a.json')).toEqual({ text: 'old' });
  expect(requests).toEqual([]);
});

test('a slow manifest holds a file up for five seconds at most', async () => {
  vi.useFakeTimers();
  runOnDesktop();
  // Never settles, so only the wait of 5000 ms can end the race. The file is then asked for
  // without a version.
  served[`${STORE}/data/content-manifest.json`] = () => new Promise(() => {});
  served[`${STORE}/data/a.json`] = NEW;
  const result = content.fetchContentJSON('/data/a.json');
  await vi.advanceTimersByTimeAsync(5000);
  expect(await result).toEqual({ text: 'new' });
});

test('a damaged copy is fetched again', async () => {
  runOnDesktop();
  const hash = publish('/data/a.json', NEW);
  // The version fits, and only that is compared, so the cut text is found out when it is parsed.
  // That failure moves the search on to the store, whose bytes replace the copy.
  files.set(COPY, '{"te').set(`${COPY}.hash`, hash);
  expect(await content.fetchContentJSON('/data/a.json')).toEqual({ text: 'new' });
  expect(files.get(COPY)).toBe(NEW);
});

test('bytes that are not of the named version are neither given nor kept', async () => {
  runOnDesktop();
  const hash = publish('/data/a.json', NEW);
  served[`${STORE}/data/a.json?v=${hash}`] = '{"text":"cut"}';
  files.set(COPY, OLD).set(`${COPY}.hash`, 'older');
  // The single wait of 0 repeats, so all three tries run without a faked clock. Each one fails on
  // the hash before anything is written, which is why the old copy is still whole.
  const result = await content.fetchContentJSON('/data/a.json', { backoff: [0] });
  expect(result).toEqual({ text: 'old' });
  expect(files.get(COPY)).toBe(OLD);
  expect(requests).toHaveLength(3);
});

test('a file published after the manifest was read arrives with the next try', async () => {
  runOnDesktop();
  const before = publish('/data/a.json', OLD);
  await content.loadContentManifest();
  const now = publish('/data/a.json', NEW);
  // The manifest in memory still names the old version, but its address already gives the new
  // bytes. The mismatch makes the module read the manifest again.
  served[`${STORE}/data/a.json?v=${before}`] = NEW;
  // Nobody waits for the new manifest, so the 20 ms give it time to arrive before the second try
  // looks up the version.
  const result = await content.fetchContentJSON('/data/a.json', { backoff: [20] });
  expect(result).toEqual({ text: 'new' });
  expect(files.get(`${COPY}.hash`)).toBe(now);
});

test('a copy whose writing was cut short never passes for current', async () => {
  runOnDesktop();
  const hash = publish('/data/a.json', NEW);
  files.set(COPY, OLD).set(`${COPY}.hash`, 'older');
  const { createContentCache } = await import('./contentCache');
  const host = globalThis.quillmeridianHost as HostBridge;

  // A write takes three steps: clear the version, write the copy, write the new version. After one
  // step the old bytes are there without a version, after two the new bytes are.
  for (const writesBeforeCrash of [1, 2]) {
    let left = writesBeforeCrash;
    const invoke = async (channel: 'file-write', file: { path: string; bytes: Uint8Array }) => {
      // Counts down at each write and fails the one after the last that is allowed; with 1, the
      // second write fails.
      if (channel === 'file-write' && left-- === 0) throw new Error('crash');
      return host.invoke(channel, file);
    };
    const crashing = createContentCache({ ...host, invoke } as unknown as HostBridge);
    const write = crashing.write('/data/a.json', new TextEncoder().encode(NEW), hash);
    await expect(write).rejects.toThrow('crash');
    const copies = createContentCache(host);
    expect(await copies.read('/data/a.json', hash)).toBeUndefined();
    expect(await copies.read('/data/a.json', 'older')).toBeUndefined();
    // Asked for without a version, the copy still serves as the older one that stands in when the
    // store fails.
    expect(await copies.read('/data/a.json')).toBeDefined();
  }
});

test('the copy inside the build comes last, or first when it is preferred', async () => {
  runOnDesktop();
  served['/data/a.json'] = OLD;
  expect(await content.fetchContentJSON('/data/a.json', { tries: 1 })).toEqual({ text: 'old' });
  // One try at the store, no older copy to stand in, then the build.
  expect(requests).toEqual([`${STORE}/data/a.json`, '/data/a.json']);

  requests = [];
  served[`${STORE}/data/a.json`] = NEW;
  const preferred = await content.fetchContentJSON('/data/a.json', { preferLocal: true });
  expect(preferred).toEqual({ text: 'old' });
  // The store has a newer text by now, but the build answered first and so the store is never
  // asked.
  expect(requests).toEqual(['/data/a.json']);
});

test('a failure names the file and the reason', async () => {
  const failure = (options = {}) => content.fetchContentJSON('/data/a.json', options);
  await expect(failure()).rejects.toThrow(
    new Error('unavailable: /data/a.json (HTTP 404 for /data/a.json)'),
  );
  await expect(failure({ fetchImpl: async () => undefined })).rejects.toThrow(
    new Error('unavailable: /data/a.json (no response for /data/a.json)'),
  );

  runOnDesktop();
  // Both the store and the build fail here, and the message gives the store's reason.
  await expect(failure({ tries: 1 })).rejects.toThrow(
    new Error(`unavailable: /data/a.json (HTTP 404 for ${STORE}/data/a.json)`),
  );
});

test('a request that takes too long is given up', async () => {
  vi.useFakeTimers();
  served['/data/a.json'] = () => new Promise(() => {});
  // The expectation is attached before the clock moves; otherwise the promise would reject with
  // nobody handling it.
  const result = expect(content.fetchContentJSON('/data/a.json')).rejects.toThrow(
    new Error('unavailable: /data/a.json (timed out after 45s: /data/a.json)'),
  );
  await vi.advanceTimersByTimeAsync(45_000);
  await result;
});

test('a file that was cut off is fetched past the browser’s cache', async () => {
  // Only a request that goes past the cache gets the whole file. There is one way and no retry
  // here, so the second request has to come from within the download.
  const fetchImpl = vi.fn(async (_: string, { cache }: RequestInit) =>
    cache === 'reload' ? new Response('{"whole":1}') : new Response('{"who'),
  );
  expect(await content.fetchContentJSON('/data/cut.json', { fetchImpl, tries: 1 })).toEqual({
    whole: 1,
  });
  fetchImpl.mockImplementation(async () => new Response('{"who'));
  // Reading as text parses nothing, so it is the download itself that must notice the missing end.
  await expect(content.fetchContentText('/data/cut.json', { fetchImpl, tries: 1 })).rejects.toThrow(
    'cut off',
  );
});
