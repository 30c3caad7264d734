import { Button } from '@mui/material';
import { useFormDraft } from '@/kit/formDraft';
import type { OfferUndo } from '@/kit/useUndo';
import {
  addTimelineEntry,
  type CustomTimelineEntry,
  deleteTimelineEntry,
  updateTimelineEntry,
} from '@/store/customTimelines';
import { EventTextFields, fromDraft, toDraft } from '../EventTextFields';
import { FormDialog } from './FormDialog';

interface Props {
  timelineId: string;
  /** The one to edit; without it a new one is added. */
  entry?: CustomTimelineEntry;
  onClose(): void;
  offerUndo: OfferUndo;
}

export function EntryDialog({ timelineId, entry, onClose, offerUndo }: Props) {
  const form = `timeline entry ${timelineId} ${entry?.id ?? 'new'}`;
  const [draft, setDraft, endDraft] = useFormDraft(form, toDraft(entry ?? {}));

  function close(): void {
    endDraft();
    onClose();
  }

  function save(): void {
    if (!draft.title.trim()) return;
    const texts = fromDraft(draft);
    if (entry) updateTimelineEntry(timelineId, entry.id, texts);
    else addTimelineEntry(timelineId, texts);
    close();
  }

  function remove(): void {
    if (entry) offerUndo('Entry deleted', deleteTimelineEntry(timelineId, entry.id));
    close();
  }

  return (
    <FormDialog
      title={entry ? 'Edit Entry' : 'Add Entry'}
      width={460}
      submit="Save"
      onSubmit={save}
      onClose={onClose}
      onCancel={close}
      action={
        entry && (
          <Button color="error" onClick={remove}>
            Delete
          </Button>
        )
      }
    >
      <EventTextFields draft={draft} onChange={setDraft} exampleRefs="Gen 3, Isa 40:3" />
    </FormDialog>
  );
}
