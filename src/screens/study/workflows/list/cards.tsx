/*
 * Draws the cards of the workflow list: one for the user's own workflows, with a menu of actions,
 * and a plainer one for templates. Both leave every action to the owner and can take the focus
 * when they appear. The line under an own workflow's name is worked out from its phases.
 */
import { plural } from '@core/text/plural';
import MoreIcon from '@mui/icons-material/MoreVert';
import { IconButton } from '@mui/material';
import { ActionMenu } from '../ActionMenu';
import { countSteps } from '../store/editing';
import type { StudyWorkflow } from '../store/workflow';
import type { WorkflowTemplate } from '../templates/template';
import { toolName } from '../tools';
import { UNTITLED } from '../worksheet/runnable';
import styles from './WorkflowList.module.css';

interface OwnCardProps {
  workflow: StudyWorkflow;
  hasFocus: boolean;
  onOpen(): void;
  onEdit(): void;
  onDuplicate(): void;
  onExport(): void;
  onDelete(): void;
}

/**
 * The menu stands beside the card's button and not in it, because a button may not contain another
 * button.
 */
export function OwnCard(props: OwnCardProps) {
  const { workflow, hasFocus, onOpen, onEdit, onDuplicate, onExport, onDelete } = props;
  return (
    <div className={`qm-row ${styles.own}`} data-testid="wf-my-card" data-wf-id={workflow.id}>
      <button
        type="button"
        ref={hasFocus ? takeFocus : null}
        className={`qm-card ${styles.card}`}
        onClick={onOpen}
      >
        <strong>{workflow.name || UNTITLED}</strong>
        <small data-testid="wf-my-meta">{summary(workflow)}</small>
        {workflow.description && <span>{workflow.description}</span>}
      </button>
      <ActionMenu
        testId="wf-my-menu"
        actions={[
          { label: 'Edit', testId: 'wf-my-edit', run: onEdit },
          { label: 'Duplicate', testId: 'wf-my-dup', run: onDuplicate },
          { label: 'Export', testId: 'wf-my-export', run: onExport },
          { label: 'Delete', testId: 'wf-my-delete', run: onDelete },
        ]}
        button={(open) => (
          <IconButton
            className="qm-row-tools"
            aria-label="Workflow actions"
            aria-haspopup="menu"
            data-testid="wf-my-more"
            onClick={open}
          >
            <MoreIcon />
          </IconButton>
        )}
      />
    </div>
  );
}

interface TemplateCardProps {
  template: WorkflowTemplate;
  hasFocus: boolean;
  onOpen(): void;
}

export function TemplateCard({ template, hasFocus, onOpen }: TemplateCardProps) {
  return (
    <button
      type="button"
      ref={hasFocus ? takeFocus : null}
      className={`qm-card ${styles.card}`}
      data-testid="wf-card"
      data-wf-id={template.id}
      onClick={onOpen}
    >
      <strong>{template.name}</strong>
      <small>{template.author}</small>
      <span>{template.intro}</span>
    </button>
  );
}

/**
 * Kept outside the components so that the ref stays the same function. React calls a new ref
 * function again after a render, which would pull the focus back to the card each time. On removal
 * it is called with null.
 */
function takeFocus(card: HTMLElement | null): void {
  card?.focus();
}

/** "5 steps in 2 phases · opens Bible, Notes" */
function summary({ phases }: StudyWorkflow): string {
  // Steps without a tool give an empty array and so drop out.
  const modules = phases.flatMap(({ steps }) => steps.flatMap(({ tool }) => tool?.module ?? []));
  // The set goes by name and keeps the first order: steps that open Bible, Notes and Bible again
  // give "Bible, Notes".
  const tools = [...new Set(modules.map(toolName))];
  // A single phase is not worth a mention, so the count of phases starts at two.
  const inPhases = phases.length > 1 ? ` in ${phases.length} phases` : '';
  const opens = tools.length > 0 ? ` · opens ${tools.join(', ')}` : '';
  return plural(countSteps({ phases }), 'step') + inPhases + opens;
}
