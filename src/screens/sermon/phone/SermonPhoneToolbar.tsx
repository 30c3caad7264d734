import BackIcon from '@mui/icons-material/ArrowBack';
import { IconButton } from '@mui/material';
import type { SermonSaving } from '../document/useSermonAutosave';
import styles from './phone.module.css';
import { WorkflowChip, type WorkflowChipProps } from './WorkflowChip';

interface Props extends WorkflowChipProps {
  saving: SermonSaving;
  onBack(): void;
}

/** Stands above the editor. */
export function SermonPhoneToolbar({ saving, onBack, ...workflow }: Props) {
  return (
    <div className={styles.toolbar} data-testid="sc-phone-toolbar">
      <IconButton data-testid="sc-back" aria-label="Back to Sermon Creator" onClick={onBack}>
        <BackIcon />
      </IconButton>
      <WorkflowChip {...workflow} />
      <span role="status" data-testid="sc-saved">
        {savingText(saving)}
      </span>
    </div>
  );
}

function savingText({ status, savedAt }: SermonSaving): string {
  if (status === 'saving') return 'Saving…';
  if (status === 'error') return 'Not saved';
  return status === 'saved' ? savedStatusLabel(savedAt) : '';
}

/** "Saved · 9:05 PM" */
export function savedStatusLabel(savedAt: string | null): string {
  const time = new Date(savedAt ?? '');
  if (Number.isNaN(time.getTime())) return 'Saved';
  return `Saved · ${time.toLocaleTimeString([], { hour: 'numeric', minute: '2-digit' })}`;
}
