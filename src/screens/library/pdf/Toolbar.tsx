/*
 * Draws the head of the PDF screen with its page and zoom controls. The controls act on the
 * viewer, and the new page and scale come back through `place`, so neither is kept here. Only the
 * text in the page field is local state, and it reaches the viewer when Enter is pressed.
 */
import LargerIcon from '@mui/icons-material/Add';
import PreviousIcon from '@mui/icons-material/ChevronLeft';
import NextIcon from '@mui/icons-material/ChevronRight';
import SmallerIcon from '@mui/icons-material/Remove';
import Button from '@mui/material/Button';
import IconButton from '@mui/material/IconButton';
import type { PDFViewer } from 'pdfjs-dist/web/pdf_viewer.mjs';
import { type KeyboardEvent, useState } from 'react';
import { ScreenHead } from '@/kit/ScreenHead';
import styles from './PdfReader.module.css';
import type { Place } from './showPages';

interface Props {
  title: string;
  count: number;
  place: Place;
  /**
   * Absent until `showPages` has resolved; until then the controls do nothing.
   */
  viewer?: PDFViewer;
}

export function Toolbar({ title, count, place: { page, scale }, viewer }: Props) {
  return (
    <ScreenHead title={title}>
      <span className={styles.tools}>
        <IconButton
          aria-label="Previous page"
          disabled={page === 1}
          onClick={() => viewer?.previousPage()}
        >
          <PreviousIcon />
        </IconButton>
        <PageField page={page} onChoose={(chosen) => viewer && goTo(viewer, chosen)} />
        {` of ${count}`}
        <IconButton
          aria-label="Next page"
          disabled={page === count}
          onClick={() => viewer?.nextPage()}
        >
          <NextIcon />
        </IconButton>
      </span>
      <span className={styles.tools}>
        <IconButton aria-label="Smaller" onClick={() => viewer?.decreaseScale()}>
          <SmallerIcon />
        </IconButton>
        {`${Math.round(scale * 100)} %`}
        <IconButton aria-label="Larger" onClick={() => viewer?.increaseScale()}>
          <LargerIcon />
        </IconButton>
        <Button
          size="small"
          onClick={() => {
            // A named scale rather than a number: `showPages` assigns it again when the container
            // is resized, so the pages go on fitting the width until the next zoom.
            if (viewer) viewer.currentScaleValue = 'page-width';
          }}
        >
          Fit width
        </Button>
      </span>
    </ScreenHead>
  );
}

/** A number beyond the document is left aside. */
function goTo(viewer: PDFViewer, page: number): void {
  // Text without a leading number arrives as NaN, which fails both comparisons, so the page stays
  // as it is.
  if (page >= 1 && page <= viewer.pagesCount) viewer.currentPageNumber = page;
}

/**
 * Holds a draft that may differ from the current page while someone types. Leaving the field puts
 * the current page back, so a number not confirmed with Enter is dropped.
 */
function PageField({ page, onChoose }: { page: number; onChoose: (page: number) => void }) {
  const [text, setText] = useState(String(page));
  const [shown, setShown] = useState(page);
  // When the page changes by scrolling or a button, the draft is replaced during rendering, before
  // the old number can be drawn. Setting `shown` as well ends the repetition, since the next pass
  // finds both equal.
  if (shown !== page) {
    setShown(page);
    setText(String(page));
  }
  const choose = () => onChoose(Number.parseInt(text, 10));

  return (
    <input
      aria-label="Page"
      inputMode="numeric"
      value={text}
      onFocus={(event) => event.currentTarget.select()}
      onChange={(event) => setText(event.currentTarget.value)}
      onKeyDown={({ key }: KeyboardEvent) => key === 'Enter' && choose()}
      onBlur={() => setText(String(page))}
    />
  );
}
