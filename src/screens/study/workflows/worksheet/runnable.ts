import type { StudyWorkflow, WorkflowStep } from '../store/workflow';
import type { WorkflowTemplate } from '../templates/template';

/** A workflow of the user or of the workbench, as the worksheet shows it. */
export interface RunnableWorkflow {
  id: string;
  /** The user's own. */
  custom: boolean;
  name: string;
  author: string;
  intro: string;
  /** Those that hold a step. */
  phases: RunnablePhase[];
}

/** The built-in phases and steps have no ids. */
export interface RunnablePhase {
  id?: string;
  title: string;
  steps: RunnableStep[];
}

export type RunnableStep = Omit<WorkflowStep, 'id'> & {
  id?: string;
  /** It is in the worksheet alone, for the sake of its answer. */
  isDeleted?: true;
};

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
