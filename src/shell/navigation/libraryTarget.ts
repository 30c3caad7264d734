import type { NavData } from '@contract/navigation';

interface TextViewerData extends NavData {
  activeDoc?: { id?: string | number };
  scrollTarget?: { text?: string; matchedTerms?: string[] };
}

const SNIPPET_WORDS = 14;

/** A place in a book, named the Commentary Reader's way, as the Library takes it. */
export function libraryTarget(data: TextViewerData | null): NavData {
  const { text = '', matchedTerms = [] } = data?.scrollTarget ?? {};
  const snippet = text.trim().split(/\s+/).slice(0, SNIPPET_WORDS).join(' ');
  const [searchTerm] = matchedTerms;
  const passage = snippet ? { snippet } : searchTerm && { searchTerm };
  return { openBookId: data?.activeDoc?.id, ...passage };
}
