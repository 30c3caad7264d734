/** By which a change of a note is noticed without reading it. */
export interface NoteStamp {
  size: number;
  /** Epoch milliseconds. */
  modified: number;
}

export interface ListedNote extends NoteStamp {
  /** Below the listed folder, its parts joined by "/". */
  relativePath: string;
}

export interface NoteFailure {
  /**
   * "missing": no such note. "changed": it does not hold what was expected. "taken": the name it
   * was to move to. "outside": links lead out of the folder it must lie in. "name": the disk takes no
   * such name. "error": the disk refused for another reason.
   */
  failure: 'missing' | 'changed' | 'taken' | 'outside' | 'name' | 'error';
  message: string;
}

export type NoteRead = (NoteStamp & { text: string }) | NoteFailure;

export interface NoteEdit {
  path: string;
  /** The new text; null removes the note. */
  text: string | null;
  /** Instead of being removed, the note moves here, unless that name is taken. */
  moveTo?: string;
  /** The edit is made only if the note still holds this text; null: if there is no such note. */
  expected?: string | null;
  /** When the text was written, in epoch milliseconds, where that was not now. */
  modified?: number;
}

/** The stamp of the note that was written, or that a removed or moved one had. */
export type NoteEdited = NoteStamp | NoteFailure;

/** One change of a note, as the notes store announces it. */
export interface NoteMutation {
  /** The operation's name. */
  op: string;
  path: string;
  /** Where a renamed note was before. */
  oldPath: string | null;
  deleted: boolean;
  /** The sync is about to put the account's text into a damaged file, or has put an old or new one. */
  damage?: 'found' | 'mended' | 'mended with news';
}

/** One citation of a passage in a note. */
export interface BacklinkEntry {
  /** Null when the whole chapter is cited. */
  verse: number | null;
  /** Null unless a range is cited; 999 is the chapter's end. */
  verseEnd: number | null;
  noteTitle: string;
  notePath: string;
}

/** By book and chapter, such as "John 3". */
export type BibleBacklinkIndex = Record<string, BacklinkEntry[]>;

/** Which notes the index was brought up to date with. */
export type BacklinkChange = { full: true } | { paths: string[] };

export function isFailure(outcome: NoteRead | NoteEdited): outcome is NoteFailure {
  return 'failure' in outcome;
}

/** Notes are Markdown files; what begins with a dot is not part of them. */
export function isNoteName(name: string): boolean {
  return /^[^.].*\.md$/is.test(name);
}
