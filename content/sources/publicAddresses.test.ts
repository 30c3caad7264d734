import { cpSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { VERSION_IDS } from '@core/bible/versions';
import { expect, test } from 'vitest';
import { readBuilt } from '../checks/built';
import { isAllContentRequired } from '../checks/hasContent';
import { packFolder, type Served, startMirror, temporaryFolder } from '../checks/testing';
import { buildContent } from '../runner/buildContent';
import { Cache } from '../runner/cache';
import { readJson } from '../runner/files';
import { memoize } from '../runner/memoize';
import { STEPS } from '../steps';
import { createGetSource } from './getSource';
import type { Source } from './source';
import { unpack } from './unpack';

const { QM_SOURCES = '' } = process.env;
const withSources = test.runIf(QM_SOURCES || isAllContentRequired);

const sourcesOf = (...steps: string[]) =>
  steps.flatMap((name) => Object.values({ ...STEPS[name]?.required, ...STEPS[name]?.optional }));

/** Serves each copy of QM_SOURCES in the form that its public address has. */
async function standIn(sources: Source[]) {
  const served: Served = {};
  const repositories = new Map<string, string>();
  const unpacked = memoize(async (file: string) => {
    const folder = temporaryFolder();
    await unpack(file, folder);
    return folder;
  });
  for (const { copy, downloads = [] } of sources) {
    const file = join(QM_SOURCES, copy?.path ?? '');
    const folder = await unpacked(file);
    for (const download of downloads) {
      if ('zip' in download) served[download.zip] = readFileSync(file);
      else if ('file' in download)
        served[download.file] = readFileSync(join(folder, download.path));
      else {
        // Two copies may hold parts of one repository.
        const repository = repositories.get(download.archive) ?? temporaryFolder();
        repositories.set(download.archive, repository);
        cpSync(folder, repository, { recursive: true });
      }
    }
  }
  for (const [archive, repository] of repositories) {
    served[archive] = await packFolder(repository, 'repository');
  }
  const { mirror } = await startMirror(served);
  const lines: string[] = [];
  const unpackDebianPackage = () => Promise.reject(new Error('no Debian'));
  return {
    lines,
    options: { mirror, unpackDebianPackage, log: (line: string) => lines.push(line) },
  };
}

withSources(
  'without QM_SOURCES all seven versions are built from their public addresses',
  async () => {
    const { options } = await standIn(sourcesOf('bibles'));
    const contentFolder = temporaryFolder();
    await buildContent({
      ...options,
      steps: STEPS,
      stepsFolder: 'content',
      only: ['bibles'],
      contentFolder,
      cacheFolder: temporaryFolder(),
    });

    type Manifest = { hashes: Record<string, string> };
    const bibles = (manifest?: Manifest) =>
      Object.entries(manifest?.hashes ?? {}).filter(([path]) => path.includes('/bibles/'));
    const built = bibles(readJson(join(contentFolder, 'data/content-manifest.json')));
    expect(new Set(built.map(([path]) => path.split('/')[3]))).toEqual(new Set(VERSION_IDS));
    expect(built).toEqual(bibles(readBuilt('/data/content-manifest.json')));
  },
  300_000,
);

withSources(
  'every copy in QM_SOURCES has a public address, whose checksum fits it',
  async () => {
    const sources = sourcesOf(...Object.keys(STEPS)).filter(({ copy }) => copy);
    const { options, lines } = await standIn(sources);
    await Promise.all(sources.map(createGetSource(new Cache(temporaryFolder()), options)));
    expect(lines).toEqual([]);
  },
  300_000,
);
