import type { WritingDoc } from '@/shared/documents/writing/document';
import { mergeDocs } from '@/store/documentMerge';

const STEPS_KEPT = 100;
/** Typing is undone by as much as was written between two pauses, but never by pages. */
const PAUSE_MS = 1000;
const LONGEST_MS = 8000;

interface Step {
  before: WritingDoc;
  after: WritingDoc;
  /** Changes of one group that follow each other closely are one step. */
  group?: string;
  beganAt: number;
  endedAt: number;
}

/**
 * What the user did to the document, to undo it. Chromium's own history knows only what was typed:
 * not a block that was split, deleted or moved.
 */
export function createHistory() {
  let done: Step[] = [];
  let undone: Step[] = [];

  function record(before: WritingDoc, after: WritingDoc, group?: string): void {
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
  function complete(before: WritingDoc, after: WritingDoc): void {
    const last = done.at(-1);
    if (last?.after === before) last.after = after;
    else record(before, after);
  }

  function clear(): void {
    done = [];
    undone = [];
  }

  /** Null when there is nothing to undo, or another device's text has taken the document's place. */
  function undo(doc: WritingDoc): WritingDoc | null {
    const step = done.pop();
    if (!step) return null;
    undone.push(step);
    return replace(doc, step.after, step.before);
  }

  function redo(doc: WritingDoc): WritingDoc | null {
    const step = undone.pop();
    if (!step) return null;
    done.push({ ...step, group: undefined });
    return replace(doc, step.before, step.after);
  }

  /** Blocks that another screen has added meanwhile stay. */
  function replace(doc: WritingDoc, from: WritingDoc, to: WritingDoc): WritingDoc | null {
    const next = doc === from ? to : mergeDocs(to, doc, from);
    if (!next) clear();
    return next;
  }

  return { record, complete, undo, redo, clear };
}
