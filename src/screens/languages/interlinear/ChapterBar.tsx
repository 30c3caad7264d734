/*
 * Draws the book and chapter lists, the step buttons and the heading of a reader, and keeps no
 * state of its own. The place comes in as a prop, and each choice goes out through `onMove` or
 * `onStep`; the bar changes only when the caller passes a new place.
 */
import type { ChapterRef } from '@core/bible/chapters';
import PreviousIcon from '@mui/icons-material/ChevronLeft';
import NextIcon from '@mui/icons-material/ChevronRight';
import IconButton from '@mui/material/IconButton';
import type { ReactNode } from 'react';
import { ToolRow } from '@/kit/ToolRow';
import { refHeading } from '@/scripture/verseRef';
import styles from './ChapterBar.module.css';

interface Props {
  books: readonly { name: string; chapters: number }[];
  place: ChapterRef;
  onMove(place: ChapterRef): void;
  /**
   * Only the direction is given. The caller works out the chapter, also across the end of a book,
   * and tells through `isFirst` and `isLast` where a step must stop.
   */
  onStep(delta: 1 | -1): void;
  isFirst?: boolean;
  isLast?: boolean;
  /** The reader's own controls, at the right. */
  children?: ReactNode;
}

/** Chooses the chapter of a reader. Its last parts show in a wide `reader` container only. */
export function ChapterBar(props: Props) {
  const { books, place, onMove, onStep, isFirst, isLast, children } = props;
  const { book, chapter } = place;
  // Undefined when `books` does not have the current book.
  const chapters = books.find(({ name }) => name === book)?.chapters;

  // A book outside the list still shows its name, through a hidden option that cannot be picked
  // again. Its chapter list then runs up to the current chapter: at chapter 7 it offers 1 to 7, so
  // the select has an option for its value. A new book opens at chapter 1, since it may not have
  // the old chapter number. The options carry no `value`, so their text is what `onMove` gets,
  // turned into a number for the chapter.
  return (
    <ToolRow className={`${styles.bar} qm-module-toolbar`}>
      <select
        aria-label="Book"
        value={book}
        onChange={({ target }) => onMove({ book: target.value, chapter: 1 })}
      >
        {!chapters && <option hidden>{book}</option>}
        {books.map(({ name }) => (
          <option key={name}>{name}</option>
        ))}
      </select>
      <IconButton
        size="small"
        aria-label="Previous chapter"
        title="Previous chapter"
        disabled={isFirst}
        onClick={() => onStep(-1)}
      >
        <PreviousIcon fontSize="small" />
      </IconButton>
      <select
        aria-label="Ch."
        value={chapter}
        onChange={({ target }) => onMove({ book, chapter: Number(target.value) })}
      >
        {Array.from({ length: chapters ?? chapter }, (_, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the index is the chapter
          <option key={index}>{index + 1}</option>
        ))}
      </select>
      <IconButton
        size="small"
        aria-label="Next chapter"
        title="Next chapter"
        disabled={isLast}
        onClick={() => onStep(1)}
      >
        <NextIcon fontSize="small" />
      </IconButton>
      <b className={styles.place}>{refHeading({ book, chapter })}</b>
      <span className={styles.gap} />
      {children}
    </ToolRow>
  );
}
