/*
 * Measures the words of each mark in the laid-out text and draws the marks as SVG over them. The
 * shapes are computed in a layout effect and kept in state, and are computed again when the marks,
 * the text, the layout or a dragged arrow head change. While a head is dragged, its new anchor
 * lives only in local state; letting go writes it to the store.
 */
import type { WordAnchor } from '@core/bible/words';
import { type MouseEvent, useId, useLayoutEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { withUndo } from '@/kit/withUndo';
import { markColor, moveArrowHead, WORD_MARK_COLORS, type WordMark } from '@/store/wordMarks';
import { useReader } from '../reader';
import { ArrowHead } from './ArrowHead';
import { nearestWord, wordBoxes } from './measure';
import { type Shapes, shapesOf } from './shapes';
import styles from './WordMarksOverlay.module.css';

/** Draws the chapter's marks over the verses of its parent, measured from their words. */
export function WordMarksOverlay() {
  const { scope, version, text, wordMarks } = useReader();
  const surface = useRef<SVGSVGElement>(null);
  const [shapes, setShapes] = useState<Shapes>();
  const [dragged, setDragged] = useState<{ id: string; to: WordAnchor }>();
  // `url(#…)` looks through the whole document, so the ids of the arrow heads need a prefix of
  // their own for each overlay.
  const arrowhead = useId();

  useLayoutEffect(() => {
    const container = surface.current?.parentElement;
    if (!container) return;
    // The dragged mark is drawn with its `to` replaced, while the stored mark stays as it is.
    const marks = wordMarks.map((mark) =>
      mark.id === dragged?.id ? { ...mark, ...dragged } : mark,
    );
    const boxesOf = (anchor: WordAnchor) => wordBoxes(container, anchor);
    const draw = () =>
      setShapes(shapesOf(marks, { version: version.toLowerCase(), verses: text.verses, boxesOf }));
    draw();
    // Flushed at once, since React could otherwise put the redraw off until after the browser has
    // painted or printed the old positions.
    return observeTextLayout(container, () => flushSync(draw));
  }, [wordMarks, dragged, version, text]);

  /** The head is stored once, where it is let go. */
  function dragHead(press: MouseEvent, { id }: WordMark): void {
    // Keeps the press from starting a selection of text.
    press.preventDefault();
    const container = surface.current?.parentElement;
    const drag = new AbortController();
    let to: WordAnchor | undefined;
    const move = ({ clientX, clientY }: globalThis.MouseEvent) => {
      to = container ? nearestWord(container, clientX, clientY) : undefined;
      // With no word to point at, the head goes back to its stored place.
      setDragged(to && { id, to });
    };
    const release = () => {
      // One abort takes both listeners off the window.
      drag.abort();
      const head = to;
      // A press without a move leaves `head` undefined, so a mere click stores nothing and adds no
      // undo step.
      if (head) withUndo('Arrow moved', () => moveArrowHead(scope, id, head));
      setDragged(undefined);
    };
    // Listening on the window keeps the drag going when the pointer leaves the small circle. The
    // controller serves as the options object because it has a `signal`.
    addEventListener('mousemove', move, drag);
    addEventListener('mouseup', release, drag);
  }

  return (
    <svg ref={surface} className={styles.surface} role="img" aria-label="Word marks">
      {Object.entries(WORD_MARK_COLORS).map(([name, fill]) => (
        <ArrowHead key={name} id={arrowhead + name} fill={fill} />
      ))}
      {shapes?.strokes.map(({ mark, path, head }) => (
        <g
          key={mark.id}
          className={styles.mark}
          data-type={mark.type}
          color={WORD_MARK_COLORS[markColor(mark)]}
        >
          <path
            className={styles.stroke}
            d={path}
            markerEnd={head && `url(#${arrowhead}${markColor(mark)})`}
          />
          <path className={styles.pick} d={path} data-mark={mark.id} />
          {head && (
            // biome-ignore lint/a11y/noStaticElementInteractions: only a pointer can drag it.
            <circle
              className={styles.handle}
              cx={head.x}
              cy={head.y}
              r="7"
              onMouseDown={(press) => dragHead(press, mark)}
            />
          )}
        </g>
      ))}
      {shapes?.missing.map((missing) => (
        <MissingBar key={missing.mark.id} {...missing} />
      ))}
    </svg>
  );
}

/**
 * Stands left of the text, at negative x. The transparent rectangle is wider than the 3 pixel bar,
 * which gives the pointer more room to bring up the title. The minimum heights keep the bar
 * visible beside a very low box.
 */
function MissingBar({ mark, box: { y, h } }: Shapes['missing'][number]) {
  const version = (mark.madeIn || 'another translation').toUpperCase();
  return (
    <g className={styles.missing}>
      <title>{`Marked in ${version} — that wording is not in this translation`}</title>
      <rect x="-16" y={y} width="16" height={Math.max(16, h)} fill="transparent" />
      <rect
        x="-10"
        y={y + 2}
        width="3"
        height={Math.max(12, h - 4)}
        rx="1.5"
        fill={WORD_MARK_COLORS[markColor(mark)]}
        opacity="0.55"
      />
    </g>
  );
}

/** Until the returned function is called. A typeface moves words without changing any size. */
function observeTextLayout(container: Element, redraw: () => void): () => void {
  // Passed as listener options for its `signal`, so one abort ends both listeners; the observer
  // has to be disconnected separately.
  const watching = new AbortController();
  const resizes = new ResizeObserver(redraw);
  resizes.observe(container);
  document.fonts?.addEventListener('loadingdone', redraw, watching);
  matchMedia('print').addEventListener('change', redraw, watching);
  return () => {
    resizes.disconnect();
    watching.abort();
  };
}
