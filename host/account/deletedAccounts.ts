import { existsSync, lstatSync, readdirSync, readFileSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import { join } from 'node:path';
import { waitForBrowserExit } from '../desktop/browser';
import { makeFolder, writeDurably } from '../durableFiles';

export type DeletedAccounts = ReturnType<typeof openDeletedAccounts>;

/** The accounts deleted since the browser's own files were last removed. */
export function openDeletedAccounts(profile: string) {
  const folder = join(profile, 'qm-accounts');
  const file = listIn(profile);

  async function write(emails: string[]): Promise<void> {
    await makeFolder(folder);
    await writeDurably(file, JSON.stringify(emails));
  }

  return {
    list: () => readList(file),
    add: (email: string) => write([...new Set([...readList(file), email])]),
    /** The address has a new account. */
    async forgive(email: string): Promise<void> {
      const others = readList(file).filter((other) => other !== email);
      if (others.length < readList(file).length) await write(others);
    },
  };
}

/**
 * The browser keeps deleted texts in its files for long, and nothing in them is needed. So they go
 * after an account was deleted, as soon as no browser is running.
 */
export async function removeBrowserTraces(profile: string): Promise<void> {
  if (!existsSync(listIn(profile))) return;
  const deleted = readList(listIn(profile));
  const grantsFile = join(profile, 'granted-folders.json');
  const grants = parseArray<{ account?: string }>(grantsFile);
  const kept = grants.filter(({ account }) => !deleted.includes(account ?? ''));
  if (kept.length < grants.length) await writeDurably(grantsFile, JSON.stringify(kept));
  const browser = join(profile, 'browser');
  await waitForBrowserExit(browser);
  if ((await removeAll(browser)).length === 0) await rm(listIn(profile));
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

function listIn(profile: string): string {
  return join(profile, 'qm-accounts', 'deleted');
}

const readList = (file: string) => parseArray<string>(file);

function parseArray<T>(file: string): T[] {
  try {
    const parsed = JSON.parse(readFileSync(file, 'utf8'));
    return Array.isArray(parsed) ? parsed : [];
  } catch {
    return [];
  }
}
