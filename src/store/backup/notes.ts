/** Brings the notes of a backup into the notes folder. */
import { isFailure, type NoteEdited, type NoteRead } from '@contract/notes';
import { isPlainObject } from '@core/isPlainObject';
import { readTime } from '@core/readTime';
import { reportNoteChanges } from '../notes/noteChanges';
import {
  fromSyncPath,
  isSyncPath,
  noteTitleFromPath,
  numberedTitle,
  sanitizeFolderPath,
  sanitizeNoteTitle,
  shorterPaths,
  splitPath,
} from '../notes/noteNames';
import { numberPictures } from '../notes/notePictures';
import { isNotesFolderSynced, noteStorage, notesFolderPath } from '../notes/notesStore';

interface AddedNotes {
  count: number;
  /** The titles of those that could not be written. */
  failed: string[];
}

interface WantedNote {
  /** Below the notes folder. */
  path: string;
  /** What to call it where the disk refuses that. */
  otherPaths: string[];
  text: string;
  /** Before its pictures got other names. */
  givenText: string;
  /** Older backups don't tell. */
  modified?: number;
}

export function restoredNotesFolder(): string {
  return isNotesFolderSynced() ? noteStorage.root : notesFolderPath();
}

/**
 * Adds the notes whose words are not here yet, and writes over none: beside another note of its name
 * one gets a number. `pictures` has the numbers of theirs.
 */
export async function addNotes(
  notes: unknown[],
  pictures: ReadonlyMap<string, number>,
): Promise<AddedNotes> {
  const { root } = noteStorage;
  const folder = restoredNotesFolder();
  const added: AddedNotes = { count: 0, failed: [] };

  async function addAll(notes: WantedNote[], number: number): Promise<void> {
    if (notes.length === 0) return;
    const numbered = notes.map(({ path }) => numberedPath(path, number));
    const spelled = await noteStorage.respell(folder, numbered);
    const edits = notes.map(({ text, modified }, at) => {
      return { path: fromSyncPath(spelled[at] ?? '', folder), text, expected: null, modified };
    });
    const outcomes = await noteStorage.edit(edits, folder);

    const written = edits.filter((_, at) => failureOf(outcomes[at]) === undefined);
    added.count += written.length;
    reportNoteChanges(
      root,
      written.map(({ path }) => ({ op: 'createNote', path, oldPath: null, deleted: false })),
    );

    const refused: WantedNote[] = [];
    const taken: { note: WantedNote; path: string }[] = [];
    for (const [at, note] of notes.entries()) {
      const failure = failureOf(outcomes[at]);
      const [path, ...otherPaths] = note.otherPaths;
      if (failure === 'changed') taken.push({ note, path: edits[at]?.path ?? '' });
      else if (failure === 'name' && path) refused.push({ ...note, path, otherPaths });
      else if (failure) added.failed.push(noteTitleFromPath(note.path));
    }
    const found = await noteStorage.read(
      taken.map(({ path }) => path),
      folder,
    );
    const others = taken.filter(({ note }, at) => !holds(found[at], note));
    await addAll(refused, number);
    await addAll(
      others.map(({ note }) => note),
      number + 1,
    );
  }

  const wanted = notes.filter(isPlainObject).flatMap((note) => toWanted(note, pictures));
  // A backup has the notes of the default folder too, beside those of the one that the user chose.
  const inRoot = await noteStorage.read(wanted.map(({ path }) => fromSyncPath(path, root)));
  const missing = wanted.filter((note, at) => !holds(inRoot[at], note));
  await addAll(missing, 1);
  return added;
}

function holds(found: NoteRead | undefined, { text, givenText }: WantedNote): boolean {
  if (found === undefined || isFailure(found)) return false;
  return found.text.includes(text) || found.text.includes(givenText);
}

function toWanted(
  { title, folder, content, modified }: Record<string, unknown>,
  pictures: ReadonlyMap<string, number>,
): WantedNote[] {
  const name = typeof title === 'string' ? title : '';
  const below = typeof folder === 'string' ? folder : '';
  const exact = pathOf(below, name);
  const isExact = !/[/\\]/.test(name) && isSyncPath(exact);
  const path = isExact
    ? exact
    : pathOf(sanitizeFolderPath(below) ?? '', sanitizeNoteTitle(name) || 'Untitled');
  if (typeof content !== 'string') return [];
  const text = numberPictures(content, below, pictures);
  const otherPaths = shorterPaths(path);
  return [{ path, otherPaths, text, givenText: content, modified: readTime(modified) }];
}

function pathOf(folder: string, title: string): string {
  return folder ? `${folder}/${title}.md` : `${title}.md`;
}

function numberedPath(path: string, number: number): string {
  return `${splitPath(path).folder}${numberedTitle(noteTitleFromPath(path), number)}.md`;
}

function failureOf(outcome: NoteEdited | undefined) {
  return outcome && isFailure(outcome) ? outcome.failure : undefined;
}
