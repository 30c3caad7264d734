/*
 * Holds the state of the workflow builder and computes the next one without changing the old. The
 * edits themselves come from the store's editing functions; most actions here pass the edited
 * workflow to change, which sets the dirty flag, clears old problems and settles the selection
 * through nearestStep. Deletions also go on the removed list, from which bringBack can restore
 * them.
 */
import {
  deleteStep,
  duplicateStep,
  findStep,
  insertStep,
  moveStep,
  moveStepBy,
  type StepPlace,
  updatePhase,
  validateWorkflow,
  deletePhase as withoutPhase,
  addPhase as withPhase,
  duplicatePhase as withPhaseCopy,
  movePhase as withPhaseMoved,
} from '../store/editing';
import type { StudyWorkflow, WorkflowPhase, WorkflowStep } from '../store/workflow';

/** A workflow while it is edited. Each function below gives the state after one action. */
export interface BuilderState {
  /**
   * Replaced and not altered in place, since change tells by identity whether anything happened.
   */
  workflow: StudyWorkflow;
  isDirty: boolean;
  /** Where there is no step at all, an empty place. */
  selected: StepPlace;
  /** The steps whose cards stand open in a narrow pane, by id. */
  open: readonly string[];
  /** What kept the workflow from being saved. */
  problems: readonly string[];
  /** What was deleted and can be brought back, the latest last. */
  removed: readonly Removed[];
}

/**
 * The optional undefined phase lets bringBack tell the two kinds apart by looking at phase alone.
 */
type Removed = { at: StepPlace } & (
  | { step: WorkflowStep; phase?: undefined }
  | { phase: WorkflowPhase }
);

const FIRST = { phase: 0, step: 0 };

/**
 * A new workflow starts with its first card open. It counts as changed at once only when it was
 * copied from a template or comes from a draft; a blank new one stays clean until the first edit.
 */
export function startBuilding(
  workflow: StudyWorkflow,
  isNew: boolean,
  isDraft = false,
): BuilderState {
  const selected = nearestStep(workflow, FIRST);
  const state = { workflow, selected, open: [], problems: [], removed: [] };
  const isCopy = isNew && !!workflow.templateOf;
  return { ...(isNew ? withOpenCard(state) : state), isDirty: isCopy || isDraft };
}

/** Puts the changed workflow in place. Without a place, the selected step stays selected. */
export function change(
  state: BuilderState,
  workflow: StudyWorkflow,
  place = findStep(workflow, selectedStep(state)?.id) ?? state.selected,
): BuilderState {
  // An edit that returns the same object counts as no edit: the dirty flag, the problems and the
  // selection stay as they are.
  if (workflow === state.workflow) return state;
  const selected = nearestStep(workflow, place);
  return { ...state, workflow, selected, isDirty: true, problems: [] };
}

export function selectedStep({ workflow, selected }: Pick<BuilderState, 'workflow' | 'selected'>) {
  return workflow.phases[selected.phase]?.steps[selected.step];
}

export function toggleCard(state: BuilderState, id: string): BuilderState {
  const { open } = state;
  return { ...state, open: open.includes(id) ? open.filter((it) => it !== id) : [...open, id] };
}

export function addStep(state: BuilderState, phase: number, after?: number): BuilderState {
  // The place of the new step comes from insertStep, as after may be left out.
  const { workflow, at } = insertStep(state.workflow, phase, after);
  return withOpenCard(change(state, workflow, at));
}

export function copyStep(state: BuilderState, { phase, step }: StepPlace): BuilderState {
  const workflow = duplicateStep(state.workflow, { phase, step });
  // The copy stands right after its source, so copying step 0 selects step 1.
  return withOpenCard(change(state, workflow, { phase, step: step + 1 }));
}

export function removeStep(state: BuilderState, place: StepPlace): BuilderState {
  // Read before the deletion, because afterwards the place holds the next step or none.
  const step = state.workflow.phases[place.phase]?.steps[place.step];
  // The old place now belongs to the step that moved up: without b, "a b c" selects c. Without c
  // the place is past the end, and nearestStep falls back to b.
  const next = change(state, deleteStep(state.workflow, place), place);
  return step ? { ...next, removed: [...state.removed, { step, at: place }] } : next;
}

export function shiftStep(state: BuilderState, place: StepPlace, by: -1 | 1): BuilderState {
  return selectMoved(state, moveStepBy(state.workflow, place, by), place);
}

/** Puts a dragged step before the one that now stands at the place. */
export function dropStep(state: BuilderState, id: string, to: StepPlace): BuilderState {
  const from = findStep(state.workflow, id);
  if (!from) return state;
  // Taking the step out first moves the later ones of its phase up by one. Dropping a before c in
  // "a b c" names step 2, but a has to land at step 1 to give "b a c".
  const isBelow = from.phase === to.phase && from.step < to.step;
  const place = isBelow ? { ...to, step: to.step - 1 } : to;
  return selectMoved(state, moveStep(state.workflow, from, place), from);
}

export function addPhase(state: BuilderState, isSelected: boolean): BuilderState {
  const workflow = withPhase(state.workflow);
  const place = { phase: workflow.phases.length - 1, step: 0 };
  // Passing undefined brings in change's default place, which keeps the present selection.
  return change(state, workflow, isSelected ? place : undefined);
}

export function removePhase(state: BuilderState, index: number): BuilderState {
  const phase = state.workflow.phases[index];
  // Selects the start of the phase before; for the first phase, that of the phase that takes its
  // place.
  const place = { phase: Math.max(index - 1, 0), step: 0 };
  const next = change(state, withoutPhase(state.workflow, index), place);
  // Nothing is recorded when the phase does not exist or was not removed, as with the only phase;
  // otherwise bringBack would insert it a second time.
  if (!phase || next === state) return state;
  return { ...next, removed: [...state.removed, { phase, at: { phase: index, step: 0 } }] };
}

/** Puts what was deleted back in its place. */
export function bringBack(state: BuilderState, removed: Removed): BuilderState {
  // Places are those at the time of deletion, so several deletions are undone exactly when the
  // latest comes back first. After b and then c went from "a b c", c returns at step 1 and b then
  // pushes it to step 2. The entry leaves the list by identity, so the caller must pass the very
  // object from removed.
  const { workflow } = state;
  const { at } = removed;
  const steps = workflow.phases[at.phase]?.steps ?? [];
  const whole = removed.phase
    ? { ...workflow, phases: workflow.phases.toSpliced(at.phase, 0, removed.phase) }
    : updatePhase(workflow, at.phase, { steps: steps.toSpliced(at.step, 0, removed.step) });
  return { ...change(state, whole, at), removed: state.removed.filter((it) => it !== removed) };
}

export function shiftPhase(state: BuilderState, index: number, by: -1 | 1): BuilderState {
  const place = { phase: index + by, step: 0 };
  return change(state, withPhaseMoved(state.workflow, index, by), place);
}

export function copyPhase(state: BuilderState, index: number): BuilderState {
  // No place is given, so the selected step is found again by its id even if the copy pushes its
  // phase down.
  return change(state, withPhaseCopy(state.workflow, index));
}

/** Shows what is missing, and selects the first step without a title. */
export function checkWorkflow(state: BuilderState): BuilderState {
  const problems = validateWorkflow(state.workflow);
  const steps = state.workflow.phases.flatMap((phase) => phase.steps);
  // A title of blanks alone counts as missing. Selecting the step is no edit, so this goes round
  // change and leaves isDirty alone.
  const place = findStep(state.workflow, steps.find(({ title }) => !title.trim())?.id);
  return place ? withOpenCard({ ...state, problems, selected: place }) : { ...state, problems };
}

function selectMoved(state: BuilderState, workflow: StudyWorkflow, from: StepPlace): BuilderState {
  // The id has to come from the old workflow, since from no longer points at the step in the new
  // one.
  const id = state.workflow.phases[from.phase]?.steps[from.step]?.id;
  return change(state, workflow, findStep(workflow, id));
}

/**
 * Asks for no isDirty because startBuilding calls it before that field is set. A card that is
 * already open gives the same state back.
 */
function withOpenCard<State extends Omit<BuilderState, 'isDirty'>>(state: State): State {
  const id = selectedStep(state)?.id;
  return id && !state.open.includes(id) ? { ...state, open: [...state.open, id] } : state;
}

/** Where a phase ends before the place: its last step, else one of the phases before or after it. */
function nearestStep({ phases }: StudyWorkflow, { phase, step }: StepPlace): StepPlace {
  // Gives -1 for a phase that is empty or does not exist, which makes within negative below and
  // starts the search in other phases.
  const lastStep = (index: number) => (phases[index]?.steps.length ?? 0) - 1;
  const within = Math.min(step, lastStep(phase));
  if (within >= 0) return { phase, step: within };
  const before = phases.findLastIndex(({ steps }, index) => index < phase && steps.length > 0);
  if (before >= 0) return { phase: before, step: lastStep(before) };
  const after = phases.findIndex(({ steps }) => steps.length > 0);
  return after >= 0 ? { phase: after, step: 0 } : FIRST;
}
