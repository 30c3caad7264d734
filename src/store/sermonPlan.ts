/** The year of preaching that the Sermon Planner changes, and My Study lists. */
import { isPlainObject } from '@core/isPlainObject';
import { withFields } from './fields';
import { storedValue } from './storedValue';

export type PlanField = 'topic' | 'text' | 'series' | 'notes';

/** One planned sermon. It exists only while one of its texts is not empty. */
export interface PlanEntry extends Partial<Record<PlanField, string>> {
  /** Of the document of My Study that was begun from it. */
  sermonId?: string;
  /** What both said when they were last the same. */
  matched?: { sermonTitle: string; textPassage: string; sermonDate: string };
}

/** By day, as `dateKey` writes it. It covers every year, and every weekday ever chosen. */
export interface SermonPlan {
  /** When the congregation meets: 0 is Sunday. */
  weekday: number;
  /** In the order in which the days first got a sermon. */
  entries: Record<string, PlanEntry>;
  /** What the user added beside the holidays. */
  events: Record<string, string[]>;
}

const EMPTY: SermonPlan = { weekday: 0, entries: {}, events: {} };

export const sermonPlan = storedValue('qm.sermonPlanner', {
  fallback: EMPTY,
  normalize(stored: SermonPlan) {
    const plan = withFields(stored, EMPTY);
    const entries = Object.entries(plan.entries)
      .filter(([, entry]) => isPlainObject(entry))
      .map(([day, entry]) => [day, withoutOdd(entry)] as const);
    const events = Object.entries(plan.events).filter(([, texts]) => Array.isArray(texts));
    return { ...plan, entries: Object.fromEntries(entries), events: Object.fromEntries(events) };
  },
});

/** Stands for the sermon of a day where the preacher has said that it is none of those that are there. */
export const TO_BE_BEGUN = '';

/** A sermon has one day: that which had it until now gets the one of this day. */
export function withSermon(plan: SermonPlan, date: string, sermonId?: string): SermonPlan {
  const before = plan.entries[date]?.sermonId;
  if (before === sermonId) return plan;
  const entries = Object.entries(plan.entries).map(([day, { matched, ...entry }]) => {
    if (day === date) return [day, { ...entry, sermonId }];
    if (sermonId && entry.sermonId === sermonId) return [day, { ...entry, sermonId: before }];
    return [day, { ...entry, matched }];
  });
  return { ...plan, entries: Object.fromEntries(entries) };
}

const TEXTS = ['topic', 'text', 'series', 'notes', 'sermonId'];

function withoutOdd(entry: PlanEntry): PlanEntry {
  const isOdd = ([name, value]: [string, unknown]) =>
    TEXTS.includes(name) && typeof value !== 'string';
  return Object.fromEntries(Object.entries(entry).filter((field) => !isOdd(field)));
}
