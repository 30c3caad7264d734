import { TextField } from '@mui/material';
import { useFormDraft } from '@/kit/formDraft';
import { createCustomTimeline } from '@/store/customTimelines';
import { FormDialog } from './FormDialog';

interface Props {
  onClose(): void;
  onCreated(id: string): void;
}

export function NewTimelineDialog({ onClose, onCreated }: Props) {
  const [draft, setDraft, endDraft] = useFormDraft('new timeline', { title: '', description: '' });
  const { title, description } = draft;

  function close(): void {
    endDraft();
    onClose();
  }

  function create(): void {
    if (!title.trim()) return;
    onCreated(createCustomTimeline(title.trim(), description.trim()));
    close();
  }

  return (
    <FormDialog
      title="New Timeline"
      width={440}
      submit="Create"
      onSubmit={create}
      onClose={onClose}
      onCancel={close}
    >
      <TextField
        autoFocus
        label="Timeline Title"
        autoComplete="off"
        value={title}
        onChange={({ target }) => setDraft({ ...draft, title: target.value })}
      />
      <TextField
        multiline
        minRows={2}
        label="Description (optional)"
        value={description}
        onChange={({ target }) => setDraft({ ...draft, description: target.value })}
      />
    </FormDialog>
  );
}
