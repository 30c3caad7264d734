import { openScreen } from '@/kit/openScreen';
import { debatePlace, snippetOf } from '../debatePlace';
import type { LibraryBookHits, LibrarySectionHit } from './find/books';

/** Opens a book or debate: at a section, or at an excerpt of it. */
export function openBook(
  { bookId }: Pick<LibraryBookHits, 'bookId'>,
  query: string,
  section?: LibrarySectionHit,
  excerpt = '',
): void {
  const debate = debatePlace(bookId, excerpt || section?.shards[0]?.text || '');
  if (debate) {
    openScreen('DEBATES', debate, 'newTab');
  } else {
    const snippet = snippetOf(excerpt) || query;
    const place = section ? { chapterIndex: section.chapterIndex } : { sectionIdx: 0 };
    openScreen('LIBRARY', { openBookId: bookId, ...place, snippet }, 'newTab');
  }
}
