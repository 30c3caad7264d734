import type { StudyWorkflow, WorkflowStep } from '../store/workflow';
import type { WorkflowTemplate } from '../templates/template';
import { findTemplate } from '../templates/templates';

/** A workflow of the user or of the workbench, as the worksheet shows it. */
export interface RunnableWorkflow {
  id: string;
  /** The user's own. */
  custom: boolean;
  name: string;
  author: string;
  intro: string;
  /** Those that hold a step. */
  phases: { title: string; steps: RunnableStep[] }[];
}

/** The built-in steps have no ids. */
export type RunnableStep = Omit<WorkflowStep, 'id'> & { id?: string };

export const UNTITLED = 'Untitled workflow';

export function toRunnableWorkflow(source: StudyWorkflow | WorkflowTemplate): RunnableWorkflow {
  const isTemplate = 'author' in source;
  return {
    id: source.id,
    custom: !isTemplate,
    name: source.name || UNTITLED,
    author: isTemplate ? source.author : 'My workflow',
    intro: isTemplate ? source.intro : source.description,
    phases: source.phases.filter(({ steps }) => steps.length > 0),
  };
}

/** The workflow of a worksheet; null when the user's own is gone. */
export function findRunnable(
  { workflowId, custom }: { workflowId: string; custom: boolean },
  workflows: StudyWorkflow[],
): RunnableWorkflow | null {
  const source = custom ? workflows.find(({ id }) => id === workflowId) : findTemplate(workflowId);
  return source ? toRunnableWorkflow(source) : null;
}
