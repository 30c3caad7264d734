import { plural } from '@core/text/plural';
import AddIcon from '@mui/icons-material/Add';
import ExportIcon from '@mui/icons-material/FileDownload';
import ImportIcon from '@mui/icons-material/FileUpload';
import MoreIcon from '@mui/icons-material/MoreVert';
import { Button, IconButton, ListItemText, Menu, MenuItem, Tooltip } from '@mui/material';
import { useState } from 'react';
import { downloadOrCopy } from '@/kit/saveFile';
import { ConfirmDialog, deletionTexts } from '../ConfirmDialog';
import { countSteps } from '../store/editing';
import { exportFileName, exportWorkflows, type ImportCounts } from '../store/exportFile';
import { newWorkflow, type StudyWorkflow } from '../store/workflow';
import { duplicateWorkflow, workflowFromTemplate } from '../store/workflows';
import type { WorkflowTemplate } from '../templates/template';
import { TEMPLATE_GROUPS } from '../templates/templates';
import { toolName } from '../tools';
import { type RunnableWorkflow, toRunnableWorkflow, UNTITLED } from '../worksheet/runnable';
import type { Worksheet } from '../worksheet/worksheet';
import { ImportDialog } from './ImportDialog';
import { TemplateDialog } from './TemplateDialog';
import { UnfinishedWork } from './UnfinishedWork';
import styles from './WorkflowList.module.css';

interface Props {
  workflows: StudyWorkflow[];
  isNarrow: boolean;
  /** The card that takes the focus back. */
  lastOpened?: string;
  onOpen(workflow: RunnableWorkflow): void;
  onContinue(worksheet: Worksheet): void;
  /** Opens the builder. */
  onBuild(workflow: StudyWorkflow): void;
  onDelete(id: string): void;
  onNotice(text: string): void;
}

type OpenDialog = 'templates' | 'import' | { deletes: StudyWorkflow };

/** The user's own workflows, and those that come with the workbench. */
export function WorkflowList(props: Props) {
  const { workflows, isNarrow, lastOpened, onOpen, onContinue, onBuild } = props;
  const { onDelete, onNotice } = props;
  const [dialog, setDialog] = useState<OpenDialog | null>(null);
  const close = () => setDialog(null);
  const buildBlank = () => onBuild(newWorkflow());
  const chooseTemplate = () => setDialog('templates');

  async function save(some: StudyWorkflow[]): Promise<void> {
    const text = exportWorkflows(some);
    const result = await downloadOrCopy(exportFileName(some), text, 'application/json');
    if (result === 'canceled') return;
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

  function duplicate({ id }: StudyWorkflow): void {
    const copy = duplicateWorkflow(id);
    onNotice(copy ? `Duplicated as “${copy.name}”` : 'It could not be duplicated');
  }

  function finishImport({ imported, skipped }: ImportCounts): void {
    close();
    const unread = skipped > 0 ? ` (${skipped} could not be read)` : '';
    onNotice(`${plural(imported, 'workflow')} imported${unread}`);
  }

  return (
    <div className={styles.column}>
      <header>
        <h2>Study Workflows</h2>
        <p data-testid="wf-intro">
          Guided worksheets for the study methods of the Restoration Movement. Fill each step, then
          print or save to My Study.
        </p>
      </header>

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
          <CreateButton
            label={isNarrow ? 'Create' : 'Create custom workflow'}
            onBlank={buildBlank}
            onTemplate={chooseTemplate}
          />
        </div>
        {workflows.map((workflow) => (
          <OwnCard
            key={workflow.id}
            workflow={workflow}
            hasFocus={workflow.id === lastOpened}
            onOpen={() => onOpen(toRunnableWorkflow(workflow))}
            actions={{
              edit: () => onBuild(workflow),
              duplicate: () => duplicate(workflow),
              save: () => save([workflow]),
              remove: () => setDialog({ deletes: workflow }),
            }}
          />
        ))}
        {workflows.length === 0 && (
          <div className={styles.empty} data-testid="wf-my-empty">
            <h4>Build your own study method</h4>
            <p>
              Name it, set out its steps in order and give each one instructions. A step can open a
              tool beside the worksheet: the Bible, Word Study, the Library, Notes. Saved to your
              account, on every device.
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
            onDelete(dialog.deletes.id);
            close();
          }}
        />
      )}
    </div>
  );
}

interface CreateButtonProps {
  label: string;
  onBlank(): void;
  onTemplate(): void;
}

function CreateButton({ label, onBlank, onTemplate }: CreateButtonProps) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const close = () => setAnchor(null);
  const closeAnd = (act: () => void) => () => {
    close();
    act();
  };
  return (
    <>
      <Button
        size="small"
        variant="contained"
        startIcon={<AddIcon />}
        aria-haspopup="menu"
        data-testid="wf-create"
        onClick={(event) => setAnchor(event.currentTarget)}
      >
        {label}
      </Button>
      <Menu open={!!anchor} anchorEl={anchor} data-testid="wf-create-menu" onClose={close}>
        <MenuItem data-testid="wf-create-blank" onClick={closeAnd(onBlank)}>
          <ListItemText primary="Blank workflow" secondary="Start with one empty step" />
        </MenuItem>
        <MenuItem data-testid="wf-create-template" onClick={closeAnd(onTemplate)}>
          <ListItemText
            primary="Start from template"
            secondary="Copy a built-in method and change it"
          />
        </MenuItem>
      </Menu>
    </>
  );
}

interface OwnCardProps {
  workflow: StudyWorkflow;
  hasFocus: boolean;
  onOpen(): void;
  actions: Record<'edit' | 'duplicate' | 'save' | 'remove', () => void>;
}

function OwnCard({ workflow, hasFocus, onOpen, actions }: OwnCardProps) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const close = () => setAnchor(null);
  const item = (label: string, testId: string, act: () => void) => (
    <MenuItem
      data-testid={testId}
      onClick={() => {
        close();
        act();
      }}
    >
      {label}
    </MenuItem>
  );
  return (
    <div className={styles.own} data-testid="wf-my-card" data-wf-id={workflow.id}>
      <button
        type="button"
        className={styles.card}
        ref={hasFocus ? takeFocus : null}
        onClick={onOpen}
      >
        <strong>{workflow.name || UNTITLED}</strong>
        <small data-testid="wf-my-meta">{summary(workflow)}</small>
        {workflow.description && <span>{workflow.description}</span>}
      </button>
      <IconButton
        aria-label="Workflow actions"
        aria-haspopup="menu"
        data-testid="wf-my-more"
        onClick={(event) => setAnchor(event.currentTarget)}
      >
        <MoreIcon />
      </IconButton>
      <Menu open={!!anchor} anchorEl={anchor} data-testid="wf-my-menu" onClose={close}>
        {item('Edit', 'wf-my-edit', actions.edit)}
        {item('Duplicate', 'wf-my-dup', actions.duplicate)}
        {item('Export', 'wf-my-export', actions.save)}
        {item('Delete', 'wf-my-delete', actions.remove)}
      </Menu>
    </div>
  );
}

interface TemplateCardProps {
  template: WorkflowTemplate;
  hasFocus: boolean;
  onOpen(): void;
}

function TemplateCard({ template, hasFocus, onOpen }: TemplateCardProps) {
  return (
    <button
      type="button"
      className={styles.card}
      data-testid="wf-card"
      data-wf-id={template.id}
      ref={hasFocus ? takeFocus : null}
      onClick={onOpen}
    >
      <strong>{template.name}</strong>
      <small>{template.author}</small>
      <span>{template.intro}</span>
    </button>
  );
}

function takeFocus(card: HTMLElement | null): void {
  card?.focus();
}

/** "5 steps in 2 phases · opens Bible, Notes" */
export function summary(workflow: StudyWorkflow): string {
  const { phases } = workflow;
  const tools = phases.flatMap(({ steps }) => steps).flatMap(({ tool }) => tool?.module ?? []);
  return [
    plural(countSteps(workflow), 'step'),
    phases.length > 1 && ` in ${phases.length} phases`,
    tools.length > 0 && ` · opens ${[...new Set(tools.map(toolName))].join(', ')}`,
  ]
    .filter(Boolean)
    .join('');
}
