/*
 * Lets the page fill the search indexes and time one search, which fails below 20 results rather
 * than report the speed of an empty index.
 */
import { SearchIndex } from '@/shared/search/paragraphs/searchIndex';
import { initializeSearchIndex } from '@/shared/search/warmUp/searchBoot';

export { initializeSearchIndex };

/** Milliseconds until the debates' best paragraphs are there. */
export function timeToSearchDebates(query: string): number {
  const startedAt = performance.now();
  if (SearchIndex.search(query).length < 20) throw new Error(`too few paragraphs: ${query}`);
  return performance.now() - startedAt;
}
