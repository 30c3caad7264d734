/*
 * Starts the real server on a temporary folder and speaks plain HTTP to it. The files, the channel
 * and the server are set up once at the top level, in that order, and the tests share them. `get`
 * covers simple reads, while `open` hands back the unfinished request for tests that control when
 * headers and body are sent.
 */
import { once } from 'node:events';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { type IncomingMessage, type OutgoingHttpHeaders, request } from 'node:http';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { text } from 'node:stream/consumers';
import { afterAll, expect, test } from 'vitest';
import type { AppWindow } from './appWindow';
import { APP_HOSTNAME } from './browser';
import { MAX_BODY_BYTES } from './calls';
import { handle } from './channels';
import { startServer } from './server';

// A hidden folder above the root must not hide the files in it.
const folder = mkdtempSync(join(tmpdir(), '.quillmeridian-'));
afterAll(() => rmSync(folder, { recursive: true }));

function write(path: string, content: string): void {
  mkdirSync(dirname(join(folder, path)), { recursive: true });
  writeFileSync(join(folder, path), content);
}

write('page/index.html', 'the page');
write('page/assets/worker-1a2b.mjs', 'a worker');
write('page/assets/core-3c4d.wasm', 'a program');
write('content/data/book names.json', '["Genesis"]');
write('content/data/photo.JPG', 'a photo');
write('content/data/book.xml', '0123456789');
write('content/data/table.unknown', 'a table');
// These two lie outside both served folders. "page-old" also begins with the name of the page
// folder, so comparing paths by bare prefix would let it through.
write('secret.txt', 'not for pages');
write('page-old/secret.txt', 'not for pages');

// The POST tests need a channel that exists, so that their refusals come from the key or the size.
handle('app-version', () => '1.0');
/**
 * The first window counts as open already, and the cast window holds nothing but the two keys.
 */
const port = await startServer({
  firstWindow: Promise.resolve(),
  pageFolder: join(folder, 'page'),
  contentFolder: join(folder, 'content'),
  windows: [{ pageKey: 'page key', frameKey: 'frame key' } as AppWindow],
});

/**
 * Connects to the loopback address but names the application's host, which a test can override
 * through `headers`. Node sends `path` as written, so "/../" reaches the server instead of being
 * resolved first.
 */
function open(path: string, headers: OutgoingHttpHeaders = {}, method = 'GET') {
  const call = request({
    host: '127.0.0.1',
    port,
    path,
    method,
    headers: { host: APP_HOSTNAME, ...headers },
  });
  // Listens before anything is sent, so a reply that comes before the body is finished is not
  // missed.
  const response = once(call, 'response').then(async ([reply]: IncomingMessage[]) => ({
    status: reply?.statusCode,
    headers: reply?.headers ?? {},
    body: reply && (await text(reply)),
  }));
  return { call, response };
}

function get(path: string, headers?: OutgoingHttpHeaders) {
  const { call, response } = open(path, headers);
  call.end();
  return response;
}

// Paths without a matching file get the page, as routes do, but under /content they get 404. "%2e"
// and "%2f" are an escaped dot and slash, so climbing out must fail after decoding too. "%E0%A4%A"
// is a broken escape and "%00" a null character: both are bad requests.
test.each([
  ['/', 200, 'text/html', 'the page'],
  ['/library/some-book', 200, 'text/html', 'the page'],
  ['/assets', 200, 'text/html', 'the page'],
  ['/assets/worker-1a2b.mjs', 200, 'text/javascript', 'a worker'],
  ['/assets/core-3c4d.wasm', 200, 'application/wasm', 'a program'],
  ['/content/data/book%20names.json', 200, 'application/json', '["Genesis"]'],
  ['/content/data/photo.JPG', 200, 'image/jpeg', 'a photo'],
  ['/content/data/book.xml', 200, 'application/xml', '0123456789'],
  ['/content/data/table.unknown', 200, 'application/octet-stream', 'a table'],
  ['/content/data/missing.json', 404, 'text/plain', 'Not found'],
  ['/content/data', 404, 'text/plain', 'Not found'],
  ['/../secret.txt', 404, 'text/plain', 'Not found'],
  ['/%2e%2e/secret.txt', 404, 'text/plain', 'Not found'],
  ['/content/data/..%2f..%2fsecret.txt', 404, 'text/plain', 'Not found'],
  ['/../page-old/secret.txt', 404, 'text/plain', 'Not found'],
  ['/%E0%A4%A', 400, 'text/plain', 'Bad request'],
  ['/index.html%00.png', 400, 'text/plain', 'Bad request'],
])('"%s" gives %i', async (path, ...expected) => {
  const { status, headers, body } = await get(path);
  expect([status, headers['content-type']?.split(';')[0], body]).toEqual(expected);
});

// The file holds ten bytes and both ends of a range count: 2-4 gives three bytes, -2 the last two,
// at 8 and 9. A start of 20 lies past the end, so the reply tells just the size.
test.each([
  ['bytes=2-4', 206, 'bytes 2-4/10', '234'],
  ['bytes=-2', 206, 'bytes 8-9/10', '89'],
  ['bytes=20-', 416, 'bytes */10', ''],
])('the range %s gives %i', async (range, ...expected) => {
  const { status, headers, body } = await get('/content/data/book.xml', { range });
  expect([status, headers['content-range'], body]).toEqual(expected);
});

// A long life goes to existing files whose address changes with their content, by a hash in the
// name or a `v` in the query. A missing file is not stored even with a version, or its 404 could
// outlast its arrival.
test.each([
  ['/assets/worker-1a2b.mjs', 'max-age=31536000, immutable'],
  ['/content/data/book.xml?v=5ba437beba', 'max-age=31536000, immutable'],
  ['/content/data/book.xml', 'no-cache'],
  ['/assets/a-route', 'no-cache'],
  ['/content/data/not-built-yet.json?v=5ba437beba', 'no-store'],
])('%s is cached with "%s"', async (path, caching) => {
  expect((await get(path)).headers['cache-control']).toBe(caching);
});

test('a page may ask other machines over https only', async () => {
  const policy = String((await get('/')).headers['content-security-policy']).split('; ');
  // Compares one whole directive after the split, so an additional source in it would fail the
  // test.
  expect(policy).toContain("connect-src 'self' https: http://127.0.0.1:* http://localhost:*");
});

// The same tag is sent twice: first it still fits and brings 304 without a body, then the
// rewritten file no longer matches and comes in full.
test('a file is sent again only when it has changed', async () => {
  write('content/data/credits.json', '[]');
  const unless = { 'if-none-match': (await get('/content/data/credits.json')).headers.etag };
  expect((await get('/content/data/credits.json', unless)).status).toBe(304);
  write('content/data/credits.json', '["more"]');
  expect((await get('/content/data/credits.json', unless)).body).toBe('["more"]');
});

test.each([
  ['without a key', 'a guess', 1000, 403],
  ['that is too large', 'page key', MAX_BODY_BYTES + 1, 413],
])('a call %s is refused before its body has come', async (_, key, length, status) => {
  const headers = { 'x-qm-key': key, 'content-length': length };
  const { call, response } = open('/host/app-version', headers, 'POST');
  // Sends the headers alone. The promised body never follows, so a server that waited for it would
  // leave the test hanging.
  call.flushHeaders();
  expect((await response).status).toBe(status);
  call.destroy();
});

// With no content-length Node sends the body in chunks, so the server can learn its size only by
// counting what arrives.
test('a body that names no length is capped too', async () => {
  const { call, response } = open('/host/app-version', { 'x-qm-key': 'page key' }, 'POST');
  const megabyte = Buffer.alloc(2 ** 20);
  // `<=` takes the total past the cap: were it 3 MiB, chunks would go out at sizes 0, 1, 2 and 3,
  // making 4 MiB.
  for (let size = 0; size <= MAX_BODY_BYTES; size += megabyte.length) call.write(megabyte);
  call.end();
  expect((await response).status).toBe(413);
});
