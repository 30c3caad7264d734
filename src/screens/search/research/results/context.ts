import { createContext, useContext } from 'react';

interface ResearchActions {
  /** What the results answer. */
  query: string;
  /** Looks for something else in their place. */
  research(term: string): void;
}

export const ResearchContext = createContext<ResearchActions>({ query: '', research() {} });

export const useResearchActions = () => useContext(ResearchContext);

export function nothingFound(query: string, noun: string): string {
  return `Nothing found: no ${noun} for “${query}”.`;
}
