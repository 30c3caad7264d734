/*
 * Lists work that was begun but not finished, from two stores: drafts of workflows and worksheets
 * with answers. Both are brought into one shape whose open and discard functions hide the
 * difference, so one list and one confirmation serve them all. Discarding goes through the dialog
 * first, while a click on the card goes on with the work.
 */
import { useState } from 'react';
import { DeleteButton } from '@/kit/DeleteButton';
import { lostWithWork } from '@/shared/documents/unsavedWork';
import { useStored } from '@/store/storedValue';
import { ConfirmDialog } from '../ConfirmDialog';
import { dropDraft, workflowDrafts } from '../store/drafts';
import type { StudyWorkflow } from '../store/workflow';
import { UNTITLED } from '../worksheet/runnable';
import { shownWorkflow } from '../worksheet/shownWorkflow';
import { continueWorksheet, dropWorksheet, unfinishedWorksheets } from '../worksheet/unfinished';
import { documentIdOf, type Worksheet, worksheetTitle } from '../worksheet/worksheet';
import styles from './WorkflowList.module.css';

interface Props {
  workflows: StudyWorkflow[];
  onContinue(worksheet: Worksheet): void;
  onEdit(draft: StudyWorkflow): void;
}

/**
 * The row's own id serves as the key, while documentId is what the warning about lost work is
 * looked up by. For a draft the two are the same.
 */
interface Unfinished {
  id: string;
  /** That it would be saved in. */
  documentId: string;
  title: string;
  text: string;
  open(): void;
  discard(): void;
}

/** Worksheets that were left with answers in them, and workflows that were changed but not saved. */
export function UnfinishedWork({ workflows, onContinue, onEdit }: Props) {
  // Keeps the whole entry, so that the dialog has its title and its own discard function.
  const [discarded, setDiscarded] = useState<Unfinished | null>(null);
  const drafts = useStored(workflowDrafts).map((draft) => ({
    id: draft.id,
    documentId: draft.id,
    title: draft.name || UNTITLED,
    text: 'Changes to this workflow are not saved yet.',
    open: () => onEdit(draft),
    discard: () => dropDraft(draft),
  }));
  // A worksheet for which no workflow can be found is left out, as it has neither a title nor
  // steps to show.
  const worksheets = useStored(unfinishedWorksheets).flatMap((worksheet) => {
    const workflow = shownWorkflow(worksheet, workflows);
    if (!workflow) return [];
    return {
      id: worksheet.id,
      documentId: documentIdOf(worksheet),
      title: worksheetTitle(workflow, worksheet),
      text: 'Your answers are kept on this device. Go on where you left off.',
      open: () => onContinue(continueWorksheet(worksheet)),
      discard: () => dropWorksheet(worksheet),
    };
  });
  const unfinished: Unfinished[] = [...drafts, ...worksheets];
  // Comes after the hooks, which React needs to run in the same order on every render.
  if (unfinished.length === 0) return null;

  return (
    <section>
      <div className={styles.heading}>
        <h3>UNFINISHED</h3>
      </div>
      {unfinished.map((work) => (
        <div key={work.id} className={`qm-row ${styles.own}`} data-testid="wf-unfinished">
          <button type="button" className={`qm-card ${styles.card}`} onClick={work.open}>
            <strong>{work.title}</strong>
            <small>{work.text}</small>
          </button>
          <DeleteButton aria-label={`Discard ${work.title}`} onClick={() => setDiscarded(work)} />
        </div>
      ))}
      {discarded && (
        <ConfirmDialog
          title="Discard unfinished work?"
          text={lostWithWork(discarded.documentId, discarded.title)}
          keep="Keep it"
          act="Discard"
          testId="wf-discard-confirm"
          actTestId="wf-discard-yes"
          onClose={() => setDiscarded(null)}
          onConfirm={() => {
            // Removes the work from its store; clearing the state then closes the dialog.
            discarded.discard();
            setDiscarded(null);
          }}
        />
      )}
    </section>
  );
}
