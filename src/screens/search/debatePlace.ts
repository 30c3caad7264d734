import type { NavDataOf } from '@contract/navigation';
import { oneLine } from '@core/text/oneLine';

const SNIPPET_WORDS = 8;
const SHORTEST_SNIPPET = 12;
/** Begins the ids that the search index gives to debates. */
const DEBATE = 'debate-';

/** Where a passage of a debate stands; null for one of a book. */
export function debatePlace(bookId: string | null, passage: string): NavDataOf<'DEBATES'> | null {
  if (!bookId?.startsWith(DEBATE)) return null;
  return { debateId: bookId.slice(DEBATE.length), searchSnippet: snippetOf(passage) };
}

/** Words from the middle of an excerpt: its ends may be cut. Empty for one that is too short. */
export function snippetOf(excerpt: string): string {
  const words = oneLine(excerpt.replaceAll('…', ' ')).split(' ');
  const start = Math.min(4, Math.max(0, Math.floor(words.length / 2) - 4));
  const snippet = words.slice(start, start + SNIPPET_WORDS).join(' ');
  return snippet.length > SHORTEST_SNIPPET ? snippet : '';
}
