/*
 * Checks undo and redo with a `join` that always gives null, so only a text identical to the
 * step's own can be moved.
 */
import { expect, test } from 'vitest';
import { createHistory } from './undoHistory';

test('what stands in another text is not undone, and what was undone can still come back', () => {
  const history = createHistory<string>(() => null);
  history.record('', 'Come home.', 'insertText', [0, 10]);
  history.record('Come home. Come in.', 'Come home. Come in. He waits.', undefined, [19, 29]);
  const undone = history.undo('Come home. Come in. He waits.');
  expect(undone).toEqual({ state: 'Come home. Come in.', caret: 19 });
  // The step left ends at 'Come home.', not at this text; the refusal leaves both stacks as they
  // were.
  expect(history.undo('Come home. Come in.')).toBeNull();
  const redone = history.redo('Come home. Come in.');
  expect(redone).toEqual({ state: 'Come home. Come in. He waits.', caret: 29 });
});
