import { readdirSync, readFileSync, statSync } from 'node:fs';
import { basename, join } from 'node:path';
import { gunzipSync } from 'node:zlib';
import { unzipSync } from 'fflate';

/** The files of one source by their bare names, whichever way they were packed. */
export type Files = Map<string, Buffer>;

export function unpackFile(path: string, bytes: Buffer): Files {
  if (path.endsWith('.gz')) return new Map([[basename(path, '.gz'), gunzipSync(bytes)]]);
  const entries = Object.entries(unzipSync(bytes));
  return new Map(entries.map(([name, content]) => [basename(name), Buffer.from(content)]));
}

/** One file, or all files of a folder. */
export function readFiles(path: string): Files {
  const paths = statSync(path).isFile() ? [path] : readdirSync(path).map((n) => join(path, n));
  return new Map(paths.map((file) => [basename(file), readFileSync(file)]));
}

export function fileOf(files: Files, name: string): Buffer {
  const file = files.get(name);
  if (!file) throw new Error(`a source lacks its file ${name}`);
  return file;
}
