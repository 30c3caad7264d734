import type { OutgoingNote, Push } from '@contract/account';
import { isFailure } from '@contract/notes';
import type { NoteProblem } from '@contract/sync';
import { isDamagedText } from '@core/text/isDamagedText';
import { isSyncPath } from '../notes/noteNames';
import { markEmptied, type NoteChange, pendingNoteChanges } from '../notes/noteQueue';
import { batches, bytesOf, slices } from './batches';
import { pushBatch } from './exchange';
import { equalsBase, toBase } from './noteBases';
import { type NoteSyncState, type SentNote, syncPathOf } from './noteSyncState';
import { markNotesSeeded, notesSeeded } from './syncMarkers';
import { checkMaySync, syncRequest } from './syncRequest';
import { type ExactRead, readExactly } from './twins';

const BATCH_NOTES = 500;

export interface PushProgress {
  pushed: number;
  /** What went wrong with single notes, by path. */
  problems: Map<string, NoteProblem>;
}

/** Without a note to send where the account holds the same already. */
type Outgoing = SentNote & { note?: OutgoingNote; bytes?: number };

/** Sends the queued notes as the disk holds them now. Adds what it does to `progress`. */
export async function pushNotes(
  run: AbortSignal,
  state: NoteSyncState,
  progress: PushProgress,
): Promise<void> {
  async function* readQueued(): AsyncGenerator<Outgoing> {
    // A note whose pull is outstanding waits: its push would write over words nobody here has seen.
    const due = pendingNoteChanges().filter(({ path }) => !state.retry.has(syncPathOf(path)));
    // Deletions first: on the other devices they free the names that were changed in letter case only.
    const ordered = [
      ...due.filter(({ op }) => op === 'del'),
      ...due.filter(({ op }) => op !== 'del'),
    ];
    for (const slice of slices(ordered)) {
      const reads = await readExactly(slice.map(({ path }) => syncPathOf(path)));
      yield* slice.flatMap((change, index) => toOutgoing(change, reads[index] as ExactRead) ?? []);
    }
  }

  /** null for a change that stays queued. */
  function toOutgoing(change: NoteChange, { read }: ExactRead): Outgoing | null {
    const path = syncPathOf(change.path);
    if (!isSyncPath(path)) return { change };
    if (isFailure(read)) {
      if (read.failure === 'error')
        return holdBack({ path, kind: 'unreadable', message: read.message });
      if (read.failure !== 'missing' || !state.bases.has(path)) return { change };
      // A note that has vanished since it was saved is left to the next scan.
      if (change.op !== 'del') return null;
      const movedTo = change.movedTo && syncPathOf(change.movedTo);
      return { change, note: { path, op: 'del', ...(movedTo && { movedTo }) } };
    }
    if (!read.text.trim()) {
      markEmptied(change);
      return holdBack({ path });
    }
    if (isDamagedText(read.text))
      return holdBack({ path, kind: 'unreadable', message: 'the file is damaged' });
    const bytes = bytesOf(read.text);
    if (bytes > state.mostBytes) return holdBack({ path, kind: 'too large' });
    const base = toBase(read.text, read);
    if (equalsBase(state.bases, path, read.text)) return { change, base };
    return {
      change,
      base,
      bytes,
      note: { path, op: 'put', content: read.text, modified: read.modified },
    };
  }

  /** An empty note is no problem. */
  function holdBack({ path, kind, message }: Partial<NoteProblem> & { path: string }): null {
    console.warn('[sync] SKIPPED (unreadable or empty):', path);
    if (kind) progress.problems.set(path, { path, kind, message });
    return null;
  }

  // The queue is rewritten once: after a crash the bases tell what need not be sent again.
  const done: NoteChange[] = [];
  try {
    for await (const batch of batches(readQueued(), BATCH_NOTES, sizeOf)) {
      const notes = batch.flatMap(({ note }) => note ?? []);
      const sent = batch.map(({ change, base }) => ({ change, base }));
      const send = (push: Push) => syncRequest(run, 'POST /notes/push', { ...push, notes });
      const bytes = batch.reduce((sum, entry) => sum + (entry.bytes ?? 0), 0);
      await (notes.length > 0 ? pushBatch(run, state, sent, bytes, send) : state.acknowledge(sent));
      progress.pushed += notes.length;
      done.push(...batch.map(({ change }) => change));
    }
  } finally {
    await state.dequeue(done);
  }
  checkMaySync(run);
  if (!notesSeeded()) await markNotesSeeded();
}

function sizeOf({ note, bytes = 0 }: Outgoing): number {
  return note ? bytesOf(note.path) + bytes : 0;
}
