import { createHash } from 'node:crypto';
import {
  createReadStream,
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  writeFileSync,
} from 'node:fs';
import { dirname, join, relative, sep } from 'node:path';
import { waitWhileInUse } from '@core/fileInUse';

/** The path of every file in a folder, sorted, with forward slashes. */
export function listFiles(folder: string): string[] {
  return readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map(({ parentPath, name }) => relative(folder, join(parentPath, name)).replaceAll(sep, '/'))
    .sort();
}

/** The place for a new file, whose folders are made. */
export function newFile(folder: string, path: string): string {
  const file = join(folder, path);
  if (relative(folder, file).split(sep)[0] === '..') throw new Error(`${path} leaves its folder`);
  mkdirSync(dirname(file), { recursive: true });
  return file;
}

/** Windows refuses these signs in a name. Their stand-ins are the ones that `tar` writes there. */
export function portablePath(path: string): string {
  return path.replace(/[|<>?:]/g, (sign) => String.fromCharCode(0xf000 + sign.charCodeAt(0)));
}

function originalPath(path: string): string {
  return path.replace(/[\uf000-\uf07f]/g, (sign) =>
    String.fromCharCode(sign.charCodeAt(0) - 0xf000),
  );
}

export function sha256(content: string | Uint8Array): string {
  return createHash('sha256').update(content).digest('hex');
}

export async function hashFile(file: string, algorithm = 'sha256'): Promise<string> {
  const hash = createHash(algorithm);
  for await (const chunk of createReadStream(file)) hash.update(chunk);
  return hash.digest('hex');
}

/** The checksum of what `sha256sum` prints for the folder's files, under their original names. */
export async function hashFolder(folder: string): Promise<string> {
  let listing = '';
  const files = new Map(listFiles(folder).map((path) => [originalPath(path), join(folder, path)]));
  for (const [path, file] of [...files].sort(([a], [b]) => (a < b ? -1 : 1)))
    listing += `${await hashFile(file)}  ${path}\n`;
  return sha256(listing);
}

/** Undefined for a file that is absent or damaged: whatever it held can be built again. */
export function readJson<Value>(file: string): Value | undefined {
  try {
    return JSON.parse(readFileSync(file, 'utf8'));
  } catch {
    return undefined;
  }
}

/** Renames a file or a folder, also over a file, and waits where another program has it open. */
export function moveFile(from: string, to: string): void {
  for (let refusals = 1; ; refusals += 1) {
    try {
      renameSync(from, to);
      return;
    } catch (error) {
      const wait = waitWhileInUse(error, refusals, process.platform);
      if (wait === undefined) throw error;
      Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, wait);
    }
  }
}

/** A reader sees the old file or the new, never a part. An unchanged file is left alone. */
export function replaceJson(folder: string, path: string, value: unknown): void {
  const [file, text] = [newFile(folder, path), JSON.stringify(value)];
  if (existsSync(file) && readFileSync(file, 'utf8') === text) return;
  const temporary = join(folder, '.next');
  writeFileSync(temporary, text);
  moveFile(temporary, file);
}
