import { closeSync, fdatasync, fsync, openSync, statSync, writeFileSync } from 'node:fs';
import { mkdir, open, rename, rm } from 'node:fs/promises';
import { dirname } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { promisify } from 'node:util';
import { waitWhileInUse } from '@core/fileInUse';

const flushData = promisify(fdatasync);
const flushAll = promisify(fsync);

const lastWrite = new Map<string, Promise<void>>();

/**
 * Writes a whole file so that after a crash or a power cut it holds the old content or the new,
 * never a part. Writes of one file follow each other in order.
 */
export function writeDurably(
  path: string,
  content: string | Uint8Array,
  mode?: number,
): Promise<void> {
  const earlier = lastWrite.get(path) ?? Promise.resolve();
  const write = earlier
    .catch(() => {})
    .then(async () => {
      await orRemove(`${path}.tmp`, async () => {
        await writeTemporary(path, content, mode);
        await moveFile(`${path}.tmp`, path);
      });
      await flushFolder(dirname(path));
    });
  lastWrite.set(path, write);
  const forget = () => lastWrite.get(path) === write && lastWrite.delete(path);
  write.then(forget, forget);
  return write;
}

/**
 * Puts the content on disk beside the file whose place it will take. Only the flush is waited for
 * in the background: the other steps take less time than handing them to a thread would.
 */
export async function writeTemporary(
  path: string,
  content: string | Uint8Array,
  mode?: number,
): Promise<void> {
  const file = openSync(`${path}.tmp`, 'w', mode);
  try {
    writeFileSync(file, content);
    await flushData(file);
  } finally {
    closeSync(file);
  }
}

/** Writes a file that is too large for one piece, in order; it takes its name with the last part. */
export async function writePart(
  path: string,
  bytes: Uint8Array,
  { from, isLast }: { from: number; isLast: boolean },
): Promise<void> {
  await orRemove(`${path}.part`, async () => {
    const file = await open(`${path}.part`, from === 0 ? 'w' : 'r+');
    try {
      // On a disk that is nearly full, a write ends early without an error; the next one fails.
      for (let done = 0; done < bytes.length; ) {
        const rest = bytes.length - done;
        done += (await file.write(bytes, done, rest, from + done)).bytesWritten;
      }
      if (isLast) await file.sync();
    } finally {
      await file.close();
    }
    if (isLast) await moveFile(`${path}.part`, path);
  });
  if (isLast) await flushFolder(dirname(path));
}

/** Half a file would go on taking room on a disk that is full. */
async function orRemove(file: string, write: () => Promise<void>): Promise<void> {
  try {
    await write();
  } catch (error) {
    // Ignored: why the file could not be written tells more.
    await rm(file, { force: true }).catch(() => {});
    throw error;
  }
}

/** Renames a file or a folder, also over a file, and waits where another program has it open. */
export async function moveFile(from: string, to: string): Promise<void> {
  for (let refusals = 1; ; refusals += 1) {
    try {
      return await rename(from, to);
    } catch (error) {
      const wait = waitWhileInUse(error, refusals, process.platform);
      if (wait === undefined) throw error;
      await sleep(wait);
    }
  }
}

/** A renamed or deleted file is certain only when its folder is on disk too. */
export async function flushFolder(folder: string): Promise<void> {
  // Windows has no such call, and needs none.
  if (process.platform === 'win32') return;
  const handle = openSync(folder, 'r');
  try {
    await flushAll(handle);
  } finally {
    closeSync(handle);
  }
}

/** With its parents. Node's own `recursive` never returns below a folder like /proc. */
export async function makeFolder(folder: string): Promise<void> {
  if (isFolder(folder)) return;
  if (dirname(folder) !== folder) await makeFolder(dirname(folder));
  await mkdir(folder).catch((error) => {
    // Another call may have made it meanwhile.
    if (!isFolder(folder)) throw error;
  });
}

function isFolder(path: string): boolean {
  return statSync(path, { throwIfNoEntry: false })?.isDirectory() ?? false;
}
