/*
 * Draws the top bar on a phone, with the page's title or, while a sermon is written, the way back,
 * the workflow chip and the state of saving. The information button and the caller's children
 * follow in both cases.
 */
import BackIcon from '@mui/icons-material/ArrowBack';
import { IconButton } from '@mui/material';
import type { ReactNode } from 'react';
import { joinKnown } from '@/store/study/plainText';
import { timeOfDay } from '@/utils/dates';
import type { SermonSaving } from '../document/useSermonAutosave';
import styles from './phone.module.css';
import { SermonInfoButton } from './SermonInfoButton';
import { WorkflowChip, type WorkflowChipProps } from './WorkflowChip';

interface EditorProps extends WorkflowChipProps {
  saving: SermonSaving;
  onBack(): void;
}

interface Props {
  title: string;
  /** In place of the title, while a sermon is being written. */
  editor?: EditorProps;
  children: ReactNode;
}

export function SermonPhoneToolbar({ title, editor, children }: Props) {
  return (
    <div className={styles.toolbar} data-testid="sc-phone-toolbar">
      {editor ? <EditorControls {...editor} /> : <h1>{title}</h1>}
      <SermonInfoButton />
      {children}
    </div>
  );
}

/**
 * What is left after saving and onBack are taken out is just what the chip needs: the workflows,
 * the value and onChange.
 */
function EditorControls({ saving, onBack, ...workflow }: EditorProps) {
  return (
    <>
      <IconButton data-testid="sc-back" aria-label="Back to Sermon Creator" onClick={onBack}>
        <BackIcon />
      </IconButton>
      <WorkflowChip {...workflow} />
      <span role="status" data-testid="sc-saved">
        {savingText(saving)}
      </span>
    </>
  );
}

/**
 * The idle state gives an empty text. Its element with the status role stays in place, so that a
 * screen reader can notice the next change.
 */
function savingText({ status, savedAt }: SermonSaving): string {
  if (status === 'saving') return 'Saving…';
  if (status === 'error') return 'Not saved';
  return status === 'saved' ? joinKnown(' · ', 'Saved', timeOfDay(savedAt)) : '';
}
