/*
 * Searches the library for the query and lists the chapters found as buttons that open them there.
 * What `searchLibrary` settles to decides what is seen: undefined means that it is still
 * searching, null that the library cannot be searched, and an empty list that nothing matched. The
 * section is shown only while searching or with hits.
 */
import type { LibraryChapterHit } from '@contract/librarySearch';
import { plural } from '@core/text/plural';
import { useMemo } from 'react';
import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { useSettled } from '@/kit/useSettled';
import { isLibrarySearchAvailable, searchLibraryChapters } from '@/shared/library/librarySearch';
import styles from './SearchResults.module.css';

const LIMIT = 25;

/** Null where the library cannot be searched. */
async function searchLibrary(query: string): Promise<LibraryChapterHit[] | null> {
  // The screen is checked first, so that without it the index is not even asked for.
  if (!canOpenScreen('LIBRARY') || !(await isLibrarySearchAvailable())) return null;
  return searchLibraryChapters(query, { limit: LIMIT }, (error) =>
    console.error('[BibleSearch] library search failed:', error),
  );
}

/** Chapters of the library's books with the same words. */
export function LibraryPassages({ query }: { query: string }) {
  const found = useSettled(useMemo(() => searchLibrary(query), [query]));
  // Undefined must pass here, or the line about searching would not appear.
  if (found === null || found?.length === 0) return null;

  function open({ bookId, chapterIndex }: LibraryChapterHit): void {
    // `_ts` makes a second click on the same chapter differ from the first.
    openScreen('LIBRARY', { openBookId: bookId, chapterIndex, _ts: Date.now() });
  }

  return (
    <section className={styles.library} data-testid="bible-library-results">
      <h2>
        From the Library
        <small role="status">
          {found ? plural(found.length, 'passage') : 'Searching the library...'}
        </small>
      </h2>
      {found?.map((hit) => (
        <button key={hit.chapterId} type="button" onClick={() => open(hit)}>
          {hit.bookTitle}
          <small>
            {[hit.chapterAuthor, hit.chapterYear, hit.chapterTitle || `§${hit.chapterIndex}`]
              .filter(Boolean)
              .join(' · ')}
          </small>
        </button>
      ))}
    </section>
  );
}
