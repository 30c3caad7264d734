import { groupBy } from '@core/groupBy';

/** "605-586 BC" and "586 B.C." give -586, "AD 48-64" gives 48, and "5 March 1832" gives 1832. */
export function eventYearNumber(written: string): number | undefined {
  const text = written.replace(/(?<=\d),(?=\d{3})|(?<=\b[A-Z])\.(?=[A-Z]\b|\W|$)/gi, '');
  const [, century, isBefore] =
    /(\d+)(?:st|nd|rd|th)[ -]c(?:ent(?:ury|uries)?)?\b\.?( BC)?/i.exec(text) ?? [];
  if (century) return 100 * (isBefore ? -Number(century) : Number(century) - 1);
  const [, beforeChrist] = /(\d+)\s*BC/i.exec(text) ?? [];
  if (beforeChrist) return -Number(beforeChrist);
  const [year] = /(?<=\bAD\s*)\d+|\d+(?=\s*AD\b)|\d{3,}/i.exec(text) ?? /\d+/.exec(text) ?? [];
  return year ? Number(year) : undefined;
}

/** What names no year stays behind the entry before it. */
export function inOrderOfTime<Entry extends { year: string }>(entries: readonly Entry[]): Entry[] {
  let last = -Infinity;
  const dated = entries.map((entry) => {
    last = eventYearNumber(entry.year) ?? last;
    return { entry, year: last };
  });
  return dated
    .sort((a, b) => (a.year < b.year ? -1 : Number(a.year > b.year)))
    .map((it) => it.entry);
}

/** -600 for -586, which is a year of "600–501 BC". */
export function centuryStart(year: number): number {
  return 100 * Math.floor(year / 100);
}

export function centuryLabel(start: number): string {
  return start < 0 ? `${-start}–${-start - 99} BC` : `AD ${start || 1}–${start + 99}`;
}

export interface Century<Item> {
  start: number;
  label: string;
  items: Item[];
}

/** The earliest first, in the centuries too. Items of one year keep their order. */
export function groupByCentury<Item extends { year: number }>(
  items: readonly Item[],
): Century<Item>[] {
  const sorted = [...items].sort((a, b) => a.year - b.year);
  return [...groupBy(sorted, ({ year }) => centuryStart(year))].map(([start, items]) => ({
    start,
    label: centuryLabel(start),
    items,
  }));
}
