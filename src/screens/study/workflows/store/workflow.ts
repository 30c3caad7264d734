import { isPlainObject } from '@core/isPlainObject';
import { newRecordId } from '@/utils/ids';

/** A method of study as the user set it out. */
export interface StudyWorkflow {
  id: string;
  name: string;
  description: string;
  phases: WorkflowPhase[];
  createdAt: string;
  updatedAt: string;
  /** The built-in method that it began as. */
  templateOf?: string;
}

export interface WorkflowPhase {
  id: string;
  title: string;
  steps: WorkflowStep[];
}

export interface WorkflowStep {
  id: string;
  title: string;
  instruction: string;
  /** The hint in the empty answer. */
  placeholder: string;
  tool?: StepTool;
}

/** A screen that a step opens beside the worksheet. */
export interface StepTool {
  /** A module key; from a file or a newer version it may be one that this version lacks. */
  module: string;
  label: string;
  data?: ToolTarget;
}

export interface ToolTarget {
  book?: string;
  chapter?: number;
  verse?: number;
  ref?: string;
}

/** In characters, but for the phases and their steps. */
export const workflowLimits = {
  name: 160,
  description: 2000,
  phaseTitle: 160,
  stepTitle: 200,
  instruction: 6000,
  placeholder: 300,
  label: 80,
  phases: 40,
  steps: 120,
  workflows: 300,
  fileBytes: 4 * 1024 * 1024,
} as const;

const CHAPTERS_BELOW = 200;

export function newStep(): WorkflowStep {
  return { id: newRecordId('s', 6), title: '', instruction: '', placeholder: '' };
}

export function newPhase(steps: WorkflowStep[]): WorkflowPhase {
  return { id: newRecordId('p', 6), title: '', steps };
}

export function newWorkflow(): StudyWorkflow {
  const now = new Date().toISOString();
  return {
    id: newRecordId('w', 6),
    name: '',
    description: '',
    phases: [newPhase([newStep()])],
    createdAt: now,
    updatedAt: now,
  };
}

/**
 * Makes a workflow of what a file, another device or a template holds; null when it is none.
 * Without `keepIds` it becomes a workflow of its own, with new ids and times.
 */
export function normaliseWorkflow(value: unknown, keepIds: boolean): StudyWorkflow | null {
  if (!isPlainObject(value) || !Array.isArray(value.phases)) return null;
  const now = new Date().toISOString();
  const timeOf = (time: unknown) => (keepIds && typeof time === 'string' ? time : now);
  const idOf = (id: unknown, kind: string, length: number) =>
    (keepIds && text(id, length)) || newRecordId(kind, 6);

  const toStep = (step: Record<string, unknown>): WorkflowStep => {
    const tool = normaliseTool(step.tool);
    return {
      id: idOf(step.id, 's', 40),
      title: text(step.title, workflowLimits.stepTitle),
      instruction: text(step.instruction ?? step.instructions, workflowLimits.instruction),
      placeholder: text(step.placeholder, workflowLimits.placeholder),
      ...(tool && { tool }),
    };
  };
  const templateOf = typeof value.templateOf === 'string' && value.templateOf.slice(0, 60);
  return {
    id: idOf(value.id, 'w', 60),
    name: text(value.name, workflowLimits.name),
    description: text(value.description ?? value.intro, workflowLimits.description),
    phases: objects(value.phases, workflowLimits.phases).map((phase) => ({
      id: idOf(phase.id, 'p', 40),
      title: text(phase.title, workflowLimits.phaseTitle),
      steps: objects(phase.steps, workflowLimits.steps).map(toStep),
    })),
    createdAt: timeOf(value.createdAt),
    updatedAt: timeOf(value.updatedAt),
    ...(templateOf && { templateOf }),
  };
}

function normaliseTool(value: unknown): StepTool | undefined {
  if (!isPlainObject(value) || typeof value.module !== 'string' || !value.module.trim()) return;
  const data = normaliseTarget(value.data);
  return {
    module: value.module.trim().slice(0, 60),
    label: text(value.label, workflowLimits.label),
    ...(data && { data }),
  };
}

function normaliseTarget(value: unknown): ToolTarget | undefined {
  if (!isPlainObject(value)) return;
  const book = trimmed(value.book, 40);
  const chapter = book ? count(value.chapter) : undefined;
  const verse = chapter ? count(value.verse) : undefined;
  const ref = trimmed(value.ref, 80);
  if (!book && !ref) return;
  return {
    ...(book && { book }),
    ...(chapter && { chapter }),
    ...(verse && { verse }),
    ...(ref && { ref }),
  };
}

function text(value: unknown, limit: number): string {
  return typeof value === 'string' || typeof value === 'number'
    ? String(value).slice(0, limit)
    : '';
}

function trimmed(value: unknown, limit: number): string {
  return typeof value === 'string' ? value.trim().slice(0, limit) : '';
}

function count(value: unknown): number | undefined {
  const number = Math.floor(Number(value));
  return number > 0 && number < CHAPTERS_BELOW ? number : undefined;
}

function objects(value: unknown, limit: number): Record<string, unknown>[] {
  return Array.isArray(value) ? value.slice(0, limit).filter(isPlainObject) : [];
}
