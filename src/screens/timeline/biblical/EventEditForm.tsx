/*
 * Edits the texts of one event inside its card. The fields work on a draft, which a save hands to
 * the store; save, cancel and close all end the draft and leave through the same function.
 */
import CloseIcon from '@mui/icons-material/Close';
import { Button, IconButton } from '@mui/material';
import type { FormEvent, SyntheticEvent } from 'react';
import { useFormDraft } from '@/kit/formDraft';
import { mapEdit } from '@/store/edits';
import { type EditedEvent, saveEventEdit } from '@/store/eventEdits';
import { EventTextFields, fromDraft, toDraft } from '../EventTextFields';
import { focusCard } from '../focusCard';
import styles from './EventEditForm.module.css';

interface Props {
  event: EditedEvent;
  onClose(): void;
}

export function EventEditForm({ event: { id, ...texts }, onClose }: Props) {
  // The id in the key gives each event a draft of its own.
  const draft = useFormDraft(`timeline event ${id}`, toDraft(texts));

  function close(event: SyntheticEvent): void {
    draft.end();
    focusCard(event);
    onClose();
  }

  function save(event: FormEvent): void {
    // Without this the browser would submit the form itself and load the page anew.
    event.preventDefault();
    // Has to read the draft before close ends it.
    saveEventEdit(id, mapEdit(draft.edit, fromDraft));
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
      <EventTextFields draft={draft} exampleRefs="Gen 3, Isa 40:3, Acts 2" />
      <footer>
        <Button type="submit" variant="contained">
          Save
        </Button>
        <Button onClick={close}>Cancel</Button>
      </footer>
    </form>
  );
}
