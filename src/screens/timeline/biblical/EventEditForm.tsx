import CloseIcon from '@mui/icons-material/Close';
import { Button, IconButton } from '@mui/material';
import type { FormEvent, SyntheticEvent } from 'react';
import { type EventDraft, EventTextFields, fromDraft } from '../EventTextFields';
import type { TimelineEventEdit } from '../eventEdits';
import { focusCard } from '../focusCard';
import styles from './EventEditForm.module.css';

interface Props {
  draft: EventDraft;
  onChange(draft: EventDraft): void;
  onSave(texts: TimelineEventEdit): void;
  onClose(): void;
}

export function EventEditForm({ draft, onChange, onSave, onClose }: Props) {
  function close(event: SyntheticEvent): void {
    focusCard(event);
    onClose();
  }

  function save(event: FormEvent): void {
    event.preventDefault();
    onSave(fromDraft(draft));
    close(event);
  }

  return (
    <form className={styles.form} onSubmit={save}>
      <header>
        <h4>Edit Entry</h4>
        <IconButton size="small" title="Close" aria-label="Close" onClick={close}>
          <CloseIcon fontSize="small" />
        </IconButton>
      </header>
      <EventTextFields draft={draft} onChange={onChange} exampleRefs="Gen 3, Isa 40:3, Acts 2" />
      <footer>
        <Button type="submit" variant="contained">
          Save
        </Button>
        <Button onClick={close}>Cancel</Button>
      </footer>
    </form>
  );
}
