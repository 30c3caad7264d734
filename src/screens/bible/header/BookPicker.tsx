/*
 * Lets the reader pick a passage in two steps that hang on one piece of state. While no book is
 * chosen, the books of both testaments are listed; once one is chosen, its chapters take their
 * place. A chapter goes to the reader as a new passage and the picker closes.
 */
import { type BookInfo, books } from '@core/bible/books';
import { useState } from 'react';
import { useReader } from '../reader';
import styles from './Menus.module.css';

const SECTIONS = [
  ['OT', 'OLD TESTAMENT'],
  ['NT', 'NEW TESTAMENT'],
] as const;

/** First the book, then its chapter. */
export function BookPicker({ close }: { close(): void }) {
  const { reference, actions } = useReader();
  const [chosen, setChosen] = useState<BookInfo>();

  // Both steps end here: a book with a single chapter comes straight from the list, any other by
  // way of its chapters. No verse is passed on.
  function show(book: BookInfo, chapter: number): void {
    actions.showPassage({ book: book.name, chapter });
    close();
  }

  if (!chosen)
    return SECTIONS.map(([testament, title]) => (
      <section key={testament}>
        <h2 className={styles.heading}>{title}</h2>
        <div className={styles.books}>
          {books
            .filter((book) => book.testament === testament)
            .map((book) => (
              <Cell
                key={book.id}
                label={book.name}
                isCurrent={book.name === reference.book}
                takesFocus={book.name === reference.book}
                onClick={() => (book.chapters === 1 ? show(book, 1) : setChosen(book))}
              />
            ))}
        </div>
      </section>
    ));

  // Undefined while the chosen book is not the open one. No chapter is then marked as current, and
  // the focus falls to the first: with Genesis 5 open, choosing Genesis focuses 5, and choosing
  // Exodus focuses 1.
  const current = chosen.name === reference.book ? reference.chapter : undefined;
  return (
    <>
      <div className={styles.book}>
        <button type="button" onClick={() => setChosen(undefined)}>
          ‹ Books
        </button>
        <b>{chosen.name}</b>
      </div>
      <div className={styles.chapters}>
        {Array.from({ length: chosen.chapters }, (_, index) => index + 1).map((chapter) => (
          <Cell
            key={chapter}
            label={chapter}
            isCurrent={chapter === current}
            takesFocus={chapter === (current ?? 1)}
            onClick={() => show(chosen, chapter)}
          />
        ))}
      </div>
    </>
  );
}

function Cell(props: {
  label: string | number;
  isCurrent: boolean;
  takesFocus: boolean;
  onClick(): void;
}) {
  const { label, isCurrent, takesFocus, onClick } = props;
  return (
    // biome-ignore lint/a11y/noAutofocus: the keyboard follows the picker from the books to the chapters.
    <button type="button" aria-current={isCurrent} autoFocus={takesFocus} onClick={onClick}>
      {label}
    </button>
  );
}
