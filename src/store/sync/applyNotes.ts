import type { IncomingNote } from '../../../contract/account';
import {
  isFailure,
  type NoteEdited,
  type NoteFailure,
  type NoteRead,
} from '../../../contract/notes';
import { announceNoteChanges } from '../notes/noteChanges';
import {
  fromSyncPath,
  noteTitleFromPath,
  numberedTitle,
  sanitizeNoteTitle,
  splitPath,
} from '../notes/noteNames';
import { noteStorage } from '../notes/notesStore';
import { moveInto } from '../notes/trash';
import { type Agreed, agreedOn, enter, isAgreed, type Ledger, queueNotes } from './noteLedger';
import { checkMaySync } from './syncRequest';

/** With the device's name and a number, a conflict copy's name still fits every file system. */
const TITLE_BYTES = 140;
const DEVICE_LETTERS = 24;

/** What became of an incoming note. */
export type Fate = 'applied' | 'conflict' | 'nothing' | NoteFailure;

/** An incoming note beside this device's version of it; null is a note that is not there. */
interface Meeting {
  note: IncomingNote;
  theirs: string | null;
  mine: string | null;
}

const { root, trashFolder } = noteStorage;
const fullPathOf = (path: string) => fromSyncPath(path, root);

/**
 * Brings incoming notes to the disk, and into the ledger. A note is replaced only while it holds
 * the very text that the account was known to have: the queue has no say in that.
 */
export async function applyNotes(
  run: AbortSignal,
  ledger: Ledger,
  notes: IncomingNote[],
): Promise<Map<IncomingNote, Fate>> {
  const fates = new Map<IncomingNote, Fate>();
  const reads = await noteStorage.read(
    notes.map(({ path }) => fullPathOf(path)),
    root,
  );
  const toReplace: (Meeting & { version?: Agreed })[] = [];
  const toCopy: Meeting[] = [];

  async function meet(note: IncomingNote, read: NoteRead): Promise<void> {
    const theirs = note.op === 'del' ? null : (note.content ?? '');
    const [mine, stamp] = isFailure(read) ? [null] : [read.text, read];
    const [their, my] = await Promise.all([agreedOn(theirs), agreedOn(mine, stamp)]);
    if (isAgreed(ledger, note.path, their)) fates.set(note, 'nothing');
    else if (isFailure(read) && read.failure !== 'missing') fates.set(note, read);
    else if (isAgreed(ledger, note.path, my) || (mine === '' && theirs)) {
      toReplace.push({ note, theirs, mine, version: their });
    } else if (theirs && theirs !== mine) toCopy.push({ note, theirs, mine });
    else {
      // The same change on both sides; or a deletion, which gives way to the words written here.
      enter(ledger, note.path, theirs === mine ? my : their);
      fates.set(note, 'nothing');
    }
  }
  await Promise.all(notes.map((note, place) => meet(note, reads[place] as NoteRead)));

  // Deletions first: where letter case does not count, a renamed note may take its old place.
  for (const { note, mine } of toReplace.filter(({ theirs }) => theirs === null)) {
    checkMaySync(run);
    const failure = await discard(fullPathOf(note.path), mine ?? '');
    if (!failure) ledger.delete(note.path);
    fates.set(note, failure ?? 'applied');
  }

  checkMaySync(run);
  const puts = toReplace.filter(({ theirs }) => theirs !== null);
  const edits = puts.map(({ note, theirs, mine }) => ({
    path: fullPathOf(note.path),
    text: theirs,
    expected: mine,
  }));
  const written = await noteStorage.edit(edits, root);
  for (const [place, { note, version }] of puts.entries()) {
    const stamp = written[place] as NoteEdited;
    if (!isFailure(stamp))
      enter(ledger, note.path, version && [version[0], stamp.size, stamp.modified]);
    fates.set(note, isFailure(stamp) ? stamp : 'applied');
  }

  const copies: string[] = [];
  for (const { note, theirs } of toCopy) {
    checkMaySync(run);
    const copy = await keepConflictCopy(note, theirs ?? '');
    if (typeof copy === 'string') {
      copies.push(copy);
      enter(ledger, note.path, await agreedOn(theirs));
    }
    fates.set(note, typeof copy === 'string' ? 'conflict' : copy);
  }

  const applied = notes.filter((note) => fates.get(note) === 'applied');
  announceNoteChanges([
    ...applied.map(({ path, op }) => mutation(op === 'del' ? 'deleteToTrash' : 'writeNote', path)),
    ...copies.map((path) => mutation('createNote', path)),
  ]);
  await queueNotes(run, copies, 'put');
  return fates;
}

function mutation(op: string, path: string) {
  return { op, path: fullPathOf(path), oldPath: null, deleted: op === 'deleteToTrash' };
}

async function discard(path: string, expected: string): Promise<NoteFailure | undefined> {
  const [outcome] = trashFolder
    ? [await moveInto(noteStorage, path, { folder: trashFolder, mark: '-', expected })]
    : await noteStorage.edit([{ path, text: null, expected }]);
  return typeof outcome === 'object' && isFailure(outcome) ? outcome : undefined;
}

/** Gives the copy's sync path. One that an interrupted run has left is not made again. */
async function keepConflictCopy(note: IncomingNote, text: string): Promise<string | NoteFailure> {
  const whole = noteTitleFromPath(note.path);
  const title = whole.slice(
    0,
    new TextEncoder().encodeInto(whole, new Uint8Array(TITLE_BYTES)).read,
  );
  const device = sanitizeNoteTitle(note.device ?? '').slice(0, DEVICE_LETTERS) || 'another device';
  for (let number = 1; ; number += 1) {
    const name = numberedTitle(`${title} (conflict from ${device})`, number);
    const copy = `${splitPath(note.path).folder}${name}.md`;
    const path = fullPathOf(copy);
    const [made] = await noteStorage.edit([{ path, text, expected: null }], root);
    if (!made || !isFailure(made)) return copy;
    if (made.failure !== 'changed') return made;
    const [found] = await noteStorage.read([path], root);
    if (found && !isFailure(found) && found.text === text) return copy;
  }
}
