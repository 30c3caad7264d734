import type { WorldCategory } from '@contract/timeline';
import { yearLabel } from '@core/yearLabel';
import { decadeLabel } from '../years';

/**
 * Until when many of a kind are dated by the decade: among these a year that ends in 0 is up to three
 * times as frequent as another. Battles, wars and printed books have their years.
 */
const DATED_BY_DECADE: Partial<Record<WorldCategory, number>> = {
  artworks: 1950,
  music: 1950,
  books: 1450,
  'nations-formed': 1500,
  'nations-dissolved': 1500,
};

export function dateInYear(year: number, category: WorldCategory) {
  const isDecade = year % 10 === 0 && year <= (DATED_BY_DECADE[category] ?? -Infinity);
  return { year, yearLabel: isDecade ? decadeLabel(year) : yearLabel(year) };
}
