import { marks } from '@contract/marks';
import type { PrintedPage } from '@core/books/text/printedPages';
import styles from './PageMarker.module.css';

interface PageMarkerProps {
  pageNum: PrintedPage;
  /** The page comes from the book's page map, and may be cited. */
  printed: boolean;
  theme: { pageMarkerText: string; pageMarkerLine: string };
  /** Of the text beside it. */
  fontSize: number;
}

/** The number of a page, in the margin of the positioned box of its first paragraph. */
export function PageMarker({ pageNum, printed, theme, fontSize }: PageMarkerProps) {
  const numberStyle = { color: theme.pageMarkerText, fontSize: Math.max(fontSize - 7, 13) };
  const beside = { [marks.besideWords]: '' };
  return (
    <>
      <span {...beside} className={styles.spoken}>
        {printed && ` [p. ${pageNum}] `}
      </span>
      <span
        {...beside}
        aria-hidden
        className={styles.marker}
        data-page={printed ? pageNum : undefined}
      >
        <span className={styles.number} style={numberStyle}>
          {pageNum}
        </span>
        <span className={styles.rule} style={{ background: theme.pageMarkerLine }} />
      </span>
    </>
  );
}
