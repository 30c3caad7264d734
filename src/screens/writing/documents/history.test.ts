/*
 * Checks the undo history on writing documents, with mergeDocs passed in to reconcile versions.
 * Fake timers set the pauses: two changes recorded at the same instant become one step, and one
 * recorded 2000 ms later starts the next.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { newWritingDoc, type WritingDoc } from '@/shared/documents/writing/document';
import { mergeDocs } from '@/store/documentMerge';
import { createHistory } from '@/utils/undoHistory';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const start = newWritingDoc();
const titled = (title: string, doc: WritingDoc = start): WritingDoc => ({ ...doc, title });

test('what is typed between two pauses is undone at once, and can be done again', () => {
  const history = createHistory<WritingDoc>(mergeDocs);
  const [a, ab, abc] = [titled('a'), titled('ab'), titled('abc')];
  history.record(start, a, 'typing');
  history.record(a, ab, 'typing');
  vi.advanceTimersByTime(2000);
  history.record(ab, abc, 'typing');
  // toBe compares by identity. The document handed in is the very object that was recorded, so the
  // recorded earlier object itself must come back, not an equal copy.
  expect(history.undo(abc)?.state).toBe(ab);
  expect(history.undo(ab)?.state).toBe(start);
  expect(history.undo(start)).toBeNull();
  expect(history.redo(start)?.state).toBe(ab);
});

test('an undo keeps the block that another screen has added, and never replaces another text', () => {
  const history = createHistory<WritingDoc>(mergeDocs);
  const a = titled('a');
  history.record(start, a);
  const added = newWritingDoc().blocks;
  expect(history.undo({ ...a, blocks: [...a.blocks, ...added] })?.state).toEqual({
    ...start,
    blocks: [...start.blocks, ...added],
  });
  history.record(start, a);
  const other = newWritingDoc();
  // Undo has to leave the content of a separately made document as it is, though a step is still
  // recorded.
  expect(history.undo(other)?.state).toEqual(other);
});
