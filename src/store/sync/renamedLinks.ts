/**
 * When a note is renamed, the program writes its new name into every note that links to it. Who has
 * done no more than that has not edited those notes.
 */
import { isNotesFolderSynced } from '../notes/notesStore';
import { linkRestorer, renameLinksInNotes } from '../noteText/renameLinks';
import type { NoteAction } from './noteActions';
import { equalsBase } from './noteBases';
import { fullPathOf, type NoteSyncState } from './noteSyncState';

/** For a note that has changed on both sides. */
export async function actionDespiteLinks(
  { bases, renamed }: NoteSyncState,
  path: string,
  mine: string,
  theirs: string,
): Promise<NoteAction> {
  if (!isNotesFolderSynced()) return 'copy';
  let [ours, others] = [mine, theirs];
  for (const [now, { from }] of renamed) {
    const [first = now, ...later] = from;
    for (const name of [now, ...later]) {
      const restore = await linkRestorer(fullPathOf(now), fullPathOf(name), fullPathOf(first));
      [ours, others] = [restore(ours, fullPathOf(path)), restore(others, fullPathOf(path))];
    }
  }
  if (ours === others || equalsBase(bases, path, ours)) return 'overwrite';
  return equalsBase(bases, path, others) ? 'keep' : 'copy';
}

/**
 * What was written on one device still has the name that a note had there. Where the note was renamed, that
 * name in a new link means another one.
 */
export async function renameOldLinks(
  { renamed }: NoteSyncState,
  fetched: readonly string[],
): Promise<void> {
  if (!isNotesFolderSynced()) return;
  const fromElsewhere = new Set(fetched.map(fullPathOf));
  for (const [now, { from, isElsewhere = false }] of renamed) {
    const isOld = (path: string) => fromElsewhere.has(path) !== isElsewhere;
    for (const name of from) await renameLinksInNotes(fullPathOf(name), fullPathOf(now), isOld);
  }
}
