import type { IncomingNote, Since } from '@contract/account';
import { isSyncPath } from '../notes/noteNames';
import { applyNotes, type Meeting } from './applyNotes';
import { slices } from './batches';
import { pullPages } from './exchange';
import type { NotesShelf } from './notesShelf';
import { checkMaySync, syncRequest } from './syncRequest';

const SKIPPED = 'was skipped: it is no note inside the notes folder';

export interface PullTally {
  applied: number;
  conflicts: number;
  /** What went wrong with single notes, by path. */
  problems: Map<string, string>;
}

/** Adds what it does to `tally`, for a run may pull more than once, or be cut short. */
export async function pullNotes(
  run: AbortSignal,
  shelf: NotesShelf,
  tally: PullTally,
): Promise<void> {
  async function take(notes: IncomingNote[]): Promise<void> {
    const named = notes.filter(({ path }) => path);
    if (named.length === 0) return;
    for (const { path } of named) if (!isSyncPath(path)) tally.problems.set(path, SKIPPED);
    for (const slice of slices(named.filter(({ path }) => isSyncPath(path)))) {
      for (const meeting of await applyNotes(run, shelf, slice)) count(meeting);
    }
    await shelf.keep();
  }

  function count({ note, fate }: Meeting): void {
    shelf.retry.delete(note.path);
    tally.problems.delete(note.path);
    if (fate === 'replace' || fate === 'discard') tally.applied += 1;
    if (fate === 'copy') tally.conflicts += 1;
    if (typeof fate === 'string') return;
    const isOutside = fate.failure === 'outside';
    if (!isOutside) shelf.retry.set(note.path, note);
    tally.problems.set(
      note.path,
      isOutside ? SKIPPED : `could not be written yet (${fate.message})`,
    );
  }

  checkMaySync(run);
  if (shelf.getCursor() !== null) await shelf.queueChanged();
  const fetchPage = (ask: Since) => syncRequest(run, 'GET /notes/pull', ask);
  await pullPages(run, shelf, fetchPage, ({ notes }) => take(notes));
  await take([...shelf.retry.values()]);
}
