import type { WorldEvent } from '@contract/timeline';
import { applyEventEdits, type EditedEvent, type EventEdits } from '../eventEdits';
import { TIMELINE_EVENTS } from '../timelineEvents';
import { eventYearNumber } from '../years';

export interface ComparedYear {
  year: number;
  world: WorldEvent[];
  biblical: EditedEvent[];
}

/** One for each year in which something happened on either side, the earliest first. */
export function compareYears(events: WorldEvent[], edits: EventEdits): ComparedYear[] {
  const years = new Map<number, ComparedYear>();
  const at = (year: number) => {
    const known = years.get(year) ?? { year, world: [], biblical: [] };
    years.set(year, known);
    return known;
  };
  for (const event of events) at(event.year).world.push(event);
  for (const event of TIMELINE_EVENTS.map((event) => applyEventEdits(event, edits))) {
    const year = eventYearNumber(event.year);
    if (year !== undefined) at(year).biblical.push(event);
  }
  return [...years.values()].sort((a, b) => a.year - b.year);
}
