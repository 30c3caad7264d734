/*
 * Draws the library results: a short summary of where to start, the hits grouped by writer, and
 * the reference entries. The writers' section holds the only state here: its picker and its "more
 * books" buttons set the same chosen writer, which narrows the list and lets more of that writer's
 * books appear. Writers and reference entries show books through BookHitsCard, while the summary
 * merely links to them.
 */
import { decodeXmlEntities } from '@core/books/parse/xmlText';
import { plural } from '@core/text/plural';
import { memo, useState } from 'react';
import { type WriterHits, whatWasFound } from '../find/books';
import { openBook } from '../openTarget';
import { BookHitsCard } from './BookHitsCard';
import { nothingFound, useResearchActions } from './context';
import { TermLink } from './parts';
import { ResearchSection, type SectionProps } from './ResearchSection';
import styles from './results.module.css';

/**
 * Limit on the cards drawn for one writer once the section is expanded or a writer is chosen: of
 * 25 books, the first 20 appear.
 */
const MOST_BOOKS = 20;

/**
 * An empty list gives 0, because the reduction starts from 0.
 */
const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0);

/**
 * Either half may be empty and is then left out along with its lead-in words. `first` is not used,
 * so both lists are drawn in full.
 */
export const StartSection = memo(({ state }: SectionProps<'start'>) => {
  const { query } = useResearchActions();
  return (
    <ResearchSection
      id="start"
      state={state}
      emptyText={`Nothing found: no passages in the library for “${query}” to count from.`}
      countOf={({ passages, books }) => passages.length + books.length}
    >
      {({ passages, books }) => (
        <p>
          {passages.length > 0 && (
            <>
              Most cited by the writers found:{' '}
              {passages.map(({ ref, n }, at) => (
                <span key={ref}>
                  {at > 0 && ', '}
                  <TermLink term={ref} /> ({n})
                </span>
              ))}
              .{' '}
            </>
          )}
          {books.length > 0 && (
            <>
              Books with most of the best passages:{' '}
              {books.map((book, at) => (
                <span key={book.bookId}>
                  {at > 0 && ', '}
                  <button
                    type="button"
                    className={styles.link}
                    onClick={() => openBook(book, query)}
                  >
                    {decodeXmlEntities(book.title)}
                  </button>{' '}
                  ({plural(book.n, 'passage')})
                </span>
              ))}
              .
            </>
          )}
        </p>
      )}
    </ResearchSection>
  );
});

export const VoicesSection = memo(({ state }: SectionProps<'voices'>) => {
  const { query } = useResearchActions();
  // An empty string stands for every writer. The choice is kept even when the current results lack
  // that writer; `writer` then falls back to empty, and the choice applies again if the writer
  // returns. The same fallback covers the time before `state.data` exists.
  const [chosen, setWriter] = useState('');
  // Another filter may have left the writer out.
  const writer = state.data?.some(({ author }) => author === chosen) ? chosen : '';
  // Used both for drawing and for `entriesOf`, so the number of entries reported matches the list
  // after a writer is chosen.
  const shownWriters = (writers: WriterHits[]) =>
    writers.filter(({ author }) => !writer || author === writer);
  // The count covers all writers, whichever one is chosen. Writers with 3 and 5 passages give 8;
  // if every passage count is 0, the number of writers is used, so the section does not count as
  // empty.
  return (
    <ResearchSection
      id="voices"
      state={state}
      emptyText={nothingFound(query, 'passages by the library’s writers')}
      countOf={(writers) => sum(writers.map(({ passages }) => passages)) || writers.length}
      entriesOf={(writers) => shownWriters(writers).length}
      firstShown={4}
      control={<WriterPicker writers={state.data ?? []} writer={writer} onChoose={setWriter} />}
      linksReferences
    >
      {(writers, first, isExpanded) => (
        <>
          <FoundNote writers={writers} />
          {first(shownWriters(writers)).map(({ author, passages, books }) => {
            // Brief means collapsed with no writer chosen, and then each writer gets one book. A
            // writer with five books shows one card and "4 more books"; clicking that chooses the
            // writer, which ends brief mode and filters out the others.
            const isBrief = !isExpanded && !writer;
            return (
              <div key={author} data-testid="writer" className={styles.writer}>
                <h3>
                  <b>{author}</b> {passages > 0 && plural(passages, 'passage')}
                </h3>
                {books.slice(0, isBrief ? 1 : MOST_BOOKS).map((book) => (
                  <BookHitsCard key={book.bookId} book={book} />
                ))}
                {isBrief && books.length > 1 && (
                  <button type="button" className={styles.link} onClick={() => setWriter(author)}>
                    {plural(books.length - 1, 'more book')} by {author}
                  </button>
                )}
              </div>
            );
          })}
        </>
      )}
    </ResearchSection>
  );
});

/**
 * Receives the unfiltered writers, so the note speaks for all their books even while one writer is
 * chosen. An empty note draws no paragraph.
 */
function FoundNote({ writers }: { writers: WriterHits[] }) {
  const note = whatWasFound(writers.flatMap(({ books }) => books));
  return note && <p>{note}</p>;
}

/**
 * `writer` is an author from `writers`, or an empty string, which matches the value of the "Every
 * writer" option.
 */
interface PickerProps {
  writers: WriterHits[];
  writer: string;
  onChoose(writer: string): void;
}

/**
 * With fewer than two writers there is nothing to choose, so no picker is drawn. That includes the
 * time before data arrives, when the list passed in is empty.
 */
function WriterPicker({ writers, writer, onChoose }: PickerProps) {
  if (writers.length < 2) return null;
  return (
    <select
      data-testid="writer-picker"
      aria-label="Writer"
      className={styles.picker}
      value={writer}
      onChange={({ target }) => onChoose(target.value)}
    >
      <option value="">Every writer ({writers.length})</option>
      {writers.map(({ author, passages }) => (
        <option key={author} value={author}>
          {author} {passages > 0 && `(${passages})`}
        </option>
      ))}
    </select>
  );
}

/**
 * The limit of 3 and the count refer to books, not to the entries inside them; each BookHitsCard
 * folds its own sections.
 */
export const ReferenceSection = memo(({ state }: SectionProps<'reference'>) => {
  const { query } = useResearchActions();
  return (
    <ResearchSection
      id="reference"
      state={state}
      emptyText={nothingFound(query, 'dictionary or encyclopedia entries')}
      countOf={({ length }) => length}
      firstShown={3}
      linksReferences
    >
      {(books, first) => first(books).map((book) => <BookHitsCard key={book.bookId} book={book} />)}
    </ResearchSection>
  );
});
