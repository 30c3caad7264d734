import type { CitedBook } from '@core/citations/types';
import { createContext } from 'react';

/** The book being read, to which copied text is credited. */
export interface CitationSource extends CitedBook {
  chapters?: readonly { title?: string | null; content?: unknown }[];
}

/** What the page's start holds of citations; `useCitation` adds the rest. */
export const CitationContext = createContext<{
  source: CitationSource | null;
  setSource(source: CitationSource | null): void;
} | null>(null);
