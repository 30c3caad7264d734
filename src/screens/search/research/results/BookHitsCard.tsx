/*
 * Draws the hits within one book as a card: a heading, then the matching sections with their
 * excerpts. Clicks go to `openBook`, which receives the section and the excerpt text as well when
 * those are what was clicked. Card, section and excerpt each spread `citedAs` attributes for their
 * own author, so an inner element can name someone other than the book's author. A section can
 * also be added as research evidence, and its button briefly reports the outcome.
 */
import { decodeXmlEntities } from '@core/books/parse/xmlText';
import { plural } from '@core/text/plural';
import { useState } from 'react';
import { canOpenScreen } from '@/kit/openable';
import { SelectableButton } from '@/kit/SelectableButton';
import { useBriefStatus } from '@/kit/useBriefStatus';
import { passageCitation } from '@/shared/assistant/copying/sourceCitation';
import { citedAs } from '@/shared/library/citations/citedAs';
import { isPhoneApp } from '@/store/platform';
import { appendResearchEvidence } from '../evidence';
import {
  citedFor,
  type LibraryBookHits,
  type LibrarySectionHit,
  UNATTRIBUTED,
} from '../find/books';
import { openBook } from '../openTarget';
import { useResearchActions } from './context';
import styles from './results.module.css';

const FIRST_SECTIONS = 2;

/**
 * The heading is a button only when the book has no sections; otherwise the sections and excerpts
 * below it do the opening.
 */
export function BookHitsCard({ book }: { book: LibraryBookHits }) {
  const { query } = useResearchActions();
  const [isExpanded, setExpanded] = useState(false);
  const { bookTitle, bookAuthor, bookYear, bookCategory, articles } = book;
  const title = decodeXmlEntities(bookTitle);
  // Five sections give 3, for "3 more sections"; one section gives -1, and zero or less hides the
  // button. The value does not depend on `isExpanded`, so the button stays in place to fold the
  // list again.
  const others = articles.length - FIRST_SECTIONS;
  // The author passed in replaces the book's own, so the caller of this function decides who is
  // cited.
  const citeBook = (author: string) => passageCitation({ ...book, bookAuthor: author });
  const heading = (
    <>
      <strong>{title}</strong>
      <small>{[bookAuthor, bookYear, bookCategory].filter(Boolean).join(' · ')}</small>
    </>
  );

  return (
    <article className={styles.book} data-testid="book" {...citedAs(bookAuthor ?? '', citeBook)}>
      {articles.length === 0 ? (
        <SelectableButton className={styles.text} onOpen={() => openBook(book, query)}>
          {heading}
        </SelectableButton>
      ) : (
        <div className={styles.text}>{heading}</div>
      )}
      {articles.slice(0, isExpanded ? undefined : FIRST_SECTIONS).map((section) => (
        <BookSection key={section.chapterIndex} book={book} section={section} />
      ))}
      {others > 0 && (
        <button
          type="button"
          className={styles.link}
          data-testid="book-more"
          aria-expanded={isExpanded}
          onClick={() => setExpanded(!isExpanded)}
        >
          {isExpanded ? 'fewer from this book' : `${plural(others, 'more section')} in this book`}
        </button>
      )}
    </article>
  );
}

function BookSection({ book, section }: { book: LibraryBookHits; section: LibrarySectionHit }) {
  const { query } = useResearchActions();
  const [status, showStatus] = useBriefStatus();
  // Authorship falls back from excerpt to section to book, and finally to an empty string.
  // Defaults replace only `undefined`, so an excerpt whose author is an empty string keeps it, and
  // under a named writer it is labelled with `UNATTRIBUTED`. An excerpt with no author set takes
  // the writer and gets no label.
  const { chapterTitle, chapterAuthor: writer = book.bookAuthor ?? '', shards } = section;
  const cite = (chapterAuthor: string) =>
    passageCitation(citedFor(book, section), { chapterTitle, chapterAuthor });

  // The message replaces the button's label while `status` is set; once it is empty the label
  // returns. The label sits in a polite live region, so screen readers announce the change.
  async function addEvidence(): Promise<void> {
    const isAdded = await appendResearchEvidence(book, section, query);
    showStatus(isAdded ? '✓ added as evidence' : 'could not be added');
  }

  return (
    <div className={styles.passage} {...citedAs(writer, cite)}>
      <button type="button" className={styles.link} onClick={() => openBook(book, query, section)}>
        {decodeXmlEntities(chapterTitle) || 'Open the passage'}
      </button>
      {shards.map(({ text, author = writer }, at) => (
        <div key={text} {...citedAs(author, cite)}>
          {at > 0 && <div>…</div>}
          {author !== writer && <small data-testid="speaker">{author || UNATTRIBUTED}</small>}
          <SelectableButton
            className={styles.text}
            data-testid="excerpt"
            onOpen={() => openBook(book, query, section, text)}
          >
            {text}
          </SelectableButton>
        </div>
      ))}
      {!isPhoneApp() && canOpenScreen('START_WRITING') && (
        <button
          type="button"
          className={styles.evidence}
          data-testid="use-as-evidence"
          onClick={addEvidence}
        >
          <span aria-live="polite">{status || '+ use as evidence'}</span>
        </button>
      )}
    </div>
  );
}
