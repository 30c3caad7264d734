/*
 * Lists the worksheets that still hold answers, each with a button to go on and one to discard.
 * The worksheets come from the store and are matched with the workflows passed in, which supply
 * their titles. Discarding waits for a confirmation, and only then is the worksheet dropped.
 */
import DeleteIcon from '@mui/icons-material/DeleteOutlined';
import { IconButton } from '@mui/material';
import { useState } from 'react';
import { useStored } from '@/store/storedValue';
import { ConfirmDialog } from '../ConfirmDialog';
import type { StudyWorkflow } from '../store/workflow';
import { findRunnable } from '../worksheet/runnable';
import { continueWorksheet, dropWorksheet, unfinishedWorksheets } from '../worksheet/unfinished';
import { type Worksheet, worksheetTitle } from '../worksheet/worksheet';
import styles from './WorkflowList.module.css';

interface Props {
  workflows: StudyWorkflow[];
  onContinue(worksheet: Worksheet): void;
}

/** Worksheets that were left with answers in them. */
export function UnfinishedWorksheets({ workflows, onContinue }: Props) {
  // The title is kept beside the worksheet, so the dialog can name it without looking up the
  // workflow again.
  const [discarded, setDiscarded] = useState<{ worksheet: Worksheet; title: string } | null>(null);
  // The empty array makes flatMap drop a worksheet whose workflow is not found, so each row below
  // has a title.
  const unfinished = useStored(unfinishedWorksheets).flatMap((worksheet) => {
    const workflow = findRunnable(worksheet, workflows);
    return workflow ? [{ worksheet, title: worksheetTitle(workflow, worksheet) }] : [];
  });
  // Without rows the heading goes too. The return stands after both hooks, so their order stays
  // the same when the list becomes empty.
  if (unfinished.length === 0) return null;

  return (
    <section>
      <div className={styles.heading}>
        <h3>UNFINISHED WORKSHEETS</h3>
      </div>
      {unfinished.map(({ worksheet, title }) => (
        <div key={worksheet.id} className={styles.own} data-testid="wf-unfinished">
          <button
            type="button"
            className={styles.card}
            onClick={() => onContinue(continueWorksheet(worksheet))}
          >
            <strong>{title}</strong>
            <small>Your answers are kept on this device. Go on where you left off.</small>
          </button>
          <IconButton
            aria-label={`Discard ${title}`}
            onClick={() => setDiscarded({ worksheet, title })}
          >
            <DeleteIcon />
          </IconButton>
        </div>
      ))}
      {discarded && (
        <ConfirmDialog
          title="Discard these answers?"
          text={`What you wrote in “${discarded.title}” is not in My Study yet, and is lost.`}
          keep="Keep them"
          act="Discard"
          testId="wf-discard-confirm"
          actTestId="wf-discard-yes"
          onClose={() => setDiscarded(null)}
          onConfirm={() => {
            // The worksheet is dropped from the store before the state is cleared, which closes
            // the dialog.
            dropWorksheet(discarded.worksheet);
            setDiscarded(null);
          }}
        />
      )}
    </section>
  );
}
