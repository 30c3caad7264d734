/*
 * Edits a stored plan in one or two steps inside a single form. The name comes first; a Bible plan
 * that is not manual then goes on to the number of readings. What is typed lives in a draft tied
 * to the plan's id, and save() hands it to updatePlan together with the values the edit began
 * from. The plan may change or vanish in the store while the dialog is open, so both the opened
 * copy and the present one are used.
 */
import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  TextField,
} from '@mui/material';
import { type FormEvent, useId, useState } from 'react';
import { DeletedNotice } from '@/kit/DeletedNotice';
import { useFormDraft } from '@/kit/formDraft';
import { offerUndo } from '@/kit/offerUndo';
import type { ReadingPlan } from '@/store/readingPlans';
import { calendarLabel, scopeChapters } from './division';
import { updatePlan } from './readingPlans';

interface Props {
  /** As it was when the dialog opened. */
  opened: ReadingPlan;
  /** As it is now, unless it was deleted. */
  plan?: ReadingPlan;
  onClose(): void;
}

/**
 * Asks for the name and then, for a plan of the Bible, how many readings it shall have. Readings that the
 * user has written stay as they are.
 */
export function EditPlanDialog({ opened, plan, onClose }: Props) {
  const { divisions, source, divisionMode } = plan ?? opened;
  // Undefined for library and manual plans, which turns the second step off: their form saves at
  // the first OK.
  const scope = source.kind === 'bible' && divisionMode !== 'manual' ? source.scope : undefined;
  const current = String(divisions.length);
  const record = plan && { title: plan.title, readings: current };
  const { fields, field, edit, end, isDeleted } = useFormDraft(`reading plan ${opened.id}`, record);
  // Starts at false on each mount, so the dialog opens at the name.
  const [isNamed, setNamed] = useState(false);
  const titleId = useId();
  const asksReadings = isNamed && scope !== undefined;

  // Doubles as the test for dividing again: it is empty when the number is unchanged, zero,
  // negative or not a number. For Genesis with its 50 chapters, typing 30 gives groups of ceil(50
  // / 30) = 2 and so "25 readings", not 30.
  const made =
    scope && fields.readings !== current && Number(fields.readings) > 0
      ? calendarLabel(scopeChapters(scope).length, Number(fields.readings))
      : '';

  function close(): void {
    end();
    onClose();
  }

  function save(count?: number): void {
    const { readings, ...typed } = edit.typed;
    // The opening title stands in for what the edit began from, unless the draft recorded a value
    // of its own, which wins because it is spread last.
    const read = { title: opened.title, ...edit.read };
    const bringBack = updatePlan(opened, { typed, read }, count);
    // Without a count the readings were not touched, so there is nothing to undo and bringBack is
    // dropped.
    if (count) offerUndo(`Plan divided again: ${made}`, bringBack);
    close();
  }

  function submit(event: FormEvent): void {
    event.preventDefault();
    // The first OK stores nothing yet; it moves on to the second step. There, leaving by Cancel,
    // Escape or the backdrop calls save() without a count, which keeps the name and the present
    // division.
    if (scope && !isNamed) setNamed(true);
    else save(made ? Number(fields.readings) : undefined);
  }

  // The name was agreed to before.
  const leave = asksReadings ? () => save() : undefined;

  return (
    <Dialog open fullWidth maxWidth="xs" onClose={leave ?? onClose} aria-labelledby={titleId}>
      <form onSubmit={submit} data-no-autolink>
        <DialogTitle id={titleId}>
          {asksReadings
            ? `How many readings? (leave as-is to keep the current ${current})`
            : 'Plan name'}
        </DialogTitle>
        <DialogContent>
          {isDeleted && <DeletedNotice />}
          <TextField
            key={asksReadings ? 'readings' : 'title'}
            autoFocus
            fullWidth
            autoComplete="off"
            {...field(asksReadings ? 'readings' : 'title')}
            helperText={asksReadings && made && `Makes ${made}`}
            onFocus={({ target }) => target.select()}
            slotProps={{ htmlInput: { 'aria-labelledby': titleId } }}
          />
        </DialogContent>
        <DialogActions>
          <Button onClick={leave ?? close}>Cancel</Button>
          <Button type="submit" variant="contained">
            OK
          </Button>
        </DialogActions>
      </form>
    </Dialog>
  );
}
