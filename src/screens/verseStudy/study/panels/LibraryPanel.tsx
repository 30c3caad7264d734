/*
 * Lists the library books that cite the verse, sorted onto shelves and narrowed by the words of
 * the search. The shelf and the length of the list are shared choices of the study, while each
 * book keeps for itself whether all its passages are unfolded. A click on a book or a passage
 * sends the place, together with the book's other hits, to the library in the other pane. The
 * order of the books is that of the prop; nothing here sorts them.
 */
import { plural } from '@core/text/plural';
import { useState } from 'react';
import { openScreen } from '@/kit/openScreen';
import { bookIdForSlug, resolveBook } from '@/shared/library/catalog';
import type { VerseBookCitations } from '@/shared/library/libraryVerseIndex';
import { useStudy } from '../studyContext';
import chips from '../VerseStudy.module.css';
import { Panel } from './Panel';
import styles from './Panels.module.css';
import { isOnShelf, LIBRARY_SHELVES } from './shelves';

/**
 * The button that folds the list has this number written out in its words, so the two must change
 * together.
 */
const SHOWN_AT_FIRST = 10;
/**
 * Also written out in the words of a button, in CitingBook.
 */
const PASSAGES_AT_FIRST = 3;

/** The books that cite the verse, the most passages first. */
export function LibraryPanel({ books }: { books: readonly VerseBookCitations[] }) {
  const { matches, isNarrowed, reference, choices, choose } = useStudy();
  const { shelf, showsAllBooks } = choices;

  // A book stays if its title or any one of its passages has the words. One that the catalogue
  // does not resolve has no categories to test, so it stays on whichever shelf is chosen.
  const kept = books.filter(({ bookId, bookTitle, passages }) => {
    const book = resolveBook(bookId);
    const isFound = matches(bookTitle) || passages.some(({ snippet }) => matches(snippet));
    return isFound && (!book || isOnShelf(book, shelf));
  });
  // An empty narrower shelf keeps its panel, since the chips in it are the way back to the other
  // shelves.
  if (kept.length === 0 && shelf === 'all') return null;
  // The empty array makes flatMap drop the books that the catalogue does not resolve.
  const records = books.flatMap(({ bookId }) => resolveBook(bookId) ?? []);
  // Works from all the citing books and not from `kept`, so the chips do not come and go with the
  // search words. The chosen shelf keeps its chip even when it has no books.
  const shelves = LIBRARY_SHELVES.filter(
    ({ key }) => key === shelf || records.some((book) => isOnShelf(book, key)),
  );

  function open({ bookId, passages }: VerseBookCitations, hitIdx: number): void {
    const hits = passages.map(({ sectionIdx, paraIdx, snippet }) => {
      return { sectionIdx, paraIdx, quote: snippet };
    });
    // The clicked hit is spread out at the top level, and the full list goes along with its
    // position. The time makes a later click on the same passage give different data.
    const data = {
      openBookId: bookIdForSlug(bookId) ?? bookId,
      ...hits[hitIdx],
      snippet: reference,
      hits,
      hitIdx,
      _ts: Date.now(),
    };
    openScreen('LIBRARY', data, 'otherPane');
  }

  const count = kept.reduce((sum, book) => sum + book.count, 0);
  // `count` covers all the passages of a book, matching or not, so a narrowed title counts books
  // only. Two books with 5 and 3 passages give `8 passages in 2 books`, or `2 books with these
  // words`.
  const citing = isNarrowed
    ? `${plural(kept.length, 'book')} with these words`
    : `${plural(count, 'passage')} in ${plural(kept.length, 'book')}`;
  const none = `No books on this shelf${isNarrowed ? ' with these words' : ''}`;
  // The verb follows the number that the title begins with; an empty shelf, with 0, gets the
  // plural.
  const cite = (isNarrowed ? kept.length : count) === 1 ? 'cites' : 'cite';
  const title = `${kept.length > 0 ? citing : none} ${cite} this verse`;
  return (
    <Panel title={title}>
      <div className={styles.chips}>
        {shelves.map(({ key, label }) => (
          <button
            key={key}
            type="button"
            className={chips.chip}
            aria-pressed={key === shelf}
            onClick={() => choose({ shelf: key })}
          >
            {label}
          </button>
        ))}
      </div>
      <ul className={styles.list}>
        {kept.slice(0, showsAllBooks ? undefined : SHOWN_AT_FIRST).map((book) => (
          <CitingBook
            key={`${reference} ${book.bookId}`}
            book={book}
            onOpen={(position) => open(book, position)}
          />
        ))}
      </ul>
      {kept.length > SHOWN_AT_FIRST && (
        <button
          type="button"
          className={styles.more}
          onClick={() => choose({ showsAllBooks: !showsAllBooks })}
        >
          {showsAllBooks ? '▾ Show the top 10' : `▸ Show all ${kept.length} books`}
        </button>
      )}
    </Panel>
  );
}

interface BookProps {
  book: VerseBookCitations;
  /** At one of its passages. */
  onOpen(position: number): void;
}

function CitingBook({ book: { bookTitle, count, passages }, onOpen }: BookProps) {
  // The list's key for a book includes the verse, so moving to another verse starts this folded
  // again.
  const [showsAll, setShowsAll] = useState(false);
  // Zero or less for a book with up to 3 passages, which then gets no button; 5 passages give
  // `Show 2 more passages`.
  const hidden = passages.length - PASSAGES_AT_FIRST;
  return (
    <li>
      <button type="button" className={styles.title} onClick={() => onOpen(0)}>
        {bookTitle} · {count}
      </button>
      {passages
        .slice(0, showsAll ? undefined : PASSAGES_AT_FIRST)
        .map(({ snippet, sectionTitle, sectionIdx, paraIdx }, position) => (
          <button
            key={`${sectionIdx} ${paraIdx}`}
            type="button"
            className={styles.passage}
            onClick={() => onOpen(position)}
          >
            {excerpt(snippet) || sectionTitle || 'passage'}
          </button>
        ))}
      {hidden > 0 && (
        <button type="button" className={styles.more} onClick={() => setShowsAll(!showsAll)}>
          {showsAll ? '▾ Show the first 3' : `▸ Show ${plural(hidden, 'more passage')}`}
        </button>
      )}
    </li>
  );
}

/** The index cuts a passage anywhere. */
function excerpt(snippet: string): string {
  // Marks a cut start by its small letter and a cut end by the lack of closing punctuation: `and
  // he said` becomes `… and he said …`, while `He said.` stays as it is. An empty snippet stays
  // empty, so the caller falls back to the section's title.
  return snippet.replace(/^(?=[a-z])/, '… ').replace(/[^.!?)\]”"’]$/, '$& …');
}
