import { emit } from '@contract/events';
import type { ModuleKey, NavDataOf, ScreenTarget } from '@contract/navigation';
import { oneLine } from '@core/text/oneLine';
import type { LibraryBookHits, LibrarySectionHit } from './find/books';

const SNIPPET_WORDS = 8;
const SHORTEST_SNIPPET = 12;
const DEBATE = 'debate-';

/** Opens a screen in a new tab, beside this one. */
export function openResearchTarget<K extends ModuleKey>(module: K, data: NavDataOf<K>): void {
  const target = { module, data: { _alwaysNew: true, _ts: Date.now(), ...data } };
  emit('qm-open-in-quadrant', target as ScreenTarget);
}

/** Opens a book or debate: at a section, or at an excerpt of it. */
export function openBook(
  { bookId }: Pick<LibraryBookHits, 'bookId'>,
  query: string,
  section?: LibrarySectionHit,
  excerpt = '',
): void {
  if (bookId.startsWith(DEBATE)) {
    const debateId = bookId.slice(DEBATE.length);
    const searchSnippet = snippetOf(excerpt || section?.shards[0]?.text || '');
    openResearchTarget('DEBATES', { debateId, searchSnippet });
  } else {
    const snippet = snippetOf(excerpt) || query;
    const place = section ? { chapterIndex: section.chapterIndex } : { sectionIdx: 0 };
    openResearchTarget('LIBRARY', { openBookId: bookId, ...place, snippet });
  }
}

/** Words from the middle of an excerpt: its ends may be cut. Empty for one that is too short. */
export function snippetOf(excerpt: string): string {
  const words = oneLine(excerpt.replaceAll('…', ' ')).split(' ');
  const start = Math.min(4, Math.max(0, Math.floor(words.length / 2) - 4));
  const snippet = words.slice(start, start + SNIPPET_WORDS).join(' ');
  return snippet.length > SHORTEST_SNIPPET ? snippet : '';
}
