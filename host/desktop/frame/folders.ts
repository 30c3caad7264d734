import type { FileEntry } from '@contract/files';

export interface QuickFolder {
  name: string;
  path: string;
}

export interface FolderEntry extends FileEntry {
  path: string;
}

export interface Folder {
  path: string;
  /** null at the top. */
  parent: string | null;
  entries: FolderEntry[];
}

/** The machine's folders, as the host reads them. Every path it gives is absolute. */
export interface Folders {
  /** The user's usual folders and the drives, the best one to start in first. */
  quickFolders(): Promise<QuickFolder[]>;
  /** Rejects when the folder cannot be read. */
  list(path: string): Promise<Folder>;
  /** Makes a folder and gives its path; rejects when there is one by that name already. */
  make(parent: string, name: string): Promise<string>;
  /** The path a name has in a folder, and what is there now. */
  locate(folder: string, name: string): Promise<{ path: string; kind: 'file' | 'folder' | null }>;
}
