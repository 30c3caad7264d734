/*
 * Asks for paths below a temporary page folder and compares status, type and text. The folder has
 * neighbours that must stay out of reach, and all of it is removed at the end.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test } from 'vitest';
import { serveFile } from './staticFiles';

const place = mkdtempSync(join(tmpdir(), 'quillmeridian-'));
const root = join(place, 'page');
mkdirSync(join(root, 'data'), { recursive: true });
// Its name begins with the root's own, so a check that merely compared the start of the path would
// let it through.
mkdirSync(join(place, 'page-old'));
writeFileSync(join(root, 'index.html'), 'the page');
writeFileSync(join(root, 'data', 'book names.json'), '["Genesis"]');
writeFileSync(join(root, 'data', 'photo.JPG'), 'a photo');
writeFileSync(join(root, 'data', 'feed.xml'), 'a feed');
writeFileSync(join(place, 'secret.txt'), 'not for pages');
writeFileSync(join(place, 'page-old', 'secret.txt'), 'not for pages');

afterAll(() => rmSync(place, { recursive: true }));

// Paths without an extension get the page, even where a folder has that name, while a missing file
// with one is a 404. The ways out of the root are tried plain and with encoded dots or slashes;
// the last two rows hold a broken escape and a null byte.
test.each([
  ['/', 200, 'text/html', 'the page'],
  ['', 200, 'text/html', 'the page'],
  ['/library/some-book', 200, 'text/html', 'the page'],
  ['/data', 200, 'text/html', 'the page'],
  ['/data/book%20names.json', 200, 'application/json', '["Genesis"]'],
  ['/data/photo.JPG', 200, 'image/jpeg', 'a photo'],
  ['/data/feed.xml', 200, 'application/octet-stream', 'a feed'],
  ['/data/missing.json', 404, 'text/plain', 'Not found'],
  ['/../secret.txt', 404, undefined, 'Not found'],
  ['/%2e%2e/secret.txt', 404, undefined, 'Not found'],
  ['/data/..%2f..%2fsecret.txt', 404, undefined, 'Not found'],
  ['/../page-old/secret.txt', 404, undefined, 'Not found'],
  ['/%E0%A4%A', 400, undefined, 'Bad request'],
  ['/index.html%00.png', 400, undefined, 'Bad request'],
])('"%s" is answered with %i', async (path, status, type, text) => {
  const answer = await serveFile(root, path);
  expect({ ...answer, body: String(answer.body) }).toEqual({ status, type, body: text });
});

// The fallback for routes needs an index.html, and this folder has none.
test('without an index a route is not found', async () => {
  expect((await serveFile(join(place, 'page-old'), '/library')).status).toBe(404);
});
