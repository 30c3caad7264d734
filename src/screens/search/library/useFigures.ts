import { useMemo } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { useSettled } from '@/kit/useSettled';
import { useLibraryCatalog } from '@/shared/library/CatalogGate';
import { LIBRARY_PASSAGES } from '@/shared/library/librarySearch';
import { AISearch } from '@/shared/search/backend/aiSearch';
import { SearchIndex } from '@/shared/search/paragraphs/searchIndex';
import { whyAwaited } from '@/store/contentStatus';

export interface Figures {
  /** Without the service, books are found by their words, and passages in the debates alone. */
  isServiceAway: boolean;
  documents: number;
  passages?: number;
  /** Only of the debates that the page has indexed. */
  terms?: number;
  categories: string[];
  authors: string[];
}

/**
 * What there is to search: as the service counts it, or else the debates that the page has indexed.
 * The service is asked anew once a search has found it again.
 */
export function useFigures(hasMissedService: boolean): Figures {
  useContentStatus();
  const isAwaited = Boolean(whyAwaited(LIBRARY_PASSAGES));
  const counted = useSettled(
    // biome-ignore lint/correctness/useExhaustiveDependencies: a library that has been built has other figures.
    useMemo(() => AISearch.getLibraryStats(), [isAwaited, hasMissedService]),
  );
  const service = hasMissedService ? null : counted;
  const catalog = useLibraryCatalog();
  const index = SearchIndex.getStats();
  // The service has no debates, and finds nothing under their names.
  const { categories, authors } = service ? { categories: [], authors: [] } : index;
  const sorted = (names: string[]) => [...new Set(names)].filter(Boolean).sort();
  return {
    isServiceAway: service === null,
    documents: service?.books || index.totalDocuments,
    passages: service?.total_chunks || index.totalParagraphs || undefined,
    terms: service ? undefined : index.totalTerms,
    categories: sorted([...catalog.flatMap((book) => book.categories), ...categories]),
    authors: sorted([...catalog.map((book) => book.author), ...authors]),
  };
}
