import { freeName } from '@core/text/freeName';
import { createSyncedCollection } from '@/store/syncedCollection';
import type { WorkflowTemplate } from '../templates/template';
import { newWorkflow, normaliseWorkflow, type StudyWorkflow, workflowLimits } from './workflow';

const workflows = createSyncedCollection<StudyWorkflow>('qm_study_workflow:');

export const {
  putMany: putWorkflows,
  remove: deleteWorkflow,
  subscribe: subscribeWorkflows,
} = workflows;

/** The newest first. */
export function listWorkflows(): StudyWorkflow[] {
  return workflows
    .list()
    .flatMap((record) => normaliseWorkflow(record, true) ?? [])
    .sort((a, b) => compare(b.createdAt, a.createdAt));
}

export function getWorkflow(id: string): StudyWorkflow | null {
  return normaliseWorkflow(workflows.get(id), true);
}

/** Gives the stored workflow, or null when it could not be stored. */
export function saveWorkflow(workflow: StudyWorkflow): StudyWorkflow | null {
  const record = normaliseWorkflow(workflow, true);
  return record && workflows.put({ ...record, updatedAt: new Date().toISOString() });
}

export function duplicateWorkflow(id: string): StudyWorkflow | null {
  const original = getWorkflow(id);
  return original && saveCopy(original, ' (copy)');
}

/**
 * Saves what the builder made of a workflow. When it was changed elsewhere since the builder opened,
 * both are kept, and what is given back is the second.
 */
export function saveEdited(edited: StudyWorkflow): StudyWorkflow | null {
  const stored = getWorkflow(edited.id);
  if (!stored || stored.updatedAt === edited.updatedAt) return saveWorkflow(edited);
  return saveCopy(edited, ' (from this device)');
}

/** A new workflow that is not saved yet. */
export function workflowFromTemplate(template?: WorkflowTemplate | null): StudyWorkflow {
  const copy = template && normaliseWorkflow({ ...template, templateOf: template.id }, false);
  return copy || newWorkflow();
}

function saveCopy(workflow: StudyWorkflow, suffix: string): StudyWorkflow | null {
  const names = workflows.list().map((other) => other.name);
  const name = freeName((workflow.name + suffix).slice(0, workflowLimits.name), names);
  const copy = normaliseWorkflow({ ...workflow, name }, false);
  return copy && workflows.put(copy);
}

function compare(a: string, b: string): number {
  return a < b ? -1 : Number(a > b);
}
