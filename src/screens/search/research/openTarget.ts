import { emit } from '@contract/events';
import type { ModuleKey, NavDataOf, ScreenTarget } from '@contract/navigation';
import { debatePlace, snippetOf } from '../debatePlace';
import type { LibraryBookHits, LibrarySectionHit } from './find/books';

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
  const debate = debatePlace(bookId, excerpt || section?.shards[0]?.text || '');
  if (debate) {
    openResearchTarget('DEBATES', debate);
  } else {
    const snippet = snippetOf(excerpt) || query;
    const place = section ? { chapterIndex: section.chapterIndex } : { sectionIdx: 0 };
    openResearchTarget('LIBRARY', { openBookId: bookId, ...place, snippet });
  }
}
