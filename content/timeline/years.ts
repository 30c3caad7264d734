import { yearLabel } from '@core/yearLabel';

/** Astronomers have a year 0, which is 1 BC. */
export function fromAstronomicalYear(year: number): number {
  return year > 0 ? year : year - 1;
}

/**
 * "AD 1520s" and "c. 460 BC". Wikidata gives the first year of a decade for all of it, and its lists
 * don't tell that from the year itself.
 */
export function decadeLabel(year: number): string {
  return year > 0 && year % 100 !== 0 ? `${yearLabel(year)}s` : `c. ${yearLabel(year)}`;
}

/** What is known by its century stands at its beginning: Wikidata dates the 14th by the year 1400. */
export function dateInCentury(year: number): { year: number; yearLabel: string } {
  return { year: year > 0 ? year - 99 : year, yearLabel: centuryOf(year) };
}

/** "8th century BC" for -800, by which Wikidata means all of that century. */
function centuryOf(year: number): string {
  const century = Math.abs(year) / 100;
  const tens = century % 100;
  const ending = tens > 10 && tens < 14 ? 'th' : (['th', 'st', 'nd', 'rd'][century % 10] ?? 'th');
  return `${century}${ending} century${year < 0 ? ' BC' : ''}`;
}
