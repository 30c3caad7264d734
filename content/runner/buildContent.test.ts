/*
 * Runs buildContent on small throwaway projects and checks what it rebuilds, takes from the cache,
 * reports, and leaves behind when a step fails or the build is stopped. Each project has three
 * steps: index reads words, and pages stands alone. The tests edit a project's files between
 * builds, then look at the steps that ran, the status file, the manifest and the installed files.
 * The last test runs the build in a process of its own, so that it can be killed outright.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { gzipSync } from 'node:zlib';
import type { ContentStatus } from '@contract/contentStatus';
import { build as bundle } from 'rolldown';
import { expect, onTestFinished, test, vi } from 'vitest';
import { CREDIT, temporaryFolder } from '../checks/testing';
import { DatabaseSync } from '../sqlite';
import type { Step } from '../step';
import { type BuildOptions, buildContent } from './buildContent';
import { newFile, readJson, sha256 } from './files';

/**
 * Looks every 2 milliseconds, so that a kill follows closely on the sign it waits for.
 */
const until = (condition: () => unknown) =>
  vi.waitUntil(condition, { timeout: 120_000, interval: 2 });

const text = gzipSync('one two');
const source = { credit: CREDIT, copy: { path: 'text.gz', sha256: sha256(text) } };
/**
 * The source of words is required and that of pages optional: without it words and its reader
 * index are left out, while pages is still built.
 */
const steps: Record<string, Step> = {
  words: { required: { source }, outputs: ['/data/words.json'] },
  index: { reads: ['words'], outputs: ['/data/index.sqlite'] },
  pages: { optional: { source }, outputs: ['/pages/'] },
};
/**
 * No step imports unused, so it can be edited without effect. The step words also writes an
 * intermediate count that is not among its outputs, and index reads only that count.
 */
const CODE = {
  'shared.ts': `export const split = (text) => text.split(' '); export const unused = () => 1;`,
  words: `
    const words = split(sources.source.text('text'));
    output.json('/data/words.json', words);
    output.write('/intermediate/count', String(words.length));`,
  index: `
    const { DatabaseSync } = await import('@photostructure/sqlite');
    const database = new DatabaseSync(output.file('/data/index.sqlite'));
    database.exec('CREATE TABLE words AS SELECT ' + outputOf('words').text('/intermediate/count') + ' AS count');
    database.close();`,
  pages: `output.write('/pages/1.xml', '<p/>');`,
};
const DONE = { building: [], unavailable: [] };

/** A clone of a project with three small steps. */
function project(cacheFolder = temporaryFolder()) {
  // Each call makes its own root, which holds the steps, the source and the installed content.
  // Only the cache folder can be shared, which makes a second project act as a second clone.
  const root = temporaryFolder();
  const contentFolder = join(root, 'content');
  const options = {
    steps,
    only: [],
    stepsFolder: root,
    sourcesFolder: root,
    contentFolder,
    cacheFolder,
  };
  // Every step imports split, even pages, which does not use it. That lets a test show that a
  // change to split leaves pages alone.
  const edit = (step: string, body: string) =>
    writeFileSync(
      newFile(root, `${step}/build.ts`),
      `import { split } from '../shared';
      export async function build({ sources, outputOf, output }) { ${body} }`,
    );
  writeFileSync(join(root, 'text.gz'), text);
  writeFileSync(join(root, 'shared.ts'), CODE['shared.ts']);
  for (const step of ['words', 'index', 'pages'] as const) edit(step, CODE[step]);

  // Options in more replace the project's own. A test that passes its own log therefore gets an
  // empty ran, because the names of the steps are read from the lines collected here.
  async function build(more: Partial<BuildOptions> = {}) {
    const lines: string[] = [];
    const log = (line: string) => lines.push(line);
    const failed = await buildContent({ ...options, log, unpackDebianPackage: vi.fn(), ...more });
    // Sorted, because the tests ask which steps ran and not in what order they began.
    const ran = lines.flatMap((line) => /^(\w+): building…$/.exec(line)?.[1] ?? []).sort();
    return { ran, failed, log: lines.join('\n') };
  }
  const file = (path: string) => join(contentFolder, path);
  return {
    root,
    options,
    edit,
    build,
    file,
    status: () => readJson<ContentStatus>(file('status.json')),
    manifest: () =>
      Object.keys(readJson<{ hashes: object }>(file('data/content-manifest.json'))?.hashes ?? {}),
  };
}

/** A step's code that waits until the file is there. */
const waitFor = (file: string) => `
  const { existsSync } = await import('node:fs');
  while (!existsSync(${JSON.stringify(file)})) await new Promise((go) => setTimeout(go, 10));`;

test('an edit rebuilds its step and the readers of what changed, and nothing else', async () => {
  const { root, build, edit, file, status, manifest } = project();
  expect((await build()).ran).toEqual(['index', 'pages', 'words']);
  expect(status()).toEqual(DONE);
  expect(manifest()).toEqual([
    '/data/words.json',
    '/data/index.sqlite',
    '/pages/1.xml',
    '/data/credits.json',
  ]);

  // Adds a comment and changes the 1 that unused returns to 2. Neither touches what a step uses,
  // so nothing may run.
  writeFileSync(
    join(root, 'shared.ts'),
    `/** A comment. */ ${CODE['shared.ts'].replace('1', '2')}`,
  );
  expect((await build()).ran).toEqual([]);

  edit('pages', CODE.pages.replace('1.xml', '2.xml'));
  expect((await build()).ran).toEqual(['pages']);
  // The renamed page must replace the old one: 1.xml may not stay behind in the folder.
  expect(readdirSync(file('pages'))).toEqual(['2.xml']);

  // Splitting at the empty string cuts "one two" into its 7 characters, so words changes and index
  // counts 7.
  writeFileSync(join(root, 'shared.ts'), CODE['shared.ts'].replace("' '", "''"));
  expect((await build()).ran).toEqual(['index', 'words']);
  const database = new DatabaseSync(file('data/index.sqlite'));
  expect(database.prepare('SELECT count FROM words').get()).toEqual({ count: 7 });
});

test('one step is built with what it reads, and a second clone takes them from the cache', async () => {
  const first = project();
  // Asking for index brings in words, which it reads, but not pages, which the status then names
  // as not yet built.
  expect((await first.build({ only: ['index'] })).ran).toEqual(['index', 'words']);
  expect(first.status()?.unavailable).toEqual([
    { path: '/pages/', reason: 'it has not been built yet' },
  ]);
  await expect(first.build({ only: ['idnex'] })).rejects.toThrow('words, index, pages');

  // The first project put only words and index into the shared cache, so pages is the one step
  // left to run.
  expect((await project(first.options.cacheFolder).build()).ran).toEqual(['pages']);

  // An installed file that was deleted comes back without its step being run.
  rmSync(first.file('data/words.json'));
  expect((await first.build()).ran).toEqual([]);
  expect(readJson(first.file('data/words.json'))).toEqual(['one', 'two']);
});

test('two builds at once in one clone do the work once', async () => {
  const { build, status } = project();
  const [one, other] = await Promise.all([build(), build()]);
  // Taken together the two builds name each step once, whichever of them did the work.
  expect([...one.ran, ...other.ran].sort()).toEqual(['index', 'pages', 'words']);
  expect(status()).toEqual(DONE);
});

test('the status says what is being built, and how far it is', async () => {
  const { root, build, edit, status, manifest } = project();
  // The step pages waits for the file named go, which holds the build at two steps of three while
  // the status is read.
  edit('pages', waitFor(join(root, 'go')) + CODE.pages);
  const seen: unknown[] = [];
  const look = () => seen.push([status()?.building, status()?.progress]);
  const building = build({ onStart: look });
  // The second look comes only after index is in the manifest; before that the status could still
  // name it as building.
  await vi.waitFor(() => expect(manifest()).toContain('/data/index.sqlite'), { timeout: 30_000 });
  look();
  writeFileSync(join(root, 'go'), '');
  await building;
  expect(seen).toEqual([
    [['/data/words.json', '/data/index.sqlite', '/pages/'], { ready: 0, all: 3 }],
    [['/pages/'], { ready: 2, all: 3 }],
  ]);
});

test('a missing source leaves out its step and the readers, but takes nothing installed away', async () => {
  const { build, status, file } = project();
  // A step left out for want of its source is not a failure, so failed stays empty.
  expect(await build({ sourcesFolder: undefined })).toMatchObject({ ran: ['pages'], failed: [] });
  const reason = 'its source could not be downloaded';
  expect(status()?.unavailable).toEqual(
    ['/data/words.json', '/data/index.sqlite'].map((path) => ({ path, reason })),
  );
  expect(readJson(file('data/credits.json'))).toEqual([]);

  // Now that the source is there pages runs again as well, although it was built without it
  // before.
  expect((await build()).ran).toEqual(['index', 'pages', 'words']);
  // With neither the source nor a filled cache, words and index cannot be made again. What is
  // installed must stay, with its credit, and the status must still call it complete.
  expect((await build({ sourcesFolder: undefined, cacheFolder: temporaryFolder() })).ran).toEqual(
    [],
  );
  expect(status()).toEqual(DONE);
  expect(readJson(file('data/credits.json'))).toEqual([CREDIT]);
});

test('a step that reads another only if it is built does without it', async () => {
  const { build, edit, file } = project();
  const pages = { readsIfBuilt: ['words'], outputs: ['/pages/'] };
  const options = { steps: { words: steps.words as Step, pages } };
  edit('pages', `output.json('/pages/1.xml', outputOf('words').list());`);
  await build({ ...options, sourcesFolder: undefined });
  // Without words the step still gets an output to ask, whose list is empty.
  expect(readJson(file('pages/1.xml'))).toEqual([]);

  await build(options);
  // The empty cache and the missing source leave only what the clone itself holds from the build
  // before, the intermediate file included.
  await build({ ...options, sourcesFolder: undefined, cacheFolder: temporaryFolder() });
  expect(readJson(file('pages/1.xml'))).toEqual(['data/words.json', 'intermediate/count']);
});

// In turn: the step throws, writes a path that belongs to another step, climbs out of its folder,
// uses a name that Windows reserves, and writes nothing at all.
test.each([
  [`throw new Error('a bad line');`, 'a bad line'],
  [`${CODE.pages} output.write('/data/words.json', '');`, 'is not among its outputs'],
  [`output.write('../../outside', '');`, 'leaves its folder'],
  [`output.write('/pages/aux.xml', '');`, 'not every system takes the name /pages/aux.xml'],
  ['', 'did not write /pages/'],
])('a step that fails says why, and the others go on: %s', async (code, why) => {
  const { build, edit, status } = project();
  edit('pages', code);
  expect(await build()).toMatchObject({ failed: ['pages'], log: expect.stringContaining(why) });
  expect(status()).toEqual({
    building: [],
    unavailable: [{ path: '/pages/', reason: 'it could not be built' }],
  });
});

test('an aborted build leaves nothing standing as building', async () => {
  const { root, build, edit, status } = project();
  // The file never appears, so only the abort can end this step.
  edit('pages', waitFor(join(root, 'never')));
  const stop = new AbortController();
  let afterAbort: ContentStatus | undefined;
  function log(line: string) {
    if (line !== 'pages: building…') return;
    stop.abort();
    // Read in the same call as the abort, with nothing awaited between, so the status must already
    // be corrected when abort() returns.
    afterAbort = status();
  }
  await build({ signal: stop.signal, log, only: ['pages'] });
  expect(afterAbort?.building).toEqual([]);
  expect(afterAbort?.unavailable).toContainEqual({
    path: '/pages/',
    reason: 'its build was interrupted',
  });
});

// The second value is the file whose appearance tells that the build has reached the moment for
// the kill.
test.each([
  ['as it begins', 'content/status.json'],
  ['while a step runs', 'running'],
  ['while files are installed', 'content/pages/1.xml'],
])('a build killed %s is finished by the next', async (_, sign) => {
  const { root, options, build, edit, file, status, manifest } = project();
  // The step writes its sign only after all 500 pages, so the kill comes before they are
  // installed. In the third case their number gives the installation a span in which it can be
  // struck.
  edit(
    'pages',
    `
    for (let page = 1; page <= 500; page += 1) output.write('/pages/' + page + '.xml', '<p/>');
    (await import('node:fs')).writeFileSync(${JSON.stringify(join(root, 'running'))}, '');`,
  );
  const main = join(root, 'main.ts');
  writeFileSync(
    main,
    `import { buildContent } from ${JSON.stringify(resolve('content/runner/buildContent.ts'))};
    await buildContent({ ...${JSON.stringify(options)}, log() {} });`,
  );
  // Bundled in memory and handed to node through its standard input, so the child runs plain
  // JavaScript and no bundle is written to disk.
  const { output } = await bundle({
    input: main,
    platform: 'node',
    external: ['@photostructure/sqlite', 'rolldown'],
    tsconfig: 'tsconfig.json',
    write: false,
  });
  const killed = spawn(process.execPath, ['--input-type=module'], {
    stdio: ['pipe', 'inherit', 'inherit'],
  });
  onTestFinished(() => void killed.kill('SIGKILL'));
  // Begun before the kill, so that the exit cannot pass unheard.
  const exit = once(killed, 'exit');
  killed.stdin.end(output[0].code);
  await until(() => existsSync(join(root, sign)));
  killed.kill('SIGKILL');
  await exit;
  // Even after a kill the manifest may name only files that are there; one named too early would
  // pass for installed.
  expect(manifest().filter((path) => !existsSync(file(path)))).toEqual([]);

  expect((await build()).failed).toEqual([]);
  expect(status()).toEqual(DONE);
  // The 500 pages, with words.json, index.sqlite and credits.json.
  expect(manifest()).toHaveLength(503);
  expect(readdirSync(file('pages'))).toHaveLength(500);
});
