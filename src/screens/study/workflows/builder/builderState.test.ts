/*
 * Checks the builder's actions on small workflows written as pictures. A picture such as "a b | c"
 * is turned into a state, one action runs on it, and the result is drawn again with a star before
 * the selected step. One comparison so covers the order of steps, the bounds of phases and the
 * selection. The last test covers the cases where no step is left or nothing changes.
 */
import { expect, test } from 'vitest';
import { normaliseWorkflow, type StudyWorkflow } from '../store/workflow';
import {
  addPhase,
  type BuilderState,
  bringBack,
  copyPhase,
  copyStep,
  dropStep,
  removePhase,
  removeStep,
  selectedStep,
  shiftPhase,
  startBuilding,
} from './builderState';

/** "a b | c" has two phases; each step's title is its id. */
function start(picture: string, selected: string): BuilderState {
  // Each word character becomes a step of its own, and the blanks between bars give a phase
  // without steps, as in "a b | | c".
  const phases = picture.split('|').map((words, index) => ({
    id: `p${index}`,
    steps: (words.match(/\w/g) ?? []).map((title) => ({ id: title, title })),
  }));
  // Opened as not new, the state starts clean, so a later isDirty of true comes from the action
  // under test.
  const state = startBuilding(normaliseWorkflow({ phases }, true) as StudyWorkflow, false);
  const phase = phases.findIndex(({ steps }) => steps.some(({ id }) => id === selected));
  const step = phases[phase]?.steps.findIndex(({ id }) => id === selected) ?? 0;
  return { ...state, selected: { phase, step } };
}

/**
 * The star goes by object identity and not by title, so a step and its copy can be told apart in
 * 'a *a b'.
 */
const pictureOf = (state: BuilderState) =>
  state.workflow.phases
    .map(({ steps }) =>
      steps.map((step) => (step === selectedStep(state) ? `*${step.title}` : step.title)).join(' '),
    )
    .join(' | ');

/**
 * With nothing removed the slice is empty and the state comes back as it was.
 */
const undo = (state: BuilderState) =>
  state.removed.slice(-1).reduce((now, removed) => bringBack(now, removed), state);

/**
 * The same place twice takes b and then c, because c has moved up to step 1 by then.
 */
const removeTwo = (state: BuilderState) =>
  removeStep(removeStep(state, { phase: 0, step: 1 }), { phase: 0, step: 1 });

test.each<[string, string, (state: BuilderState) => BuilderState, string]>([
  ['a b c', 'b', (it) => removeStep(it, { phase: 0, step: 1 }), 'a *c'],
  ['a b c', 'c', (it) => removeStep(it, { phase: 0, step: 2 }), 'a *b'],
  ['a b | | c', 'c', (it) => removeStep(it, { phase: 2, step: 0 }), 'a *b |  | '],
  ['a | b c', 'a', (it) => removeStep(it, { phase: 0, step: 0 }), ' | *b c'],
  ['a b', 'a', (it) => copyStep(it, { phase: 0, step: 0 }), 'a *a b'],
  ['a b c', 'c', (it) => dropStep(it, 'a', { phase: 0, step: 2 }), 'b *a c'],
  ['a b c', 'b', (it) => dropStep(it, 'c', { phase: 0, step: 0 }), '*c a b'],
  ['a b | c', 'a', (it) => dropStep(it, 'a', { phase: 1, step: 1 }), 'b | c *a'],
  ['a | b', 'b', (it) => copyPhase(it, 0), 'a | a | *b'],
  ['a | b', 'b', (it) => removePhase(it, 1), '*a'],
  ['a b | c', 'c', (it) => undo(removeStep(it, { phase: 0, step: 1 })), 'a *b | c'],
  ['a | b c | d', 'a', (it) => undo(removePhase(it, 1)), 'a | *b c | d'],
  ['a b c', 'a', (it) => undo(undo(removeTwo(it))), 'a *b c'],
  ['a | b', 'a', (it) => shiftPhase(it, 1, -1), '*b | a'],
  ['a', 'a', (it) => addPhase(it, true), 'a | *'],
  ['a', 'a', (it) => addPhase(it, false), '*a | '],
])('"%s" with %s selected (%#)', (picture, selected, act, expected) => {
  const state = act(start(picture, selected));
  expect(pictureOf(state)).toBe(expected);
  expect(state.isDirty).toBe(true);
});

test('without any step nothing is selected, and a move that changes nothing leaves no change', () => {
  const state = start('a', 'a');
  expect(selectedStep(removeStep(state, { phase: 0, step: 0 }))).toBeUndefined();
  expect(removePhase(state, 0)).toBe(state);
  expect(dropStep(state, 'gone', { phase: 0, step: 0 })).toBe(state);
});
