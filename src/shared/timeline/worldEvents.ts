import { WORLD_EVENTS_FILE, type WorldEvent, type WorldEventsFile } from '@contract/timeline';
import { contentLoader } from '@/store/contentLoader';

const { find: load } = contentLoader({ read: ({ events }: WorldEventsFile) => events });

/** The events of general history, the earliest first. Null when they cannot be had. */
export function loadWorldEvents(): Promise<WorldEvent[] | null> {
  return load(WORLD_EVENTS_FILE);
}
