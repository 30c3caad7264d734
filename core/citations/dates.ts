import { dateKey, MONTH_NAMES } from '../calendar';

/** "March 5, 1890", or as much of that as an ISO text gives; any other text as it is. */
export function longDate(date: Date | string | null | undefined): string {
  const text = date instanceof Date ? isoDate(date) : (date ?? '');
  const [, year, month, day] = /^(\d{4})(?:-(\d\d)(?:-(\d\d))?)?/.exec(text) ?? [];
  return year ? writeDate(year, Number(month), Number(day)) : text;
}

/** January is month 1. */
export function writeDate(year: number | string, month: number, day?: number | null): string {
  const name = MONTH_NAMES[month - 1];
  if (!name) return String(year);
  return day ? `${name} ${day}, ${year}` : `${name} ${year}`;
}

/** In local time. */
export function isoDate(date: Date | string): string {
  return typeof date === 'string' ? date.slice(0, 10) : dateKey(date);
}
