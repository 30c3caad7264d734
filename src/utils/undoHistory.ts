const STEPS_KEPT = 100;
const RECORDS_KEPT = 50;
/** Typing is undone by as much as was written between two pauses, but never by pages. */
const PAUSE_MS = 1000;
const LONGEST_MS = 8000;
const DRAGGING = /^(deleteByDrag|insertFromDrop)/;

/** Where the caret stood before and after a change, in the letters of its text. */
export type Carets = [before: number, after: number];

interface Step<State> {
  before: State;
  after: State;
  /** Changes of one group that follow each other closely are one step. */
  group?: string;
  carets?: Carets;
  beganAt: number;
  endedAt: number;
  /** How many changes it holds. */
  count: number;
}

interface Move<State> {
  state: State;
  /** Where it stood then; not given for a text in which others have written since. */
  caret?: number;
}

let steps = 0;

/** Of all that the user does and can undo, wherever that is kept. What a text takes back counts no more. */
export function countStep(by = 1): void {
  steps += by;
}

export const stepsDone = () => steps;

/**
 * What the user did to a text, to undo it. `join` puts a step's text in place of one that has changed
 * since: it keeps what others have written, or gives null where that is another text altogether.
 */
export function createHistory<State>(
  join: (mine: State, theirs: State, before: State) => State | null,
  count = countStep,
) {
  let done: Step<State>[] = [];
  let undone: Step<State>[] = [];

  function record(before: State, after: State, group?: string, carets?: Carets): void {
    count();
    const now = Date.now();
    const last = done.at(-1);
    const goesOn =
      last?.after === before &&
      group !== undefined &&
      group === last.group &&
      now - last.endedAt < PAUSE_MS &&
      now - last.beganAt < LONGEST_MS;
    const step = { before, after, group, carets, beganAt: now, endedAt: now, count: 1 };
    if (!goesOn) done = [...done, step].slice(-STEPS_KEPT);
    else {
      Object.assign(last, { after, endedAt: now, count: last.count + 1 });
      if (last.carets && carets) last.carets = [last.carets[0], carets[1]];
    }
    undone = [];
  }

  /** For what belongs to the latest change, but took longer. */
  function complete(before: State, after: State): void {
    const last = done.at(-1);
    if (last?.after === before) last.after = after;
    else record(before, after);
  }

  /** Null when there is nothing to undo, or another text has taken the place of this one. */
  function undo(now: State): Move<State> | null {
    const step = done.at(-1);
    const move = step && replace(now, step.after, step.before, step.carets?.[0]);
    if (!move) return null;
    done.pop();
    undone.push(step);
    count(-step.count);
    return move;
  }

  function redo(now: State): Move<State> | null {
    const step = undone.at(-1);
    const move = step && replace(now, step.before, step.after, step.carets?.[1]);
    if (!move) return null;
    undone.pop();
    done.push({ ...step, group: undefined });
    count(step.count);
    return move;
  }

  function replace(now: State, from: State, to: State, caret?: number): Move<State> | null {
    if (now === from) return { state: to, caret };
    const state = join(to, now, from);
    return state === null ? null : { state };
  }

  return { record, complete, undo, redo };
}

/**
 * Letters that follow each other are undone together, and so are the two halves of a drag; what is typed
 * over a selection is not. The caret tells them apart: in HTML a letter can make a text shorter, as its
 * last space is written `&nbsp;`.
 */
export function inputGroup(inputType: string, [before, after]: Carets): string {
  return DRAGGING.test(inputType) ? 'drag' : `${inputType} ${Math.sign(after - before)}`;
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
