import { inThisCentury } from '@core/calendar';
import { isResting } from '@/shared/documents/writtenOver/workStates';
import { type SermonPlan, sermonPlan, TO_BE_BEGUN, withSermon } from '@/store/sermonPlan';
import { getMyStudyItem, type MyStudyItem } from '@/store/study/myStudy';
import {
  changeSavedSermon,
  hasText,
  isAnotherSermon,
  recentSermons,
} from '../document/savedSermons';
import { readSermon, type SermonDraft } from '../document/sermon';
import { findBegun, type Planned } from './findBegun';
import { swapPlanItems } from './plan';
import { flushPlanTexts } from './planTexts';

const PARTS = ['sermonTitle', 'textPassage', 'sermonDate'] as const;

/**
 * A planned sermon that was begun has its title, text and day in the plan and in its document. Each of
 * them that was changed in one place, since both were the same, comes to the other.
 */
export function matchSermonsAndPlan(): void {
  findSermons();
  for (const { sermonId } of Object.values(sermonPlan.get().entries))
    if (sermonId) matchSermon(sermonId);
}

/**
 * Where another topic was typed over that of a sermon that was begun, asks whether it is that of the next
 * one. If so, the sermon goes to the day on which its own topic stands now, or loses its day. False when the
 * user would rather not say yet.
 */
export async function settlePlannedTitles(): Promise<boolean> {
  findSermons();
  for (const [date, { sermonId = '', matched }] of Object.entries(sermonPlan.get().entries)) {
    const item = getMyStudyItem(sermonId);
    const sermon = item && readSermon(item.sermonData);
    const { sermonTitle: now } = plannedFor(date, sermonPlan.get().entries);
    const before = sermon?.sermonTitle.trim();
    if (!sermon || !now || before !== matched?.sermonTitle) continue;
    if (!isResting(item) || !hasText(sermon)) continue;
    const isAnother = await isAnotherSermon(sermon, now);
    if (isAnother === null) return false;
    if (!isAnother) continue;
    sermonPlan.update((plan) => {
      const isFree = (day: string) => !plan.entries[day]?.sermonId;
      const other = Object.keys(plan.entries).find(
        (day) => isFree(day) && plannedFor(day, plan.entries).sermonTitle === before,
      );
      return other ? withSermon(plan, other, sermonId) : withSermon(plan, date, TO_BE_BEGUN);
    });
  }
  return true;
}

/** Gives each day of the plan the sermon that was begun on its topic. */
function findSermons(): void {
  flushPlanTexts();
  recentSermons().forEach(joinPlan);
  Object.keys(sermonPlan.get().entries).forEach(exchangeSermon);
}

/** It may have been begun without the planner. */
function joinPlan({ id, sermonData }: MyStudyItem): void {
  const { entries } = sermonPlan.get();
  const { sermonTitle, sermonDate } = planPartsOf(readSermon(sermonData));
  const isPlanned = sermonTitle && sermonTitle === entries[sermonDate]?.topic?.trim();
  const isFree = !entries[sermonDate]?.sermonId;
  const hasDay = Object.values(entries).some(({ sermonId }) => sermonId === id);
  if (isPlanned && isFree && !hasDay) sermonPlan.update((plan) => withSermon(plan, sermonDate, id));
}

/** Of two days whose topics were typed anew, each may have that of the other. */
function exchangeSermon(date: string): void {
  const { entries } = sermonPlan.get();
  const { sermonId, matched } = entries[date] ?? {};
  const planned = plannedFor(date, entries);
  if (!sermonId || !matched || planned.sermonTitle === matched.sermonTitle) return;
  const begun = findBegun(planned, entries);
  if (begun) sermonPlan.update((plan) => withSermon(plan, date, begun.id));
}

function matchSermon(id: string): void {
  const item = getMyStudyItem(id);
  const { entries } = sermonPlan.get();
  const date = Object.keys(entries).find((day) => entries[day]?.sermonId === id);
  if (!item || !date) return;
  const own = planPartsOf(readSermon(item.sermonData));
  const planned = plannedFor(date, entries);
  const matched = entries[date]?.matched ?? matchedAtFirst(own, planned);
  const forSermon: Partial<Planned> = {};
  const forPlan: Partial<Planned> = {};
  for (const part of PARTS) {
    const [mine, other] = [own[part], planned[part]];
    if (mine !== other && mine === matched[part] && other) forSermon[part] = other;
    else if (mine && mine !== matched[part]) forPlan[part] = mine;
  }
  const isChanged = Object.keys(forSermon).length > 0;
  if (isChanged && !changeSavedSermon(item, forSermon)) return;
  const now = { ...matched, ...forSermon, ...forPlan };
  if (JSON.stringify(now) === JSON.stringify(entries[date]?.matched)) return;
  sermonPlan.update((plan) => {
    const day = forPlan.sermonDate ?? date;
    const moved = swapPlanItems(plan, date, day, 'row');
    const { sermonTitle: topic, textPassage: text } = forPlan;
    const entry = { ...moved.entries[day], ...(topic && { topic }), ...(text && { text }) };
    return { ...moved, entries: { ...moved.entries, [day]: { ...entry, matched: now } } };
  });
}

/** The text without the words of a verse that it was begun on. */
function planPartsOf({ sermonTitle, textPassage, sermonDate }: SermonDraft): Planned {
  const [passage = ''] = textPassage.split(' — ');
  return {
    sermonTitle: sermonTitle.trim(),
    textPassage: passage.trim(),
    sermonDate: inThisCentury(sermonDate),
  };
}

/** What the preacher has called the sermon holds, and so does the day of the plan. */
function matchedAtFirst(own: Planned, planned: Planned): Planned {
  const isNamed = own.sermonTitle && own.sermonTitle !== own.textPassage;
  const isLonger = planned.textPassage.startsWith(own.textPassage);
  return {
    sermonTitle: isNamed ? planned.sermonTitle : own.sermonTitle,
    textPassage: isLonger ? own.textPassage : planned.textPassage,
    sermonDate: own.sermonDate,
  };
}

export function plannedFor(date: string, entries: SermonPlan['entries']): Planned {
  const { topic = '', text = '' } = entries[date] ?? {};
  return { sermonTitle: topic.trim(), textPassage: text.trim(), sermonDate: date };
}
