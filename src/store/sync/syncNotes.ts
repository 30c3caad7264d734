/*
 * Runs one exchange of notes and folds both directions into a single result. The two halves share
 * one loaded state and count into tallies made here, so what a half did before it failed is still
 * reported.
 */
import type { NoteProblem, NotesSynced, TransferProblem } from '@contract/sync';
import { outcome, pullThenPush } from './exchange';
import { loadNoteSyncState } from './noteSyncState';
import { type PullProgress, pullNotes } from './pullNotes';
import { type PushProgress, pushNotes } from './pushNotes';

/** Exchanges the notes of the default folder with the account. */
export async function syncNotes(run: AbortSignal): Promise<NotesSynced> {
  const state = loadNoteSyncState(run);
  const down: PullProgress = { applied: 0, conflicts: 0, problems: new Map() };
  const up: PushProgress = { pushed: 0, problems: new Map() };
  const failed = await pullThenPush(
    () => pullNotes(run, state, down),
    () => pushNotes(run, state, up),
  );
  const { applied, conflicts } = down;
  // A failure that ended a whole half goes before the problems of single notes, which count only
  // where `failed` has nothing for that half.
  return {
    push: { ...outcome(failed.push ?? toProblem(up.problems)), pushed: up.pushed },
    pull: { ...outcome(failed.pull ?? toProblem(down.problems)), applied, conflicts },
    ...(state.oddPaths.length > 0 && { leftOut: state.oddPaths }),
  };
}

function toProblem(notes: Map<string, NoteProblem>): TransferProblem | undefined {
  return notes.size > 0 ? { kind: 'notes', notes: [...notes.values()] } : undefined;
}
