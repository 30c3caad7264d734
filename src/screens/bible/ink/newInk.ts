/*
 * Turns the points of one gesture into an ink item: a stroke, or an icon when that is the tool.
 * With an anchor the item is placed in its verse and takes the words under it along.
 */
import type { InkItem, InkPoint } from '@/store/ink';
import { newRecordId } from '@/utils/ids';
import type { Point } from '../marks/geometry';
import { toFraction, wordsUnder } from './followWords';
import type { InkAnchor } from './inkAnchor';
import { type InkPen, sizeOf } from './tools';

/** What one gesture has drawn. Without a verse it keeps its place in the window. */
export function newInk(pen: InkPen, points: readonly Point[], anchor?: InkAnchor): InkItem {
  const width = anchor?.layout.width;
  // Both axes are divided by the row's width, so that a shape keeps its proportions when the row
  // grows or shrinks.
  const placed = points.map(
    ({ x, y }): InkPoint =>
      anchor && width
        ? [toFraction(x - anchor.left, width), toFraction(y - anchor.top, width)]
        : [x, y],
  );
  const words = anchor && wordsUnder(placed, anchor.layout);
  const common = { id: newRecordId('k', 4), c: pen.color, ...(words && { words }) };
  if (pen.tool !== 'icon')
    return { ...common, t: 's', tool: pen.tool === 'hl' ? 'hl' : 'pen', w: sizeOf(pen), p: placed };
  // An icon stands at the gesture's first point, or at 0, 0 when there are no points.
  const [[x, y] = [0, 0]] = placed;
  return { ...common, t: 'i', icon: pen.icon, sz: sizeOf(pen), x, y };
}
