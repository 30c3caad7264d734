import { existsSync, lstatSync, readdirSync, readFileSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { waitForBrowserExit } from '../desktop/browser';
import { makeFolder, writeDurably } from '../durableFiles';

/** Lists of accounts that outlive the run, for what a deletion must still do. */
export function openDeletedAccounts(profile: string) {
  return {
    /** Deleted since the browser's own files were last removed: nothing more is kept of them. */
    deleted: openList(browserList(profile)),
    /** Some of their files are here still. */
    unfinished: openList(join(profile, 'qm-accounts', 'unfinished-deletions')),
  };
}

function openList(file: string) {
  async function write(emails: string[]): Promise<void> {
    await makeFolder(dirname(file));
    await writeDurably(file, JSON.stringify(emails));
  }
  const read = () => parseArray<string>(file);
  return {
    read,
    add: (email: string) => write([...new Set([...read(), email])]),
    async remove(email: string): Promise<void> {
      if (read().includes(email)) await write(read().filter((other) => other !== email));
    },
  };
}

/**
 * The browser keeps deleted texts in its files for long, and nothing in them is needed. So they go
 * after an account was deleted, as soon as no browser is running.
 */
export async function removeBrowserTraces(profile: string): Promise<void> {
  if (!existsSync(browserList(profile))) return;
  const deleted = parseArray<string>(browserList(profile));
  const grantsFile = join(profile, 'granted-folders.json');
  const grants = parseArray<{ account?: string }>(grantsFile);
  const kept = grants.filter(({ account }) => !deleted.includes(account ?? ''));
  if (kept.length < grants.length) await writeDurably(grantsFile, JSON.stringify(kept));
  const browser = join(profile, 'browser');
  await waitForBrowserExit(browser);
  if ((await removeAll(browser)).length === 0) await rm(browserList(profile));
}

/** Removes all that can be removed; gives the paths of the files that could not. */
export async function removeAll(path: string): Promise<string[]> {
  try {
    await rm(path, { recursive: true, force: true });
    return [];
  } catch {
    if (!lstatSync(path).isDirectory()) return [path];
    const left = await Promise.all(namesIn(path).map((name) => removeAll(join(path, name))));
    return left.flat().length > 0 ? left.flat() : [path];
  }
}

function namesIn(folder: string): string[] {
  try {
    return readdirSync(folder);
  } catch {
    return [];
  }
}

function browserList(profile: string): string {
  return join(profile, 'qm-accounts', 'deleted');
}

function parseArray<T>(file: string): T[] {
  try {
    const parsed = JSON.parse(readFileSync(file, 'utf8'));
    return Array.isArray(parsed) ? parsed : [];
  } catch {
    return [];
  }
}
