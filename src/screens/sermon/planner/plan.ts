/*
 * Makes a new plan for a change of texts, events or places, without altering the one it is given,
 * and gives the series their colours. Typed texts and swaps of one field go through withEntry,
 * which drops a day that has no text left.
 */
import { type Edit, withEdit } from '@/store/edits';
import { type PlanEntry, type PlanField, type SermonPlan, sermonPlan } from '@/store/sermonPlan';

export type SeriesColors = Map<string, string | undefined>;

const SERIES_COLORS = [
  '#CE93D8',
  '#90CAF9',
  '#A5D6A7',
  '#FFCC80',
  '#F48FB1',
  '#80CBC4',
  '#FFF59D',
  '#BCAAA4',
  '#B39DDB',
  '#EF9A9A',
];
const NO_SERIES_COLOR = '#E1BEE7';

export function withTexts(plan: SermonPlan, date: string, edit: Edit<PlanEntry>): SermonPlan {
  const entry = withEdit(sermonPlan.key, plan.entries[date] ?? {}, edit);
  return { ...plan, entries: withEntry(plan.entries, date, entry) };
}

/** Exchanges one text of two days, or their whole sermons. What was begun goes with its topic. */
export function swapPlanItems(
  plan: SermonPlan,
  source: string,
  target: string,
  field: PlanField | 'row',
): SermonPlan {
  if (source === target) return plan;
  if (field === 'row') {
    // In their order, by which each series has its colour.
    const other = new Map([
      [source, target],
      [target, source],
    ]);
    // Just the keys change, so sermonId and matched go along. If the target is not planned, the
    // sermon simply moves there.
    const entries = Object.entries(plan.entries).map(([day, it]) => [other.get(day) ?? day, it]);
    return { ...plan, entries: Object.fromEntries(entries) };
  }
  const [from = {}, to = {}] = [plan.entries[source], plan.entries[target]];
  const hasTopic = from.topic || to.topic;
  // Where neither day has a topic, the text stands in for it and takes the begun sermon along.
  const isBegun = field === 'topic' || (field === 'text' && !hasTopic);
  // A sermon keeps the text on which it was begun.
  const takesText = field === 'topic' && (from.sermonId || to.sermonId);
  // Keys are set even without a value, so that spreading them over the other entry clears what it
  // had.
  const partOf = (entry: PlanEntry): PlanEntry => ({
    [field]: entry[field],
    ...(takesText && { text: entry.text }),
    ...(isBegun && { sermonId: entry.sermonId, matched: entry.matched }),
  });
  const entries = withEntry(plan.entries, source, { ...from, ...partOf(to) });
  return { ...plan, entries: withEntry(entries, target, { ...to, ...partOf(from) }) };
}

export function addPlanEvent(plan: SermonPlan, date: string, event: string): SermonPlan {
  return { ...plan, events: { ...plan.events, [date]: [...(plan.events[date] ?? []), event] } };
}

/** Also where it stands twice. */
export function removePlanEvent(plan: SermonPlan, date: string, event: string): SermonPlan {
  const { [date]: onThatDay = [], ...others } = plan.events;
  // Once the last event goes, so does the key of the day, and no empty list stays behind.
  const rest = onThatDay.filter((other) => other !== event);
  return { ...plan, events: rest.length > 0 ? { ...plan.events, [date]: rest } : others };
}

/** Every series of the plan, with the colour that tells it apart. */
export function seriesColors({ entries }: SermonPlan): SeriesColors {
  const names = new Set(Object.values(entries).map(({ series = '' }) => series.trim()));
  names.delete('');
  // An eleventh series has the first colour again: 10 % 10 = 0.
  return new Map([...names].map((name, i) => [name, SERIES_COLORS[i % SERIES_COLORS.length]]));
}

export function colorOfSeries(colors: SeriesColors, series = ''): string {
  return colors.get(series.trim()) ?? NO_SERIES_COLOR;
}

/**
 * A sermonId alone does not keep a day: with its last text, the link to the begun sermon goes too.
 */
function withEntry(entries: SermonPlan['entries'], date: string, entry: PlanEntry) {
  const { topic, text, series, notes } = entry;
  if (topic || text || series || notes) return { ...entries, [date]: entry };
  const { [date]: _, ...others } = entries;
  return others;
}
