const STEPS_KEPT = 100;
const RECORDS_KEPT = 50;
/** Typing is undone by as much as was written between two pauses, but never by pages. */
const PAUSE_MS = 1000;
const LONGEST_MS = 8000;

interface Step<State> {
  before: State;
  after: State;
  /** Changes of one group that follow each other closely are one step. */
  group?: string;
  beganAt: number;
  endedAt: number;
}

/**
 * What the user did to a text, to undo it. `join` puts a step's text in place of one that has changed
 * since: it keeps what others have written, or gives null where that is another text altogether.
 */
export function createHistory<State>(
  join: (mine: State, theirs: State, before: State) => State | null,
) {
  let done: Step<State>[] = [];
  let undone: Step<State>[] = [];

  function record(before: State, after: State, group?: string): void {
    const now = Date.now();
    const last = done.at(-1);
    const goesOn =
      last?.after === before &&
      group !== undefined &&
      group === last.group &&
      now - last.endedAt < PAUSE_MS &&
      now - last.beganAt < LONGEST_MS;
    if (goesOn) Object.assign(last, { after, endedAt: now });
    else done = [...done, { before, after, group, beganAt: now, endedAt: now }].slice(-STEPS_KEPT);
    undone = [];
  }

  /** For what belongs to the latest change, but took longer. */
  function complete(before: State, after: State): void {
    const last = done.at(-1);
    if (last?.after === before) last.after = after;
    else record(before, after);
  }

  function clear(): void {
    done = [];
    undone = [];
  }

  /** Null when there is nothing to undo, or another text has taken the place of this one. */
  function undo(now: State): State | null {
    const step = done.pop();
    if (!step) return null;
    undone.push(step);
    return replace(now, step.after, step.before);
  }

  function redo(now: State): State | null {
    const step = undone.pop();
    if (!step) return null;
    done.push({ ...step, group: undefined });
    return replace(now, step.before, step.after);
  }

  function replace(now: State, from: State, to: State): State | null {
    const next = now === from ? to : join(to, now, from);
    if (next === null) clear();
    return next;
  }

  return { record, complete, undo, redo, clear };
}

/** Letters that follow each other are undone together; what is typed over a selection is not. */
export function typingGroup(action: string, before: string, after: string): string {
  return `${action} ${Math.sign(after.length - before.length)}`;
}

/** The histories of the records that were written in last, which outlive their editors. */
export function historyPerRecord<History>() {
  const histories = new Map<string, History>();

  function historyOf(id: string, create: () => History): History {
    const history = histories.get(id) ?? create();
    histories.delete(id);
    histories.set(id, history);
    const [oldest = id] = histories.keys();
    if (histories.size > RECORDS_KEPT) histories.delete(oldest);
    return history;
  }

  function rename(from: string, to: string): void {
    const history = histories.get(from);
    if (!history) return;
    histories.delete(from);
    histories.set(to, history);
  }

  return { historyOf, rename, forget: (id: string) => void histories.delete(id) };
}
