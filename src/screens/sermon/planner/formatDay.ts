import { parseDateKey } from '@core/calendar';

const SHORT: Intl.DateTimeFormatOptions = { month: 'short', day: 'numeric' };

/** In the user's own language. */
export function formatDay(date: string, options = SHORT): string {
  return parseDateKey(date).toLocaleDateString(undefined, options);
}
