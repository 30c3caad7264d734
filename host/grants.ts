import { readFileSync } from 'node:fs';
import { writeDurably } from './durableFiles';

type Grant = { account: string; path: string };

/**
 * Where each account's user has pointed in a dialog. A file is granted until the host ends; a folder
 * for good, in a file that no page can reach.
 */
export function openGrants(file: string, account: () => string) {
  const folders = readGrants(file);
  const files: Grant[] = [];
  const pathsOf = (grants: Grant[]) =>
    grants.filter((grant) => grant.account === account()).map(({ path }) => path);

  return {
    paths: () => pathsOf([...folders, ...files]),
    addFile(path: string): void {
      files.push({ account: account(), path });
    },
    async addFolder(path: string): Promise<void> {
      if (!pathsOf(folders).includes(path)) folders.push({ account: account(), path });
      await writeDurably(file, JSON.stringify(folders));
    },
  };
}

/** A damaged file grants nothing: the user chooses the folder again. */
function readGrants(file: string): Grant[] {
  try {
    const grants: Grant[] = JSON.parse(readFileSync(file, 'utf8'));
    return grants.filter(({ path }) => typeof path === 'string' && path !== '');
  } catch {
    return [];
  }
}
