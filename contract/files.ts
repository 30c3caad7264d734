export interface FileEntry {
  name: string;
  isFolder: boolean;
  /** An ordinary file, and no link to one elsewhere. */
  isFile: boolean;
  size: number;
  /** Epoch milliseconds. */
  modified: number;
}
