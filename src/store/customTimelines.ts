/** The timelines that the user makes. The Timeline changes them; My Study lists them. */
import { freeName } from '@core/text/freeName';
import { type Edit, withEdit } from './edits';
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

/** "Acts 13:2,4; 14:26, Gal 1:1": what names no book belongs to the one before it. */
export function readReferences(text: string): string[] {
  return text
    .split(/,(?=[^,]*\p{L})/u)
    .map((ref) => ref.replace(/^[\s,]+|[\s,]+$/g, ''))
    .filter(Boolean);
}

/** An earlier version has parted references at every comma. */
export function withWholeReferences<Texts extends Partial<EventTexts>>(texts: Texts): Texts {
  if (!Array.isArray(texts?.refs)) return texts;
  return { ...texts, refs: readReferences(texts.refs.join(', ')) };
}

export const customTimelines = storedValue('qm_custom_timelines', {
  fallback: [],
  normalize: (all: CustomTimeline[]) =>
    recordsWith(all, { title: '', description: '', entries: [] }).map((timeline) => ({
      ...timeline,
      entries: recordsWith(timeline.entries, NO_TEXTS).map(withWholeReferences),
    })),
});

export function createCustomTimeline(title: string, description: string): string {
  const now = Date.now();
  const all = customTimelines.update((all) => {
    const untitled = freeName(
      'Untitled Timeline',
      all.map((timeline) => timeline.title),
    );
    const id = freeId('ct_', all, now);
    return [...all, { id, title: title || untitled, description, entries: [] }];
  });
  return all.at(-1)?.id ?? '';
}

export function deleteCustomTimeline(id: string): void {
  customTimelines.update((all) => all.filter((timeline) => timeline.id !== id));
}

/**
 * Without an id a new entry is added. One that was deleted elsewhere while it was being edited comes
 * back, and so does its timeline.
 */
export function saveTimelineEntry(
  { id, title }: Pick<CustomTimeline, 'id' | 'title'>,
  edit: Edit<EventTexts>,
  entryId?: string,
): string {
  const now = Date.now();
  let savedId = '';
  const { key } = customTimelines;
  customTimelines.update((all) => {
    const own = all.find((timeline) => timeline.id === id);
    const { entries, ...timeline } = own ?? { id, title, description: '', entries: [] };
    const before = entries.find((entry) => entry.id === entryId);
    const blank = { ...NO_TEXTS, id: entryId ?? freeId('ce_', entries, now) };
    const saved = withEdit(key, before ?? blank, edit);
    savedId = saved.id;
    const changed = before
      ? entries.map((entry) => (entry === before ? saved : entry))
      : [...entries, saved];
    const next = { ...timeline, entries: changed };
    return own ? all.map((other) => (other === own ? next : other)) : [...all, next];
  });
  return savedId;
}

export function deleteTimelineEntry(timelineId: string, entryId: string): void {
  changeEntries(timelineId, (entries) => entries.filter(({ id }) => id !== entryId));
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
