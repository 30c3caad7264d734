import { WORLD_EVENTS_FILE, type WorldEvent, type WorldEventsFile } from '@contract/timeline';
import { createJsonCache } from '../library/contentFiles';

const load = createJsonCache(({ events }: WorldEventsFile) => events);

/** The events of general history, the earliest first. Null when they cannot be had. */
export function loadWorldEvents(): Promise<WorldEvent[] | null> {
  return load(WORLD_EVENTS_FILE);
}
