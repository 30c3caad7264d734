import { Button, TextField } from '@mui/material';
import { type FormEvent, useState } from 'react';
import styles from './LayerEditForm.module.css';
import { resetLayerEdit, type ShownEntry, saveLayerEdit } from './layers';

interface Props {
  entry: ShownEntry;
  onClose(): void;
}

export function LayerEditForm({ entry, onClose }: Props) {
  const { id, title = '', summary = '', userNotes = '' } = entry;
  const [draft, setDraft] = useState({ title, summary, userNotes });
  const field = (name: keyof typeof draft) => ({
    size: 'small' as const,
    value: draft[name],
    onChange: ({ target }: { target: { value: string } }) =>
      setDraft({ ...draft, [name]: target.value }),
  });

  function save(event: FormEvent): void {
    event.preventDefault();
    saveLayerEdit(id, draft);
    onClose();
  }

  function reset(): void {
    resetLayerEdit(id);
    onClose();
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
        <Button size="small" onClick={onClose}>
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
