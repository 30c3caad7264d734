import { groupBy } from '@core/groupBy';

/** "605-586 BC" gives -586, "AD 48-64" gives 48. */
export function eventYearNumber(text: string): number | undefined {
  const [, beforeChrist] = /(\d+)\s*BC/i.exec(text) ?? [];
  if (beforeChrist) return -Number(beforeChrist);
  const [year] = /\d+/.exec(text) ?? [];
  return year ? Number(year) : undefined;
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
