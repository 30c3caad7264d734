/*
 * Draws the start page of the workflows: unfinished work, the user's own workflows and the
 * built-in templates by group. Opening, building and deleting are passed up to the owner, while
 * exporting, duplicating and importing are done from here and end in a notice. One state value
 * says which dialog is open, so there is never more than one at a time.
 */
import { plural } from '@core/text/plural';
import AddIcon from '@mui/icons-material/Add';
import ExportIcon from '@mui/icons-material/FileDownload';
import ImportIcon from '@mui/icons-material/FileUpload';
import { Button, Tooltip } from '@mui/material';
import { useState } from 'react';
import { downloadOrCopy } from '@/kit/saveFile';
import { isAccountLocal } from '@/store/account/localAccount';
import { ActionMenu } from '../ActionMenu';
import { ConfirmDialog, deletionTexts } from '../ConfirmDialog';
import { exportFileName, exportWorkflows, type ImportCounts } from '../store/exportFile';
import { newWorkflow, type StudyWorkflow } from '../store/workflow';
import { duplicateWorkflow, workflowFromTemplate } from '../store/workflows';
import { TEMPLATE_GROUPS } from '../templates/templates';
import { type RunnableWorkflow, toRunnableWorkflow } from '../worksheet/runnable';
import type { Worksheet } from '../worksheet/worksheet';
import { OwnCard, TemplateCard } from './cards';
import { ImportDialog } from './ImportDialog';
import { TemplateDialog } from './TemplateDialog';
import { UnfinishedWork } from './UnfinishedWork';
import styles from './WorkflowList.module.css';

/**
 * The list of workflows comes from the owner and is not kept here, so a change to it shows once
 * the owner passes a new one.
 */
interface Props {
  workflows: StudyWorkflow[];
  /**
   * Only shortens the labels of two buttons; the actions stay the same.
   */
  isNarrow: boolean;
  /** The card that takes the focus back. */
  lastOpened?: string;
  /**
   * Takes own workflows and templates alike, since both are made runnable before the call.
   */
  onOpen(workflow: RunnableWorkflow): void;
  onContinue(worksheet: Worksheet): void;
  /** Opens the builder. */
  onBuild(workflow: StudyWorkflow): void;
  /**
   * Called only after the user has confirmed, so the owner need not ask again.
   */
  onDelete(id: string): void;
  onNotice(text: string): void;
}

/**
 * A deletion carries its workflow along, so the dialog can name it and knows which id to delete.
 * The other two need no data and are plain words. As typeof null is 'object' too, the check for
 * the deletion dialog below also has to rule out null.
 */
type OpenDialog = 'templates' | 'import' | { deletes: StudyWorkflow };

/** The user's own workflows, and those that come with the workbench. */
export function WorkflowList(props: Props) {
  const { workflows, isNarrow, lastOpened, onOpen, onContinue, onBuild } = props;
  const { onDelete, onNotice } = props;
  const [dialog, setDialog] = useState<OpenDialog | null>(null);
  const close = () => setDialog(null);
  // Shared by the menu and by the notice for an empty list, so both start the same way.
  const buildBlank = () => onBuild(newWorkflow());
  const chooseTemplate = () => setDialog('templates');

  // Serves the export of one card and of the whole list; the file name and the notice depend on
  // how many are passed.
  async function save(some: StudyWorkflow[]): Promise<void> {
    const text = exportWorkflows(some);
    const result = await downloadOrCopy(exportFileName(some), text, 'application/json');
    // Canceling was the user's own choice and needs no notice. Returning here also leaves just the
    // four results that have a text below.
    if (result === 'canceled') return;
    // Used only for a real download. One workflow gives "Workflow exported", three give "3
    // workflows exported".
    const exported = some.length === 1 ? 'Workflow exported' : `${some.length} workflows exported`;
    onNotice(
      {
        copied: 'Copied to the clipboard: paste it into Import on another device',
        downloaded: exported,
        'not-saved': 'The file could not be saved',
        'not-copied': 'It could not be copied',
      }[result],
    );
  }

  // Only the id is passed on, so the copy is made from what the store holds and not from the
  // object on the card. Without a copy the notice says so.
  function duplicate({ id }: StudyWorkflow): void {
    const copy = duplicateWorkflow(id);
    onNotice(copy ? `Duplicated as “${copy.name}”` : 'It could not be duplicated');
  }

  // Closes the dialog first, so the notice is not shown behind it. This runs only when the import
  // went through; a refused file keeps the dialog open with its error.
  function finishImport({ imported, skipped }: ImportCounts): void {
    close();
    // Skipped entries do not make the import fail. With one skipped, the notice ends in "(1 could
    // not be read)"; with none, nothing is added.
    const unread = skipped > 0 ? ` (${skipped} could not be read)` : '';
    onNotice(`${plural(imported, 'workflow')} imported${unread}`);
  }

  return (
    <div className={styles.column}>
      <p className={styles.intro} data-testid="wf-intro">
        Guided worksheets for the study methods of the Restoration Movement. Fill each step, then
        print or save to My Study.
      </p>
      <UnfinishedWork workflows={workflows} onContinue={onContinue} onEdit={onBuild} />

      <section>
        <div className={styles.heading}>
          <h3>MY WORKFLOWS</h3>
          {workflows.length > 0 && (
            <Tooltip title="Export all my workflows to a file">
              <Button
                size="small"
                startIcon={<ExportIcon />}
                data-testid="wf-export-all"
                onClick={() => save(workflows)}
              >
                {isNarrow ? 'Export' : 'Export all'}
              </Button>
            </Tooltip>
          )}
          <Button
            size="small"
            startIcon={<ImportIcon />}
            data-testid="wf-import"
            onClick={() => setDialog('import')}
          >
            Import
          </Button>
          <ActionMenu
            testId="wf-create-menu"
            actions={[
              {
                label: 'Blank workflow',
                hint: 'Start with one empty step',
                testId: 'wf-create-blank',
                run: buildBlank,
              },
              {
                label: 'Start from template',
                hint: 'Copy a built-in method and change it',
                testId: 'wf-create-template',
                run: chooseTemplate,
              },
            ]}
            button={(open) => (
              <Button
                size="small"
                variant="contained"
                startIcon={<AddIcon />}
                aria-haspopup="menu"
                data-testid="wf-create"
                onClick={open}
              >
                {isNarrow ? 'Create' : 'Create custom workflow'}
              </Button>
            )}
          />
        </div>
        {workflows.map((workflow) => (
          <OwnCard
            key={workflow.id}
            workflow={workflow}
            hasFocus={workflow.id === lastOpened}
            onOpen={() => onOpen(toRunnableWorkflow(workflow))}
            onEdit={() => onBuild(workflow)}
            onDuplicate={() => duplicate(workflow)}
            onExport={() => save([workflow])}
            onDelete={() => setDialog({ deletes: workflow })}
          />
        ))}
        {workflows.length === 0 && (
          <div className="qm-notice" data-testid="wf-my-empty">
            <h4>Build your own study method</h4>
            <p>
              Name it, set out its steps in order and give each one instructions. A step can open a
              tool beside the worksheet: the Bible, Word Study, the Library, Notes. Saved{' '}
              {isAccountLocal() ? 'on this computer' : 'to your account, on every device'}.
            </p>
            <Button variant="outlined" onClick={buildBlank}>
              Blank workflow
            </Button>
            <Button variant="outlined" onClick={chooseTemplate}>
              Start from template
            </Button>
          </div>
        )}
      </section>

      {TEMPLATE_GROUPS.map(({ title, templates }) => (
        <section key={title}>
          <div className={styles.heading}>
            <h3>{title}</h3>
          </div>
          {templates.map((template) => (
            <TemplateCard
              key={template.id}
              template={template}
              hasFocus={template.id === lastOpened}
              onOpen={() => onOpen(toRunnableWorkflow(template))}
            />
          ))}
        </section>
      ))}

      {dialog === 'templates' && (
        <TemplateDialog
          onPick={(template) => onBuild(workflowFromTemplate(template))}
          onClose={close}
        />
      )}
      {dialog === 'import' && <ImportDialog onImported={finishImport} onClose={close} />}
      {typeof dialog === 'object' && dialog && (
        <ConfirmDialog
          {...deletionTexts(dialog.deletes.name)}
          testId="wf-delete-confirm"
          actTestId="wf-delete-yes"
          onClose={close}
          onConfirm={() => {
            // The id is read from the dialog's state, which close then clears.
            onDelete(dialog.deletes.id);
            close();
          }}
        />
      )}
    </div>
  );
}
