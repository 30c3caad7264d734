/**
 * An installed program lies in `versions/<version>`, beside a launcher that starts the version named
 * in `current`. An update adds a whole folder before it changes that name, so that a start at any
 * moment finds a working version.
 */
import { execFile } from 'node:child_process';
import { createHash } from 'node:crypto';
import { createWriteStream, readFileSync } from 'node:fs';
import { mkdtemp, readdir, rename, rm } from 'node:fs/promises';
import { join } from 'node:path';
import { Readable } from 'node:stream';
import { pipeline } from 'node:stream/promises';
import { promisify } from 'node:util';
import { writeDurably } from '../durableFiles';
import { OutOfReach, type Release, request } from './feed';

const run = promisify(execFile);

/** The version that the next start runs. */
export function installedVersion(home: string): string {
  return readFileSync(join(home, 'current'), 'utf8').trim();
}

export async function install(
  release: Release,
  feed: string,
  home: string,
  onProgress = (_percent: number) => {},
): Promise<void> {
  const { version } = release;
  const folder = join(home, 'versions', version);
  const scratch = await mkdtemp(`${folder}.`);
  try {
    const archive = join(scratch, release.file);
    await download(release, feed, archive, onProgress);
    await run('tar', ['-xzf', archive, '-C', scratch]);
    await remove(folder);
    await rename(join(scratch, 'quillmeridian', 'versions', version), folder);
    // After a power cut, too, the new name must stand for whole files.
    if (process.platform !== 'win32') await run('sync');
    await writeDurably(join(home, 'current'), `${version}\n`);
  } finally {
    // What stays behind goes at the next start.
    await remove(scratch).catch(() => {});
  }
}

/** Removes whatever is neither running nor to run next, such as a half-finished installation. */
export async function removeOldVersions(home: string, running: string): Promise<void> {
  const kept = [running, installedVersion(home)];
  const folder = join(home, 'versions');
  const old = (await readdir(folder)).filter((name) => !kept.includes(name));
  for (const name of old) await remove(join(folder, name));
}

async function download(
  { file, size, sha256 }: Release,
  feed: string,
  path: string,
  onProgress: (percent: number) => void,
): Promise<void> {
  const { body } = await request(new URL(file, feed));
  const hash = createHash('sha256');
  let received = 0;
  await pipeline(
    Readable.fromWeb(body as import('node:stream/web').ReadableStream),
    async function* (chunks: AsyncIterable<Buffer>) {
      for await (const chunk of chunks) {
        hash.update(chunk);
        received += chunk.length;
        if (received > size) throw new Error('The download is longer than it should be.');
        onProgress(Math.round((100 * received) / size));
        yield chunk;
      }
    },
    createWriteStream(path),
  ).catch((error) => {
    // So `fetch` tells of a lost connection.
    throw error instanceof TypeError ? new OutOfReach(`The download broke off: ${error}`) : error;
  });
  if (received !== size || hash.digest('hex') !== sha256) {
    throw new Error('The download is damaged: its checksum is wrong.');
  }
}

async function remove(path: string): Promise<void> {
  await rm(path, { recursive: true, force: true, maxRetries: 3 });
}
