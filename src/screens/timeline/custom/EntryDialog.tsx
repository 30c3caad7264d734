/*
 * Adds an entry to a custom timeline or edits one, with what is typed held in a draft that can
 * outlive the dialog. The timeline and the entry are looked up in the store on each render, so the
 * form notices when either is deleted meanwhile. Saving, deleting and cancelling end the draft,
 * while merely closing the dialog leaves it for next time.
 */
import { Button } from '@mui/material';
import { closeThen } from '@/kit/closeThen';
import { DeletedNotice } from '@/kit/DeletedNotice';
import { useFormDraft } from '@/kit/formDraft';
import { NEEDED_TEXT } from '@/kit/neededText';
import { withUndo } from '@/kit/withUndo';
import {
  type CustomTimeline,
  customTimelines,
  deleteTimelineEntry,
  saveTimelineEntry,
} from '@/store/customTimelines';
import { mapEdit } from '@/store/edits';
import { useStored } from '@/store/storedValue';
import { EventTextFields, fromDraft, toDraft } from '../EventTextFields';
import { FormDialog } from './FormDialog';

/**
 * The id and title are enough here, as the entries are read from the store.
 */
export interface EditedEntry {
  timeline: Pick<CustomTimeline, 'id' | 'title'>;
  /** The one to edit; without it a new one is added. */
  entryId?: string;
}

interface Props extends EditedEntry {
  onClose(): void;
  onSave(entryId: string): void;
}

export function EntryDialog({ timeline, entryId, onClose, onSave }: Props) {
  const stored = useStored(customTimelines).find(({ id }) => id === timeline.id);
  // Undefined for a new entry, and also for one that has been deleted since.
  const entry = stored?.entries.find(({ id }) => id === entryId);
  // Names the draft, so each entry has its own, and each timeline has one for a new entry:
  // `timeline entry t1 e5` beside `timeline entry t1 new`.
  const form = `timeline entry ${timeline.id} ${entryId ?? 'new'}`;
  const draft = useFormDraft(form, entry && toDraft(entry), toDraft({}));

  // For the ways out that give up the draft. The dialog's plain `onClose` does not come through
  // here.
  function close(): void {
    draft.end();
    onClose();
  }

  // The edit is read and stored before `close` ends the draft. The id comes from the store
  // function because a new entry has none until then.
  function save(): void {
    const savedId = saveTimelineEntry(timeline, mapEdit(draft.edit, fromDraft), entryId);
    closeThen(close, () => onSave(savedId));
  }

  // If the entry is already gone there is nothing to delete, but the draft still ends and the
  // dialog closes.
  function remove(): void {
    if (entry) withUndo('Entry deleted', () => deleteTimelineEntry(timeline.id, entry.id));
    close();
  }

  // The title goes by `entryId` and the delete button by the stored entry, so a form whose entry
  // was deleted still says Edit but offers no deletion.
  return (
    <FormDialog
      title={entryId ? 'Edit Entry' : 'Add Entry'}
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
      {(draft.isDeleted || !stored) && <DeletedNotice />}
      <EventTextFields draft={draft} exampleRefs="Gen 3, Isa 40:3" titleProps={NEEDED_TEXT} />
    </FormDialog>
  );
}
