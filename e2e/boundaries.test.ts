import { once } from 'node:events';
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { createServer, request } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join, relative } from 'node:path';
import type { Page } from 'playwright-core';
import { eventually, expect, test } from './fixture';
import { makeProfile, readIfThere, removeProfile } from './profile';

const APP_ADDRESS = 'http://quillmeridian.localhost/';

/** Beside the profile: what no page may touch. */
const outside = makeProfile();
const secret = join(outside, 'secret.txt');
writeFileSync(secret, 'not for pages');

/** Where the system's "browser" of this test writes the addresses it is given. */
const openedOutside = join(outside, 'opened.txt');
const systemBrowser = join(outside, 'browser');
// Appending keeps the addresses of earlier calls. The path is filled in here, while $1 is left to
// the shell, and the mode makes the script executable.
writeFileSync(systemBrowser, `#!/bin/sh\necho "$1" >> '${openedOutside}'\n`, { mode: 0o755 });
test.override({ environment: { BROWSER: systemBrowser } });

const arrived: string[] = [];
const server = createServer(({ url }, response) => {
  // The url of a request is its path and query without the origin, hence the bare paths in the
  // checks below.
  arrived.push(url ?? '');
  response.setHeader('content-type', 'text/html');
  response.end('<title>Another origin</title>');
});
// Port 0 lets the system pick a free one, which address() can tell only once the server is
// listening.
await once(server.listen(0, '127.0.0.1'), 'listening');
const otherOrigin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;

test.afterAll(() => {
  server.close();
  removeProfile(outside);
});

test('a page reads and writes files in its own folders', async ({ app, page }) => {
  // Nothing here makes the folder "new", so the write itself has to.
  const path = join(app.notesFolder, 'new', 'a.txt');
  const read = await page.evaluate(async (path) => {
    await quillmeridianHost?.invoke('file-write', {
      path,
      bytes: new TextEncoder().encode('grace'),
    });
    const response = await quillmeridianHost?.invoke('file-read', { path });
    // Without the bridge this would decode nothing and give an empty text, so the check below
    // would fail.
    return new TextDecoder().decode(response?.bytes);
  }, path);
  expect(read).toBe('grace');
  expect(readFileSync(path, 'utf8')).toBe('grace');
});

test('a write that the page waits for carries bytes too', async ({ app, page }) => {
  const path = join(app.notesFolder, 'b.txt');
  const write = (path: string) =>
    quillmeridianHost?.invokeSync('file-write', { path, bytes: new TextEncoder().encode('truth') });
  await page.evaluate(write, path);
  // Read without polling: the synchronous call must not return before the bytes are on disk.
  expect(readFileSync(path, 'utf8')).toBe('truth');
});

// Each case builds its path from the notes folder, which is known only inside the test. The
// climbing path is glued together because join would resolve its dots: from /p/notes to
// /o/secret.txt it reads /p/notes/../../o/secret.txt.
test.for<[string, (folder: string) => string]>([
  ['an absolute path', () => secret],
  ['a path that climbs out', (folder) => `${folder}/${relative(folder, secret)}`],
  ['a link that leads out', (folder) => join(folder, 'way-out', 'secret.txt')],
])('no page reaches a file outside them by %s', async ([, pathFrom], { app, page }) => {
  // The folder may not exist yet, and recursive raises no error if it does. The link is laid in
  // all three cases, though only the last goes through it.
  mkdirSync(app.notesFolder, { recursive: true });
  symlinkSync(outside, join(app.notesFolder, 'way-out'));
  const path = pathFrom(app.notesFolder);
  const outcomes = await page.evaluate(async (path) => {
    const host = quillmeridianHost;
    const bytes = new TextEncoder().encode('overwritten');
    const attempts = [
      host?.invoke('file-read', { path }),
      host?.invoke('file-write', { path, bytes }),
      host?.invoke('file-write', { path: `${path}.new`, bytes }),
      host?.invoke('file-rename', { from: path, to: `${path}.old` }),
      host?.invoke('file-delete', { path }),
    ];
    // Waits for all five attempts and keeps each outcome, where Promise.all would stop at the
    // first refusal.
    const settled = await Promise.allSettled(attempts);
    return settled.map((it) => (it.status === 'rejected' ? it.reason.message : 'done'));
  }, path);
  // The message goes on to name the path, which differs by case, so everything from " to " is cut
  // before comparing.
  expect(outcomes.map((text) => text.replace(/ to .*/, ''))).toEqual(Array(5).fill('no access'));
  // The file itself is the stronger proof, since an attempt could be refused and still have done
  // its work.
  expect(readFileSync(secret, 'utf8')).toBe('not for pages');
  expect(existsSync(`${secret}.new`)).toBe(false);
});

test('a foreign process gets the page, and no channel without a key', async ({ app, page }) => {
  const session = await app.browser.newBrowserCDPSession();
  const { commandLine } = await session.send('SystemInfo.getInfo');
  const port = Number(/MAP quillmeridian\.localhost:80 127\.0\.0\.1:(\d+)/.exec(commandLine)?.[1]);
  const post = (path: string, headers: Record<string, string> = {}) =>
    statusOf(port, path, { host: 'quillmeridian.localhost', ...headers });

  // Taken from a real call of the page, so the refusals below can't be put down to a bad key.
  const key = await keyOf(page, 'app-version', () => readVersion(page));

  expect(await post('/')).toBe(200);
  // Same port and path, but a Host header with the bare address isn't answered with the page.
  expect(await statusOf(port, '/', { host: `127.0.0.1:${port}` })).toBe(404);
  expect(await post('/host/app-version', { 'x-qm-key': key })).toBe(200);
  for (const channel of ['app-version', 'store-read', 'file-read', 'folder-places', 'menu-pick']) {
    expect(await post(`/host/${channel}`)).toBe(403);
    expect(await post(`/host/${channel}`, { 'x-qm-key': 'a guess' })).toBe(403);
  }
  // The file dialogs' own channels are closed to the page.
  expect(await post('/host/folder-places', { 'x-qm-key': key })).toBe(403);
});

test('a page of another origin neither takes the window nor gets the bridge', async ({ page }) => {
  await page.evaluate(() => {
    localStorage.removeItem('followed');
    quillmeridianHost?.on('viewer-external-link', ({ url }) => {
      // Kept in localStorage because a variable of the page would be lost if the navigation went
      // through.
      localStorage.setItem('followed', url);
    });
  });
  await page.evaluate((address) => location.assign(address), `${otherOrigin}/taking-over`);
  const followed = () => page.evaluate(() => localStorage.getItem('followed'));
  await eventually(followed).toBe(`${otherOrigin}/taking-over`);

  // void drops the window that open returns, which evaluate would otherwise try to send back.
  await page.evaluate((address) => void open(address), `${otherOrigin}/window`);
  await page.evaluate(async (address) => {
    for (const src of [address, 'about:blank']) {
      const frame = Object.assign(document.createElement('iframe'), { src });
      // The listener is set before the frame is added, as about:blank can finish loading at that
      // very moment.
      const loaded = new Promise((resolve) => frame.addEventListener('load', resolve));
      document.body.append(frame);
      await loaded;
    }
  }, `${otherOrigin}/frame`);
  // The first frame is the page itself. The other two are the foreign one and the blank one, which
  // inherits the page's origin and still must not have the bridge.
  const [, ...frames] = page.frames();
  // typeof gives "undefined" for a name that was never declared, where a plain mention would
  // throw.
  const bridges = frames.map((frame) => frame.evaluate(() => typeof quillmeridianHost));
  expect(await Promise.all(bridges)).toEqual(['undefined', 'undefined']);
  expect(arrived).not.toContain('/taking-over');
  await expectOnlyTheWindow(page);
});

test('a test run sends no request to the assistant', async ({ page }) => {
  // Both outcomes become text: a call that went through would give "[object Response]" and fail
  // the check.
  const refusal = page.evaluate(() => fetch('/ai/ask').then(String, (error) => error.message));
  expect(await refusal).toContain('AI call refused in test mode');

  const send = (address: string) =>
    page.evaluate(
      (address) =>
        new Promise<string>((resolve) => {
          const request = new XMLHttpRequest();
          // loadend fires after success and failure alike, so a blocked request ends the wait too.
          request.onloadend = () => resolve('ended');
          request.open('GET', address);
          request.send();
        }),
      address,
    );
  await send(`${otherOrigin}/ai/ask`);
  // The counter-check: it shows that requests do reach the server, so the absence of /ai/ask means
  // something.
  await send(`${otherOrigin}/weather`);
  expect(arrived).toContain('/weather');
  expect(arrived).not.toContain('/ai/ask');
});

test.for(['mailto:anna@example.org?subject=Sunday', 'https://example.org/a?b=c&d'])(
  'the link %s opens outside and leaves the window',
  async (address, { page }) => {
    await followLink(page, address);
    // Compares whole lines, so the query must arrive complete with its "&" and "?".
    await eventually(addressesOutside).toContain(address);
    await expectOnlyTheWindow(page);
  },
);

test('the keys stand neither in a command line nor in the log', async ({ app, page }) => {
  const pageKey = await keyOf(page, 'app-version', () => readVersion(page));
  const frameKey = await keyOf(page, 'open-outside', () => followLink(page, 'tel:12345'));
  expect(frameKey).not.toBe(pageKey);
  const readable = commandLines() + app.log();
  for (const key of [pageKey, frameKey]) {
    // keyOf gives an empty text if the header is absent. Checking the form first makes sure that a
    // real key is looked for.
    expect(key).toMatch(/^[0-9a-f]{64}$/);
    expect(readable).not.toContain(key);
  }
});

const readVersion = (page: Page) => page.evaluate(() => quillmeridianHost?.invoke('app-version'));

/** By which the host knows the caller. */
async function keyOf(page: Page, channel: string, call: () => Promise<unknown>): Promise<string> {
  // The wait is set up before the call, or a quick request could slip past it.
  const called = page.waitForRequest(`**/host/${channel}`);
  await call();
  return (await called).headers()['x-qm-key'] ?? '';
}

async function followLink(page: Page, address: string): Promise<void> {
  await page.evaluate((href) => {
    const link = Object.assign(document.createElement('a'), { href, target: '_blank' });
    link.textContent = href;
    // Once the page has come to rest, it would open other links in the Web Viewer.
    link.dataset.noWebviewer = '';
    document.querySelector('main')?.prepend(link);
  }, address);
  await page.getByRole('link', { name: address }).click();
}

async function expectOnlyTheWindow(page: Page): Promise<void> {
  // Counts every page of the browser context, so a popup fails this just as a window that went
  // elsewhere does.
  await eventually(() =>
    page
      .context()
      .pages()
      .map((it) => it.url()),
  ).toEqual([APP_ADDRESS]);
  await page.getByRole('main').waitFor();
}

function addressesOutside(): string[] {
  // The script ends each address with a line break, which leaves an empty last entry.
  return readIfThere(openedOutside).split('\n');
}

/** Of every process of this machine, where the system shows them as files. */
function commandLines(): string {
  // Entries that aren't processes are tried as well. On a system without /proc the list is empty,
  // and the log alone is searched.
  const processes = existsSync('/proc') ? readdirSync('/proc') : [];
  return processes.map((id) => readIfThere(`/proc/${id}/cmdline`)).join('\n');
}

function statusOf(port: number, path: string, headers: Record<string, string>): Promise<number> {
  return new Promise((resolve, reject) => {
    const call = request({ host: '127.0.0.1', port, path, method: 'POST', headers }, (response) => {
      // The body is of no interest but has to be drained, or the connection would stay occupied.
      response.resume();
      resolve(response.statusCode ?? 0);
    });
    call.on('error', reject).end('{}');
  });
}
