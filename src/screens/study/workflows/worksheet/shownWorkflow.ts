import type { StudyWorkflow } from '../store/workflow';
import { findTemplate } from '../templates/templates';
import {
  type RunnablePhase,
  type RunnableStep,
  type RunnableWorkflow,
  toRunnableWorkflow,
} from './runnable';
import { isFilled, type Worksheet } from './worksheet';

/**
 * The workflow of a worksheet as it stands now, with each step that has an answer, also where the step or
 * the whole workflow was deleted since. Null when there is neither a workflow nor an answer.
 */
export function shownWorkflow(
  worksheet: Worksheet,
  workflows: StudyWorkflow[],
): RunnableWorkflow | null {
  const { workflowId, custom, workflow } = worksheet;
  const source = custom ? workflows.find(({ id }) => id === workflowId) : findTemplate(workflowId);
  const now = source && toRunnableWorkflow(source);
  const kept = workflow ?? (isFilled(worksheet) ? workflowOfAnswers(worksheet) : null);
  if (!now || !kept || !custom) return now ?? kept;
  return { ...now, phases: withAnswered(now.phases, kept.phases, worksheet) };
}

/** A deleted step with an answer stands where it stood: somebody may be writing in it. */
function withAnswered(
  phases: RunnablePhase[],
  kept: RunnablePhase[],
  { answers }: Worksheet,
): RunnablePhase[] {
  const ids = new Set(phases.flatMap(({ steps }) => steps.map(({ id }) => id)));
  const isLeft = ({ id }: RunnableStep) => id && !ids.has(id) && Object.hasOwn(answers, id);
  const all = [...phases];
  for (const [place, phase] of kept.entries()) {
    if (!phase.steps.some(isLeft)) continue;
    const at = all.findIndex(({ id }) => id === phase.id);
    const now = all[at] ?? { ...phase, steps: [] };
    const steps = [...now.steps];
    for (const [index, step] of phase.steps.entries())
      if (isLeft(step)) steps.splice(index, 0, { ...step, isDeleted: true });
    all.splice(at < 0 ? place : at, at < 0 ? 0 : 1, { ...now, steps });
  }
  return all;
}

/** An earlier version has kept the answers alone. */
function workflowOfAnswers({ workflowId, answers }: Worksheet): RunnableWorkflow {
  const steps = Object.keys(answers).map((id) => ({
    id,
    title: 'Deleted step',
    instruction: '',
    placeholder: '',
  }));
  const phases = [{ title: '', steps }];
  return { id: workflowId, custom: true, name: 'Deleted workflow', author: '', intro: '', phases };
}
