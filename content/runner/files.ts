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

export function sha256(content: string | Uint8Array): string {
  return createHash('sha256').update(content).digest('hex');
}

export async function hashFile(file: string, algorithm = 'sha256'): Promise<string> {
  const hash = createHash(algorithm);
  for await (const chunk of createReadStream(file)) hash.update(chunk);
  return hash.digest('hex');
}

/** The checksum of what `sha256sum` prints for the folder's files. */
export async function hashFolder(folder: string): Promise<string> {
  let listing = '';
  for (const path of listFiles(folder))
    listing += `${await hashFile(join(folder, path))}  ${path}\n`;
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

/** A reader sees the old file or the new, never a part. An unchanged file is left alone. */
export function replaceJson(folder: string, path: string, value: unknown): void {
  const [file, text] = [newFile(folder, path), JSON.stringify(value)];
  if (existsSync(file) && readFileSync(file, 'utf8') === text) return;
  const temporary = join(folder, '.next');
  writeFileSync(temporary, text);
  renameSync(temporary, file);
}
