import { initialize } from '@/shared/search/bible/bibleIndex';
import { search } from '@/shared/search/bible/smartSearch';

export { initialize };

/** A page's clock has steps of a tenth of a millisecond, which is longer than a search. */
const SEARCHES_AT_ONCE = 20;

/** How long a search for the best 100 verses takes, with their texts. */
export function timesToSearch(query: string, rounds: number): number[] {
  return Array.from({ length: rounds }, () => {
    const startedAt = performance.now();
    for (let count = 0; count < SEARCHES_AT_ONCE; count += 1)
      if (search(query, { limit: 100 }).length < 100) throw new Error(`too few verses: ${query}`);
    return (performance.now() - startedAt) / SEARCHES_AT_ONCE;
  });
}
