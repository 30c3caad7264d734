/*
 * Shows the library books of a lesson as chips that open the reader, above a row for choosing one
 * more with a quote. The parent owns the list; this component remembers which record in it is
 * still being chosen, and leaves that one out of the chips. Choosing and quoting rewrite the list
 * through onChange, and ending the choice only empties the row, which turns the record into a
 * chip.
 */
import BookIcon from '@mui/icons-material/MenuBook';
import { Autocomplete, Button, Chip, TextField } from '@mui/material';
import { useState } from 'react';
import { openScreen } from '@/kit/openScreen';
import { useLibraryCatalog } from '@/shared/library/CatalogGate';
import type { CatalogBook } from '@/shared/library/catalog';
import styles from './LibraryBookChips.module.css';
import type { LessonBook } from './lesson';

interface Props {
  books: LessonBook[];
  /**
   * The parent must keep the very records it is given: the chosen one is found again by identity,
   * and a copy would end the choice.
   */
  onChange(books: LessonBook[]): void;
  onRemove(book: LessonBook): void;
}

/**
 * The library books of a lesson, and a row to add one. The lesson has a book as soon as it is chosen,
 * so that it is saved and printed also without a press on "Add book".
 */
export function LibraryBookChips({ books, onChange, onRemove }: Props) {
  const catalog = useLibraryCatalog();
  const [chosen, setChosen] = useState<LessonBook | null>(null);
  const [quote, setQuote] = useState('');
  // When the chosen record is gone from the list this filters out nothing, so it is right in that
  // render too.
  const added = books.filter((book) => book !== chosen);
  // A lesson that was opened anew has it among the others.
  if (chosen && !books.includes(chosen)) endChoice();

  function open({ bookId, quote: snippet, pn }: LessonBook): void {
    // Ids are text in a lesson and numbers in the catalog.
    const id = Number(bookId);
    openScreen('LIBRARY', {
      openBookId: id,
      bookId: id,
      // A second click leads to the place again, wherever the reader has gone since.
      _ts: Date.now(),
      ...(snippet.trim() && { snippet: snippet.trim() }),
      ...(pn !== undefined && { pn }),
    });
  }

  // Puts the book in place of the one chosen before, because "added" leaves that one out: with
  // Grace added and Prayer chosen, choosing another gives Grace and the other. Null takes the
  // chosen book out of the lesson.
  function choose(book: LessonBook | null): void {
    setChosen(book);
    onChange(book ? [...added, book] : added);
  }

  function chooseFromCatalog(book: CatalogBook | null): void {
    const { id, title = '', author = '' } = book ?? {};
    // A quote typed before the book was chosen goes with it.
    choose(book && { bookId: String(id), title, author, quote: quote.trim() });
  }

  function changeQuote(text: string): void {
    // The field keeps the text untrimmed, or a space could not be typed between two words. The
    // record gets the trimmed one.
    setQuote(text);
    if (chosen) choose({ ...chosen, quote: text.trim() });
  }

  // Does not call onChange, so the book stays in the lesson.
  function endChoice(): void {
    setChosen(null);
    setQuote('');
  }

  return (
    <div className={styles.books}>
      <div className={styles.chips} data-testid="book-chips">
        {added.length === 0 && 'No library books added yet.'}
        {added.map((book, at) => {
          // Only an id made of digits can be opened: "12" can, "" and "12a" cannot, and their
          // chips take no click.
          const canOpen = /^\d+$/.test(book.bookId);
          return (
            <Chip
              key={JSON.stringify([at, book.bookId, book.quote])}
              data-testid="book-chip"
              icon={<BookIcon />}
              label={titleAndAuthor(book)}
              title={book.quote || undefined}
              onClick={canOpen ? () => open(book) : undefined}
              onDelete={() => onRemove(book)}
            />
          );
        })}
      </div>
      <div className={styles.adding}>
        <Autocomplete
          size="small"
          options={catalog}
          getOptionLabel={titleAndAuthor}
          getOptionKey={({ id }) => id}
          value={catalog.find(({ id }) => String(id) === chosen?.bookId) ?? null}
          onChange={(_event, book) => chooseFromCatalog(book)}
          renderInput={(input) => <TextField {...input} label="Library book" />}
        />
        <TextField
          size="small"
          label="Quote or place to open at (optional)"
          value={quote}
          onChange={({ target }) => changeQuote(target.value)}
        />
        <Button
          size="small"
          variant="outlined"
          data-testid="book-chip-add"
          disabled={!chosen}
          onClick={endChoice}
        >
          Add book
        </Button>
      </div>
    </div>
  );
}

function titleAndAuthor({ title, author }: { title: string; author?: string }): string {
  return author ? `${title} - ${author}` : title;
}
