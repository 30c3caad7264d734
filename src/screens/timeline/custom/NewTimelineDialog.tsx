import { TextField } from '@mui/material';
import { useState } from 'react';
import { createCustomTimeline } from '@/store/customTimelines';
import { FormDialog } from './FormDialog';

interface Props {
  onClose(): void;
  onCreated(id: string): void;
}

export function NewTimelineDialog({ onClose, onCreated }: Props) {
  const [title, setTitle] = useState('');
  const [description, setDescription] = useState('');

  function create(): void {
    if (!title.trim()) return;
    onCreated(createCustomTimeline(title.trim(), description.trim()));
    onClose();
  }

  return (
    <FormDialog
      title="New Timeline"
      width={440}
      submit="Create"
      onSubmit={create}
      onClose={onClose}
    >
      <TextField
        autoFocus
        label="Timeline Title"
        autoComplete="off"
        value={title}
        onChange={({ target }) => setTitle(target.value)}
      />
      <TextField
        multiline
        minRows={2}
        label="Description (optional)"
        value={description}
        onChange={({ target }) => setDescription(target.value)}
      />
    </FormDialog>
  );
}
