/*
 * Draws a bar for each book with results, scaled to the book with the most, and reports a click by
 * the book's index. Books without results keep an empty place, so the bars stand in the order of
 * the corpus.
 */
import type { MorphResult } from '@contract/morphologySearch';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import type { Ref } from 'react';
import styles from './BookBars.module.css';

interface Props {
  ref?: Ref<HTMLElement>;
  corpus: MorphCorpus;
  result: MorphResult;
  /**
   * An index into `corpus.books`; null when no bar is pressed.
   */
  selected: number | null;
  onBook(book: number): void;
}

/**
 * Height of the tallest bar, in pixels.
 */
const HIGHEST = 54;

/** Where in the Testament the results fall. */
export function BookBars({ ref, corpus: { books }, result, selected, onBook }: Props) {
  const counts = new Map(result.byBook.map(({ book, occurrences }) => [book, occurrences]));
  // Sets the scale: counts of 40 and 10 give bars of 54 and 13.5. A count of 1 beside 400 would
  // come to 0.135 and is raised to 3 to stay visible. Without results this is -Infinity, but then
  // no bar is drawn from it.
  const most = Math.max(...counts.values());
  return (
    <figure ref={ref} data-testid="morph-book-bars" className={styles.bars}>
      <div>
        {books.map(({ name }, book) => {
          const count = counts.get(book) ?? 0;
          const title = `${name}: ${count.toLocaleString()}`;
          if (!count) return <span key={name} title={title} />;
          return (
            <button
              key={name}
              type="button"
              aria-pressed={book === selected}
              aria-label={title}
              title={title}
              onClick={() => onBook(book)}
            >
              <span style={{ height: Math.max(3, (count / most) * HIGHEST) }} />
            </button>
          );
        })}
      </div>
      <figcaption>
        {books[0]?.name} to {books.at(-1)?.name} — where the {result.total.toLocaleString()} results
        fall; click a bar to go to its book
      </figcaption>
    </figure>
  );
}
