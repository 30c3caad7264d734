/*
 * Tests gatherSources on a single source that the user's folder, the cache, the SWORD repository
 * or a Debian package can supply. Each test gets a fresh root that holds the user's folder and the
 * file of the package. The helper `gather` lets network and package refuse unless a test passes
 * its own, so the text that comes back tells which place supplied it.
 */
import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { zipSync } from 'fflate';
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { gatherSources, type Places } from './gather';
import { swordRepository } from './repository';
import { SOURCES } from './table';

/**
 * The entry lies in a folder, yet is found as `text`, since unpackFile keeps only the base name.
 */
const zipOf = (text: string) => Buffer.from(zipSync({ 'deep/text': Buffer.from(text) }));
const module = zipOf('of the module');
/**
 * The path has to begin with `sword/`, or gatherSources would not try the repository.
 */
const source = {
  credit: SOURCES.asv.credit,
  file: { path: 'sword/X.zip', sha256: createHash('sha256').update(module).digest('hex') },
  debian: 'text',
};

let root: string;
beforeEach(() => {
  root = mkdtempSync(join(tmpdir(), 'quillmeridian-'));
  mkdirSync(join(root, 'own', 'sword'), { recursive: true });
  writeFileSync(join(root, 'text'), 'of the package');
});
afterEach(() => rmSync(root, { recursive: true }));

async function gather(places: Partial<Places>) {
  const lines: string[] = [];
  const refuse = (what: string) => () => {
    throw new Error(`no ${what}`);
  };
  const nowhere = {
    folder: join(root, 'own'),
    cache: join(root, 'cache'),
    fetchModule: refuse('network'),
    unpackDebian: refuse('package'),
  };
  const { x } = await gatherSources({ x: source }, { ...nowhere, ...places }, (line) =>
    lines.push(line),
  );
  return { text: x?.get('text')?.toString(), lines };
}

test("the user's folder comes first, and what was had once is kept", async () => {
  writeFileSync(join(root, 'own', 'sword', 'X.zip'), module);
  const fetchModule = vi.fn();
  expect(await gather({ fetchModule })).toEqual({ text: 'of the module', lines: [] });
  // Without the user's folder only the cache is left, where the first call put the module.
  expect(await gather({ fetchModule, folder: undefined })).toEqual({
    text: 'of the module',
    lines: [],
  });
  expect(fetchModule).not.toHaveBeenCalled();
});

test('a file with another checksum is never used, wherever it comes from', async () => {
  writeFileSync(join(root, 'own', 'sword', 'X.zip'), zipOf('tampered'));
  const fetchModule = async () => zipOf('another edition');
  // Folder and repository both fail the checksum, so the package is used. Its files are not put
  // into the cache, which is why the next call, without a package, ends with nothing.
  expect((await gather({ fetchModule, unpackDebian: () => root })).text).toBe('of the package');
  expect(await gather({ fetchModule })).toEqual({
    text: undefined,
    lines: [
      expect.stringMatching(/^Left out: American .*wrong checksum.*another edition; no package/),
      expect.stringContaining('--again'),
    ],
  });
});

test('the repository serves a module, and is not asked again once it has failed to answer', async () => {
  const asked: unknown[] = [];
  const server = createServer(({ url, socket }, response) => {
    asked.push(url);
    if (url === '/X.zip') response.end(module);
    else if (url === '/Gone.zip') response.writeHead(404).end();
    else socket.destroy();
  });
  await once(server.listen(0, '127.0.0.1'), 'listening');
  onTestFinished(() => void server.close());
  const fetchModule = swordRepository(
    `http://127.0.0.1:${(server.address() as AddressInfo).port}/`,
  );

  await expect(fetchModule('Gone.zip')).rejects.toThrow('answers 404');
  // The 404 before was an answer, so the repository still counts as reachable.
  expect((await gather({ fetchModule })).text).toBe('of the module');
  await expect(fetchModule('Down.zip')).rejects.toThrow('cannot be reached');
  // The server would serve this file, but the broken connection of Down.zip has ended the asking:
  // `asked` holds no second /X.zip.
  await expect(fetchModule('X.zip')).rejects.toThrow('cannot be reached');
  expect(asked).toEqual(['/Gone.zip', '/X.zip', '/Down.zip']);
});
