import { type StoredValue, storedValue } from '@/store/storedValue';
import type { StudyWorkflow } from './workflow';

/** What the builder holds and nobody has saved yet: it outlives a closed window. */
export const workflowDrafts: StoredValue<StudyWorkflow[]> = storedValue('qm_workflow_drafts', {
  fallback: [],
});

export function findDraft(id: string): StudyWorkflow | undefined {
  return workflowDrafts.get().find((draft) => draft.id === id);
}

export function keepDraft(workflow: StudyWorkflow): void {
  workflowDrafts.update((all) => [workflow, ...all.filter(({ id }) => id !== workflow.id)]);
}

export function dropDraft({ id }: Pick<StudyWorkflow, 'id'>): void {
  workflowDrafts.update((all) => all.filter((draft) => draft.id !== id));
}
