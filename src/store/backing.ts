export interface Change {
  key: string;
  /** null removes the key. */
  text: string | null;
  /** The new text was made from the one read: refuse it if another window has written since. */
  madeFromRead?: boolean;
}

/** Where the store's texts live. */
export interface Backing {
  read(key: string): string | null;
  /**
   * Writes all changes, or none and gives the keys that another window had changed: of those made
   * from a read, and of those they depend on.
   */
  write(changes: Change[], dependsOn?: string[]): string[];
  /** As write, while the page goes on; it rejects where the host cannot be reached. */
  writeInBackground(changes: Change[], dependsOn: string[]): Promise<string[]>;
  fileNames(): string[];
  clear(): { filesDeleted: number; errors: string[] };
}
