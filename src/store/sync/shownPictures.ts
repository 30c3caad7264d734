import { isFailure } from '@contract/notes';
import { yieldToEventLoop } from '@/utils/slices';
import { getAllMarginNotes } from '../notes/marginNotes';
import { type NoteFile, splitPath } from '../notes/noteNames';
import {
  findPicture,
  findPictureNames,
  isPicturePath,
  listPictureFiles,
  type PictureFile,
} from '../notes/notePictures';
import { noteStorage, notesStore } from '../notes/notesStore';
import { slices } from './batches';

/** The pictures of scanned margin notes lie beside the notes folder. */
const SCANS = '../MarginScans/';
const SCAN_NAME = /^[\w-]+\.png$/i;

/** Whether a picture of the account may be written there. */
export function isSyncedPicture(path: string): boolean {
  return path.startsWith(SCANS) ? SCAN_NAME.test(path.slice(SCANS.length)) : isPicturePath(path);
}

export async function listSyncedFiles(): Promise<Map<string, PictureFile>> {
  const scans = await listPictureFiles(`${noteStorage.root}/${SCANS}`);
  const files = [
    ...(await listPictureFiles(noteStorage.root)),
    ...scans.map((file) => ({ ...file, path: SCANS + file.path })),
  ];
  return new Map(files.flatMap((file) => (isSyncedPicture(file.path) ? [[file.path, file]] : [])));
}

/** Of the paths, those whose pictures a note shows; where several would do, the first. */
export async function findShownPictures(paths: string[]): Promise<Set<string>> {
  const shown = new Set(paths.filter(isInMarginNote()));
  for (const slice of slices(await readPictureNames())) {
    for (const { folder, names } of slice) {
      for (const name of names) {
        const path = findPicture(paths, name, folder);
        if (path) shown.add(path);
      }
    }
    await yieldToEventLoop();
  }
  return shown;
}

function isInMarginNote(): (path: string) => boolean {
  const notes = Object.values(getAllMarginNotes()).flat();
  const names = new Set(notes.flatMap(({ image }) => (image ? SCANS + splitPath(image).name : [])));
  return (path) => names.has(path);
}

type NoteNames = Pick<NoteFile, 'folder' | 'modified' | 'size'> & { names: string[] };

let known = new Map<string, NoteNames>();

/** The pictures that the notes of the synced folder name. Only changed notes are read again. */
async function readPictureNames(): Promise<NoteNames[]> {
  const read = new Map<string, NoteNames>();
  for (const slice of slices(await notesStore.listNotes(noteStorage.root))) {
    const isKnown = ({ fullPath, modified, size }: NoteFile) => {
      const note = known.get(fullPath);
      return note?.modified === modified && note.size === size;
    };
    const changed = slice.filter((note) => !isKnown(note));
    const texts =
      changed.length > 0 ? await noteStorage.read(changed.map((it) => it.fullPath)) : [];
    for (const note of slice) {
      const text = texts[changed.indexOf(note)];
      // A picture that only this note shows would be forgotten.
      if (text && isFailure(text)) throw new Error(`${note.title}: ${text.message}`);
      const names = text ? findPictureNames(text.text) : (known.get(note.fullPath)?.names ?? []);
      const { folder, modified, size } = note;
      read.set(note.fullPath, { folder, modified, size, names });
    }
  }
  known = read;
  return [...read.values()].filter(({ names }) => names.length > 0);
}
