import type { ChartSheetItem, ChartStroke } from '@/shared/documents/writing/document';
import { newRecordId } from '@/utils/ids';
import type { Point } from '../drawing/useDrawing';

export type BoxKind = ChartSheetItem['kind'];

export const CHART_COLOURS = ['#111111', '#C62828', '#1565C0', '#1B7F4B', '#B26B00', '#4B0082'];
export const MARK_WIDTHS = { thin: 1.5, medium: 3, thick: 6 };

/** How far right and down a box may begin. */
const LAST_X = 96;
const LAST_Y = 97;
export const BOX_WIDTH = 34;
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

/** The arrow keys move a box; with Shift they size it. */
export function boxAfterStep(
  { x, y, w }: ChartSheetItem,
  step: { x: number; y: number },
  isSizing: boolean,
): Partial<ChartSheetItem> {
  return isSizing ? { w: widthTo(x, x + w + step.x) } : placeOnSheet([x + step.x, y + step.y]);
}

/** Of a mark, too; its size is where it ends. What a pen has drawn keeps its own. */
export function markAfterStep(
  { tool, pts }: ChartStroke,
  step: { x: number; y: number },
  isSizing: boolean,
): Partial<ChartStroke> {
  const kept = isSizing && tool !== 'pen' ? pts.slice(0, -1) : [];
  const moved = pts.slice(kept.length);
  const within = (way: number, places: number[]) =>
    between(-Math.min(...places), way, 100 - Math.max(...places));
  const across = within(
    step.x,
    moved.map(([x]) => x),
  );
  const down = within(
    step.y,
    moved.map(([, y]) => y),
  );
  return { pts: [...kept, ...moved.map(([x, y]): Point => [x + across, y + down])] };
}

function between(least: number, value: number, most: number): number {
  return Math.min(most, Math.max(least, value));
}

/** A slip of the hand is no mark. */
export function isMark(tool: ChartStroke['tool'], points: Point[]): boolean {
  const [[x1, y1], [x2, y2]] = [points[0] as Point, points.at(-1) as Point];
  return tool === 'pen' ? points.length > 2 : Math.hypot(x2 - x1, y2 - y1) > SHORTEST_MARK;
}
