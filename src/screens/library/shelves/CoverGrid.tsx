/*
 * Draws books as a grid of cover buttons and holds what the covers share: one prefetcher and the
 * book whose move menu is open. Progress is read on each draw of the grid and handed down as a
 * plain number, so a memoized card redraws only when one of its own props has changed. Hover or
 * focus starts loading a book ahead, a click cancels that and opens it, and a right click sets the
 * state that mounts the menu.
 */
import type { CatalogBook } from '@contract/libraryCatalog';
import { marks } from '@contract/marks';
import { type ComponentProps, type DragEvent, type MouseEvent, memo, useState } from 'react';
import { openScreen } from '@/kit/openScreen';
import { getBookProgress, readingProgress } from '@/shared/library/readingProgress';
import { useStored } from '@/store/storedValue';
import { BookCover } from '../covers/BookCover';
import { BOOK_DRAG_TYPE } from './CollectionControls';
import styles from './CoverGrid.module.css';
import { shelfKeyOf } from './collections';
import { MoveBookMenu } from './MoveBookMenu';
import { createPrefetcher, type Prefetcher } from './prefetch';

interface Props {
  books: CatalogBook[];
  columns: number;
  collections: ComponentProps<typeof MoveBookMenu>['collections'];
  onOpen(book: CatalogBook): void;
}

export function CoverGrid({ books, columns, collections, onOpen }: Props) {
  const [moved, setMoved] = useState<MovedBook | null>(null);
  // The function is passed uncalled, so React keeps the one made on the first draw. A new one per
  // draw would lose the pending timer and the books already loaded, and would change a prop of
  // each card.
  const [prefetcher] = useState(createPrefetcher);
  // The shelves come back from a book as they were drawn.
  useStored(readingProgress);
  return (
    <div
      className={styles.grid}
      data-testid="library-grid"
      data-cols={columns}
      {...{ [marks.matches]: '' }}
    >
      {books.map((book) => (
        <CoverCard
          key={shelfKeyOf(book)}
          percent={getBookProgress(shelfKeyOf(book))?.percent ?? 0}
          book={book}
          prefetcher={prefetcher}
          onOpen={onOpen}
          onMove={setMoved}
        />
      ))}
      {moved && (
        <MoveBookMenu {...moved} collections={collections} onClose={() => setMoved(null)} />
      )}
    </div>
  );
}

/** The book whose collection is being chosen. */
type MovedBook = Pick<ComponentProps<typeof MoveBookMenu>, 'book' | 'cover'>;

interface CardProps extends Pick<Props, 'onOpen'> {
  book: CatalogBook;
  /**
   * 0 when nothing is stored, which draws no mark; 40 draws a bar 40% wide; 100 or more draws READ
   * in place of the bar.
   */
  percent: number;
  prefetcher: Prefetcher;
  onMove(moved: MovedBook): void;
}

const CoverCard = memo(({ book, percent, prefetcher, onOpen, onMove }: CardProps) => {
  function open({ metaKey, ctrlKey, shiftKey }: MouseEvent) {
    // A book still waiting out its rest time is no longer loaded ahead; a load already running
    // goes on.
    prefetcher.leave();
    if (metaKey || ctrlKey || shiftKey) openScreen('LIBRARY', { openBookId: book.id }, 'newTab');
    else onOpen(book);
  }

  function startDrag({ dataTransfer }: DragEvent) {
    dataTransfer.effectAllowed = 'move';
    // Both types carry the key under which assignments are stored.
    for (const type of ['text/plain', BOOK_DRAG_TYPE]) dataTransfer.setData(type, shelfKeyOf(book));
  }

  return (
    <button
      type="button"
      draggable
      className={styles.card}
      data-testid="library-book"
      data-book-id={book.id}
      aria-label={[book.title, book.author, book.year].filter(Boolean).join(', ')}
      title="Click to open · ⌘/Ctrl-click to open in a new panel"
      onClick={open}
      onContextMenu={(event) => {
        event.preventDefault();
        // currentTarget is the button even when the click lands on an element inside it, so the
        // menu is anchored to the whole cover.
        onMove({ book, cover: event.currentTarget });
      }}
      onDragStart={startDrag}
      onPointerEnter={() => prefetcher.enter(book)}
      onFocus={() => prefetcher.enter(book)}
      onPointerLeave={prefetcher.leave}
      onBlur={prefetcher.leave}
    >
      <BookCover book={book} width={160} height={240} className={styles.cover} />
      {percent >= 100 && <span className={styles.read}>READ</span>}
      {percent > 0 && percent < 100 && (
        <span className={styles.progress}>
          <span style={{ width: `${percent}%` }} />
        </span>
      )}
    </button>
  );
});
