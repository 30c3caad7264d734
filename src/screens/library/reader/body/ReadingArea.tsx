/*
 * Draws the open section as one column: title page or heading, player, text, and the buttons to
 * its neighbours. ReadingArea works out the printed pages once and hands them to both SectionHead
 * and Pager; the rest they take from the reader context. The outer element carries the book and
 * section in its data attributes, for citing.
 */
import { marks } from '@contract/marks';
import { printedPageBefore } from '@core/books/text/printedPages';
import ArrowBackIcon from '@mui/icons-material/ArrowBack';
import ArrowForwardIcon from '@mui/icons-material/ArrowForward';
import { Button } from '@mui/material';
import { memo, useMemo } from 'react';
import { TitlePage } from '@/shared/library/titlePage/TitlePage';
import { isTitlePageHeading } from '@/shared/library/titlePage/typesetting';
import { useReader } from '../context';
import { passOverTitles } from '../model/passOver';
import { sectionPages } from '../model/sectionPages';
import { citedAsPiece } from '../paragraphs/citePosition';
import { SectionText } from '../paragraphs/SectionText';
import { ChapterPlayer } from '../speech/ChapterPlayer';
import styles from './ReadingArea.module.css';

/**
 * Derived from sectionPages so that it follows any change there. A section may have no printed
 * pages, so those who use it test it first.
 */
type Pages = ReturnType<typeof sectionPages>;

/**
 * It takes no props, so memo keeps a redraw of the parent from reaching it, and only the reader
 * context makes it draw again.
 */
export const ReadingArea = memo(function ReadingArea() {
  const { book, section, sectionIdx, paragraphs, viewRef, titlePage, theme } = useReader();
  // The title page belongs to the first section alone. When it is shown, a section heading that is
  // itself a title page heading is left out, or the title would stand there twice.
  const showsTitlePage = sectionIdx === 0 && titlePage !== null;
  const pages = useMemo(() => sectionPages(section, paragraphs), [section, paragraphs]);

  return (
    <div
      ref={viewRef}
      className={styles.view}
      data-testid="library-reader-content"
      {...citedAsPiece({ book, section })}
      data-citation-root={book.record?.id ?? ''}
      data-citation-section={section.title}
      data-citation-author={section.author}
      data-citation-year={section.year === null ? '' : section.year}
      {...{ [marks.scriptureLinked]: '' }}
    >
      <article className={styles.column}>
        {showsTitlePage && (
          <TitlePage
            data={titlePage}
            title={book.title}
            author={book.record?.author || book.meta.author}
            color={theme.text}
            muted={theme.textMuted}
          />
        )}
        {!(showsTitlePage && isTitlePageHeading(section.title)) && <SectionHead pages={pages} />}
        <ChapterPlayer paragraphs={paragraphs} />
        <SectionText />
        <Pager pages={pages} />
      </article>
    </div>
  );
});

/**
 * The index counts from zero and is shown plus one: index 0 of 12 sections reads "1 of 12". When a
 * section begins and ends on one page, that page is named once instead of as a range.
 */
function SectionHead({ pages }: { pages: Pages }) {
  const { book, section, sectionIdx, paragraphs, pageMap } = useReader();
  // Both ends belong to a division: one from 3 to 5 holds sections 3, 4 and 5. The first that fits
  // is taken, and a section outside them all gets no chip.
  const division = book.divisions.find(
    ({ startSection, endSection }) => startSection <= sectionIdx && sectionIdx <= endSection,
  );
  return (
    // A section that begins in the middle of a page has no marker for it, to be cited by.
    <header className={styles.head} data-page={printedPageBefore(paragraphs, 0, pageMap)}>
      <div className={styles.chips}>
        {division && <span className={styles.division}>{division.name}</span>}
        <span>{`${sectionIdx + 1} of ${book.sections.length}`}</span>
        {pages && (
          <span>
            {pages.first === pages.last
              ? `Page ${pages.first}`
              : `Pages ${pages.first}–${pages.last}`}
          </span>
        )}
      </div>
      <h2>{section.title || 'Content'}</h2>
      {section.author && <p className={styles.author}>By {section.author}</p>}
    </header>
  );
}

/**
 * With index 4 of 20 sections and a first page of 57, the middle reads "5 / 20 · p. 57".
 */
function Pager({ pages }: { pages: Pages }) {
  const { book, sectionIdx, showSection } = useReader();
  const count = book.sections.length;
  // The search starts at the neighbour, not at the open section itself. With no section left to go
  // to, the result is undefined, and the buttons compare with exactly that, because section 0 is a
  // real target and would fail a plain truth test.
  const previous = passOverTitles(book.sections, sectionIdx - 1, -1);
  const next = passOverTitles(book.sections, sectionIdx + 1);
  return (
    <nav className={styles.pager} aria-label="Sections">
      <Button
        size="small"
        startIcon={<ArrowBackIcon />}
        disabled={previous === undefined}
        onClick={() => previous !== undefined && showSection(previous)}
      >
        Previous
      </Button>
      <span>{`${sectionIdx + 1} / ${count}${pages ? ` · p. ${pages.first}` : ''}`}</span>
      <Button
        size="small"
        endIcon={<ArrowForwardIcon />}
        disabled={next === undefined}
        onClick={() => next !== undefined && showSection(next)}
      >
        Next
      </Button>
    </nav>
  );
}
