/*
 * Gathers the user's notes into one object for a JSON file, and merges such a file back in. Both
 * directions read the notes folder through the same helper, and a note counts as present when its
 * title and text match. The import keeps a fixed order: pictures first, since the numbers they get
 * must go into the note texts, then the notes, then highlights, margin notes and library notes as
 * records. A note that can't be created is counted, and the rest go on.
 */
import { isFailure } from '@contract/notes';
import { isPlainObject } from '@core/isPlainObject';
import { readTime } from '@core/readTime';
import { parseJSON } from '@/utils/parseJSON';
import { addRecords } from '../backup/records';
import { slices } from '../sync/batches';
import type { NoteResult } from './createNotesStore';
import { getAllMarginNotes } from './marginNotes';
import { addPicture, numberPictures } from './notePictures';
import { noteStorage, notesFolderPath, notesStore } from './notesStore';
import { getAllParagraphNotes } from './paragraphNotes';

interface ExportedNote {
  title: string;
  /**
   * Below the folder it was listed in; empty at the top.
   */
  folder: string;
  content: string;
  /** Epoch milliseconds. Older exports don't tell. */
  modified?: number;
}

/** All of the user's notes in one file. */
export interface NotesExport {
  /**
   * The import doesn't look at this, nor at the app, type, time or count. A notes array is all it
   * demands.
   */
  version: 2;
  app: 'Quillmeridian';
  type: 'notes-export';
  exported: string;
  count: number;
  notes: ExportedNote[];
  marginNotes: ReturnType<typeof getAllMarginNotes>;
  libraryNotes: ReturnType<typeof getAllParagraphNotes>;
}

/**
 * Each entry of the file ends as imported, failed or skipped, so these three add up to the total.
 */
type ImportCounts = Record<
  | 'imported'
  | 'failed'
  | 'skipped'
  | 'total'
  | 'marginAdded'
  | 'libraryAdded'
  | 'highlightsAdded'
  | 'picturesAdded',
  number
>;

/** A note that can't be read is left out, and never exported as an empty one. */
export async function exportAllNotes(
  onUnreadable?: (title: string) => void,
  folders?: string[],
): Promise<NotesExport> {
  const notes = await readAllNotes(onUnreadable, folders);
  return {
    version: 2,
    app: 'Quillmeridian',
    type: 'notes-export',
    exported: new Date().toISOString(),
    count: notes.length,
    notes,
    marginNotes: getAllMarginNotes(),
    libraryNotes: getAllParagraphNotes(),
  };
}

/** What the Account screen writes has the highlights too, or every record of the account. */
type ImportedFile = Partial<NotesExport> & {
  highlights?: unknown;
  records?: unknown;
  pictures?: unknown;
};

/** Adds what is not here yet, and overwrites nothing. Of a whole backup it takes the notes alone. */
export async function importNotesFromJson(
  json: string,
): Promise<NoteResult<ImportCounts & { isBackup: boolean }>> {
  const file = parseJSON(json) as ImportedFile | null | undefined;
  if (file === undefined) return { ok: false, error: 'That file is not a valid notes export.' };
  if (!Array.isArray(file?.notes)) return { ok: false, error: 'No notes found in that file.' };

  const root = notesFolderPath();
  // Checked before the first write, so that a folder out of reach leaves pictures, notes and
  // records as they were.
  if (!(await notesStore.ensureFolderExists(root)))
    return { ok: false, error: `The notes folder ${root} can't be reached.` };
  const pictures = isPlainObject(file.pictures) ? Object.entries(file.pictures) : [];
  const numbers = new Map<string, number>();
  let picturesAdded = 0;
  // One after another, as a picture's number depends on the files already there. This also fills
  // `numbers` for the texts below.
  for (const [path, data] of pictures)
    picturesAdded += Number(await addPicture(path, data, numbers));
  const present = new Set((await readAllNotes()).map(titleAndText));
  const counts = { imported: 0, failed: 0, skipped: 0, total: file.notes.length };
  for (const given of file.notes.map(completed)) {
    const content = numberPictures(given.content, given.folder, numbers);
    const note = { ...given, content };
    // A note may be here with its text as given or with numbered pictures: `![[map.png]]` in the
    // file can be `![[map 2.png]]` on this device. Either match skips it.
    if ([given, note].some((it) => present.has(titleAndText(it)))) counts.skipped += 1;
    else if (
      (await notesStore.createNote(root, note.title, note.folder, note.content, note.modified)).ok
    ) {
      // Makes a second copy within the same file count as skipped.
      present.add(titleAndText(note));
      counts.imported += 1;
    } else counts.failed += 1;
  }
  // For a section that the file lacks, JSON.stringify gives undefined and no text.
  const added = await addRecords([
    ['qm_highlights', JSON.stringify(file.highlights)],
    ['qm_margin_notes', JSON.stringify(file.marginNotes)],
    ['qm_library_notes', JSON.stringify(file.libraryNotes)],
  ]);
  return {
    ok: true,
    ...counts,
    marginAdded: added['margin notes'] ?? 0,
    libraryAdded: added['library notes'] ?? 0,
    highlightsAdded: added.highlights ?? 0,
    picturesAdded,
    isBackup: file.records !== undefined,
  };
}

async function readAllNotes(
  onUnreadable?: (title: string) => void,
  folders = [notesFolderPath()],
): Promise<ExportedNote[]> {
  const notes = (await Promise.all(folders.map(notesStore.listNotes))).flat();
  const read: ExportedNote[] = [];
  // A folder out of reach is reported once by its path, in place of a title.
  for (const folder of folders)
    if (!(await notesStore.ensureFolderExists(folder))) onUnreadable?.(`all in ${folder}`);
  for (const slice of slices(notes)) {
    // The results come in the order of the paths, so the index below ties each one to its title
    // and folder.
    const reads = await noteStorage.read(slice.map(({ fullPath }) => fullPath));
    for (const [index, { title, folder }] of slice.entries()) {
      const note = reads[index];
      if (note && !isFailure(note)) {
        const { text, modified } = note;
        read.push({ title, folder, content: text, modified });
      } else onUnreadable?.(title);
    }
  }
  return read;
}

/** The file may hold anything. */
function completed(entry: Partial<Record<keyof ExportedNote, unknown>> | null): ExportedNote {
  // Anything but a string counts as empty: null or a title of 7 becomes "Untitled" with the text
  // "# Untitled" and a blank line.
  const text = (value: unknown) => (typeof value === 'string' ? value : '');
  const title = text(entry?.title) || 'Untitled';
  const content = text(entry?.content) || `# ${title}\n\n`;
  return { title, folder: text(entry?.folder), content, modified: readTime(entry?.modified) };
}

/**
 * Folder and time don't count, so a note that was moved is still recognized. An empty text is
 * completed on both sides alike, and the JSON array keeps title and text apart.
 */
function titleAndText(note: ExportedNote): string {
  const { title, content } = completed(note);
  return JSON.stringify([title, content]);
}
