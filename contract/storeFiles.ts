import type { Owner } from './accountData';

/**
 * The store on disk is one text file a key. Host and page keep the same texts in memory, by file
 * name, and tell a newer text from an older one by the host's running revision number.
 */
export type StoreText = string | null;

/** As a text, or still in the UTF-8 of its file: a start needs few of thousands. */
export type StoreContent = string | Uint8Array;

const decoder = new TextDecoder('utf-8', { ignoreBOM: true });

export function contentText(content: StoreContent): string {
  return typeof content === 'string' ? content : decoder.decode(content);
}

export interface StoreSnapshot {
  revision: number;
  texts: Record<string, StoreContent>;
  /** Files that are there but could not be read. */
  unreadable?: string[];
  /** Whose data it is. */
  owner?: Owner;
}

export interface StoreWrite {
  changes: StoreChange[];
  /** Files that the changes were made from: the write is refused if one has changed since, too. */
  dependsOn?: { file: string; seen: number }[];
  /** The names that stand for pictures in the texts. */
  pictures?: string[];
}

export interface StoreChange {
  file: string;
  /** null removes the file. */
  text: StoreText;
  /** When given, the write is refused if the file has changed since this revision. */
  seen?: number;
}

export interface StoreReply {
  revision: number;
  /** Files that had changed since they were seen, as they are now; nothing was written then. */
  conflicts: { file: string; text: StoreText }[];
  /** False when the texts are in the host's memory but could not be written to disk yet. */
  saved: boolean;
}

export interface StoreCleared {
  revision: number;
  filesDeleted: number;
  errors: string[];
}

/** Another window's write. */
export interface StoreChanges {
  revision: number;
  changes: { file: string; text: StoreText }[];
}
