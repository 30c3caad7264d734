/*
 * Holds the state of the workflow editor and puts the details, the steps and the dialogs around
 * it. The children change the workflow by passing functions to the one state setter, and every
 * changed workflow is scheduled to be kept as a draft. Saving validates first, then hands the
 * workflow to `onSave`, and drops the draft once that succeeds. Leaving with changes and deleting
 * ask first. The width of the pane, not of the window, decides between cards and the outline with
 * its editor.
 */
import { marks } from '@contract/marks';
import BackIcon from '@mui/icons-material/ArrowBack';
import DeleteIcon from '@mui/icons-material/DeleteOutlined';
import SaveIcon from '@mui/icons-material/Save';
import { Alert, Button, TextField } from '@mui/material';
import { useEffect, useRef, useState } from 'react';
import { DeleteButton } from '@/kit/DeleteButton';
import { paneWidthClass, usePaneWidth } from '@/kit/paneWidth';
import { UndoNotice } from '@/kit/UndoNotice';
import { useIsOnDisk } from '@/store/useIsOnDisk';
import { useAutosave } from '@/utils/useAutosave';
import { ConfirmDialog, deletionTexts } from '../ConfirmDialog';
import { dropDraft, findDraft, keepDraft } from '../store/drafts';
import { validateWorkflow } from '../store/editing';
import { type StudyWorkflow, workflowLimits } from '../store/workflow';
import { bringBack, change, checkWorkflow, startBuilding } from './builderState';
import { StepCards } from './StepCards';
import { StepOutline } from './StepOutline';
import styles from './WorkflowBuilder.module.css';

interface Props {
  /**
   * Read once for the state. A later value does not restart the editing, so another workflow needs
   * a new mount, for instance through a key.
   */
  initial: StudyWorkflow;
  /** Not stored yet. */
  isNew: boolean;
  /** False when the workflow was not stored. */
  onSave(workflow: StudyWorkflow): boolean;
  onCancel(): void;
  onDelete(id: string): void;
}

/** Edits a copy of a workflow, which nothing sees before it is saved. */
export function WorkflowBuilder({ initial, isNew, onSave, onCancel, onDelete }: Props) {
  const root = useRef<HTMLDivElement>(null);
  const layout = paneWidthClass(usePaneWidth(root));
  const isNarrow = layout === 'narrow';
  // The function form runs `startBuilding` on the first render only. Whether a draft exists is
  // asked at that moment too.
  const [state, update] = useState(() => startBuilding(initial, isNew, !!findDraft(initial.id)));
  // One value for both dialogs, so that they cannot be open together.
  const [question, setQuestion] = useState<'discard' | 'delete' | null>(null);
  const isOnDisk = useIsOnDisk();
  const { workflow, isDirty, problems } = state;
  // The latest deletion, or undefined when there is none, which hides the notice. The notice is
  // keyed by the length of the list: when an undo shortens it from 3 to 2, a fresh notice appears
  // for the deletion before.
  const removed = state.removed.at(-1);
  const isCopy = isNew && !!initial.templateOf;

  // The draft this builder found at the start or wrote last. `keepDraft` gets it along with the
  // new one. It is a ref because a change to it need not render anything.
  const known = useRef(findDraft(initial.id));
  const autosave = useAutosave({
    id: `workflow:${initial.id}`,
    save(draft: StudyWorkflow) {
      keepDraft(draft, known.current);
      // Has to follow `keepDraft`, which must be given the previous draft and not the one being
      // written.
      known.current = draft;
    },
  });
  useEffect(() => {
    // Compared by identity: as long as the state holds the very object passed in, nothing is
    // scheduled, so merely opening a workflow leaves no draft. This relies on edits making a new
    // object instead of changing the old one.
    if (workflow !== initial) autosave.schedule(workflow);
  }, [workflow, initial, autosave.schedule]);

  function forgetDraft(): void {
    // Comes before the drop, since an autosave still waiting would otherwise write the draft again
    // afterwards.
    autosave.cancel();
    dropDraft(initial);
  }

  function edit(changes: Partial<StudyWorkflow>): void {
    update((state) => change(state, { ...state.workflow, ...changes }));
  }

  // An invalid workflow never reaches `onSave`; its problems go into the state and are listed
  // above the steps. If storing fails, the draft is kept along with the edits, and a message says
  // so.
  function save(): void {
    if (validateWorkflow(workflow).length > 0) update(checkWorkflow);
    else if (onSave(workflow)) forgetDraft();
    else
      update({
        ...state,
        problems: ['The workflow could not be saved. Your changes are still here.'],
      });
  }

  // "Saved" needs both no changes and the data on disk. A workflow without changes still reads
  // "Save changes" while `isOnDisk` is false.
  const saveLabel = isDirty || !isOnDisk ? 'Save changes' : 'Saved';
  const heading = isCopy ? 'New workflow from a template' : 'Create custom workflow';
  return (
    <div
      ref={root}
      className={styles.builder}
      data-testid="wf-builder"
      data-layout={layout}
      {...{ [marks.form]: '', [marks.noAutolink]: '' }}
    >
      <div className={styles.bar}>
        <Button
          startIcon={<BackIcon />}
          data-testid="wfb-cancel"
          onClick={() => (isDirty ? setQuestion('discard') : onCancel())}
        >
          {isNarrow ? 'Back' : 'All workflows'}
        </Button>
        {!isNew &&
          (isNarrow ? (
            <DeleteButton
              aria-label="Delete"
              data-testid="wfb-delete"
              onClick={() => setQuestion('delete')}
            />
          ) : (
            <Button
              color="error"
              startIcon={<DeleteIcon />}
              data-testid="wfb-delete"
              onClick={() => setQuestion('delete')}
            >
              Delete
            </Button>
          ))}
        <Button variant="contained" startIcon={<SaveIcon />} data-testid="wfb-save" onClick={save}>
          {isNew ? 'Save workflow' : saveLabel}
        </Button>
      </div>

      <section className={styles.card} data-testid="wfb-details">
        <h2>{isNew ? heading : 'Edit workflow'}</h2>
        <TextField
          required
          fullWidth
          size="small"
          label="Name"
          autoFocus={isNew && !isCopy}
          value={workflow.name}
          onChange={({ target }) => edit({ name: target.value })}
          slotProps={{ htmlInput: { maxLength: workflowLimits.name, 'data-testid': 'wfb-name' } }}
        />
        <TextField
          fullWidth
          multiline
          size="small"
          label="Description"
          placeholder="What this workflow is for, and how to use it"
          value={workflow.description}
          onChange={({ target }) => edit({ description: target.value })}
          slotProps={{
            htmlInput: {
              maxLength: workflowLimits.description,
              'data-testid': 'wfb-description',
            },
          }}
        />
      </section>

      {problems.length > 0 && (
        <Alert severity="warning" data-testid="wfb-errors">
          {problems.map((problem) => (
            <div key={problem}>{problem}</div>
          ))}
        </Alert>
      )}

      {isNarrow ? (
        <StepCards state={state} update={update} />
      ) : (
        <StepOutline state={state} update={update} />
      )}

      {removed && (
        <UndoNotice
          key={state.removed.length}
          message={removed.phase ? 'Phase deleted' : 'Step deleted'}
          isKept
          onUndo={() => update((now) => bringBack(now, removed))}
          onClose={() =>
            // After "Undo" the one before it is offered.
            update((now) => (now.removed.at(-1) === removed ? { ...now, removed: [] } : now))
          }
        />
      )}
      {question === 'discard' && (
        <ConfirmDialog
          title="Discard your changes?"
          text="The changes made since the last save are lost."
          keep="Keep editing"
          act="Discard"
          testId="wfb-confirm"
          actTestId="wfb-confirm-yes"
          onClose={() => setQuestion(null)}
          onConfirm={() => {
            // The draft goes first, because `onCancel` may take this component away, and a draft
            // left behind would be found the next time this workflow is opened.
            forgetDraft();
            onCancel();
          }}
        />
      )}
      {question === 'delete' && (
        <ConfirmDialog
          {...deletionTexts(workflow.name)}
          testId="wfb-confirm"
          actTestId="wfb-confirm-yes"
          onClose={() => setQuestion(null)}
          onConfirm={() => {
            // Without this the draft would outlive its workflow, and a waiting autosave could even
            // write a new one after the deletion.
            forgetDraft();
            onDelete(workflow.id);
          }}
        />
      )}
    </div>
  );
}
