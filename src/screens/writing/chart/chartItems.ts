import type { ChartSheetItem, ChartStroke } from '@/shared/documents/writing/document';
import { newRecordId } from '@/utils/ids';
import type { Point } from '../drawing/useDrawing';

export type BoxKind = ChartSheetItem['kind'];

export const CHART_COLOURS = ['#111111', '#C62828', '#1565C0', '#1B7F4B', '#B26B00', '#4B0082'];
export const MARK_WIDTHS = { thin: 1.5, medium: 3, thick: 6 };

/** How far right and down a box may begin. */
const LAST_X = 96;
const LAST_Y = 97;
const BOX_WIDTH = 34;
const PICTURE_WIDTH = 28;
const LEAST_WIDTH = 6;
const SHORTEST_MARK = 0.8;

const SIZES: Record<BoxKind, number> = {
  heading: 30,
  point: 20,
  scripture: 22,
  note: 15,
  text: 15,
  picture: 15,
};

export function newBox(
  kind: BoxKind,
  [x, y]: Point,
  more?: Partial<ChartSheetItem>,
): ChartSheetItem {
  return {
    id: newRecordId('i', 4),
    kind,
    ...placeOnSheet([x, y]),
    w: kind === 'picture' ? PICTURE_WIDTH : BOX_WIDTH,
    html: '',
    color: CHART_COLOURS[0] as string,
    size: SIZES[kind],
    align: 'left',
    ...more,
  };
}

export function newMark(
  tool: ChartStroke['tool'],
  pts: Point[],
  more?: Partial<ChartStroke>,
): ChartStroke {
  const color = CHART_COLOURS[0] as string;
  return { id: newRecordId('s', 4), tool, pts, color, width: MARK_WIDTHS.medium, ...more };
}

export function placeOnSheet([x, y]: Point): { x: number; y: number } {
  return { x: between(0, x, LAST_X), y: between(0, y, LAST_Y) };
}

/** The width that brings a box's right edge to `right`. */
export function widthTo(x: number, right: number): number {
  return between(LEAST_WIDTH, right - x, 100 - x);
}

function between(least: number, value: number, most: number): number {
  return Math.min(most, Math.max(least, value));
}

/** A slip of the hand is no mark. */
export function isMark(tool: ChartStroke['tool'], points: Point[]): boolean {
  const [[x1, y1], [x2, y2]] = [points[0] as Point, points.at(-1) as Point];
  return tool === 'pen' ? points.length > 2 : Math.hypot(x2 - x1, y2 - y1) > SHORTEST_MARK;
}
