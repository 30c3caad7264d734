/*
 * Draws the sermon as a page that looks as the document format says. The sermon and its format
 * come from the same store hook, deferred together, so a page never mixes the text of one moment
 * with the format of another. Helpers from sermonPage supply the numbered points, the line under
 * the title and the header and footer; parts without text are left out.
 */
import { bracesToItalics } from '@core/bible/verseMarkup';
import { type CSSProperties, Fragment, useDeferredValue } from 'react';
import { MarkedText } from '@/scripture/MarkedText';
import { sermonTypeText } from '../approaches/ownApproaches';
import { BoldText } from '../document/BoldText';
import { useSermonDocument } from '../document/sermonDocument';
import { dateAndType, numberedPoints, pageEdges } from '../document/sermonPage';
import { PAGE_SIZES } from './choices';
import styles from './SermonPagePreview.module.css';

/** The sermon on one endless page. */
export function SermonPagePreview({ isFullSize }: { isFullSize: boolean }) {
  // The page follows the typing, and does not hold it up.
  const { sermon, docFormat: format } = useDeferredValue(useSermonDocument());
  const { sermonTitle, textPassage, introduction, conclusion } = sermon;
  // A page size that isn't in the list falls back to the first one.
  const page = PAGE_SIZES.find(({ value }) => value === format.pageSize) ?? PAGE_SIZES[0];
  const { top, right, bottom, left } = format.margins;
  const points = numberedPoints(sermon);
  const { header, footer, hasPageNumbers } = pageEdges(format);
  const under = dateAndType(sermon, sermonTypeText(sermon.sermonType), format);
  // Either the passage or a falsy value, which draws nothing.
  const passage = format.includePassage && textPassage;
  // In full size the page has its real width and at least its real height. Beside the workspace
  // the width is only a limit, so the page shrinks with a narrow panel.
  const size = isFullSize
    ? { width: page?.width, minHeight: page?.height }
    : { maxWidth: page?.width };
  // The added type admits the custom properties, which CSSProperties alone would reject. The
  // margins are joined in the order of the CSS shorthand: top, right, bottom, left.
  const style: CSSProperties & Record<`--${string}`, string> = {
    ...size,
    fontFamily: format.fontFamily,
    fontSize: `${format.fontSize}pt`,
    lineHeight: format.lineSpacing,
    textAlign: format.bodyAlignment,
    '--margins': `${top}px ${right}px ${bottom}px ${left}px`,
    '--heading-size': `${format.headingFontSize}pt`,
  };

  // The dot before the passage needs something on both sides of it. A point with details but no
  // heading carries its number in front of the details. A footer text takes the place of 'Page 1'.
  return (
    <article className={styles.page} data-testid="sermon-doc" style={style}>
      {header && <div className={styles.header}>{header}</div>}
      <h1 style={{ fontSize: `${format.titleFontSize}pt`, textAlign: format.titleAlignment }}>
        {sermonTitle || 'Untitled Sermon'}
      </h1>
      {(under.length > 0 || passage) && (
        <p className={styles.under} style={{ fontSize: `${format.fontSize - 1}pt` }}>
          {under.join('  •  ')}
          {under.length > 0 && passage && '  •  '}
          {passage && <MarkedText text={bracesToItalics(passage)} />}
        </p>
      )}
      {introduction && (
        <>
          <h2>Introduction</h2>
          <p>
            <BoldText text={introduction} />
          </p>
        </>
      )}
      {points.length > 0 && <h2>Main Points</h2>}
      {points.map(({ number, point, details }) => (
        <Fragment key={number}>
          {point && (
            <p>
              <b>
                {number}. <BoldText text={point} />
              </b>
            </p>
          )}
          {details && (
            <p className={styles.details}>
              {!point && `${number}. `}
              <BoldText text={details} />
            </p>
          )}
        </Fragment>
      ))}
      {conclusion && (
        <>
          <h2>Conclusion &amp; Application</h2>
          <p>
            <BoldText text={conclusion} />
          </p>
        </>
      )}
      {(footer || hasPageNumbers) && <div className={styles.footer}>{footer || 'Page 1'}</div>}
    </article>
  );
}
