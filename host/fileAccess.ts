import { existsSync } from 'node:fs';
import { readFile, realpath, rm } from 'node:fs/promises';
import { basename, dirname, join, resolve, sep } from 'node:path';
import { fileNameForKey } from '@contract/storeFileNames';
import { guarded } from './account/writeGuard';
import { handle } from './desktop/channels';
import { chooseFiles, chooseSavePath, showMessage } from './desktop/dialogs';
import { listFolder } from './desktop/folders';
import { makeFolder, moveFile, writeDurably, writePart } from './durableFiles';
import { openGrants } from './grants';
import type { Profile } from './profile';
import type { StoreFiles } from './storeFiles';

const CHOSEN_NOTES_FOLDER = fileNameForKey('qm_notes_folder_path');

/**
 * Gives the path with its links followed, or fails when pages may not go there. A folder that holds
 * something closed passes only as a `parent`, to work inside: moving it would take that along.
 */
export type CheckPath = (path: string, role?: 'target' | 'parent') => Promise<string>;

/**
 * Lets pages read and write files in the content cache, in the documents folder, and wherever the
 * account's user has pointed in a dialog. The rest of the profile and the notes that are put away
 * stay closed, even inside a folder that the user chose.
 */
export function giveFileAccess(
  profile: Profile,
  account: () => string,
  store: Pick<StoreFiles, 'textOf'>,
): CheckPath {
  const grants = openGrants(join(profile.folder, 'granted-folders.json'), account);
  let roots: Promise<Roots> | undefined;

  /**
   * A notes folder that the user chose is never made again by itself: what is written in place of a
   * drive that isn't connected would be hidden as soon as it is.
   */
  function refuseMissing(path: string, { mayBeSynced = false } = {}): void {
    const chosen = store.textOf(CHOSEN_NOTES_FOLDER);
    if (!chosen || !isInside(resolve(path), resolve(chosen))) return;
    if (!grants.isMissing(chosen)) return;
    if (mayBeSynced && isInside(resolve(chosen), resolve(profile.documents, 'Notes'))) return;
    throw new Error(`the folder ${chosen} isn't there (a drive that isn't connected?)`);
  }

  const checked: CheckPath = async (path, role = 'target') => {
    refuseMissing(path, { mayBeSynced: true });
    roots ??= realRoots(profile);
    const { own, stash, profileFolder } = await roots;
    const real = await followLinks(resolve(path));
    const isOpen =
      own.some((folder) => isInside(real, folder)) ||
      (!mayBeInside(real, profileFolder) && grants.paths().some((it) => isInside(real, it)));
    const holdsClosed = mayBeInside(stash, real) || mayBeInside(profileFolder, real);
    if (isOpen && !mayBeInside(real, stash) && (role === 'parent' || !holdsClosed)) return real;
    throw new Error(`no access to ${path}`);
  };

  handle('file-read', async ({ path }) => {
    try {
      return { bytes: await readFile(await checked(path)) };
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code === 'ENOENT') return null;
      throw error;
    }
  });
  handle('file-write', ({ path, bytes, part }, window) =>
    guarded(window, async () => {
      const file = await checked(path);
      await makeFolder(dirname(file));
      await (part ? writePart(file, bytes, part) : writeDurably(file, bytes));
    }),
  );
  handle('file-rename', ({ from, to }, window) =>
    guarded(window, async () => moveFile(await checked(from), await checked(to))),
  );
  handle('file-delete', ({ path }, window) =>
    guarded(window, async () => rm(await checked(path), { force: true })),
  );
  handle('folder-list', async ({ path }) => listFolder(await checked(path, 'parent')));
  handle('folder-make', async ({ path }) => {
    refuseMissing(path);
    await makeFolder(await checked(path, 'parent'));
  });

  handle('folder-grant', async ({ path }, from) => {
    const isOpen = () => checked(path, 'parent').then(Boolean, () => false);
    const isThere = existsSync(path);
    const folder = await followLinks(resolve(path));
    if (!isThere || !(await isOpen())) {
      const text = isThere
        ? `Quillmeridian will read and write the files in ${folder}.`
        : `${folder} isn't there. Quillmeridian will make it, and read and write the files in it.`;
      const buttons = ['Use this folder', 'Cancel'];
      const pressed = await showMessage(from, { title: 'Use this folder?', text, buttons });
      if (pressed !== 0) return false;
    }
    await grants.addFolder(folder);
    await makeFolder(await checked(path, 'parent'));
    return true;
  });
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

/** Also where the folder is a whole drive, which ends in its separator: "D:\\". */
export function isInside(path: string, folder: string): boolean {
  return path === folder || path.startsWith(folder.endsWith(sep) ? folder : folder + sep);
}

/** Also where letter case does not count. */
function mayBeInside(path: string, folder: string): boolean {
  return isInside(path.toLowerCase(), folder.toLowerCase());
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
