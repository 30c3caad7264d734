import { readFile, realpath, rename, rm } from 'node:fs/promises';
import { basename, dirname, join, resolve, sep } from 'node:path';
import { guarded } from './account/writeGuard';
import { handle } from './desktop/channels';
import { chooseFiles, chooseSavePath, showMessage } from './desktop/dialogs';
import { listFolder } from './desktop/folders';
import { makeFolder, writeDurably } from './durableFiles';

/** Gives the path with its links followed, or fails when pages may not go there. */
export type CheckPath = (path: string) => Promise<string>;

/**
 * Lets pages read and write files in the application's own folders and wherever the user has
 * pointed in a dialog, and nowhere else.
 */
export function giveFileAccess(ownFolders: string[]): CheckPath {
  const allowed = new Set(ownFolders);

  async function checked(path: string): Promise<string> {
    const real = await followLinks(resolve(path));
    for (const place of allowed) {
      const realPlace = await followLinks(place);
      if (real === realPlace || real.startsWith(realPlace + sep)) return real;
    }
    throw new Error(`no access to ${path}`);
  }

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
    guarded(window, async () => rm(await checked(path), { recursive: true, force: true })),
  );
  handle('folder-list', async ({ path }) => listFolder(await checked(path)));
  handle('folder-make', async ({ path }) => makeFolder(await checked(path)));

  handle('choose-files', async (question, from) => {
    const paths = await chooseFiles(from, question);
    for (const path of paths) allowed.add(path);
    return paths;
  });
  handle('choose-save-path', async (question, from) => {
    const path = await chooseSavePath(from, question);
    if (path) allowed.add(path);
    return path;
  });
  handle('show-message', (question, from) => showMessage(from, question));
  return checked;
}

/** Follows the links of as much of the path as exists. */
export async function followLinks(path: string): Promise<string> {
  try {
    return await realpath(path);
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'ENOENT' || dirname(path) === path) throw error;
    return join(await followLinks(dirname(path)), basename(path));
  }
}
