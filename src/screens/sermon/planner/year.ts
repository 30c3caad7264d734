/*
 * Works out the days of preaching in a year and what is shown beside each. The dates come from the
 * plan's weekday, and each is joined with its entry and with the holidays and events close to it.
 * Days are matched as text, so every lookup relies on the one form that dateKey gives.
 */
import { addDays, dateKey, nthWeekdayOfMonth, parseDateKey } from '@core/calendar';
import { groupBy } from '@core/groupBy';
import type { PlanEntry, SermonPlan } from '@/store/sermonPlan';

/** A holiday or event that is shown beside a day of preaching. */
export interface PlanMarker {
  name: string;
  /** The day that it falls on. */
  date: string;
  kind: 'holiday' | 'event';
}

/** A day of preaching in the shown year. */
export interface PreachingDay {
  date: string;
  /** 0 is January. */
  month: number;
  /**
   * Left undefined when the plan has nothing for the day.
   */
  entry?: PlanEntry;
  /**
   * From the earliest day to the latest, with holidays before events on the same day.
   */
  markers: PlanMarker[];
  isThisWeek: boolean;
}

/** So far from a day of preaching, a holiday still belongs to it. */
const NEAR = [-3, -2, -1, 0, 1, 2, 3];

/**
 * The holidays are worked out once and shared by all the days. No day is marked as this week's
 * when the next day of preaching lies in another year.
 */
export function preachingDays(plan: SermonPlan, year: number, today = new Date()): PreachingDay[] {
  const holidays = holidayCalendar(year);
  const next = dateKey(nextPreachingDate(plan.weekday, today));
  return preachingDates(year, plan.weekday).map((date) => ({
    date,
    month: parseDateKey(date).getMonth(),
    entry: plan.entries[date],
    markers: nearbyMarkers(date, holidays, plan.events),
    isThisWeek: date === next,
  }));
}

/** Today, or within the six days that follow. */
export function nextPreachingDate(weekday: number, today = new Date()): Date {
  // Adding 7 keeps the remainder from going negative: from a Wednesday (3) to Sunday (0) it is (0
  // - 3 + 7) % 7 = 4 days.
  return addDays(today, (weekday - today.getDay() + 7) % 7);
}

/**
 * The date's own weekday replaces the plan's, so a day is also found when the plan is set to
 * another weekday.
 */
export function preachingDay(plan: SermonPlan, date: string): PreachingDay | undefined {
  const day = parseDateKey(date);
  const days = preachingDays({ ...plan, weekday: day.getDay() }, day.getFullYear());
  return days.find((it) => it.date === date);
}

export function preachingDates(year: number, weekday: number): string[] {
  const dates: string[] = [];
  let day = nthWeekdayOfMonth(year, 0, weekday, 1);
  for (; day.getFullYear() === year; day = addDays(day, 7)) dates.push(dateKey(day));
  return dates;
}

function nearbyMarkers(
  date: string,
  holidays: Map<string, string[]>,
  events: SermonPlan['events'],
): PlanMarker[] {
  // Seven days around a weekly date leave no gap and no overlap: for Sundays, a Wednesday belongs
  // to the Sunday before it and a Thursday to the one after.
  return NEAR.flatMap((days) => {
    const near = dateKey(addDays(parseDateKey(date), days));
    const marked = (names: string[] = [], kind: PlanMarker['kind']) =>
      names.map((name) => ({ name, date: near, kind }));
    return [...marked(holidays.get(near), 'holiday'), ...marked(events[near], 'event')];
  });
}

/** The names of the holidays of a year, by day. */
export function holidayCalendar(year: number): Map<string, string[]> {
  const easter = easterSunday(year);
  const days: [name: string, day: Date][] = [
    ["New Year's Day", new Date(year, 0, 1)],
    ['Birthday of Martin Luther King, Jr.', nthWeekdayOfMonth(year, 0, 1, 3)],
    ["Valentine's Day", new Date(year, 1, 14)],
    ["Presidents' Day", nthWeekdayOfMonth(year, 1, 1, 3)],
    ['Good Friday', addDays(easter, -2)],
    ['Easter', easter],
    ["Mother's Day", nthWeekdayOfMonth(year, 4, 0, 2)],
    ['Memorial Day', nthWeekdayOfMonth(year, 4, 1, 0)],
    ["Father's Day", nthWeekdayOfMonth(year, 5, 0, 3)],
    ['Independence Day', new Date(year, 6, 4)],
    ['Labor Day', nthWeekdayOfMonth(year, 8, 1, 1)],
    ['Veterans Day', new Date(year, 10, 11)],
    ['Thanksgiving', nthWeekdayOfMonth(year, 10, 4, 4)],
    ['Christmas Eve', new Date(year, 11, 24)],
    ['Christmas', new Date(year, 11, 25)],
    ["New Year's Eve", new Date(year, 11, 31)],
  ];
  const names = groupBy(days, ([, day]) => dateKey(day));
  return new Map([...names].map(([date, found]) => [date, found.map(([name]) => name)]));
}

/** By the anonymous Gregorian algorithm of Meeus, Jones and Butcher, whose letters these are. */
export function easterSunday(year: number): Date {
  const div = (n: number, by: number) => Math.floor(n / by);
  const a = year % 19;
  const [b, c] = [div(year, 100), year % 100];
  const [d, e] = [div(b, 4), b % 4];
  const f = div(b + 8, 25);
  const g = div(b - f + 1, 3);
  const h = (19 * a + b - d - g + 15) % 30;
  const [i, k] = [div(c, 4), c % 4];
  // The sum can't fall below 32 - 29 - 3 = 0, so the remainder is never negative.
  const l = (32 + 2 * e + 2 * i - h - k) % 7;
  // This is 0 or 1, and 1 moves Easter a week earlier.
  const m = div(a + 11 * h + 22 * l, 451);
  const days = h + l - 7 * m + 114;
  // For 2024, h is 4, l is 5 and m is 0, so days is 123: 123 / 31 gives month 3, which Date counts
  // as 2, and the remainder 30 plus 1 gives March 31.
  return new Date(year, div(days, 31) - 1, (days % 31) + 1);
}
