/*
 * Computes edited copies of a workflow for the builder, along with step counts, places and
 * validation messages. Nothing is stored or mutated: step changes go through replaceSteps, which
 * splices one phase's step list and passes it to updatePhase, while phase changes copy the phases
 * array. Places are zero-based indexes into the workflow at hand, so one taken before an edit may
 * point at another step after it. Apart from insertStep, which clamps its phase, a change aimed at
 * a missing phase or step returns the same object.
 */
import { newRecordId } from '@/utils/ids';
import {
  newPhase,
  newStep,
  type StudyWorkflow,
  type WorkflowPhase,
  type WorkflowStep,
} from './workflow';

/**
 * The changes that the builder makes. Each gives a changed copy, or the workflow itself where there
 * is nothing to change.
 */

export interface StepPlace {
  phase: number;
  step: number;
}

type Phases = Pick<StudyWorkflow, 'phases'>;

export function countSteps({ phases }: { phases: readonly { steps: unknown[] }[] }): number {
  return phases.reduce((count, { steps }) => count + steps.length, 0);
}

/** The steps are numbered from 1 through all phases. */
export function stepNumber({ phases }: Phases, { phase, step }: StepPlace): number {
  // Adds up the steps of the earlier phases, then the zero-based step and 1: with phases of 3 and
  // 2 steps, { phase: 1, step: 1 } gives 3 + 1 + 1 = 5.
  return countSteps({ phases: phases.slice(0, phase) }) + step + 1;
}

export function findStep({ phases }: Phases, id: string | undefined): StepPlace | undefined {
  for (const [phase, { steps }] of phases.entries()) {
    const step = steps.findIndex((other) => other.id === id);
    if (step >= 0) return { phase, step };
  }
}

/** What keeps the workflow from being saved. */
export function validateWorkflow(workflow: StudyWorkflow): string[] {
  // Flattening comes before numbering, so the index runs on through the phases and agrees with
  // stepNumber; a phase without steps uses up no number.
  const untitled = workflow.phases
    .flatMap(({ steps }) => steps)
    .flatMap(({ title }, index) => (title.trim() ? [] : `Step ${index + 1} needs a title.`));
  return [
    ...(workflow.name.trim() ? [] : ['Give the workflow a name.']),
    ...(countSteps(workflow) > 0 ? [] : ['Add at least one step.']),
    ...untitled,
  ];
}

export function updatePhase(
  workflow: StudyWorkflow,
  index: number,
  patch: Partial<WorkflowPhase>,
): StudyWorkflow {
  const phase = workflow.phases[index];
  if (!phase) return workflow;
  return { ...workflow, phases: workflow.phases.with(index, { ...phase, ...patch }) };
}

/** An empty `tool` takes the step's tool away. */
export function updateStep(
  workflow: StudyWorkflow,
  place: StepPlace,
  patch: Partial<WorkflowStep>,
): StudyWorkflow {
  const step = stepAt(workflow, place);
  if (!step) return workflow;
  // The patch wins over the step: one without `tool` keeps the old tool, while `tool: undefined`
  // overwrites it and the key is then left out of the result.
  const { tool, ...fields } = { ...step, ...patch };
  return replaceSteps(workflow, place, 1, [{ ...fields, ...(tool && { tool }) }]);
}

/** Adds a blank step after the given one, or at the end of the phase. */
export function insertStep(
  workflow: StudyWorkflow,
  phaseIndex = 0,
  after = -1,
): { workflow: StudyWorkflow; at: StepPlace } {
  const { phases } = workflow;
  // With no phases there would be nowhere to put the step, so an empty phase comes first;
  // phaseIndex 5 is then clamped to 0.
  const all = phases.length > 0 ? workflow : { ...workflow, phases: [newPhase([])] };
  const phase = clamp(phaseIndex, all.phases.length - 1);
  const steps = all.phases[phase]?.steps ?? [];
  const at = { phase, step: after >= 0 && after < steps.length ? after + 1 : steps.length };
  return { workflow: replaceSteps(all, at, 0, [newStep()]), at };
}

export function duplicateStep(workflow: StudyWorkflow, place: StepPlace): StudyWorkflow {
  const step = stepAt(workflow, place);
  const next = { ...place, step: place.step + 1 };
  return step ? replaceSteps(workflow, next, 0, [copyOf(step)]) : workflow;
}

export function deleteStep(workflow: StudyWorkflow, place: StepPlace): StudyWorkflow {
  return stepAt(workflow, place) ? replaceSteps(workflow, place, 1, []) : workflow;
}

/** The place to go to is counted without the step. */
export function moveStep(workflow: StudyWorkflow, from: StepPlace, to: StepPlace): StudyWorkflow {
  const step = stepAt(workflow, from);
  if (!step || !workflow.phases[to.phase]) return workflow;
  const without = deleteStep(workflow, from);
  // Measured after the removal, since a move within one phase shortens that list: taking a from a,
  // b, c to step 2 leaves b, c, so last is 2 and a lands at the end.
  const last = without.phases[to.phase]?.steps.length ?? 0;
  return replaceSteps(without, { ...to, step: clamp(to.step, last) }, 0, [step]);
}

/** One place up or down, and over the border of a phase into the next one. */
export function moveStepBy(
  workflow: StudyWorkflow,
  place: StepPlace,
  direction: -1 | 1,
): StudyWorkflow {
  const { phase, step } = place;
  const steps = workflow.phases[phase]?.steps ?? [];
  if (steps[step + direction]) return moveStep(workflow, place, { phase, step: step + direction });
  const next = phase + direction;
  // Going up enters the previous phase after its last step, going down enters the next one at 0.
  // Beyond the first or last phase moveStep finds no target and returns the workflow unchanged.
  const end = direction < 0 ? (workflow.phases[next]?.steps.length ?? 0) : 0;
  return moveStep(workflow, place, { phase: next, step: end });
}

export function addPhase(workflow: StudyWorkflow): StudyWorkflow {
  return { ...workflow, phases: [...workflow.phases, newPhase([newStep()])] };
}

export function deletePhase(workflow: StudyWorkflow, index: number): StudyWorkflow {
  // A workflow keeps at least one phase, so deleting the only one changes nothing.
  if (workflow.phases.length < 2 || !workflow.phases[index]) return workflow;
  return { ...workflow, phases: workflow.phases.toSpliced(index, 1) };
}

export function movePhase(workflow: StudyWorkflow, index: number, delta: number): StudyWorkflow {
  const phase = workflow.phases[index];
  if (!phase || !workflow.phases[index + delta]) return workflow;
  // The target index holds for the shortened array too: A, B, C with index 0 and delta 2 becomes
  // B, C and then B, C, A.
  const phases = workflow.phases.toSpliced(index, 1).toSpliced(index + delta, 0, phase);
  return { ...workflow, phases };
}

export function duplicatePhase(workflow: StudyWorkflow, index: number): StudyWorkflow {
  const phase = workflow.phases[index];
  if (!phase) return workflow;
  const copy = { ...newPhase(phase.steps.map(copyOf)), title: phase.title };
  return { ...workflow, phases: workflow.phases.toSpliced(index + 1, 0, copy) };
}

function stepAt({ phases }: Phases, { phase, step }: StepPlace): WorkflowStep | undefined {
  return phases[phase]?.steps[step];
}

function replaceSteps(
  workflow: StudyWorkflow,
  { phase, step }: StepPlace,
  count: number,
  added: WorkflowStep[],
): StudyWorkflow {
  // `steps` is undefined only when the phase is missing, and updatePhase then returns before it
  // uses the patch.
  const steps = workflow.phases[phase]?.steps.toSpliced(step, count, ...added);
  return updatePhase(workflow, phase, { steps });
}

function copyOf(step: WorkflowStep): WorkflowStep {
  // The new id keeps the copy apart from its original, since findStep stops at the first match.
  // The copy is shallow, so both share one `tool` object.
  return { ...step, id: newRecordId('s', 6) };
}

function clamp(index: number, last: number): number {
  return Math.min(Math.max(index, 0), last);
}
