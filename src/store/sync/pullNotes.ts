/*
 * Brings the account's changed notes to this disk and tallies the outcome in the caller's
 * `progress`. The disk is scanned first, or the sync started over if the stored state is not
 * intact; then pages are pulled and applied, and the retry list is tried last. `applyAll` handles
 * each batch and hands every result to `record`, which keeps the retry list and the tallies in
 * step.
 */
import type { IncomingNote, Since } from '@contract/account';
import type { NoteProblem } from '@contract/sync';
import { isSyncPath } from '../notes/noteNames';
import { type ApplyResult, applyNotes } from './applyNotes';
import { slices } from './batches';
import { pullPages, startOver } from './exchange';
import type { NoteSyncState } from './noteSyncState';
import { renameOldLinks } from './renamedLinks';
import { applyUnderNewNames, followRenames } from './renamedNotes';
import { scanNotes } from './scanNotes';
import { checkMaySync, syncRequest } from './syncRequest';

export interface PullProgress {
  applied: number;
  conflicts: number;
  /** What went wrong with single notes, by path. */
  problems: Map<string, NoteProblem>;
}

/** Adds what it does to `progress`, for a run may pull more than once, or be cut short. */
export async function pullNotes(
  run: AbortSignal,
  state: NoteSyncState,
  progress: PullProgress,
): Promise<void> {
  /** The paths whose files have got the account's text. */
  const fetched: string[] = [];

  async function applyAll(notes: IncomingNote[]): Promise<void> {
    // Entries without a path are dropped silently; a path that is no sync path is reported, but
    // never reaches the retry list.
    const named = notes.filter(({ path }) => path);
    if (named.length === 0) return;
    for (const { path } of named) if (!isSyncPath(path)) fail({ path, kind: 'no note' });
    const sound = named.filter(({ path }) => isSyncPath(path));
    progress.applied += await followRenames(run, state, sound);
    for (const result of await applyUnderNewNames(run, state, sound)) record(result);
    for (const slice of slices(sound)) {
      for (const result of await applyNotes(run, state, slice)) record(result);
    }
    await state.persist();
  }

  function fail(problem: NoteProblem): void {
    progress.problems.set(problem.path, problem);
  }

  // Clears what an earlier attempt left for this path, then enters it anew if writing failed
  // again. An `outside` failure is reported without a retry.
  function record(result: ApplyResult): void {
    const { note } = result;
    state.retry.delete(note.path);
    progress.problems.delete(note.path);
    if ('action' in result) {
      if (result.action === 'copy' || result.action === 'rename') progress.conflicts += 1;
      else if (result.action !== 'keep') progress.applied += 1;
      if (result.action === 'overwrite') fetched.push(note.path);
    } else if (result.failure === 'outside') fail({ path: note.path, kind: 'no note' });
    else {
      state.retry.set(note.path, note);
      fail({ path: note.path, kind: 'unwritten', message: result.message });
    }
  }

  async function reset(): Promise<void> {
    state.bases.clear();
    state.retry.clear();
    await state.persist();
    await scanNotes(run, state);
  }

  checkMaySync(run);
  // A shallow copy: it shares the maps with `state`, so `reset` empties them for both.
  const resettable = { ...state, reset };
  await (state.isIntact() ? scanNotes(run, state) : startOver(run, resettable));
  const fetchPage = (query: Since) => syncRequest(run, 'GET /notes/pull', query);
  await pullPages(run, resettable, fetchPage, ({ notes }) => applyAll(notes));
  // Includes notes that failed in the pages just pulled. The array is a snapshot, since `record`
  // changes the map meanwhile.
  await applyAll([...state.retry.values()]);
  checkMaySync(run);
  if (progress.applied > 0) await renameOldLinks(state, fetched);
}
