/*
 * Picks a base list by search, letter or frequency, then narrows it by part of speech and domain.
 */
import type { GreekLexiconEntry } from '@contract/lexicons';
import { allGreekEntries } from '@/data/greekLexicon/entries';
import { greekEntriesByLetter, searchGreekLexicon } from '@/data/greekLexicon/search';

/**
 * Null, or a blank search, means no restriction.
 */
export interface EntryFilter {
  search: string;
  letter: string | null;
  pos: string | null;
  domain: string | null;
}

/** A search text goes before the letter; without either, the commonest words come first. */
export function filterEntries(
  { search, letter, pos, domain }: EntryFilter,
  meant: readonly string[],
): GreekLexiconEntry[] {
  // toSorted makes a copy, so the shared entry list keeps its order.
  const base = search.trim()
    ? searchGreekLexicon(search, meant)
    : letter
      ? greekEntriesByLetter(letter)
      : allGreekEntries().toSorted((a, b) => b.occurrences - a.occurrences);
  // The domain needs only to occur within semanticDomain; entries without one drop out when a
  // domain is chosen.
  return base.filter(
    (entry) =>
      (!pos || entry.pos === pos) && (!domain || (entry.semanticDomain ?? '').includes(domain)),
  );
}
