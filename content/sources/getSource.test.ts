/*
 * Tests createGetSource together with the real cache and the real download code, against a mirror
 * that answers from `served`. A `machine` keeps one mirror and one cache folder over several
 * builds, while each build makes a new getSource, so that probes and memoized results start afresh
 * and only the cache carries over. Tests change `served` between builds and read `requests` to see
 * what was asked for.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import type { ServerResponse } from 'node:http';
import { join } from 'node:path';
import { zipSync } from 'fflate';
import { expect, test, vi } from 'vitest';
import { CREDIT, packFolder, type Served, startMirror, temporaryFolder } from '../checks/testing';
import { Cache } from '../runner/cache';
import { listFiles, newFile, sha256 } from '../runner/files';
import { createGetSource, type SourceOptions } from './getSource';
import type { Source } from './source';

const zip = zipSync({ 'greek/a.xml': Buffer.from('alpha'), 'hebrew/a.xml': Buffer.from('aleph') });
const UNZIPPED = { 'greek/a.xml': 'alpha', 'hebrew/a.xml': 'aleph' };
const ZIP_ADDRESS = 'https://example.org/work.zip';
/**
 * The result shows which origin was used: copy and download both give the two files of UNZIPPED,
 * the package a single a.xml at the top.
 */
const work: Source = {
  credit: CREDIT,
  copy: { path: 'work.zip', sha256: sha256(zip) },
  downloads: [{ zip: ZIP_ADDRESS, sha256: sha256(zip) }],
  debian: { package: 'work-data', paths: { 'a.xml': 'usr/share/a.xml' } },
};

/**
 * The connection closes without an answer, so a probe fails at once and need not run into its
 * timeout.
 */
const hangUp = (response: ServerResponse) => response.destroy();

function folderWith(files: Record<string, string | Uint8Array>): string {
  const folder = temporaryFolder();
  for (const [path, content] of Object.entries(files))
    writeFileSync(newFile(folder, path), content);
  return folder;
}

/** Each call of `build` is a new build on the same machine. */
async function machine(served: Served) {
  const { mirror, requests } = await startMirror(served);
  const root = temporaryFolder();
  // Options given here replace the defaults. Without `sourcesFolder`, the build runs as if
  // QM_SOURCES were not set.
  async function build(sources: Source[], options: Partial<SourceOptions> = {}) {
    const lines: string[] = [];
    const getSource = createGetSource(new Cache(root), {
      mirror,
      log: (line) => lines.push(line),
      unpackDebianPackage: async (_, folder) =>
        writeFileSync(newFile(folder, 'usr/share/a.xml'), 'packaged'),
      ...options,
    });
    // All sources are asked for at the same time, so a test with several of them also tests what
    // they share.
    const entries = await Promise.all(sources.map(getSource));
    return { files: entries.map((entry) => entry && textsIn(entry.folder)), log: lines.join('\n') };
  }
  return { build, requests };
}

function textsIn(folder: string) {
  return Object.fromEntries(
    listFiles(folder).map((path) => [path, readFileSync(join(folder, path), 'utf8')]),
  );
}

test('QM_SOURCES comes first, files of one name stay apart, and what was had once is kept', async () => {
  const { build, requests } = await machine({});
  const sourcesFolder = folderWith({ 'work.zip': zip });
  expect(await build([work], { sourcesFolder })).toEqual({ files: [UNZIPPED], log: '' });
  expect(await build([work])).toEqual({ files: [UNZIPPED], log: '' });
  // Not even a probe went out: the second build found the entry of the copy in the cache, though
  // the copy itself was gone.
  expect(requests).toEqual([]);
});

test('a file with a wrong checksum is refused by name, and the next origin is tried', async () => {
  const served: Served = { [ZIP_ADDRESS]: 'another edition' };
  const { build } = await machine(served);
  const sourcesFolder = folderWith({ 'work.zip': 'tampered' });

  // Copy and download are refused in turn, and the package, which has no checksum, is taken.
  const refused = await build([work], { sourcesFolder });
  expect(refused.files).toEqual([{ 'a.xml': 'packaged' }]);
  expect(refused.log).toContain('work.zip in QM_SOURCES has the wrong checksum');
  expect(refused.log).toContain(`${ZIP_ADDRESS} has the wrong checksum`);

  served[ZIP_ADDRESS] = zip;
  // The package's entry is cached by now, but the download comes before it in the order of origins
  // and has an entry of its own, so it is tried again and wins.
  expect((await build([work], { sourcesFolder })).files).toEqual([UNZIPPED]);
});

test('what broke off, or was asked for too often, is tried again, and the next build asks only for what is missing', async () => {
  const address = (name: string) => `https://example.org/${name}`;
  const downloads = ['a', 'b', 'c'].map((name) => ({
    file: address(name),
    path: `books/${name}`,
    sha256: sha256(name.repeat(9)),
  }));
  const served: Served = {
    // Answers 429 once and puts the right content in its own place, for the second attempt to
    // find.
    [address('a')](response) {
      served[address('a')] = 'aaaaaaaaa';
      response.writeHead(429).end();
    },
    [address('b')](response) {
      served[address('b')] = 'bbbbbbbbb';
      // Nine bytes are announced and three sent, so the download breaks in the middle. The next
      // attempt has to write the file from its start: appending would give twelve bytes and a
      // wrong checksum.
      response.writeHead(200, { 'content-length': 9 }).write('bbb', () => response.destroy());
    },
  };
  const { build, requests } = await machine(served);
  // A 404 is final and not tried again. The source fails as a whole, but a and b were completed
  // and are cached.
  expect(await build([{ credit: CREDIT, downloads }])).toEqual({
    files: [undefined],
    log: `Left out: A Work (${address('c')}: the server answers 404)`,
  });

  served[address('c')] = 'ccccccccc';
  requests.length = 0;
  const { files } = await build([{ credit: CREDIT, downloads }]);
  expect(files).toEqual([
    { 'books/a': 'aaaaaaaaa', 'books/b': 'bbbbbbbbb', 'books/c': 'ccccccccc' },
  ]);
  // The first request is the probe of the server, which each build makes anew. Then only c is
  // asked for.
  expect(requests).toEqual([address(''), address('c')]);
});

test('a server that cannot be reached is found out once, and a package is fetched once', async () => {
  const { build, requests } = await machine({ 'https://example.org/': hangUp });
  // The checksums differ, so that each source has a download origin of its own, while copy and
  // package are the same for all three.
  const sources = ['a', 'b', 'c'].map((name) => ({
    ...work,
    downloads: [{ zip: `https://example.org/${name}.zip`, sha256: name }],
  }));
  const unpackDebianPackage = vi.fn().mockRejectedValue(new Error('no package'));
  const { log } = await build(sources, { unpackDebianPackage });
  // The missing copy is not among the reasons, because QM_SOURCES is not set.
  expect(log).toContain('Left out: A Work (example.org cannot be reached; no package)');
  expect(requests).toEqual(['https://example.org/']);
  // The three sources describe the same package, and so wait for the same promise, even though it
  // is rejected.
  expect(unpackDebianPackage).toHaveBeenCalledOnce();
});

test("of a repository's archive the wanted files are kept, and checked by their contents", async () => {
  const archive = 'https://example.org/tar.gz/1';
  // What the checksum of an archive is taken from: a line for each kept file, with its hash, two
  // spaces and its path.
  const listing = `${sha256('alpha')}  greek/a.xml\n${sha256('aleph')}  hebrew/a.xml\n`;
  const source = {
    credit: CREDIT,
    downloads: [{ archive, include: /^\w+\/a\.xml$/, sha256: sha256(listing) }],
  };
  const pack = (files: Record<string, string>) => packFolder(folderWith(files), 'repository-1');
  // The README is not in the listing, so the checksum holds only if `include` has dropped it.
  const whole = await pack({ ...UNZIPPED, 'README.md': 'not wanted' });
  const served: Served = { [archive]: await pack({ ...UNZIPPED, 'greek/a.xml': 'changed' }) };
  const { build } = await machine(served);
  expect((await build([source])).log).toBe(`Left out: A Work (${archive} has the wrong checksum)`);

  // One archive is cut off after 60 bytes, the other is no archive at all. Neither may leave a
  // cache entry, or the whole one below would not be fetched.
  for (const damaged of [whole.subarray(0, 60), 'an error page'.repeat(99)]) {
    served[archive] = damaged;
    expect((await build([source])).files).toEqual([undefined]);
  }
  served[archive] = whole;
  expect((await build([source])).files).toEqual([UNZIPPED]);
});

test.skipIf(process.platform === 'win32')(
  'a name that Windows refuses is changed, and the checksum still holds',
  async () => {
    const archive = 'https://example.org/tar.gz/1';
    // The listing has the original names in their order: the colon sorts before the letter a,
    // whereas the character that replaces it would sort after.
    const listing = `${sha256('colon')}  1:a.md\n${sha256('letter')}  1a.md\n`;
    const zipped = zipSync({ '1:a.md': Buffer.from('colon'), '1a.md': Buffer.from('letter') });
    const { build } = await machine({
      [archive]: await packFolder(folderWith({ '1:a.md': 'colon', '1a.md': 'letter' }), 'top'),
      [ZIP_ADDRESS]: zipped,
    });
    const { files } = await build([
      { credit: CREDIT, downloads: [{ archive, include: /./, sha256: sha256(listing) }] },
      { credit: CREDIT, downloads: [{ zip: ZIP_ADDRESS, sha256: sha256(zipped) }] },
    ]);
    // The colon is replaced, not dropped, or both files would be called 1a.md and one would
    // overwrite the other. Archive and zip have to agree on this.
    const portable = { '1\uf03aa.md': 'colon', '1a.md': 'letter' };
    expect(files).toEqual([portable, portable]);
  },
);
