import {
  isFailure,
  type NoteEdit,
  type NoteEdited,
  type NoteFailure,
  type NoteRead,
} from '@contract/notes';
import { oneLine } from '@core/text/oneLine';
import { reportNoteChanges } from './noteChanges';
import {
  fromSyncPath,
  type NoteFile,
  numberedTitle,
  sanitizeFolderPath,
  sanitizeNoteTitle,
  splitPath,
  toNoteFile,
} from './noteNames';
import type { NoteStorage } from './noteStorage';
import { moveFromTrash, moveToTrash } from './trash';

export type NoteResult<Fields = unknown> = ({ ok: true } & Fields) | { ok: false; error: string };

/** Nothing here rejects. Every change is announced, and queued if the note follows the account. */
export interface NotesStore {
  getDefaultNotesFolder(): string;
  /** False also for a folder that the user chose and that is gone, which is not made again. */
  ensureFolderExists(folder: string): Promise<boolean>;
  /** The last changed come first. */
  listNotes(folder: string): Promise<NoteFile[]>;

  /** For editors, which must never take an unreadable note for an empty one. */
  openNote(fullPath: string): Promise<NoteResult<{ text: string }>>;
  /** For indexes: an unreadable note is empty. */
  readNote(fullPath: string): Promise<string>;
  /** As readNote, for many in one step. */
  readNotes(fullPaths: string[]): Promise<string[]>;

  /**
   * An editor names the text it started from as `expected`; the write then fails if the sync or
   * another window has changed the note since. Null expects no such note.
   */
  writeNote(
    fullPath: string,
    text: string,
    guard?: { expected: string | null },
  ): Promise<NoteResult>;
  /** A title that is taken gets a number; without a text the note holds it as its heading, as it was typed. */
  createNote(
    folder: string,
    title: string,
    subFolder?: string,
    text?: string,
    /** When it was written, in epoch milliseconds: without it, now. */
    modified?: number,
  ): Promise<NoteResult<{ note: NoteFile }>>;
  renameNote(
    fullPath: string,
    title: string,
  ): Promise<NoteResult<{ fullPath: string; unchanged?: true }>>;
  /** The folder is the one that it is listed in, else the default one. */
  deleteToTrash(
    fullPath: string,
    folder?: string,
  ): Promise<NoteResult<{ appTrash?: true; trashedTo?: string }>>;
  deletePermanent(fullPath: string): Promise<NoteResult>;

  listTrash(): Promise<NoteFile[]>;
  /** To where it was, but in the given folder, else in the default one. */
  restoreFromTrash(trashPath: string, folder?: string): Promise<NoteResult<{ fullPath: string }>>;
  deleteFromTrash(trashPath: string): Promise<NoteResult>;
  emptyTrash(): Promise<NoteResult<{ removed: number }>>;
}

export function createNotesStore(storage: NoteStorage): NotesStore {
  const { root, trashFolder } = storage;

  const edit = async (edit: NoteEdit) => (await storage.edit([edit]))[0] as NoteEdited;
  const respell = async (folder: string, path: string) =>
    (await storage.respell(folder, [path]))[0] ?? path;

  function report(
    op: string,
    path: string,
    { oldPath = null as string | null, deleted = false } = {},
  ) {
    reportNoteChanges(root, [{ op, path, oldPath, deleted }]);
  }

  async function listNotes(folder: string): Promise<NoteFile[]> {
    const listed = (await storage.list(folder)).sort((one, other) => other.modified - one.modified);
    return listed.map((note) => toNoteFile(folder, note));
  }

  async function openNote(path: string): Promise<NoteResult<{ text: string }>> {
    const read = (await storage.read([path]))[0] as NoteRead;
    return isFailure(read) ? failed('readNote', read) : { ok: true, text: read.text };
  }

  async function readNotes(paths: string[]): Promise<string[]> {
    return (await storage.read(paths)).map((read) => {
      if (!isFailure(read)) return read.text;
      failed('readNote', read);
      return '';
    });
  }

  async function createNote(
    folder: string,
    wanted: string,
    subFolder = '',
    text?: string,
    modified?: number,
  ): Promise<NoteResult<{ note: NoteFile }>> {
    const sanitized = sanitizeFolderPath(subFolder);
    if (sanitized === null || !folder) return { ok: false, error: 'the folder has no valid name' };
    const below = sanitized && (await respell(folder, sanitized));
    // Where it can't be made, the note fails too, and says why.
    if (below) await storage.makeFolder(fromSyncPath(below, folder));
    for (let number = 1; ; number += 1) {
      const title = numberedTitle(sanitizeNoteTitle(wanted) || 'Untitled', number);
      // A title that exists in another letter case is spelled so here, and is then found taken.
      const relativePath = await respell(folder, below ? `${below}/${title}.md` : `${title}.md`);
      const path = fromSyncPath(relativePath, folder);
      const outcome = await edit({
        path,
        text: text ?? `# ${numberedTitle(oneLine(wanted) || 'Untitled', number)}\n\n`,
        expected: null,
        modified,
      });
      if (!isFailure(outcome)) {
        report('createNote', path);
        return { ok: true, note: toNoteFile(folder, { relativePath, ...outcome }) };
      }
      if (outcome.failure !== 'changed') return failed('createNote', outcome);
    }
  }

  async function remove(op: string, path: string): Promise<NoteResult> {
    const outcome = await edit({ path, text: null });
    if (isFailure(outcome) && outcome.failure !== 'missing') return failed(op, outcome);
    report(op, path, { deleted: true });
    return { ok: true };
  }

  const listTrash = async () => (trashFolder ? listNotes(trashFolder) : []);

  return {
    getDefaultNotesFolder: () => root,
    ensureFolderExists: storage.makeFolder,
    listNotes,
    openNote,
    readNote: async (path) => (await readNotes([path]))[0] ?? '',
    readNotes,

    async writeNote(path, text, guard) {
      const outcome = await edit({ path, text, ...guard });
      if (isFailure(outcome)) return failed('writeNote', outcome);
      report('writeNote', path);
      return { ok: true };
    },
    createNote,
    async renameNote(oldPath, wanted) {
      const title = sanitizeNoteTitle(wanted);
      if (!title) return { ok: false, error: 'Title cannot be empty.' };
      const { folder, name: oldName } = splitPath(oldPath);
      const name = `${title}.md`;
      const fullPath = folder + name;
      if (fullPath === oldPath) {
        report('renameNote', fullPath);
        return { ok: true, fullPath, unchanged: true };
      }
      const taken = { ok: false, error: `A note named "${title}" already exists.` } as const;
      if (![name, oldName].includes(await respell(folder, name))) return taken;
      const outcome = await edit({ path: oldPath, text: null, moveTo: fullPath });
      if (isFailure(outcome)) {
        return outcome.failure === 'taken' ? taken : failed('renameNote', outcome);
      }
      report('renameNote', fullPath, { oldPath });
      return { ok: true, fullPath };
    },
    async deleteToTrash(path, folder = root) {
      if (!trashFolder) return remove('deleteToTrash', path);
      if (await storage.toSystemTrash?.(path)) {
        report('deleteToTrash', path, { deleted: true });
        return { ok: true };
      }
      const trashedTo = await moveToTrash(storage, path, { folder, trash: trashFolder });
      if (typeof trashedTo !== 'string') return failed('deleteToTrash (app trash)', trashedTo);
      report('deleteToTrash', path, { deleted: true });
      return { ok: true, appTrash: true, trashedTo };
    },
    deletePermanent: (path) => remove('deletePermanent', path),

    listTrash,
    async restoreFromTrash(trashPath, folder = root) {
      if (!trashFolder) return { ok: false, error: 'No trash on this device.' };
      const fullPath = await moveFromTrash(storage, trashPath, { folder, trash: trashFolder });
      if (typeof fullPath !== 'string') return failed('restoreFromTrash', fullPath);
      report('restoreFromTrash', fullPath);
      return { ok: true, fullPath };
    },
    deleteFromTrash: (path) => remove('deleteFromTrash', path),
    async emptyTrash() {
      const edits = (await listTrash()).map(({ fullPath }) => ({ path: fullPath, text: null }));
      const outcomes = await storage.edit(edits);
      const failure = outcomes.filter(isFailure).find((it) => it.failure !== 'missing');
      return failure ? failed('emptyTrash', failure) : { ok: true, removed: outcomes.length };
    },
  };
}

function failed(operation: string, { message }: NoteFailure): { ok: false; error: string } {
  console.error(`${operation} failed:`, message);
  return { ok: false, error: message };
}
