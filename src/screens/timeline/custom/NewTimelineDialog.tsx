/*
 * Asks for the title and description of a new timeline, creates it and reports its id. The text
 * lives in a draft, which creating and cancelling end but closing the dialog does not.
 */
import { TextField } from '@mui/material';
import { useFormDraft } from '@/kit/formDraft';
import { NEEDED_TEXT } from '@/kit/neededText';
import { createCustomTimeline } from '@/store/customTimelines';
import { FormDialog } from './FormDialog';

interface Props {
  onClose(): void;
  onCreated(id: string): void;
}

export function NewTimelineDialog({ onClose, onCreated }: Props) {
  // The name of the draft is fixed, so there is one unfinished new timeline at a time.
  const { fields, field, end } = useFormDraft('new timeline', { title: '', description: '' });
  const { title, description } = fields;

  // Used for Cancel and after creating; the plain `onClose` given to the dialog leaves the draft
  // alone.
  function close(): void {
    end();
    onClose();
  }

  // Spaces at the ends are dropped, so `' Kings '` is stored as `'Kings'`. The owner hears of the
  // new id before it is told to close.
  function create(): void {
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
        {...NEEDED_TEXT}
        {...field('title')}
      />
      <TextField multiline minRows={2} label="Description (optional)" {...field('description')} />
    </FormDialog>
  );
}
