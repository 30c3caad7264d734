import type { WorldEvent } from '@contract/timeline';
import { yearLabel } from '@core/yearLabel';
import { applyEventEdits, type EditedEvent, type EventEdits } from '@/store/eventEdits';
import { TIMELINE_EVENTS } from '../timelineEvents';
import { eventYearNumber } from '../years';

export interface ComparedYear {
  year: number;
  /** "586 BC", or "1st century BC" for what is known by its century alone. */
  label: string;
  world: WorldEvent[];
  biblical: EditedEvent[];
}

/** One for each date on which something happened on either side, the earliest first. */
export function compareYears(events: WorldEvent[], edits: EventEdits): ComparedYear[] {
  const years = new Map<string, ComparedYear>();
  const at = (year: number, label: string) => {
    const known = years.get(label) ?? { year, label, world: [], biblical: [] };
    years.set(label, known);
    return known;
  };
  for (const event of events) at(event.year, event.yearLabel).world.push(event);
  for (const event of TIMELINE_EVENTS.map((event) => applyEventEdits(event, edits))) {
    const year = eventYearNumber(event.year);
    const isCentury = /century/i.test(event.year);
    if (year !== undefined) at(year, isCentury ? event.year : yearLabel(year)).biblical.push(event);
  }
  return [...years.values()].sort((a, b) => a.year - b.year);
}
