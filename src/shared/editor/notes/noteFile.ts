/** Reading and writing the note in the editor, so that no version of it is written over unseen. */
import { isFailure, type NoteRead } from '@contract/notes';
import { isSoundText } from '@core/text/isDamagedText';
import type { NoteResult } from '@/store/notes/createNotesStore';
import { type Draft, dropDraft, readDrafts } from '@/store/notes/drafts';
import { type NoteFile, noteTitleFromPath, splitPath, toSyncPath } from '@/store/notes/noteNames';
import { noteStorage, notesFolderPath, notesStore } from '@/store/notes/notesStore';
import { type NoteFormat, parseNoteFormat, serializeNoteFormat } from '@/store/noteText/noteFormat';
import { conflictPath } from '@/store/sync/conflictCopy';
import { hashOf } from '@/store/sync/noteBases';
import { mergeText } from '@/store/textMerge';

const WRITE_TRIES = 3;

/** A note as the editor shows it. */
export interface Page {
  /** Its lines end in line feeds, as a text area's do. */
  text: string;
  format: NoteFormat;
}

/** Some programs begin a file with this mark, and look for it again. */
const BYTE_ORDER_MARK = /^\uFEFF/;

export function toPage(file: string): Page {
  const { body, format } = parseNoteFormat(file.replace(BYTE_ORDER_MARK, ''));
  return { text: body.replace(/\r\n?/g, '\n'), format };
}

export function isSamePage(a: Page, b: Page): boolean {
  return a.text === b.text && JSON.stringify(a.format) === JSON.stringify(b.format);
}

/** An unchanged page gives the very same file, and a changed one keeps its line ends. */
export function toFile(page: Page, base: string): string {
  if (isSamePage(page, toPage(base))) return base;
  const mark = BYTE_ORDER_MARK.exec(base) ?? '';
  const file = mark + serializeNoteFormat(page.format, page.text);
  return /^[^\n]*\r\n/.test(base) ? file.replaceAll('\n', '\r\n') : file;
}

/** What was changed on each side since `before`. The same sentence, changed on both, stands twice. */
export function joinPages(mine: Page, theirs: Page, before: Page): Page & { isConflict: boolean } {
  const isFormatMine = JSON.stringify(mine.format) !== JSON.stringify(before.format);
  const { format } = isFormatMine ? mine : theirs;
  if (theirs.text === before.text || theirs.text === mine.text)
    return { text: mine.text, format, isConflict: false };
  if (mine.text === before.text) return { text: theirs.text, format, isConflict: false };
  const { text, isConflict } = mergeText('text', mine.text, theirs.text, before.text);
  // The empty lines at the end are where someone is about to write.
  const end = /\n\s*$/.exec(mine.text)?.[0] ?? '';
  return { text: text + end, format, isConflict };
}

export async function readFile(path: string): Promise<NoteRead> {
  return (await noteStorage.read([path]))[0] as NoteRead;
}

/**
 * A version that has arrived since `base` was read is joined with this one. Where both have changed
 * the same sentence, it is first put into a conflict copy. Gives back what was written.
 */
export async function writeFile(
  path: string,
  page: Page,
  base: string,
): Promise<NoteResult<{ file: string; saved: Page; copy: NoteFile | null }>> {
  let saved = page;
  let file = toFile(page, base);
  let expected: string | null = base;
  let copy: NoteFile | null = null;
  for (let tries = 1; ; tries += 1) {
    const written = await notesStore.writeNote(path, file, { expected });
    if (written.ok) return { ok: true, file, saved, copy };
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
    // Emptied or damaged there and written in here: this text stays whole, as in a sync.
    const theirs = isSoundText(toPage(found.text).text) ? found.text : base;
    const joined = joinPages(page, toPage(theirs), toPage(base));
    if (!joined.isConflict) {
      saved = joined;
      file = toFile(joined, theirs);
      continue;
    }
    const title = noteTitleFromPath(conflictPath({ path, op: 'del', device: '' }));
    copy = await createBeside(path, title, found.text);
    if (!copy) return { ok: false, error: 'the version that arrived meanwhile could not be kept' };
  }
}

export function draftPage({ content, format }: Draft, file: string): Page {
  return { text: content, format: { ...toPage(file).format, ...format } };
}

/**
 * Of a note's drafts, the newest that was made from this very file is given back, and of a damaged
 * file's the newest of all. The others that hold more than the file become notes of their own; one
 * that can't stays for the next time.
 */
export async function settleDrafts(path: string, file: { text: string; modified: number }) {
  let current: Draft | undefined;
  const copies: NoteFile[] = [];
  for (const draft of readDrafts(path)) {
    const page = draftPage(draft, file.text);
    const hasChanged = draft.base ? draft.base !== hashOf(file.text) : file.modified > draft.at;
    if (isSamePage(page, toPage(file.text)) || page.text === current?.content)
      dropDraft(path, draft);
    else if (!current && !(hasChanged && isSoundText(file.text))) current = draft;
    else {
      const copy = await keepDraftAsNote(path, draft);
      if (copy) copies.push(copy);
    }
  }
  return { current, copies };
}

/** Makes a note of a draft that can't go back into its own. */
export async function keepDraftAsNote(path: string, draft: Draft): Promise<NoteFile | null> {
  const title = `${noteTitleFromPath(path).slice(0, 100)} (unsaved draft)`;
  const copy = await createBeside(path, title, serializeNoteFormat(draft.format, draft.content));
  if (copy) dropDraft(path, draft);
  return copy;
}

async function createBeside(path: string, title: string, text: string): Promise<NoteFile | null> {
  const created = await notesStore.createNote(notesFolderPath(), title, subFolderOf(path), text);
  return created.ok ? created.note : null;
}

/** Empty for a note that lies elsewhere. */
export function subFolderOf(path: string): string {
  const below = toSyncPath(path, notesFolderPath());
  return below === path ? '' : splitPath(below).folder;
}
