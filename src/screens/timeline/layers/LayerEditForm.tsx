/*
 * Edits the title, summary and notes of one layer entry inside its card. The fields write to a
 * draft named after the entry; saving hands the draft's edit to the store, and each way out ends
 * the draft, moves the focus to the card's head and tells the parent.
 */
import { Button, TextField } from '@mui/material';
import type { FormEvent, SyntheticEvent } from 'react';
import { useFormDraft } from '@/kit/formDraft';
import { withUndo } from '@/kit/withUndo';
import { focusCard } from '../focusCard';
import styles from './LayerEditForm.module.css';
import { type LayerEdit, resetLayerEdit, type ShownEntry, saveLayerEdit } from './layers';

interface Props {
  entry: ShownEntry;
  onClose(): void;
}

export function LayerEditForm({ entry, onClose }: Props) {
  // An entry without notes begins with an empty field.
  const { id, title = '', summary = '', userNotes = '' } = entry;
  const draft = useFormDraft<LayerEdit>(`timeline layer ${id}`, { title, summary, userNotes });

  function close(event: SyntheticEvent): void {
    draft.end();
    // Done while the form still stands in the card, since `focusCard` searches upwards from the
    // control that was used.
    focusCard(event);
    onClose();
  }

  const field = (name: keyof LayerEdit) => ({ size: 'small' as const, ...draft.field(name) });

  function save(event: FormEvent): void {
    // Without this the browser would submit the form itself and load the page anew.
    event.preventDefault();
    // `saveLayerEdit` stores nothing when no field was typed in, so such an entry does not become
    // "Edited".
    saveLayerEdit(id, draft.edit);
    close(event);
  }

  function reset(event: SyntheticEvent): void {
    withUndo('Your texts and notes removed', () => resetLayerEdit(id));
    close(event);
  }

  return (
    <form className={styles.form} onSubmit={save} data-no-autolink>
      <TextField
        autoFocus
        label="Title"
        autoComplete="off"
        slotProps={{ htmlInput: { 'data-testid': 'edit-title' } }}
        {...field('title')}
      />
      <TextField multiline minRows={3} label="Summary" {...field('summary')} />
      <TextField multiline minRows={2} label="My notes" {...field('userNotes')} />
      <div>
        <Button type="submit" size="small" variant="contained" data-testid="edit-save">
          Save
        </Button>
        <Button size="small" onClick={close}>
          Cancel
        </Button>
        {entry.edited && (
          <Button size="small" data-testid="edit-reset" onClick={reset}>
            Reset to the source text
          </Button>
        )}
      </div>
    </form>
  );
}
