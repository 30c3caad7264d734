/*
 * Draws the form for one day of the plan: its holidays and events, its texts, and the button that
 * makes a sermon of it. Texts go through typePlanText and are read back through usePlanText, while
 * events are added and removed by changePlan. On opening from a date of the table the panel takes
 * the focus, and on closing it gives it back.
 */
import { marks } from '@contract/marks';
import CloseIcon from '@mui/icons-material/Close';
import WriteIcon from '@mui/icons-material/Edit';
import EventIcon from '@mui/icons-material/Event';
import { Button, Chip, Divider, IconButton, TextField } from '@mui/material';
import type { KeyboardEvent } from 'react';
import { useFormDraft } from '@/kit/formDraft';
import { TEXT_OF } from '@/kit/textUndo';
import { useTrashIfLost } from '@/shared/editor/notes/useTrashIfLost';
import type { PlanField } from '@/store/sermonPlan';
import styles from './DayPanel.module.css';
import { formatDay, markerLabel } from './formatDay';
import { addPlanEvent, removePlanEvent } from './plan';
import { changePlan, typePlanText, usePlanText } from './planTexts';
import { writePlannedSermon } from './writePlannedSermon';
import type { PlanMarker, PreachingDay } from './year';

const FIELDS: { field: PlanField; label: string; placeholder?: string }[] = [
  { field: 'topic', label: 'Topic' },
  { field: 'text', label: 'Text', placeholder: 'e.g. Acts 2:36-41' },
  { field: 'series', label: 'Series', placeholder: 'optional -- colours the wheel' },
  { field: 'notes', label: 'Notes' },
];

/**
 * It stands above the table, out of sight of who presses a date there. Who closes it is back at that
 * date.
 */
function comeIntoView(panel: HTMLElement | null): (() => void) | undefined {
  // Must be read before the panel takes the focus, or the way back would be lost.
  const date = document.activeElement;
  // A click into a text field of the row leaves the focus there, so that typing can go on.
  if (!panel || !(date instanceof HTMLElement) || !date.matches(`td > button`)) return;
  panel.focus();
  // In a low window only its end would be there.
  panel.firstElementChild?.scrollIntoView({ block: 'nearest' });
  // React calls this when the panel goes. As the function stands outside the component, it is the
  // same at every drawing and does not run again while the panel stays.
  return () => {
    // The focus is still inside while React lets go of the panel; the microtask waits until it is
    // removed. A focus that has already moved elsewhere is left alone.
    if (panel.contains(document.activeElement)) queueMicrotask(() => date.focus());
  };
}

interface Props {
  day: PreachingDay;
  /** The sermon of this day is being written. */
  onWrite(): void;
  onClose(): void;
}

/** All that is planned for one day. */
export function DayPanel({ day, onWrite, onClose }: Props) {
  const { date, entry, markers } = day;
  const title = formatDay(date, 'full');
  // An event that stands twice is removed as one.
  const byLabel = new Map(markers.map((marker) => [markerLabel(marker, date), marker]));
  // The keys of the text fields contain the date, so another day gets fields of its own instead of
  // taking over those of the day before.
  return (
    <section
      ref={comeIntoView}
      tabIndex={-1}
      className={styles.panel}
      aria-label={title}
      onKeyDown={({ key, nativeEvent }) => {
        // While a word is being composed with an input method, Escape belongs to that and must not
        // close the panel.
        if (key === 'Escape' && !nativeEvent.isComposing) onClose();
      }}
      {...{ [marks.form]: '' }}
    >
      <header>
        <h3>{title}</h3>
        <IconButton aria-label="Close" onClick={onClose}>
          <CloseIcon />
        </IconButton>
      </header>
      <div className={styles.markers}>
        {[...byLabel].map(([label, marker]) => (
          <MarkerChip key={label} label={label} marker={marker} />
        ))}
      </div>
      {FIELDS.map((field) => (
        <PlanTextField
          key={`${date} ${field.field}`}
          date={date}
          stored={entry?.[field.field]}
          {...field}
        />
      ))}
      {entry && (
        <Button
          variant="outlined"
          startIcon={<WriteIcon />}
          onClick={async () => {
            // The page changes only if writePlannedSermon resolves to something truthy; otherwise
            // the panel stays as it is.
            if (await writePlannedSermon(date)) onWrite();
          }}
        >
          Write this sermon
        </Button>
      )}
      <Divider />
      <NewEvent date={date} />
    </section>
  );
}

function MarkerChip({ marker, label }: { marker: PlanMarker; label: string }) {
  const isEvent = marker.kind === 'event';
  // Removes by the marker's own date and name, not by its label, which can have a date added, as
  // in 'Good Friday (Apr 3)'. Holidays get no such button.
  const remove = () =>
    changePlan((plan) => removePlanEvent(plan, marker.date, marker.name), 'Event removed');
  return (
    <Chip
      size="small"
      className={isEvent ? styles.event : styles.holiday}
      label={label}
      onDelete={isEvent ? remove : undefined}
    />
  );
}

interface TextFieldProps {
  date: string;
  field: PlanField;
  label: string;
  placeholder?: string;
  stored?: string;
}

function PlanTextField({ date, field, label, placeholder, stored }: TextFieldProps) {
  const isLong = field === 'notes';
  // Called for every field, as hooks must be, though only the notes make use of it below.
  const trashIfLost = useTrashIfLost(`Plan for ${formatDay(date, 'full')}`, stored ?? '');
  return (
    <TextField
      size="small"
      label={label}
      placeholder={placeholder}
      multiline={isLong}
      minRows={isLong ? 3 : undefined}
      slotProps={{ htmlInput: { [TEXT_OF]: `${date} ${field}` } }}
      value={usePlanText(date, field, stored)}
      onChange={({ target }) => {
        // Gets the stored text along with the typed one.
        typePlanText(date, field, target.value, stored);
        if (isLong) trashIfLost(target.value);
      }}
    />
  );
}

function NewEvent({ date }: { date: string }) {
  // The draft is named after the day, so a half-typed event is there again after a look at another
  // day.
  const { fields, field, end } = useFormDraft(`event on ${date}`, { name: '' });

  function add() {
    const event = fields.name.trim();
    // Nothing but spaces adds no event, and the draft stays. ' Gospel meeting ' goes in as 'Gospel
    // meeting'.
    if (!event) return;
    changePlan((plan) => addPlanEvent(plan, date, event));
    // Ends the draft once the event is in the plan.
    end();
  }

  function onKeyDown({ key, nativeEvent }: KeyboardEvent) {
    // The Enter that accepts a composed word must not add the event yet.
    if (key === 'Enter' && !nativeEvent.isComposing) add();
  }

  return (
    <div className={styles.newEvent}>
      <EventIcon color="action" />
      <TextField
        size="small"
        placeholder="Add an event (Gospel meeting, VBS…)"
        slotProps={{ htmlInput: { 'aria-label': 'Add an event' } }}
        {...field('name')}
        onKeyDown={onKeyDown}
      />
      <Button onClick={add}>Add</Button>
    </div>
  );
}
