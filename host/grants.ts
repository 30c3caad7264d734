import { existsSync, readFileSync, realpathSync, statSync } from 'node:fs';
import { dirname } from 'node:path';
import { writeDurably } from './durableFiles';

interface Grant {
  account: string;
  path: string;
  /** It was a drive's own folder when the user chose it. */
  isDrive?: boolean;
}

/**
 * Where each account's user has pointed in a dialog. A file is granted until the host ends; a folder
 * for good, in a file that no page can reach.
 */
export function openGrants(file: string, account: () => string) {
  let folders = readGrants(file);
  const files: Grant[] = [];
  const pathsOf = (grants: Grant[]) =>
    grants.filter((grant) => grant.account === account()).map(({ path }) => path);

  return {
    paths: () => pathsOf([...folders, ...files]),
    addFile(path: string): void {
      files.push({ account: account(), path });
    },
    async addFolder(path: string): Promise<void> {
      const others = folders.filter((it) => it.account !== account() || it.path !== path);
      const grant = { account: account(), path };
      folders = [...others, isDrive(path) ? { ...grant, isDrive: true } : grant];
      await writeDurably(file, JSON.stringify(folders));
    },
    /** Where a drive isn't connected, some systems leave an empty folder in its place. */
    isMissing(folder: string): boolean {
      if (!existsSync(folder)) return true;
      const path = realpathSync(folder);
      const wasDrive = folders.some((it) => it.path === path && it.isDrive);
      return wasDrive && !isDrive(path);
    },
  };
}

function isDrive(folder: string): boolean {
  return existsSync(folder) && statSync(folder).dev !== statSync(dirname(folder)).dev;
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
