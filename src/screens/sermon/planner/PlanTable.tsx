/*
 * Draws the year's days as a table, under a heading for each month, with topic, text and series to
 * type in. A click anywhere in a row selects its day. Days or single texts can change places by
 * dragging or by Alt with the arrows, and both go by the same names: 'row' or the name of a field.
 * One key handler on the table serves all rows, finding its way by data-date and data-swaps, so
 * these attributes must stay on the elements.
 */
import { MONTH_NAMES } from '@core/calendar';
import { groupBy } from '@core/groupBy';
import HandleIcon from '@mui/icons-material/DragIndicator';
import { Fragment, type KeyboardEvent, memo } from 'react';
import type { PlanField } from '@/store/sermonPlan';
import { formatDay, markerLabel } from './formatDay';
import styles from './PlanTable.module.css';
import { colorOfSeries, type SeriesColors, swapPlanItems } from './plan';
import { changePlan, typePlanText, usePlanText } from './planTexts';
import { sameContent } from './sameContent';
import { type Dragged, dragSource, useDropTarget } from './swapByDragging';
import type { PreachingDay } from './year';

const COLUMNS: { field: PlanField; name: string; placeholder: string }[] = [
  { field: 'topic', name: 'Topic', placeholder: 'Sermon title' },
  { field: 'text', name: 'Text', placeholder: 'Scripture' },
  { field: 'series', name: 'Series', placeholder: 'Series' },
];
/**
 * How many days to go on in the list; any other key gives undefined and is left to the browser.
 */
const STEPS = new Map([
  ['ArrowUp', -1],
  ['ArrowDown', 1],
]);

interface Props {
  days: PreachingDay[];
  colors: SeriesColors;
  selected: string | null;
  onSelect(date: string): void;
}

export function PlanTable({ days, colors, selected, onSelect }: Props) {
  function moveByKey(event: KeyboardEvent<HTMLTableElement>) {
    const { altKey, key, currentTarget: table, target, nativeEvent } = event;
    if (nativeEvent.isComposing || !(target instanceof HTMLElement)) return;
    // A date is a button and no input, so Enter there still presses it.
    if (key === 'Enter' && target instanceof HTMLInputElement) {
      event.preventDefault();
      // In the last row there is no field below, and the focus stays where it is.
      fieldBelow(target, table)?.focus();
      return;
    }
    // With Alt, the arrows do what dragging does.
    const step = altKey && STEPS.get(key);
    // What the focused element stands for: a date moves the whole row, an input just its own text.
    const dragged = target.dataset.swaps as Dragged | undefined;
    if (!step || !dragged) return;
    event.preventDefault();
    const date = target.closest('tr')?.dataset.date;
    // The list has no month headings, so a step from the last day of April leads to the first of
    // May. Up from the first day asks for index -1 and finds nothing.
    const next = days[days.findIndex((day) => day.date === date) + step]?.date;
    // The date is checked too: an unknown one has index -1, and a step down would make that 0, the
    // first day.
    if (!date || !next) return;
    changePlan((plan) => swapPlanItems(plan, date, next, dragged), 'Swapped');
    // The focus goes along with what was moved, so that pressing again carries it further.
    table.querySelector<HTMLElement>(`[data-date="${next}"] [data-swaps="${dragged}"]`)?.focus();
  }

  return (
    <table className={styles.table} onKeyDown={moveByKey}>
      <thead>
        <tr>
          <th aria-label="Move" />
          <th>Date</th>
          <th>Holiday / Event</th>
          {COLUMNS.map(({ name }) => (
            <th key={name}>{name}</th>
          ))}
        </tr>
      </thead>
      <tbody>
        {[...groupBy(days, ({ month }) => month)].map(([month, ofMonth]) => (
          <Fragment key={month}>
            <tr className={styles.month}>
              <th colSpan={6}>{MONTH_NAMES[month]}</th>
            </tr>
            {ofMonth.map((day) => (
              <DayRow
                key={day.date}
                day={day}
                color={colorOfSeries(colors, day.entry?.series)}
                isSelected={day.date === selected}
                onSelect={onSelect}
              />
            ))}
          </Fragment>
        ))}
      </tbody>
    </table>
  );
}

/** The same field of the next Sunday, or in a narrow window, where all stand in one column, the next. */
function fieldBelow(field: HTMLInputElement, table: HTMLElement): HTMLInputElement | undefined {
  const fields = [...table.querySelectorAll('input')];
  // Topic and text of the first day stand side by side in a wide window, with equal tops. In one
  // column the second is lower, say 40 against 0. With fewer than two fields both count as 0 and
  // it is taken as wide.
  const [first = 0, second = 0] = fields.slice(0, 2).map((it) => it.getBoundingClientRect().top);
  const isOneColumn = second > first;
  const after = fields.slice(fields.indexOf(field) + 1);
  // The fields come row by row, so the first later one with the same name is in the next row. In
  // one column simply the next one is taken.
  return after.find((it) => isOneColumn || it.dataset.swaps === field.dataset.swaps);
}

interface RowProps extends Pick<Props, 'onSelect'> {
  day: PreachingDay;
  /** Of its series. */
  color: string;
  isSelected: boolean;
}

/**
 * A row is drawn again only when sameContent finds its props changed. Typing still shows, because
 * each cell reads its text through a hook of its own.
 */
const DayRow = memo(function DayRow({ day, color, isSelected, onSelect }: RowProps) {
  const { date, entry, markers } = day;
  // The date button has no handler of its own; its click rises to the row, like one into a text
  // field.
  return (
    <tr
      className="qm-row"
      data-date={date}
      aria-selected={isSelected}
      onClick={() => onSelect(date)}
      {...useDropTarget(date, 'row')}
    >
      <td className={styles.move}>
        <span className="qm-row-tools" {...dragSource(date, 'row')}>
          <HandleIcon fontSize="small" />
        </span>
      </td>
      <td className={styles.date}>
        <button type="button" data-swaps="row">
          {formatDay(date)}
        </button>
      </td>
      <td className={styles.markers}>
        {markers.map((marker, i) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the same event may stand twice.
          <span key={i} className={styles[marker.kind]}>
            {markerLabel(marker, date)}
          </span>
        ))}
      </td>
      {COLUMNS.map(({ field, placeholder }) => (
        <TextCell
          key={field}
          date={date}
          field={field}
          placeholder={placeholder}
          color={color}
          stored={entry?.[field]}
        />
      ))}
    </tr>
  );
}, sameContent);

interface CellProps {
  date: string;
  field: PlanField;
  placeholder: string;
  color: string;
  stored?: string;
}

function TextCell({ date, field, placeholder, color, stored }: CellProps) {
  const text = usePlanText(date, field, stored);
  // An empty series stays uncoloured, whatever colour the row was given.
  const background = field === 'series' && text ? color : undefined;
  // An empty cell can be dropped on, but it has no handle and cannot be dragged.
  return (
    <td data-field={field} {...useDropTarget(date, field)}>
      <div className={styles.cell}>
        <span className="qm-row-tools" {...(text && dragSource(date, field))}>
          {text && <HandleIcon fontSize="inherit" />}
        </span>
        <input
          aria-label={`${placeholder}, ${formatDay(date)}`}
          placeholder={placeholder}
          value={text}
          data-swaps={field}
          style={{ background }}
          onChange={({ target }) => typePlanText(date, field, target.value, stored)}
        />
      </div>
    </td>
  );
}
