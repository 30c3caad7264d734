import type { IncomingNote } from '@contract/account';
import {
  isFailure,
  type NoteEdited,
  type NoteFailure,
  type NoteMutation,
  type NoteRead,
} from '@contract/notes';
import { announceNoteChanges } from '../notes/noteChanges';
import { noteStorage } from '../notes/notesStore';
import { moveInto } from '../notes/trash';
import { keepConflictCopy } from './conflictCopy';
import { agreedOn, enter, isAgreed, type Ledger } from './noteLedger';
import { fullPathOf, type NotesShelf } from './notesShelf';
import { checkMaySync } from './syncRequest';

/** An incoming note beside this device's version of it; null is a note that is not there. */
export interface Meeting {
  note: IncomingNote;
  theirs: string | null;
  mine: string | null;
  /** What is to be done, and then what was. */
  fate: 'nothing' | 'replace' | 'discard' | 'copy' | NoteFailure;
}

const { root, trashFolder } = noteStorage;

/**
 * Brings incoming notes to the disk, and into the ledger. A note is replaced only while it holds
 * the very text that the account was known to have: the queue has no say in that.
 */
export async function applyNotes(
  run: AbortSignal,
  shelf: NotesShelf,
  notes: IncomingNote[],
): Promise<Meeting[]> {
  const { ledger } = shelf;
  const paths = notes.map(({ path }) => fullPathOf(path));
  const reads = await noteStorage.read(paths, root);
  const meetings = notes.map((note, place) => meet(ledger, note, reads[place] as NoteRead));
  const due = (wanted: Meeting['fate']) => meetings.filter(({ fate }) => fate === wanted);

  // Deletions first: where letter case does not count, a renamed note may take its old place.
  for (const meeting of due('discard')) {
    checkMaySync(run);
    await discard(ledger, meeting);
  }
  checkMaySync(run);
  await replace(ledger, due('replace'));
  const copies: string[] = [];
  for (const meeting of due('copy')) {
    checkMaySync(run);
    copies.push(...(await copy(ledger, meeting)));
  }

  announceNoteChanges([
    ...due('discard').map(({ note }) => mutation('deleteToTrash', note.path)),
    ...due('replace').map(({ note }) => mutation('writeNote', note.path)),
    ...copies.map((path) => mutation('createNote', path)),
  ]);
  await shelf.queue(copies, 'put');
  return meetings;
}

function meet(ledger: Ledger, note: IncomingNote, read: NoteRead): Meeting {
  const theirs = note.op === 'del' ? null : (note.content ?? '');
  const [mine, stamp] = isFailure(read) ? [null] : [read.text, read];
  const ending = (fate: Meeting['fate']) => ({ note, theirs, mine, fate });

  if (isAgreed(ledger, note.path, theirs)) return ending('nothing');
  if (isFailure(read) && read.failure !== 'missing') return ending(read);
  if (isAgreed(ledger, note.path, mine)) return ending(theirs === null ? 'discard' : 'replace');
  if (theirs && theirs !== mine) return ending(mine === '' ? 'replace' : 'copy');
  // The same change on both sides; or a deletion, which gives way to the words written here.
  enter(ledger, note.path, agreedOn(theirs, theirs === mine ? stamp : undefined));
  return ending('nothing');
}

async function discard(ledger: Ledger, meeting: Meeting): Promise<void> {
  const [path, expected] = [fullPathOf(meeting.note.path), meeting.mine ?? ''];
  const [outcome] = trashFolder
    ? [await moveInto(noteStorage, path, { folder: trashFolder, mark: '-', expected })]
    : await noteStorage.edit([{ path, text: null, expected }]);
  if (typeof outcome === 'object' && isFailure(outcome)) meeting.fate = outcome;
  else ledger.delete(meeting.note.path);
}

async function replace(ledger: Ledger, meetings: Meeting[]): Promise<void> {
  const edits = meetings.map(({ note, theirs, mine }) => ({
    path: fullPathOf(note.path),
    text: theirs,
    expected: mine,
  }));
  const outcomes = await noteStorage.edit(edits, root);
  for (const [place, meeting] of meetings.entries()) {
    const outcome = outcomes[place] as NoteEdited;
    if (isFailure(outcome)) meeting.fate = outcome;
    else enter(ledger, meeting.note.path, agreedOn(meeting.theirs, outcome));
  }
}

/** Gives the copy's path, if one was made. */
async function copy(ledger: Ledger, meeting: Meeting): Promise<string[]> {
  const made = await keepConflictCopy(meeting.note, meeting.theirs ?? '');
  if (typeof made !== 'string') {
    meeting.fate = made;
    return [];
  }
  enter(ledger, meeting.note.path, agreedOn(meeting.theirs));
  return [made];
}

function mutation(op: string, path: string): NoteMutation {
  return { op, path: fullPathOf(path), oldPath: null, deleted: op === 'deleteToTrash' };
}
