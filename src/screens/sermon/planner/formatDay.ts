/*
 * Writes date keys as readable dates, and names a holiday or event with its own date where that is
 * not the day it stands beside.
 */
import { parseDateKey } from '@core/calendar';
import type { PlanMarker } from './year';

/**
 * Built once on loading, since creating an Intl formatter costs far more than using it.
 */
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

/** "Thanksgiving (Nov 25)" beside the Sunday after it. */
export function markerLabel({ name, date }: PlanMarker, besideDate: string): string {
  return date === besideDate ? name : `${name} (${formatDay(date)})`;
}
