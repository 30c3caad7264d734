/** Days are those of the local calendar, and each has a key such as "2026-04-05". */

export const MONTH_NAMES = [
  'January',
  'February',
  'March',
  'April',
  'May',
  'June',
  'July',
  'August',
  'September',
  'October',
  'November',
  'December',
];

/** As `Date.getDay` counts them. */
export const WEEKDAY_NAMES = [
  'Sunday',
  'Monday',
  'Tuesday',
  'Wednesday',
  'Thursday',
  'Friday',
  'Saturday',
];

export function dateKey(date: Date): string {
  const year = String(date.getFullYear()).padStart(4, '0');
  const [month, day] = [date.getMonth() + 1, date.getDate()].map((n) => `${n}`.padStart(2, '0'));
  return `${year}-${month}-${day}`;
}

/** Midnight at the start of the day. */
export function parseDateKey(key: string): Date {
  const [year = 0, month = 1, day = 1] = key.split('-').map(Number);
  return new Date(year, month - 1, day);
}

/** Who types "4/25/27" means this century, and a date field takes it for the year 27. */
export function inThisCentury(key: string): string {
  return key.replace(/^00(?=\d\d-)/, '20');
}

/** The hour stays the same when the clocks change in between. */
export function addDays(date: Date, days: number): Date {
  const moved = new Date(date);
  moved.setDate(moved.getDate() + days);
  return moved;
}

/** The month counts from 0. An `n` of 0 asks for the last such weekday. */
export function nthWeekdayOfMonth(year: number, month: number, weekday: number, n: number): Date {
  if (n <= 0) {
    const last = new Date(year, month + 1, 0);
    return addDays(last, -((last.getDay() - weekday + 7) % 7));
  }
  const first = new Date(year, month, 1);
  return addDays(first, ((weekday - first.getDay() + 7) % 7) + 7 * (n - 1));
}
