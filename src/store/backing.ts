export interface Change {
  key: string;
  /** null removes the key. */
  text: string | null;
  /** The new text was made from the one read: refuse it if another window has written since. */
  madeFromRead?: boolean;
}

/** Where the store's texts live. */
export interface Backing {
  /** A file that can't be read gives an empty text, as any other that has lost its content. */
  read(key: string): string | null;
  /**
   * Writes all changes, or none and gives the keys that another window had changed: of those made
   * from a read, and of those they depend on. Throws where the host refuses them or is gone.
   */
  write(changes: Change[], dependsOn?: string[]): string[];
  /** As write, while the page goes on; it rejects where the host cannot be reached. */
  writeInBackground(changes: Change[], dependsOn: string[]): Promise<string[]>;
  /** False for a value that lives only as long as the page: its storage is full, or its data put away. */
  isKept(key: string): boolean;
  /** False while the disk refuses what this or another window has written. */
  isOnDisk(): boolean;
  /** Keeps for the next start what could not be written. */
  keepCopies(changes: Change[]): void;
  /** Gives what earlier runs could not write, once. */
  takeCopies(): Copy[];
  keys(): string[];
  fileNames(): string[];
  clear(): { filesDeleted: number; errors: string[] };
}

export interface Copy {
  key: string;
  /** null for a key that was removed. */
  text: string | null;
  /** False when the file has been written since. */
  isNewest: boolean;
}
