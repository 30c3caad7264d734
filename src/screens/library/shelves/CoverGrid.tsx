import type { CatalogBook } from '@contract/libraryCatalog';
import { marks } from '@contract/marks';
import { type DragEvent, type MouseEvent, memo, useState } from 'react';
import { openScreen } from '@/kit/openScreen';
import { getBookProgress, readingProgress } from '@/shared/library/readingProgress';
import { useStored } from '@/store/storedValue';
import { BookCover } from '../covers/BookCover';
import { BOOK_DRAG_TYPE } from './CollectionControls';
import styles from './CoverGrid.module.css';
import { shelfKeyOf } from './collections';
import { createPrefetcher, type Prefetcher } from './prefetch';

interface Props {
  books: CatalogBook[];
  columns: number;
  onOpen(book: CatalogBook): void;
}

export function CoverGrid({ books, columns, onOpen }: Props) {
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
        />
      ))}
    </div>
  );
}

interface CardProps extends Pick<Props, 'onOpen'> {
  book: CatalogBook;
  percent: number;
  prefetcher: Prefetcher;
}

const CoverCard = memo(({ book, percent, prefetcher, onOpen }: CardProps) => {
  function open({ metaKey, ctrlKey, shiftKey }: MouseEvent) {
    prefetcher.leave();
    if (metaKey || ctrlKey || shiftKey) openScreen('LIBRARY', { openBookId: book.id }, 'newTab');
    else onOpen(book);
  }

  function startDrag({ dataTransfer }: DragEvent) {
    dataTransfer.effectAllowed = 'move';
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
