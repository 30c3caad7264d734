/*
 * Sets world events and biblical events side by side, a row for each date. CompareRows joins the
 * events it is given with the user's stored edits through compareYears, and CompareRow draws one
 * result. A click hands back the whole world event, but only the id of a biblical one.
 */
import type { WorldEvent } from '@contract/timeline';
import { memo, useMemo } from 'react';
import { eventEdits } from '@/store/eventEdits';
import { useStored } from '@/store/storedValue';
import { centuryStart } from '../years';
import styles from './CompareRows.module.css';
import { type ComparedYear, compareYears } from './compareYears';
import { inBlocks } from './inBlocks';
import { WorldItem } from './WorldItem';

interface Props {
  events?: WorldEvent[];
  onOpen(event: WorldEvent): void;
  onBiblicalEvent(id: string): void;
}

export const CompareRows = memo(({ events, onOpen, onBiblicalEvent }: Props) => {
  const edits = useStored(eventEdits);
  // While the world events are still loading they count as none, so the Scripture side shows
  // already. Rows are keyed by label because two can share a year, such as "6th century BC" and
  // "586 BC".
  const years = useMemo(() => compareYears(events ?? [], edits), [events, edits]);
  return (
    <div className={styles.table}>
      <div className={styles.headings}>
        <h3>World</h3>
        <h3>Scripture</h3>
      </div>
      {inBlocks(years, (row) => (
        <CompareRow key={row.label} row={row} onOpen={onOpen} onBiblicalEvent={onBiblicalEvent} />
      ))}
    </div>
  );
});

interface RowProps extends Pick<Props, 'onOpen' | 'onBiblicalEvent'> {
  row: ComparedYear;
}

function CompareRow({ row, onOpen, onBiblicalEvent }: RowProps) {
  // A biblical event shows its own date only where that says more than the label, as "605-586 BC"
  // does in the row "586 BC".
  const { year, label, world, biblical } = row;
  return (
    <div
      className={styles.row}
      data-century={centuryStart(year)}
      data-shared={world.length > 0 && biblical.length > 0}
    >
      <div>
        {world.map((event) => (
          <WorldItem key={event.id} event={event} onOpen={onOpen} />
        ))}
      </div>
      <b>{label}</b>
      <div>
        {biblical.map((event) => (
          <button key={event.id} type="button" onClick={() => onBiblicalEvent(event.id)}>
            {event.year !== label && <small>{event.year}</small>} {event.title}
          </button>
        ))}
      </div>
    </div>
  );
}
