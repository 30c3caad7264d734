/*
 * Lists the given bookmarks as buttons, each sending the LIBRARY screen a target made from the
 * book's key and the bookmark. With no bookmarks even the heading is left out.
 */
import type { LibraryBookmark } from '@contract/library';
import { contentsLabel } from '@core/books/text/titles';
import { bookmarkTarget } from '@/shared/library/bookmarks';
import { useReader } from '../context';
import styles from './ContentsPanel.module.css';

export function BookmarkList({ bookmarks }: { bookmarks: LibraryBookmark[] }) {
  const { book, openScreen } = useReader();
  if (bookmarks.length === 0) return null;
  return (
    <section data-testid="bookmark-list">
      <h3 className={styles.heading}>Bookmarks</h3>
      {bookmarks.map((bookmark) => {
        // May be undefined when the bookmark's index lies outside the sections of this book. The
        // label is then left out, but the star, the snippet and the click remain.
        const section = book.sections[bookmark.sectionIdx];
        return (
          <button
            type="button"
            key={bookmark.id}
            className={`${styles.item} ${styles.bookmark}`}
            data-testid="bookmark-item"
            onClick={() => openScreen('LIBRARY', bookmarkTarget(book.key, bookmark))}
          >
            ★ {section && contentsLabel(section.title)}
            {bookmark.snip && <small>{bookmark.snip}</small>}
          </button>
        );
      })}
    </section>
  );
}
