/*
 * Holds the reader's messages: a book that cannot be shown, the place where reading was resumed,
 * and a quotation that was not found. The last is fed by a BookSearch, whose results are offered
 * in place of the missing passage once the search has ended.
 */
import type { ReaderBook } from '@core/books/types';
import { Button, IconButton } from '@mui/material';
import { useState } from 'react';
import { Notice } from '@/kit/Notice';
import { useTabVisible } from '@/kit/tabVisible';
import { isBookOnServer, notOnServerText } from '@/shared/library/catalog';
import { useReader } from '../context';
import { readingPercent } from '../model/openBook';
import { SearchResults } from '../search/SearchResults';
import type { BookSearch } from '../search/useBookSearch';
import styles from './notices.module.css';

const RESUME_NOTICE_MS = 4000;
/**
 * Limits the rows but not the count above them: 12 results read "12 places" over 8 rows.
 */
const MOST_PLACES = 8;

export function EmptyBook({ book, onBack }: { book: ReaderBook | null; onBack?(): void }) {
  // A null book has no notOnServer flag, so isBookOnServer decides which of the two messages it
  // gets.
  const isComing = book?.notOnServer || !isBookOnServer(book);
  const coming = `${book?.title ? `${book.title}: ` : ''}${notOnServerText}`;
  return (
    <div className="qm-notice">
      <p>{isComing ? coming : 'Data structure missing or volume failed to load.'}</p>
      <Button variant="outlined" onClick={() => onBack?.()}>
        Return to Library
      </Button>
    </div>
  );
}

export function ResumeNotice({ sectionIdx }: { sectionIdx: number }) {
  const { sections } = useReader().book;
  const [isOver, setOver] = useState(false);
  const isVisible = useTabVisible();
  // In a hidden tab no Notice is mounted, so it first appears when the tab is seen. Once closed,
  // isOver keeps it from coming back each time the tab is shown again.
  if (isOver || !isVisible) return null;
  // An untitled section, or an index outside the book, is named by its number: index 4 gives
  // "section 5".
  const title = sections[sectionIdx]?.title || `section ${sectionIdx + 1}`;
  const message = `Resumed at ${title} (${readingPercent(sectionIdx, sections.length)}% complete)`;
  return <Notice message={message} shownMs={RESUME_NOTICE_MS} onClose={() => setOver(true)} />;
}

interface NotFoundProps {
  quotation: string;
  search: BookSearch;
  onDismiss(): void;
}

/**
 * Places waits for the search to end, since an empty list before that would be read as the words
 * being nowhere in the book.
 */
export function PassageNotFound({ quotation, search, onDismiss }: NotFoundProps) {
  return (
    <div role="status" className={styles.notFound} data-testid="passage-not-found">
      <header>
        <strong>Passage not found in this book</strong>
        <IconButton size="small" color="inherit" aria-label="Dismiss" onClick={onDismiss}>
          ✕
        </IconButton>
      </header>
      <p className={styles.quotation}>“{quotation}”</p>
      {!search.isSearching && <Places search={search} />}
    </div>
  );
}

/**
 * The rows are a slice holding the same result objects, so indexOf finds a picked one in the full
 * list, and choose gets its index there.
 */
function Places({ search: { results, choose } }: { search: BookSearch }) {
  const count = results.length;
  if (count === 0) return <p>No place in this book has those words.</p>;
  return (
    <div data-testid="passage-not-found-results">
      <p>{`${count} ${count === 1 ? 'place' : 'places'} in this book with these words`}</p>
      <SearchResults
        results={results.slice(0, MOST_PLACES)}
        onPick={(result) => choose(results.indexOf(result))}
      />
    </div>
  );
}
