/** Reading and writing the note in the editor, so that no version of it is written over unseen. */
import { isFailure, type NoteRead } from '@contract/notes';
import type { NoteResult } from '@/store/notes/createNotesStore';
import { type NoteFile, noteTitleFromPath, splitPath, toSyncPath } from '@/store/notes/noteNames';
import { noteStorage, notesFolderPath, notesStore } from '@/store/notes/notesStore';
import { type NoteFormat, parseNoteFormat, serializeNoteFormat } from '@/store/noteText/noteFormat';
import { conflictPath } from '@/store/sync/conflictCopy';
import { hashOf } from '@/store/sync/noteBases';
import { type Draft, dropDraft, readDraft } from './drafts';

const WRITE_TRIES = 3;

/** A note as the editor shows it. */
export interface Page {
  /** Its lines end in line feeds, as a text area's do. */
  text: string;
  format: NoteFormat;
}

export function toPage(file: string): Page {
  const { body, format } = parseNoteFormat(file);
  return { text: body.replace(/\r\n?/g, '\n'), format };
}

export function isSamePage(a: Page, b: Page): boolean {
  return a.text === b.text && JSON.stringify(a.format) === JSON.stringify(b.format);
}

/** An unchanged page gives the very same file, and a changed one keeps its line ends. */
export function toFile(page: Page, base: string): string {
  if (isSamePage(page, toPage(base))) return base;
  const file = serializeNoteFormat(page.format, page.text);
  return /^[^\n]*\r\n/.test(base) ? file.replaceAll('\n', '\r\n') : file;
}

export async function readFile(path: string): Promise<NoteRead> {
  return (await noteStorage.read([path]))[0] as NoteRead;
}

/** A version that has arrived since `base` was read is first put into a conflict copy. */
export async function writeFile(
  path: string,
  file: string,
  base: string,
): Promise<NoteResult<{ copy: NoteFile | null }>> {
  let expected: string | null = base;
  let copy: NoteFile | null = null;
  for (let tries = 1; ; tries += 1) {
    const written = await notesStore.writeNote(path, file, { expected });
    if (written.ok) return { ok: true, copy };
    const found = await readFile(path);
    if (tries === WRITE_TRIES) return written;
    if (isFailure(found)) {
      if (found.failure !== 'missing') return written;
      await notesStore.ensureFolderExists(splitPath(path).folder);
      expected = null;
      continue;
    }
    if (found.text === expected) return written;
    expected = found.text;
    if (found.text === file) continue;
    const title = noteTitleFromPath(conflictPath({ path, op: 'del', device: '' }));
    copy = await createBeside(path, title, found.text);
    if (!copy) return { ok: false, error: 'the version that arrived meanwhile could not be kept' };
  }
}

/** The page that a draft holds, where that is more than the file. */
export function unsavedPage(path: string, file: string): (Page & { draft: Draft }) | null {
  const draft = readDraft(path);
  const saved = toPage(file);
  const page = draft && {
    text: draft.content,
    format: { ...saved.format, ...draft.format },
    draft,
  };
  return page && !isSamePage(page, saved) ? page : null;
}

export function isDraftOutdated({ base, at }: Draft, file: { text: string; modified: number }) {
  return base ? base !== hashOf(file.text) : file.modified > at;
}

/** For a note that is not open. */
export async function saveDraft(path: string): Promise<void> {
  const file = await readFile(path);
  if (isFailure(file)) return;
  const unsaved = unsavedPage(path, file.text);
  if (!unsaved) return;
  if (isDraftOutdated(unsaved.draft, file)) await keepDraftAsNote(path);
  else await writeFile(path, toFile(unsaved, file.text), file.text);
}

/** Makes a note of a draft that can't go back into its own. */
export async function keepDraftAsNote(path: string): Promise<NoteFile | null> {
  const draft = readDraft(path);
  if (!draft) return null;
  const title = `${noteTitleFromPath(path).slice(0, 100)} (unsaved draft)`;
  const copy = await createBeside(path, title, serializeNoteFormat(draft.format, draft.content));
  if (copy) dropDraft(path);
  return copy;
}

function createBeside(path: string, title: string, text: string): Promise<NoteFile | null> {
  const root = notesFolderPath();
  const below = toSyncPath(path, root);
  return notesStore.createNote(root, title, below === path ? '' : splitPath(below).folder, text);
}
