/*
 * Draws one mark of a chart as SVG, whether it is finished or still under the pointer. ChartMark
 * wraps the shape in a group that can carry focus and pointer events, and lets MarkLine draw it up
 * to twice: first as a wide transparent handle, then in its own colour. For an arrow, a filled
 * head computed by arrowHead lies on top.
 */
import type { PointerEventHandler } from 'react';
import type { ChartStroke } from '@/shared/documents/writing/document';
import type { Point } from '../drawing/useDrawing';
import styles from './ChartSheet.module.css';

/** The sheet is wider than high, but its marks are measured in a square. */
const HEIGHT_TO_WIDTH = 0.75;
/**
 * Radians between the shaft and either side of the head, so its tip opens about 52 degrees.
 */
const HEAD_ANGLE = 0.45;
/** So wide that a thin line can be clicked. */
const HANDLE_WIDTH = 14;

interface Props {
  /** One that is being drawn has no id yet. */
  mark: Pick<ChartStroke, 'tool' | 'pts' | 'color' | 'width'> & { id?: string };
  isSelected?: boolean;
  /**
   * Without it the mark gets neither the wide handle nor a tab stop.
   */
  onPointerDown?: PointerEventHandler;
}

export function ChartMark({ mark, isSelected, onPointerDown }: Props) {
  const { id, tool, pts, color, width } = mark;
  const start = pts[0] ?? [0, 0];
  const end = pts.at(-1) ?? start;
  return (
    <g
      className={isSelected ? styles.selectedMark : undefined}
      data-sheet-mark={id}
      tabIndex={onPointerDown && 0}
      aria-label={tool}
      onPointerDown={onPointerDown}
    >
      {onPointerDown && <MarkLine mark={mark} stroke="transparent" strokeWidth={HANDLE_WIDTH} />}
      <MarkLine mark={mark} stroke={color} strokeWidth={width} />
      {tool === 'arrow' && <polygon points={arrowHead(start, end, width).join(' ')} fill={color} />}
    </g>
  );
}

interface LineProps {
  mark: Props['mark'];
  stroke: string;
  strokeWidth: number;
}

function MarkLine({ mark, stroke, strokeWidth }: LineProps) {
  const { tool, pts } = mark;
  const [x1, y1] = pts[0] ?? [0, 0];
  const [x2, y2] = pts.at(-1) ?? [x1, y1];
  // A drag may run up or left, while rect needs its top left corner and sizes that aren't
  // negative. From [60, 40] to [20, 70] gives left 20, top 40, across 40 and down 30.
  const [left, top] = [Math.min(x1, x2), Math.min(y1, y2)];
  const [across, down] = [Math.abs(x2 - x1), Math.abs(y2 - y1)];
  const line = {
    stroke,
    strokeWidth,
    fill: 'none',
    strokeLinecap: 'round',
    strokeLinejoin: 'round',
    vectorEffect: 'non-scaling-stroke',
  } as const;
  switch (tool) {
    case 'pen':
      return <polyline points={pts.join(' ')} {...line} />;
    case 'box':
      return <rect x={left} y={top} width={across} height={down} {...line} />;
    case 'circle': {
      const [rx, ry] = [across / 2, down / 2];
      return <ellipse cx={left + rx} cy={top + ry} rx={rx} ry={ry} {...line} />;
    }
    // Line and arrow both end here; the arrow's head is added by ChartMark.
    default:
      return <line x1={x1} y1={y1} x2={x2} y2={y2} {...line} />;
  }
}

function arrowHead([x1, y1]: Point, [x2, y2]: Point, width: number): Point[] {
  // The angle is taken as seen on the stretched sheet, and the corners are divided back into
  // square units. A flat arrow of width 3 ending at [30, 50] has length 2.65 and corners near
  // [27.6, 48.5] and [27.6, 51.5].
  const angle = Math.atan2((y2 - y1) * HEIGHT_TO_WIDTH, x2 - x1);
  const length = 1.6 + 0.35 * width;
  const corner = (turn: number): Point => [
    x2 - length * Math.cos(angle + turn),
    y2 - (length * Math.sin(angle + turn)) / HEIGHT_TO_WIDTH,
  ];
  return [[x2, y2], corner(HEAD_ANGLE), corner(-HEAD_ANGLE)];
}
