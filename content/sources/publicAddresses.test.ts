/*
 * Checks that the sources of the content steps can be had from their public addresses. No test
 * goes to those addresses: standIn builds each answer from a copy in QM_SOURCES or from a Debian
 * package, and a local mirror serves it. The ordinary download code then runs against that mirror,
 * with Debian refused and an empty cache, so that neither can hide an address that fails. The
 * first test compares built files, while the others compare what was logged.
 */
import { cpSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { VERSION_IDS } from '@core/bible/versions';
import { expect, test } from 'vitest';
import { readBuilt } from '../checks/built';
import { isAllContentRequired } from '../checks/hasContent';
import {
  packFolder,
  type Served,
  startMirror,
  temporaryFolder,
  zipFolder,
} from '../checks/testing';
import { buildContent } from '../runner/buildContent';
import { Cache, cacheFolder } from '../runner/cache';
import { readJson } from '../runner/files';
import { memoize } from '../runner/memoize';
import { STEPS } from '../steps';
import { unpackDebianPackage } from './debian';
import { createGetSource } from './getSource';
import type { Source } from './source';
import { unpack } from './unpack';

const { QM_SOURCES = '' } = process.env;
/**
 * When all content is required, these tests run even without the variable, so that missing copies
 * do not pass as a skip.
 */
const withSources = test.runIf(QM_SOURCES || isAllContentRequired);

/** Many steps may read one source. */
const sourcesOf = (...steps: string[]): Source[] => [
  ...new Set(
    steps.flatMap((name) => Object.values({ ...STEPS[name]?.required, ...STEPS[name]?.optional })),
  ),
];

/** Its folder in the cache of the content build, which also takes it from there. */
async function openPackage({ credit, debian }: Source): Promise<string> {
  const cache = new Cache(cacheFolder());
  const getSource = createGetSource(cache, { unpackDebianPackage, log: console.log });
  // Without `copy` and `downloads`, the package is the one way left to get the source.
  const packaged = await getSource({ credit, debian });
  cache.close();
  if (!packaged) throw new Error(`${credit.name} could not be had`);
  return packaged.folder;
}

/** Serves each source in the form that its public address has. */
async function standIn(sources: Source[]) {
  const served: Served = {};
  const repositories = new Map<string, string>();
  // Sources that name the same copy share one unpacked folder, which is only read from here on.
  const unpacked = memoize(async (file: string) => {
    const folder = temporaryFolder();
    await unpack(file, folder);
    return folder;
  });
  for (const source of sources) {
    const { copy } = source;
    const folder = await (copy ? unpacked(join(QM_SOURCES, copy.path)) : openPackage(source));
    // A zip is served byte for byte, since its checksum is that of the archive. An archive is
    // packed anew from its files, which its checksum covers instead.
    for (const download of source.downloads ?? []) {
      if ('zip' in download)
        served[download.zip] = readFileSync(join(QM_SOURCES, copy?.path ?? ''));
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
  // Packing waits until each source has added its files, or a shared repository would lack the
  // later ones.
  for (const [archive, repository] of repositories) {
    // unpackRepository strips the first folder of a tar.gz, so that form needs a top folder; unzip
    // keeps the paths as they are.
    served[archive] = archive.endsWith('.zip')
      ? zipFolder(repository)
      : await packFolder(repository, 'repository');
  }
  const { mirror } = await startMirror(served);
  const lines: string[] = [];
  // The message comes back in the log as "(no Debian)", which the last test expects.
  const noDebian = () => Promise.reject(new Error('no Debian'));
  return {
    lines,
    options: {
      mirror,
      unpackDebianPackage: noDebian,
      log: (line: string) => lines.push(line),
    },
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
    // Split at its slashes, "/data/bibles/BSB/…" gives an empty part, "data", "bibles" and "BSB",
    // so part 3 is the version. This also fails a build without Bibles, which would otherwise
    // equal a missing manifest below.
    expect(new Set(built.map(([path]) => path.split('/')[3]))).toEqual(new Set(VERSION_IDS));
    expect(built).toEqual(bibles(readBuilt('/data/content-manifest.json')));
  },
  300_000,
);

withSources(
  'every copy in QM_SOURCES has a public address, whose checksum fits it',
  async () => {
    const sources = sourcesOf(...Object.keys(STEPS)).filter(({ copy }) => copy);
    expect(await leftOut(sources)).toEqual([]);
  },
  900_000,
);

test.runIf(isAllContentRequired)(
  'what Debian has is the same at its public address, but for what the README names',
  async () => {
    const sources = sourcesOf(...Object.keys(STEPS)).filter(({ copy }) => !copy);
    // Sorted, because the sources are fetched at the same time and may log in any order.
    expect(await leftOut(sources)).toEqual([
      'Left out: Collatinus’ tables of Latin forms (no Debian)',
      'Left out: FreeDict French–English Dictionary (no Debian)',
      'Left out: German–English word list of the TU Chemnitz (no Debian)',
    ]);
  },
  300_000,
);

/** What the log says of the sources that their public addresses do not give. */
async function leftOut(sources: Source[]): Promise<string[]> {
  const { options, lines } = await standIn(sources);
  await Promise.all(sources.map(createGetSource(new Cache(temporaryFolder()), options)));
  // Debian's turn comes after the downloads, and its notice is dropped here because the "Left out"
  // line already tells the result.
  return lines.filter((line) => !line.startsWith('Downloading the Debian package')).sort();
}
