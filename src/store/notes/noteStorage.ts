import type { ListedNote, NoteEdit, NoteEdited, NoteRead } from '@contract/notes';

/** Where the notes lie. Nothing here rejects: each note fails by itself. */
export interface NoteStorage {
  /** The default notes folder. */
  root: string;
  /** null where there is no trash. */
  trashFolder: string | null;
  /** Reads afresh what is kept in memory; rejects when that fails. */
  load(): Promise<void>;
  /** Forgets every note, where they are no files of the user's; tells whether it did. */
  clear(): Promise<boolean>;
  makeFolder(folder: string): Promise<boolean>;
  list(folder: string): Promise<ListedNote[]>;
  /** The relative paths in the letter case that the folder already uses for their parts. */
  respell(folder: string, paths: string[]): Promise<string[]>;
  /** With `within`, every path must lie in that folder. */
  read(paths: string[], within?: string): Promise<NoteRead[]>;
  /** Inside the folder named by `within`, a note's missing folders are made. */
  edit(edits: NoteEdit[], within?: string): Promise<NoteEdited[]>;
  /** Tells whether the system's trash has taken the note. */
  toSystemTrash?(path: string): Promise<boolean>;
}
