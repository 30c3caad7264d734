/*
 * Keeps a stored index from the books named in library links to the notes that name them. The
 * builder reads one note a step, so a save can run it in slices. Its result is stored only if the
 * account and the stored index are still those from before the build.
 */
import { idleTime, runGeneratorSliced, type Steps } from '@/utils/slices';
import { getDataOwner } from '../account/owner';
import { loadNoteTexts, type NoteWithText } from '../notes/noteTexts';
import { isDesktopHost } from '../platform';
import { type StoredValue, storedValue } from '../storedValue';
import type { Backlink } from './backlinkIndex';

/** By the text after "library:" in lower case, the notes that hold such a link. */
export type LibraryBacklinkIndex = Record<string, Backlink[]>;

const LONG_FORM = /\[\[library:([^[\]]+)\]\]/gi;

export const libraryBacklinks: StoredValue<LibraryBacklinkIndex> = storedValue(
  'qm_library_backlinks',
  { fallback: {} },
);

/** One note a step. */
export function* libraryBacklinksBuilder(
  notes: readonly { title: string; fullPath: string }[],
  textOf: (fullPath: string) => string,
): Steps<LibraryBacklinkIndex> {
  // A map, because a key such as "constructor" would seem to be present in an empty plain object.
  const index = new Map<string, Backlink[]>();
  for (const { title, fullPath } of notes) {
    const text = textOf(fullPath);
    if (!text) continue;
    const links = [...text.matchAll(LONG_FORM)];
    // An empty name becomes an empty list, which flatMap drops; the set lets a note that repeats a
    // link stand once.
    for (const key of new Set(links.flatMap(([, raw = '']) => raw.trim().toLowerCase() || []))) {
      if (!index.has(key)) index.set(key, []);
      index.get(key)?.push({ noteTitle: title, notePath: fullPath });
    }
    yield;
  }
  return Object.fromEntries(index);
}

/** At the start. Later the Notes screen keeps the index up to date. */
export async function rebuildLibraryBacklinks(): Promise<void> {
  if (!isDesktopHost()) return;
  const owner = getDataOwner();
  const notes = await loadNoteTexts({ pause: idleTime });
  if (owner === getDataOwner()) await saveLibraryBacklinks(notes);
}

export async function saveLibraryBacklinks(notes: readonly NoteWithText[]): Promise<void> {
  const owner = getDataOwner();
  const before = libraryBacklinks.get();
  const texts = new Map(notes.map(({ fullPath, content }) => [fullPath, content]));
  const index = await runGeneratorSliced(
    libraryBacklinksBuilder(notes, (path) => texts.get(path) ?? ''),
  );
  // Other code runs between the slices, so a newer index must not be overwritten by this older
  // one.
  const isOvertaken = owner !== getDataOwner() || before !== libraryBacklinks.get();
  if (!isOvertaken && JSON.stringify(index) !== JSON.stringify(before)) libraryBacklinks.set(index);
}
