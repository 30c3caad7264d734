import { execFile } from 'node:child_process';
import { createHash } from 'node:crypto';
import { createReadStream, createWriteStream, existsSync, statSync } from 'node:fs';
import { mkdir, mkdtemp, readdir, rm } from 'node:fs/promises';
import { join } from 'node:path';
import { Readable } from 'node:stream';
import { pipeline } from 'node:stream/promises';
import { promisify } from 'node:util';
import { moveFile } from '../durableFiles';
import { OutOfReach, type Release, request } from './feed';
import { installedVersion, switchTo } from './installation';

const run = promisify(execFile);
/** Another one on the PATH of Windows may take "C:" for the name of a computer. */
const tar =
  process.platform === 'win32'
    ? join(process.env.SystemRoot ?? 'C:\\Windows', 'System32', 'tar.exe')
    : 'tar';

interface Installation {
  /** The folder of the launcher and of all versions. */
  home: string;
  /** The version that installs this one. */
  running: string;
  /** Keeps what has come of an archive until all of it is there. */
  downloads: string;
}

/** Adds a whole version beside the others, so that a start at any moment finds one that works. */
export async function install(
  release: Release,
  feed: string,
  { home, running, downloads }: Installation,
  onProgress = (_percent: number) => {},
): Promise<void> {
  const { version } = release;
  const archive = await download(release, feed, downloads, onProgress);
  // Another user of this installation may have been faster, and be running it.
  if (installedVersion(home) === version) return remove(downloads);
  const folder = join(home, 'versions', version);
  const scratch = await mkdtemp(`${folder}.`);
  try {
    await run(tar, ['-xzf', archive, '-C', scratch]);
    await remove(folder);
    await moveFile(join(scratch, 'quillmeridian', 'versions', version), folder);
    // After a power cut, too, the new name must stand for whole files.
    if (process.platform !== 'win32') await run('sync');
    await switchTo(version, home, running);
    await remove(downloads);
  } finally {
    // What stays behind goes at a later start.
    await remove(scratch).catch(() => {});
  }
}

/** Goes on where an earlier download broke off. Gives the archive's path. */
async function download(
  { file, size, sha256 }: Release,
  feed: string,
  folder: string,
  onProgress: (percent: number) => void,
): Promise<string> {
  const path = join(folder, file);
  await mkdir(folder, { recursive: true });
  for (const old of await readdir(folder)) if (old !== file) await remove(join(folder, old));
  const received = existsSync(path) ? statSync(path).size : 0;
  if (received < size) await fetchRest(new URL(file, feed), path, received, size, onProgress);
  if ((await checksum(path)) === sha256) return path;
  await remove(path);
  throw new Error('The download is damaged: its checksum is wrong.');
}

async function fetchRest(
  address: URL,
  path: string,
  from: number,
  size: number,
  onProgress: (percent: number) => void,
): Promise<void> {
  const response = await request(address, { headers: { range: `bytes=${from}-` } });
  const isRest = response.status === 206;
  let received = isRest ? from : 0;
  const length = response.headers.get('content-length');
  const isPage = response.headers.get('content-type')?.startsWith('text/html');
  // Such as the login page of a guest network.
  if (isPage || (length && received + Number(length) !== size)) {
    throw new OutOfReach(`${address} gives something else`);
  }
  await pipeline(
    Readable.fromWeb(response.body as import('node:stream/web').ReadableStream),
    async function* (chunks: AsyncIterable<Buffer>) {
      for await (const chunk of chunks) {
        received += chunk.length;
        if (received > size) throw new Error('The download is longer than it should be.');
        onProgress(Math.round((100 * received) / size));
        yield chunk;
      }
    },
    createWriteStream(path, { flags: isRest ? 'a' : 'w' }),
  ).catch((error) => {
    // So `fetch` tells of a lost connection.
    throw error instanceof TypeError ? new OutOfReach(`The download broke off: ${error}`) : error;
  });
  if (received < size) throw new OutOfReach('The download broke off');
}

async function checksum(path: string): Promise<string> {
  const hash = createHash('sha256');
  for await (const chunk of createReadStream(path)) hash.update(chunk);
  return hash.digest('hex');
}

async function remove(path: string): Promise<void> {
  await rm(path, { recursive: true, force: true, maxRetries: 3 });
}
