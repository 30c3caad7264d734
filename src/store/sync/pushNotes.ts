import type { OutgoingNote, Push } from '@contract/account';
import { isFailure, type NoteRead } from '@contract/notes';
import { isSyncPath } from '../notes/noteNames';
import { type NoteChange, pendingNoteChanges } from '../notes/noteQueue';
import { noteStorage } from '../notes/notesStore';
import { batches, isTooLarge, slices } from './batches';
import { pushBatch } from './exchange';
import { agreedOn, isAgreed } from './noteLedger';
import { type NotesShelf, type SentNote, syncPathOf } from './notesShelf';
import { markNotesSeeded, notesSeeded } from './syncMarkers';
import { checkMaySync, syncRequest } from './syncRequest';

const BATCH_NOTES = 500;

export interface PushTally {
  pushed: number;
  /** What went wrong with single notes, by path. */
  problems: Map<string, string>;
}

/** Without a note to send where the account holds the same already. */
type Outgoing = SentNote & { note?: OutgoingNote };

/** Sends what the disk holds now, whatever the queue calls the change. Adds what it does to `tally`. */
export async function pushNotes(
  run: AbortSignal,
  shelf: NotesShelf,
  tally: PushTally,
): Promise<void> {
  async function* readQueued(): AsyncGenerator<Outgoing> {
    // A note whose pull is outstanding waits: its push would write over words nobody here has seen.
    const due = pendingNoteChanges().filter(({ path }) => !shelf.retry.has(syncPathOf(path)));
    for (const slice of slices(due)) {
      const paths = slice.map(({ path }) => path);
      const reads = await noteStorage.read(paths, noteStorage.root);
      yield* slice.flatMap((change, place) => toOutgoing(change, reads[place] as NoteRead) ?? []);
    }
  }

  /** null for a change that stays queued. */
  function toOutgoing(change: NoteChange, read: NoteRead): Outgoing | null {
    const path = syncPathOf(change.path);
    if (!isSyncPath(path)) return { change };
    if (isFailure(read)) {
      if (read.failure === 'error') return holdBack(path, `could not be read (${read.message})`);
      const isDeleted = read.failure === 'missing' && shelf.ledger.has(path);
      return isDeleted ? { change, note: { path, op: 'del' } } : { change };
    }
    if (read.text === '') return holdBack(path);
    if (isTooLarge(read.text)) return holdBack(path, 'is too large');
    const agreed = agreedOn(read.text, read);
    if (isAgreed(shelf.ledger, path, read.text)) return { change, agreed };
    return { change, agreed, note: { path, op: 'put', content: read.text } };
  }

  function holdBack(path: string, problem?: string): null {
    console.warn('[sync] SKIPPED (unreadable or empty):', path);
    if (problem) tally.problems.set(path, problem);
    return null;
  }

  // The queue is rewritten once: after a crash the ledger tells what need not be sent again.
  const done: NoteChange[] = [];
  try {
    for await (const batch of batches(readQueued(), BATCH_NOTES, lengthOf)) {
      const notes = batch.flatMap(({ note }) => note ?? []);
      const sent = batch.map(({ change, agreed }) => ({ change, agreed }));
      const send = (push: Push) => syncRequest(run, 'POST /notes/push', { ...push, notes });
      await (notes.length > 0 ? pushBatch(run, shelf, sent, send) : shelf.settle(sent));
      tally.pushed += notes.length;
      done.push(...batch.map(({ change }) => change));
    }
  } finally {
    if (done.length > 0) await shelf.dequeue(done);
  }
  checkMaySync(run);
  if (!notesSeeded()) await markNotesSeeded();
}

function lengthOf({ note }: Outgoing): number {
  return note?.op === 'put' ? note.content.length : 0;
}
