/**
 * Turns stored times into English labels in the local time zone. The functions that take an
 * unknown value pass it through timeOf first and answer a result of 0 with an empty or substitute
 * text. shortDate takes milliseconds as they are, so its callers sort out missing times before.
 */
const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

const thisYear = new Intl.DateTimeFormat('en-US', { month: 'short', day: 'numeric' });
const otherYear = new Intl.DateTimeFormat('en-US', { dateStyle: 'medium' });
const month = new Intl.DateTimeFormat('en-US', { month: 'long', year: 'numeric' });
const exact = new Intl.DateTimeFormat('en-US', { dateStyle: 'medium', timeStyle: 'short' });
const clock = new Intl.DateTimeFormat('en-US', { timeStyle: 'short' });
const long = new Intl.DateTimeFormat('en-US', { dateStyle: 'full' });

/** Epoch milliseconds of a stored time, which may be missing or no time at all: then 0. */
export function timeOf(value: unknown): number {
  // A missing value becomes an empty string and thus an invalid date, whose NaN turns into 0
  // below.
  const date = new Date(typeof value === 'number' ? value : String(value ?? ''));
  return date.getTime() || 0;
}

/** "Mar 5", or "Mar 5, 2023" in another year. */
export function shortDate(time: number, now = Date.now()): string {
  const isThisYear = new Date(time).getFullYear() === new Date(now).getFullYear();
  return (isThisYear ? thisYear : otherYear).format(time);
}

/** "Mar 5, 2025, 9:05 AM"; empty without a time. */
export function dateAndTime(value: unknown): string {
  const time = timeOf(value);
  return time ? exact.format(time) : '';
}

/** "9:05 AM", and on a later day "Mar 5, 9:05 AM" */
export function timeOfDay(value: unknown, now = Date.now()): string {
  const time = timeOf(value);
  if (!time) return '';
  // Calendar days are compared, not hours: at 1 AM, a time two hours earlier already gets its
  // date.
  const isToday = new Date(time).toDateString() === new Date(now).toDateString();
  return (isToday ? '' : `${shortDate(time, now)}, `) + clock.format(time);
}

/** "Wednesday, March 5, 2025" */
export function longDate(value: unknown): string {
  const time = timeOf(value);
  return time ? long.format(time) : 'an unknown day';
}

/** "March 2025" */
export function monthLabel(value: unknown): string {
  const time = timeOf(value);
  return time ? month.format(time) : 'Without a date';
}

export function timeAgo(value: unknown, now = Date.now()): string {
  const time = timeOf(value);
  if (!time) return '';
  const age = now - time;
  // A time ahead of the clock has a negative age and ends here too.
  if (age < MINUTE) return 'Just now';
  if (age < HOUR) return `${Math.floor(age / MINUTE)}m ago`;
  if (age < DAY) return `${Math.floor(age / HOUR)}h ago`;
  // This goes by time passed, from 24 hours up to 48, whatever the calendar says.
  if (age < 2 * DAY) return 'Yesterday';
  if (age < 7 * DAY) return `${Math.floor(age / DAY)} days ago`;
  return shortDate(time, now);
}
