import { parseDateKey } from '@core/calendar';

const FORMATS = {
  short: new Intl.DateTimeFormat(undefined, { month: 'short', day: 'numeric' }),
  long: new Intl.DateTimeFormat(undefined, { weekday: 'long', month: 'long', day: 'numeric' }),
  full: new Intl.DateTimeFormat(undefined, {
    weekday: 'long',
    month: 'long',
    day: 'numeric',
    year: 'numeric',
  }),
};

/** In the user's own language. */
export function formatDay(date: string, format: keyof typeof FORMATS = 'short'): string {
  return FORMATS[format].format(parseDateKey(date));
}
