import { defaultTrustedSites, domainOf, withSafeSearch } from '@contract/sitePolicy';
import type { DomainEntry } from '@contract/webViewer';

interface SearchEngine {
  label: string;
  /** The result page, up to the words. */
  page: string;
}

/** In the order in which they are offered. Their hosts are in `ENGINE_HOSTS` of `contract/sitePolicy.ts`. */
export const SEARCH_ENGINES: Record<string, SearchEngine> = {
  duckduckgo: { label: 'DuckDuckGo', page: 'https://duckduckgo.com/?q=' },
  bing: { label: 'Bing', page: 'https://www.bing.com/search?q=' },
  google: { label: 'Google', page: 'https://www.google.com/search?q=' },
  brave: { label: 'Brave', page: 'https://search.brave.com/search?q=' },
};

export const DEFAULT_ENGINE = 'duckduckgo';

export function isSearchEngine(key: unknown): key is string {
  return typeof key === 'string' && Object.hasOwn(SEARCH_ENGINES, key);
}

interface WebSearch {
  engine?: string;
  /** Only these sites are searched, or the built-in ones when there are none. */
  trusted?: boolean;
  trustedList?: DomainEntry[];
}

/** The address of the page with the results. */
export function webSearchUrl(query: string, search: WebSearch = {}): string {
  const { engine, trusted, trustedList } = search;
  const named = (trustedList ?? []).map(domainOf).filter(Boolean);
  const domains = named.length > 0 ? named : defaultTrustedSites.map(domainOf);
  const sites = domains.map((domain) => `site:${domain}`).join(' OR ');
  const words = `${query.trim()}${trusted ? ` (${sites})` : ''}`.trim();
  const { page } = SEARCH_ENGINES[isSearchEngine(engine) ? engine : DEFAULT_ENGINE] as SearchEngine;
  return withSafeSearch(page + encodeURIComponent(words));
}
