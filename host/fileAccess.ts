import { readFile, realpath, rename, rm, stat } from 'node:fs/promises';
import { basename, dirname, join, resolve, sep } from 'node:path';
import { guarded } from './account/writeGuard';
import { handle } from './desktop/channels';
import { chooseFiles, chooseSavePath, showMessage } from './desktop/dialogs';
import { listFolder } from './desktop/folders';
import { makeFolder, writeDurably } from './durableFiles';
import { openGrants } from './grants';
import type { Profile } from './profile';

/**
 * Gives the path with its links followed, or fails when pages may not go there. A folder passes only
 * where one is asked for: moving or deleting it would take along whatever is closed inside.
 */
export type CheckPath = (path: string, kind?: 'file' | 'folder') => Promise<string>;

/**
 * Lets pages read and write files in the content cache, in the documents folder, and wherever the
 * account's user has pointed in a dialog. The rest of the profile and the notes that are put away
 * stay closed, even inside a folder that the user chose.
 */
export function giveFileAccess(profile: Profile, account: () => string): CheckPath {
  const grants = openGrants(join(profile.folder, 'granted-folders.json'), account);
  let roots: Promise<Roots> | undefined;

  async function isAllowed(path: string): Promise<boolean> {
    roots ??= realRoots(profile);
    const { own, stash, profileFolder } = await roots;
    // Letter case may not count on this disk, so it does not count for what is closed.
    const isIn = (closed: string) => isInside(path.toLowerCase(), closed.toLowerCase());
    if (isIn(stash)) return false;
    if (own.some((folder) => isInside(path, folder))) return true;
    return !isIn(profileFolder) && grants.paths().some((granted) => isInside(path, granted));
  }

  const checked: CheckPath = async (path, kind = 'file') => {
    const real = await followLinks(resolve(path));
    if (!(await isAllowed(real))) throw new Error(`no access to ${path}`);
    const found = kind === 'file' ? await stat(real).catch(() => null) : null;
    if (found?.isDirectory()) throw new Error(`not a file: ${path}`);
    return real;
  };

  handle('file-read', async ({ path }) => {
    try {
      return { bytes: await readFile(await checked(path)) };
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code === 'ENOENT') return null;
      throw error;
    }
  });
  handle('file-write', ({ path, bytes }, window) =>
    guarded(window, async () => {
      const file = await checked(path);
      await makeFolder(dirname(file));
      await writeDurably(file, bytes);
    }),
  );
  handle('file-rename', ({ from, to }, window) =>
    guarded(window, async () => rename(await checked(from), await checked(to))),
  );
  handle('file-delete', ({ path }, window) =>
    guarded(window, async () => rm(await checked(path), { force: true })),
  );
  handle('folder-list', async ({ path }) => listFolder(await checked(path, 'folder')));
  handle('folder-make', async ({ path }) => makeFolder(await checked(path, 'folder')));

  handle('choose-files', async (question, from) => {
    const paths = await chooseFiles(from, question);
    const grant = question.choose === 'folder' ? grants.addFolder : grants.addFile;
    for (const path of paths) await grant(await followLinks(path));
    return paths;
  });
  handle('choose-save-path', async (question, from) => {
    const path = await chooseSavePath(from, question);
    if (path) grants.addFile(await followLinks(path));
    return path;
  });
  handle('show-message', (question, from) => showMessage(from, question));
  return checked;
}

interface Roots {
  own: string[];
  stash: string;
  profileFolder: string;
}

async function realRoots({ folder, documents }: Profile): Promise<Roots> {
  const real = (...parts: string[]) => followLinks(resolve(...parts));
  return {
    own: [await real(folder, 'content-cache'), await real(documents)],
    stash: await real(documents, '.accounts'),
    profileFolder: await real(folder),
  };
}

function isInside(path: string, folder: string): boolean {
  return path === folder || path.startsWith(folder.endsWith(sep) ? folder : folder + sep);
}

/** Follows the links of as much of the path as exists. */
export async function followLinks(path: string): Promise<string> {
  try {
    return await realpath(path);
  } catch (error) {
    const { code } = error as NodeJS.ErrnoException;
    if ((code !== 'ENOENT' && code !== 'ENOTDIR') || dirname(path) === path) throw error;
    return join(await followLinks(dirname(path)), basename(path));
  }
}
