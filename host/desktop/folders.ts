import { mkdir, readdir, stat } from 'node:fs/promises';
import { homedir } from 'node:os';
import { basename, dirname, join, resolve } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import type { FileEntry } from '@contract/files';
import type { Folder, Folders, QuickFolder } from './frame/folders';

const LONGEST_SEARCH_MS = 1000;

/** The machine's folders, for the user's own eyes in the file dialogs. */
export const folders: Folders = {
  async quickFolders() {
    const home = homedir();
    const quickFolders = ['Documents', 'Desktop', 'Downloads', 'OneDrive'].map((name) =>
      join(home, name),
    );
    const disks = process.platform === 'win32' ? drivePaths() : ['/', ...(await mountedDisks())];
    const existing = await Promise.all([home, ...quickFolders, ...disks].map(toQuickFolder));
    return existing.filter((folder) => folder !== null);
  },

  async list(path): Promise<Folder> {
    const folder = resolve(fromTyped(path));
    const parent = dirname(folder);
    const entries = await listFolder(folder);
    return {
      path: folder,
      parent: parent === folder ? null : parent,
      entries: entries.map((entry) => ({ ...entry, path: join(folder, entry.name) })),
    };
  },

  async make(parent, name) {
    const path = join(parent, name);
    await mkdir(path);
    return path;
  },

  async locate(folder, name) {
    const path = resolve(folder, fromTyped(name));
    const found = await stat(path).catch(() => null);
    return { path, kind: found && (found.isDirectory() ? 'folder' : 'file') };
  },
};

/** What stands in a folder; entries that vanish or cannot be read meanwhile are left out. */
export async function listFolder(folder: string): Promise<FileEntry[]> {
  const listed = await readdir(folder, { withFileTypes: true });
  const entries = await Promise.all(
    listed.map(async (entry) => {
      const { name } = entry;
      const found = await stat(join(folder, name)).catch(() => null);
      if (!found) return null;
      const isFolder = found.isDirectory();
      return { name, isFolder, isFile: entry.isFile(), size: found.size, modified: found.mtimeMs };
    }),
  );
  return entries.filter((entry) => entry !== null);
}

/** As people type it: "~/Documents", or "D:", which alone would be the folder last used there. */
function fromTyped(path: string): string {
  return path.replace(/^~(?=$|[\\/])/, homedir()).replace(/^[a-z]:$/i, '$&\\');
}

async function toQuickFolder(path: string): Promise<QuickFolder | null> {
  // Windows searches for a network drive that is out of reach, for half a minute.
  const isThere = await Promise.race([
    stat(path).catch(() => null),
    sleep(LONGEST_SEARCH_MS, null),
  ]);
  if (!isThere) return null;
  const named: Record<string, string> = { [homedir()]: 'Home', '/': 'Computer' };
  return { name: named[path] ?? (basename(path) || path), path };
}

function drivePaths(): string[] {
  return Array.from('CDEFGHIJKLMNOPQRSTUVWXYZ', (letter) => `${letter}:\\`);
}

/** Where macOS and Linux show the disks and sticks that were plugged in. */
async function mountedDisks(): Promise<string[]> {
  const { USER = '' } = process.env;
  const lists = ['/Volumes', `/media/${USER}`, `/run/media/${USER}`].map(async (folder) => {
    const entries = await readdir(folder, { withFileTypes: true }).catch(() => []);
    // The system's own disk is a link there.
    return entries.filter((it) => it.isDirectory()).map(({ name }) => join(folder, name));
  });
  return (await Promise.all(lists)).flat();
}
