export interface FileEntry {
  name: string;
  isFolder: boolean;
  size: number;
  /** Epoch milliseconds. */
  modified: number;
}
