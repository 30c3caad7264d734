/*
 * Draws the word marks of a verse as SVG paths over its text. The first render puts an empty
 * surface in the verse's cell; the layout effect then measures the words around it and sets the
 * strokes, which a second render draws.
 */
import type { WordAnchor } from '@core/bible/words';
import { useLayoutEffect, useRef, useState } from 'react';
import type { VerseText } from '@/scripture/bibleService';
import { markColor, versesOf, WORD_MARK_COLORS } from '@/store/wordMarks';
import { ArrowHead } from '../marks/ArrowHead';
import { wordBoxes } from '../marks/measure';
import { type Shapes, shapesOf } from '../marks/shapes';
import { useReader } from '../reader';

/** Each mark is drawn from its first verse, and so stays on its words when the page breaks. */
export function PrintedMarks({ verse }: { verse: VerseText }) {
  const { version, text, wordMarks } = useReader();
  // A mark from verse 38 to 39 is drawn at 38 and skipped at 39, so it isn't drawn twice.
  const marks = wordMarks.filter((mark) => versesOf(mark)[0] === verse.num);
  const surface = useRef<SVGSVGElement>(null);
  const [strokes, setStrokes] = useState<Shapes['strokes']>([]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a printed page is drawn once.
  useLayoutEffect(() => {
    const cell = surface.current?.parentElement;
    const sheet = cell?.closest('#ann-print-root');
    if (!cell || !sheet) return;
    // Words are looked up in the whole sheet, since a mark may end in another verse than this
    // cell's.
    const boxesOf = (anchor: WordAnchor) => wordBoxes(sheet, anchor, cell);
    // Counted from the cell's left edge: a sheet ending at 700 and a cell starting at 230 give
    // 470.
    const rightEdge = sheet.getBoundingClientRect().right - cell.getBoundingClientRect().left;
    const shown = { version: version.toLowerCase(), verses: text.verses, boxesOf, rightEdge };
    setStrokes(shapesOf(marks, shown).strokes);
  }, []);

  if (marks.length === 0) return null;
  return (
    <svg ref={surface} className="drawing" aria-hidden="true">
      {strokes.map(({ mark, path, head }) => (
        <g key={mark.id} color={WORD_MARK_COLORS[markColor(mark)]}>
          {head && <ArrowHead id={`ah-${mark.id}`} fill="currentColor" />}
          <path
            d={path}
            fill="none"
            stroke="currentColor"
            strokeWidth="2"
            markerEnd={head && `url(#ah-${mark.id})`}
          />
        </g>
      ))}
    </svg>
  );
}
