import { existsSync, lstatSync, mkdirSync, readdirSync, rmdirSync, unlinkSync } from 'node:fs';
import { dirname, join, parse } from 'node:path';
import { flushFolder, moveFile } from '../durableFiles';

export function namesIn(folder: string): string[] {
  return existsSync(folder) ? readdirSync(folder) : [];
}

/** Moves files from one folder into another, over any of the same name. */
export async function moveFiles(names: string[], from: string, to: string): Promise<void> {
  if (names.length === 0) return;
  mkdirSync(to, { recursive: true });
  for (const name of names) await moveFile(join(from, name), join(to, name));
  await Promise.all([to, dirname(to), from].map(flushFolder));
}

/** Moves a folder. Where the other one holds files already, both files of a name are kept. */
export async function moveFolder(from: string, to: string): Promise<void> {
  if (isFolder(to) && namesIn(to).length === 0) rmdirSync(to);
  if (existsSync(to)) {
    for (const name of namesIn(from)) {
      const [source, target] = [join(from, name), join(to, name)];
      if (isFolder(source) && isFolder(target)) await moveFolder(source, target);
      else await moveFile(source, freePath(target));
    }
    await flushFolder(to);
    // The user may have made it a link to a folder elsewhere.
    (isFolder(from) ? rmdirSync : unlinkSync)(from);
  } else {
    mkdirSync(dirname(to), { recursive: true });
    await moveFile(from, to);
  }
  await Promise.all([dirname(to), dirname(from)].map(flushFolder));
}

/** Also true of a link that leads nowhere from where it lies now. */
export function isThere(path: string): boolean {
  return isFolder(dirname(path)) && lstatSync(path, { throwIfNoEntry: false }) !== undefined;
}

function isFolder(path: string): boolean {
  return existsSync(path) && lstatSync(path).isDirectory();
}

function freePath(wanted: string): string {
  const { dir, name, ext } = parse(wanted);
  let path = wanted;
  for (let number = 1; existsSync(path); number += 1) {
    path = join(dir, `${name} (restored${number > 1 ? ` ${number}` : ''})${ext}`);
  }
  return path;
}
