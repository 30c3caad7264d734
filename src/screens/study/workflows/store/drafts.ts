import { keepOthersDraft } from '@/store/sharedDrafts';
import { type StoredValue, storedValue } from '@/store/storedValue';
import type { StudyWorkflow } from './workflow';

const KEY = 'qm_workflow_drafts';

/** What the builder holds and nobody has saved yet: it outlives a closed window. */
export const workflowDrafts: StoredValue<StudyWorkflow[]> = storedValue(KEY, { fallback: [] });

export function findDraft(id: string): StudyWorkflow | undefined {
  return workflowDrafts.get().find((draft) => draft.id === id);
}

/** `known` is the draft as this builder last read or kept it. */
export function keepDraft(workflow: StudyWorkflow, known?: StudyWorkflow): void {
  keepOthersDraft(KEY, findDraft(workflow.id), known);
  workflowDrafts.update((all) => [workflow, ...all.filter(({ id }) => id !== workflow.id)]);
}

export function dropDraft({ id }: Pick<StudyWorkflow, 'id'>): void {
  workflowDrafts.update((all) => all.filter((draft) => draft.id !== id));
}
