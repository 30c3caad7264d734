import { createReadStream, createWriteStream } from 'node:fs';
import { basename } from 'node:path';
import { pipeline } from 'node:stream/promises';
import { createGunzip } from 'node:zlib';
import { extract } from 'tar';
import { openPromise } from 'yauzl';
import { newFile, portablePath } from '../runner/files';

/** With `win32`, names are made portable on every system. */
const TAR_OPTIONS = { strict: true, preserveOwner: false, win32: true };

/** Unpacks a zip, a tar.gz or a gz from disk to disk, keeping the paths of its files. */
export async function unpack(file: string, folder: string): Promise<void> {
  if (file.endsWith('.zip')) return unzip(file, folder);
  if (file.endsWith('.tar.gz')) return extract({ file, cwd: folder, ...TAR_OPTIONS });
  const unpacked = createWriteStream(newFile(folder, basename(file, '.gz')));
  await pipeline(createReadStream(file), createGunzip(), unpacked);
}

export async function unzip(file: string, folder: string, include = /(?:)/): Promise<void> {
  const zip = await openPromise(file);
  for await (const entry of zip.eachEntry()) {
    if (entry.fileName.endsWith('/') || !include.test(entry.fileName)) continue;
    const content = await zip.openReadStreamPromise(entry);
    await pipeline(content, createWriteStream(newFile(folder, portablePath(entry.fileName))));
  }
}

/** Keeps the plain files of a repository's tar.gz that match, without the archive's top folder. */
export async function unpackRepository(
  archive: AsyncIterable<Uint8Array>,
  include: RegExp,
  folder: string,
): Promise<void> {
  // Synchronous, so that no write is left under way when this ends or a broken download starts anew.
  const files = extract({
    sync: true,
    cwd: folder,
    strip: 1,
    ...TAR_OPTIONS,
    filter: (path, entry) =>
      'type' in entry && entry.type === 'File' && include.test(path.replace(/^[^/]*\//, '')),
  });
  let failure: unknown;
  files.on('error', (error) => {
    failure ??= error;
  });
  for await (const chunk of archive) {
    files.write(Buffer.from(chunk));
    if (failure) throw failure;
  }
  files.end();
  if (failure) throw failure;
}
