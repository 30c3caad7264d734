/** The timelines that the user makes. The Timeline changes them; My Study lists them. */
import { deleteRecord } from './deleteRecord';
import { recordsWith } from './fields';
import { storedValue } from './storedValue';

/** What the user writes about an event, be it built in or their own. */
export interface EventTexts {
  title: string;
  /** As it is shown: a year, a span or a date. */
  year: string;
  summary: string;
  whyMatters: string;
  userNotes: string;
  refs: string[];
}

export interface CustomTimelineEntry extends EventTexts {
  /** "ce_" and the time of its making, which My Study reads back. */
  id: string;
}

export interface CustomTimeline {
  /** "ct_" and the time of its making. */
  id: string;
  title: string;
  description: string;
  /** In the order in which they were added. */
  entries: CustomTimelineEntry[];
}

const NO_TEXTS: EventTexts = {
  title: '',
  year: '',
  summary: '',
  whyMatters: '',
  userNotes: '',
  refs: [],
};

export const customTimelines = storedValue('qm_custom_timelines', {
  fallback: [],
  normalize: (all: CustomTimeline[]) =>
    recordsWith(all, { title: '', description: '', entries: [] }).map((timeline) => ({
      ...timeline,
      entries: recordsWith(timeline.entries, NO_TEXTS),
    })),
});

export function createCustomTimeline(title: string, description: string): string {
  const now = Date.now();
  const all = customTimelines.update((all) => [
    ...all,
    { id: freeId('ct_', all, now), title: title || 'Untitled Timeline', description, entries: [] },
  ]);
  return all.at(-1)?.id ?? '';
}

export function deleteCustomTimeline(id: string): void {
  customTimelines.update((all) => all.filter((timeline) => timeline.id !== id));
}

export function addTimelineEntry(timelineId: string, texts: EventTexts): void {
  const now = Date.now();
  changeEntries(timelineId, (entries) => [
    ...entries,
    { ...texts, id: freeId('ce_', entries, now) },
  ]);
}

/** An entry that was deleted elsewhere while it was being edited comes back. */
export function updateTimelineEntry(timelineId: string, entryId: string, texts: EventTexts): void {
  changeEntries(timelineId, (entries) => {
    const isThere = entries.some(({ id }) => id === entryId);
    if (!isThere) return [...entries, { ...texts, id: entryId }];
    return entries.map((entry) => (entry.id === entryId ? { ...entry, ...texts } : entry));
  });
}

/** Gives what brings the entry back to its place. */
export function deleteTimelineEntry(timelineId: string, entryId: string): () => void {
  return deleteRecord<CustomTimelineEntry>((change) => changeEntries(timelineId, change), entryId);
}

function changeEntries(
  timelineId: string,
  change: (entries: CustomTimelineEntry[]) => CustomTimelineEntry[],
): void {
  customTimelines.update((all) =>
    all.map((timeline) =>
      timeline.id === timelineId ? { ...timeline, entries: change(timeline.entries) } : timeline,
    ),
  );
}

function freeId(prefix: string, records: { id: string }[], time: number): string {
  const id = `${prefix}${time}`;
  return records.some((record) => record.id === id) ? freeId(prefix, records, time + 1) : id;
}
