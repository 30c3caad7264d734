/*
 * Lists a plan's readings with a checkbox, a label and a delete button each, and scrolls to the
 * first open one when the list appears. Ticking and deleting go straight to the store by plan and
 * reading id, and the changed plan comes back in through the props. A manual plan also gets a form
 * for adding readings. The text of that form belongs to the parent, so it outlives the hiding of
 * this list.
 */
import DeleteIcon from '@mui/icons-material/DeleteOutlined';
import { Button, TextField } from '@mui/material';
import { type FormEvent, useLayoutEffect, useRef, useState } from 'react';
import { bringIntoView } from '@/kit/bringIntoView';
import { LongList } from '@/kit/LongList';
import { withUndo } from '@/kit/withUndo';
import type { ReadingPlan } from '@/store/readingPlans';
import styles from './ReadingPlanCard.module.css';
import { addPlanDivision, removePlanDivision, togglePlanDivision } from './readingPlans';

/**
 * Handed to LongList as the height of a row, so it has to agree with the height the stylesheet
 * gives a reading.
 */
const ROW_HEIGHT = 36;

interface Props {
  plan: ReadingPlan;
  newReading: string;
  onNewReading(text: string): void;
}

export function PlanReadings({ plan, newReading, onNewReading }: Props) {
  const { id: planId, divisions, divisionMode } = plan;
  // Where the reader goes on, as long as the readings are open.
  const [next] = useState(() =>
    Math.max(
      0,
      divisions.findIndex(({ done }) => !done),
    ),
  );
  const nextRow = useRef<HTMLDivElement>(null);
  // A layout effect runs before the browser paints, so the list does not first show at its top and
  // then jump. Index 0 needs no scrolling. The '.qm-page' element is the screen's outer div;
  // without it nothing is scrolled.
  useLayoutEffect(() => {
    const view = nextRow.current?.closest('.qm-page');
    if (next > 0 && view && nextRow.current) bringIntoView(view, nextRow.current);
  }, [next]);

  function add(event: FormEvent): void {
    event.preventDefault();
    const label = newReading.trim();
    // Blank input is dropped here, so the "Reading 2" kind of label that addPlanDivision gives to
    // an empty text does not arise from this form.
    if (!label) return;
    addPlanDivision(planId, label);
    // Clears the parent's text, ready for the next reading.
    onNewReading('');
  }

  return (
    <div className={styles.readings}>
      {divisions.length === 0 && <p>No divisions yet. Add readings below.</p>}
      <LongList items={divisions} rowHeight={ROW_HEIGHT} shownIndex={next}>
        {({ id, label, done, read }, at) => (
          <div
            key={id}
            ref={at === next ? nextRow : undefined}
            className={`qm-row ${styles.reading}`}
            data-done={done || undefined}
          >
            <input
              type="checkbox"
              aria-label={label}
              checked={done}
              onChange={() => togglePlanDivision(planId, id)}
            />
            {/* In a label, what is to be read would not become a link. */}
            {/* biome-ignore lint/a11y/useKeyWithClickEvents: the box has the keyboard. */}
            {/* biome-ignore lint/a11y/noStaticElementInteractions: as above. */}
            <span onClick={() => togglePlanDivision(planId, id)}>{label}</span>
            {read && !done && <small>Read before: {read.join(', ')}</small>}
            <button
              type="button"
              className="qm-row-tools"
              title="Delete this reading"
              aria-label={`Delete ${label}`}
              onClick={() => withUndo('Reading deleted', () => removePlanDivision(planId, id))}
            >
              <DeleteIcon fontSize="small" />
            </button>
          </div>
        )}
      </LongList>
      {divisionMode === 'manual' && (
        <form onSubmit={add}>
          <TextField
            size="small"
            placeholder="e.g. John 1-3, or pp. 10-25"
            autoComplete="off"
            value={newReading}
            onChange={({ target }) => onNewReading(target.value)}
            slotProps={{ htmlInput: { 'aria-label': 'New reading' } }}
          />
          <Button type="submit" variant="outlined">
            Add
          </Button>
        </form>
      )}
    </div>
  );
}
