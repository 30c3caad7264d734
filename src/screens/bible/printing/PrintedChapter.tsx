// biome-ignore-all lint/suspicious/noArrayIndexKey: the pieces of a verse have only their order

import { HIGHLIGHT_COLORS } from '@contract/colors';
import { versionLabel } from '@core/bible/versions';
import { type CSSProperties, Fragment } from 'react';
import type { VerseText } from '@/scripture/bibleService';
import { highlightAt, highlightColor } from '@/store/highlights';
import { type Reader, useReader } from '../reader';
import { colorTokens, verseTokens } from '../verses/tokens';
import { tokenContent } from '../verses/VerseWords';
import { PRINTED_PARTS, type PrintSlot } from './parts';

/** What fits between the margins of the paper, in CSS pixels. */
const PAGE_WIDTH = 672;
/**
 * Used when no part needs the margin. It is less than the 672 of the page, so that lines don't run
 * the full width.
 */
const WIDEST_TEXT = 620;
/**
 * Even at the widest margin the text keeps 672 − 336 − 20 = 316 pixels.
 */
const MARGIN_WIDTHS = { min: 140, max: 336 };
const MARGIN_GAP = 20;

interface Props {
  title: string;
  verses: readonly VerseText[];
}

/**
 * Picks the parts once for the whole sheet, then lets each of them draw at each verse; a part with
 * nothing for a verse returns null there.
 */
export function PrintedChapter({ title, verses }: Props) {
  const reader = useReader();
  const parts = PRINTED_PARTS.filter(({ isPrinted }) => isPrinted(reader, verses));
  // Keeps the order of PRINTED_PARTS within a slot.
  const fill = (wanted: PrintSlot, verse: VerseText) =>
    parts.map(({ name, slot, Part }) => slot === wanted && <Part key={name} verse={verse} />);

  // Decided for the sheet and not by verse: one note anywhere gives every row a margin cell, and
  // so the same text width.
  const hasMargin = parts.some(({ slot }) => slot === 'margin');
  const { min, max } = MARGIN_WIDTHS;
  // The width set on the screen is held within the bounds: 100 becomes 140, and 500 becomes 336.
  const margin = hasMargin ? Math.max(min, Math.min(max, reader.marginNotes.width)) : 0;
  // With a margin of 210 the text has 672 − 210 − 20 = 442 pixels.
  const room = hasMargin ? PAGE_WIDTH - margin - MARGIN_GAP : WIDEST_TEXT;
  // The text may be narrower than its room but not wider. A screen width that is undefined or 0
  // falls back to the room.
  const measures = {
    '--text': `${Math.min(room, widthOnScreen(reader) || room)}px`,
    '--margin': `${margin}px`,
    '--size': `${reader.textSize}px`,
  } as CSSProperties;

  // PrintedMarks looks for the id `ann-print-root` and measures against that element, so the two
  // must change together.
  return (
    <>
      <h1>{title}</h1>
      <div className="sub">{versionLabel(reader.version)} · Quillmeridian</div>
      <div id="ann-print-root" className="vcol" style={measures}>
        {verses.map((verse) => (
          <Fragment key={verse.num}>
            {fill('above', verse)}
            <div className="vrow">
              {hasMargin && <div className="vmargin">{fill('margin', verse)}</div>}
              <div className="vmain" id={`vcell-${verse.num}`}>
                <span className="vn">{verse.num}</span>{' '}
                <span className="vtext" data-vrow={verse.num}>
                  <PrintedWords verse={verse} />
                </span>
                {fill('over', verse)}
              </div>
            </div>
            {fill('below', verse)}
          </Fragment>
        ))}
      </div>
    </>
  );
}

/** Of the text where it stands alone on one page: a narrow one is as narrow on paper. */
function widthOnScreen({ root, view, columns }: Reader): number | undefined {
  // With two pages or several columns a verse box is only a share of the screen, which says
  // nothing about the width wanted on paper.
  if (view !== 'single' || columns.length > 1) return undefined;
  return root.current?.querySelector('[data-verse-box]')?.clientWidth;
}

function PrintedWords({ verse }: { verse: VerseText }) {
  const { layers, highlights } = useReader();
  const tokens = colorTokens(verseTokens(verse.text), (word) => {
    const highlight = layers.highlights && highlightAt(highlights, verse.num, word);
    return highlight ? HIGHLIGHT_COLORS[highlightColor(highlight.color)] : undefined;
  });
  // Plain text between words gets no span unless a highlight runs across it; such a piece has a
  // background but no word index.
  return tokens.map((token, place) =>
    token.isWord || token.color ? (
      <span
        key={place}
        data-wi={token.isWord ? token.index : undefined}
        data-vn={token.isWord ? verse.num : undefined}
        style={{ background: token.color }}
      >
        {tokenContent(token)}
      </span>
    ) : (
      tokenContent(token, place)
    ),
  );
}
