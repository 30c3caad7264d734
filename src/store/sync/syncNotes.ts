import type { NotesSynced } from '@contract/sync';
import { outcome, pullThenPush } from './exchange';
import { loadNoteSyncState } from './noteSyncState';
import { type PullProgress, pullNotes } from './pullNotes';
import { type PushProgress, pushNotes } from './pushNotes';

const PROBLEMS_SHOWN = 3;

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
  return {
    push: { ...outcome(failed.push ?? describe(up.problems)), pushed: up.pushed },
    pull: { ...outcome(failed.pull ?? describe(down.problems)), applied, conflicts },
  };
}

function describe(problems: Map<string, string>): string {
  const shown = [...problems].slice(0, PROBLEMS_SHOWN).map(([path, what]) => `"${path}" ${what}`);
  const more = problems.size - shown.length;
  return [...shown, ...(more > 0 ? [`and ${more} more`] : [])].join(', ');
}
