import type { WorldCategory } from '@contract/timeline';
import { yearLabel } from '@core/yearLabel';
import { dateInCentury, decadeLabel } from '../years';

/** Battles before these are known to the decade or the century at best. */
export const FIRST_CHRONICLES = -700;

/**
 * Until when many of a kind are dated by the decade: among these a year that ends in 0 is up to three
 * times as frequent as another. Wars, printed books and most battles have their years.
 */
const DATED_BY_DECADE: Partial<Record<WorldCategory, number>> = {
  artworks: 1950,
  music: 1950,
  books: 1450,
  'nations-formed': 1500,
  'nations-dissolved': 1500,
  battles: FIRST_CHRONICLES,
};
/** Until then 801 stands for the ninth century, and from then on 1501 for that year. */
const DATED_BY_CENTURY = 1500;

export function dateInYear(year: number, category: WorldCategory) {
  const last = DATED_BY_DECADE[category] ?? -Infinity;
  if (year % 100 === 1 && year <= Math.min(last, DATED_BY_CENTURY)) return dateInCentury(year + 99);
  const isDecade = year % 10 === 0 && year <= last;
  return { year, yearLabel: isDecade ? decadeLabel(year) : yearLabel(year) };
}
